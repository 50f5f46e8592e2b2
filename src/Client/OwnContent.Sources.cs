using Pimm.Engine;
using Pimm.Packer;

namespace Pimm.Client;

/// <content>For programs that run where they were built.</content>
internal static partial class OwnContent
{
    static partial void PackChanges()
    {
        if (Repository.Find() is not { } repository)
        {
            return;
        }

        try
        {
            foreach (var fault in new ContentPacker(repository).Pack())
            {
                Log.Error(fault);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The content can't be packed, so what has changed in it doesn't show: {exception.Message}");
        }

        Folders.Package = repository.Packed;
    }

    static partial void FindPacked()
    {
        if (Repository.Find() is { } repository)
        {
            Folders.Package = repository.Packed;
        }
    }
}
