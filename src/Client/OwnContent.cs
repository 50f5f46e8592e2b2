using Pimm.Core.Bundles;
using Pimm.Engine;

namespace Pimm.Client;

/// <summary>The packed content that the program plays with. A program beside its sources uses what is packed from those.</summary>
internal static partial class OwnContent
{
    /// <summary>Opens what the first screen needs, or everything. False when it isn't there.</summary>
    public static bool Open(bool all)
    {
        PackChanges();
        if (all)
        {
            Bundle.OpenAll(Folders.Package);
            return true;
        }

        return AssetBundleMgr.OpenFirst();
    }

    /// <summary>Opens everything for a second process. The first one has packed what had changed.</summary>
    public static void OpenPacked()
    {
        FindPacked();
        Bundle.OpenAll(Folders.Package);
    }

    // Published programs are built without these.
    static partial void PackChanges();

    static partial void FindPacked();
}
