using Pimm.Engine;
using Pimm.Game.Screens.Lessons;

namespace Pimm.Gallery.Entries;

internal sealed class GuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIGuide>()!.SetDisplay(UIGuide.strGuideAnimationName[0]);
}
