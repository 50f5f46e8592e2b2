using Pimm.Game.Screens.Rankings;

namespace Pimm.Gallery.Entries;

internal sealed class UpSeasonLevelEntry : GalleryEntry
{
    private const int Points = 900;

    public override void Fill(SceneObject shown) => shown.Get<DraskUpSeasonLevelScript>()!.Open(Points, isUpLevel: true);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Down", () => shown.Get<DraskUpSeasonLevelScript>()!.Open(Points / 2, isUpLevel: false))];
}
