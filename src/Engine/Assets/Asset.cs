namespace Pimm.Engine;

/// <summary>Something that was loaded and is shared by all who use it: a template, a mesh, a clip, a sound.</summary>
public abstract class Asset
{
    public string Name { get; init; } = "";

    public override string ToString() => $"{GetType().Name} {Name}";
}

/// <summary>Says how a kind of asset is made from its packed data.</summary>
public interface IPackedAsset<TSelf>
    where TSelf : Asset
{
    /// <summary>The folder of the packed content that holds this kind.</summary>
    static abstract string Folder { get; }

    /// <summary>Such assets take megabytes: they stay only while somebody shows them, and for a few others more.</summary>
    static virtual bool IsLarge => false;

    /// <summary>Throws <see cref="InvalidDataException"/> when the data can't be read.</summary>
    static abstract TSelf Read(string name, ReadOnlyMemory<byte> data);
}

/// <summary>Packed content: a bundle, or the small store that the program carries for its first screen.</summary>
public interface IAssetStore
{
    /// <summary>Names of assets, whatever the case of their letters, as "folder/name".</summary>
    IReadOnlyCollection<string> Names { get; }

    /// <summary>The data of an asset; null when it isn't here. Several threads may ask at once.</summary>
    ReadOnlyMemory<byte>? Read(string folder, string name);
}
