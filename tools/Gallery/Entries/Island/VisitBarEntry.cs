using Pimm.Engine;
using Pimm.Game.Screens;

namespace Pimm.Gallery.Entries;

/// <summary>A visit to a neighbour.</summary>
internal sealed class VisitBarEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var bar = shown.Get<Pimm_VisitOtherCampScript>()!;
        bar.mBar!.Active = true;
        bar.mLabelName!.Text = "Marigold";
        bar.mLabelLevel!.Text = "Lv.12";
        bar.mLabelFightValue!.Text = "8450";
    }
}
