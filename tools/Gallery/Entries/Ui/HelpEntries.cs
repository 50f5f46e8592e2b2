using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal sealed class GameDescribeEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<HelpInforScript>()!.SetDisplay(
        "The arena",
        string.Join("\n\n", Enumerable.Repeat(
            "Three heroes enter, and the best of them leave with a cup. Fights are quick, and nobody minds a second try.", 6)));
}

internal sealed class HelpBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) =>
        shown.Get<UIHelpScript>()!.Open("Chips", "Heroes grow with chips of their own. Crates and battles hold them, and so does the shop.");
}

internal sealed class BannerEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var banner = shown.Get<UIBanner>()!;
        banner.mSpeed = 150;
        banner.SetDisplay("Countess Late has found a golden chest. Congratulations!", null);
    }
}
