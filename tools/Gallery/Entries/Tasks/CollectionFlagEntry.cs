using Pimm.Game.Screens.Tasks;

namespace Pimm.Gallery.Entries;

internal sealed class CollectionFlagEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<DraskCollectionFlagScript>()!
        .SetDisplay(new() { mFlagList = ["gb", "us", "br", "kr", "cn", "au", "ca", "in", "tr", "no", "pt", "de"] });
}
