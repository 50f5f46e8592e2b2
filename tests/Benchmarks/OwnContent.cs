using Pimm.Game;
using Pimm.Packer;

namespace Pimm.Benchmarks;

/// <summary>The game's own content, for whatever needs no server.</summary>
internal static class OwnContent
{
    /// <param name="packed">Where another process has packed it; without that, what has changed is packed first.</param>
    public static Host Open(string? packed = null)
    {
        var host = new Host();
        Log.ConsoleLevel = LogLevel.Error;
        GameCode.NameComponents();
        var repository = Repository.Find()!;
        if (packed is null)
        {
            new ContentPacker(repository).Pack();
        }

        Bundle.OpenAll(packed ?? repository.Packed);
        return host;
    }
}
