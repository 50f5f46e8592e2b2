using Pimm.Game.Screens.ForeignLand;
using Pimm.Game.Screens.Stages;

namespace Pimm.Gallery.Entries;

internal sealed class PVEStagePanelEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<DraskMapStageInfoScript>()!.Open(10, 10, isBoss: true, isView: false);
    }
}

internal sealed class DraskBossEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<DraskBossScript>()!.Open();
    }
}

internal class PimmForeignLandEntry : GalleryEntry
{
    public override string Template => "PimmForeignLand";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<Pimm_ForeignLandScript>()!.Open();
    }
}

internal sealed class PimmForeignLandInfoEntry : PimmForeignLandEntry
{
    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        shown.Get<Pimm_ForeignLandScript>()!.OnBattle2();
    }
}

/// <summary>The last fight of a shore can be won each day.</summary>
internal sealed class PimmForeignLandLastEntry : PimmForeignLandEntry
{
    private const int BeforeLast = 3004;

    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        shown.Get<Pimm_ForeignLandScript>()!.mInfoPanel!.SetDisplay(new() { iExoticNodeID = BeforeLast }, 0);
    }
}

internal sealed class AreaLockPanelEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<AreaLockPanel>()!.Open(3);
}

internal sealed class PimmForeignLandBoxEntry : PimmForeignLandEntry
{
    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        shown.Get<Pimm_ForeignLandScript>()!.OnOpenBox();
    }
}
