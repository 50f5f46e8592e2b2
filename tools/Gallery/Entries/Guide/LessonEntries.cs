using System.Numerics;
using Pimm.Engine;
using Pimm.Game.Screens.Lessons;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal sealed class GuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIGuide>()!.SetDisplay(UIGuide.strGuideAnimationName[0]);
}

internal sealed class LoginGuideEntry : GalleryEntry
{
    private int _step;

    public override void Fill(SceneObject shown) => shown.Get<UILoginGuide>()!.SetDisplay(_step);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Next page", () =>
        {
            _step = (_step + 1) % shown.Get<UILoginGuide>()!.mGameGuideObjs.Count;
            Fill(shown);
        }),
    ];
}

internal sealed class GuidPanelEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<GuidPanelScript>()!.SetDisplay(
        new Vector2(Screen.Width, Screen.Height) / 3, () => SampleTipsSgl.GetInstance().OpenGoodNews("Touched"));
}
