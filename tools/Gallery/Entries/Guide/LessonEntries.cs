using System.Numerics;
using Pimm.Engine;
using Pimm.Game.Screens.Lessons;

namespace Pimm.Gallery.Entries;

internal sealed class GuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIGuide>()!.SetDisplay(UIGuide.strGuideAnimationName[0]);
}

internal sealed class LoginGuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UILoginGuide>()!.SetDisplay(0);
}
