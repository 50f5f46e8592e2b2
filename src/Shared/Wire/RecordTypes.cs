using ProtoBuf.Meta;

namespace Pimm.Shared.Wire;

/// <summary>What the library that writes and reads records knows of their types.</summary>
public static class RecordTypes
{
    /// <summary>
    /// Whoever needs a type first has the library get to know it, and all other threads wait. On a busy machine that takes longer than the five
    /// seconds after which they would fail. To be called before several threads use it.
    /// </summary>
    public static void WaitForEachOther() => RuntimeTypeModel.Default.MetadataTimeoutMilliseconds = 600_000;
}
