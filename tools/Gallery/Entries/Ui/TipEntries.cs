using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal sealed class SampleTipsEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) =>
        shown.Get<SampleTipsScript>()!.SetDisplay("Rusty needs 40 more chips", 60, TipsType.Warn, "Fight for them, or look into the shop");

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Good", () => SampleTipsSgl.GetInstance().OpenGoodNews("The tower is ready")),
        ("Normal", () => SampleTipsSgl.GetInstance().Open("The season ends tomorrow", null, 3, TipsType.Normal)),
        ("Warn", () => SampleTipsSgl.GetInstance().Open("Not enough gold")),
    ];
}

internal sealed class NetTipsEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UINetTips>()!.SetDisplay(60, true);
}

internal sealed class TipsEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) =>
        shown.Get<UINormalTips>()!.Open("Tanks drive by the stick or the keys and shoot by themselves as soon as somebody comes into range.\n\n"
            + "Capture the flag in the middle, or keep the others from it until the time is up.");
}
