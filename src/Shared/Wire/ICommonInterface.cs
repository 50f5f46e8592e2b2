namespace Pimm.Shared.Wire;

/// <summary>A record of the binary battle format: little-endian, without tags or padding.</summary>
public interface ICommonInterface
{
    void ReadFrom(BinaryReader reader);

    void WriteTo(BinaryWriter writer);
}
