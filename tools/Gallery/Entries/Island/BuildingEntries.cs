using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Screens.Island;
using Pimm.Shared.Rules;

namespace Pimm.Gallery.Entries;

internal class BuildInfoPanelEntry : GalleryEntry
{
    public override string Template => "BuildInfoPanel";

    protected virtual (int Building, bool IsUpgrade) Shown => (1001, true);

    public sealed override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(5);
        TileMapEditorManager.m_MapMode = eMapMode.eBMD_Commander;
        shown.Get<DraskBuildInfoScript>()!.SetDisplay(Shown.Building, Shown.IsUpgrade);
    }

    public sealed override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        .. new[] { 1001, 1003, 1014, 1101, 1301, 1406, 1601 }.Select(building =>
            ($"Upgrade {building}", (Action)(() => shown.Get<DraskBuildInfoScript>()!.SetDisplay(building, isUpgrade: true)))),
    ];
}

internal sealed class BuildInfoHeroesEntry : BuildInfoPanelEntry
{
    protected override (int Building, bool IsUpgrade) Shown => (1102, false);
}

internal sealed class BuildingGainEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<BuildingGainScript>()!.SetDisplay("gold", "10,000", "14,000", 93900);
}

internal sealed class BuildingNewEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<BuildingNewScript>()!.SetDisplay(1401, 1);
}

internal sealed class BuildingNeedEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<DraskBuildInfoLockItemScript>()!.SetDisPlay(1302, isEnough: false);
}

internal sealed class BuildInfoHeroEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<DraskBuildInfoItemScript>()!.SetDisPlay(5, isLock: false);
}

internal sealed class LvUpInfoEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        shown.Get<Pinned>()!.Enabled = false;
        shown.Get<DraskLvUpInfoScript>()!.SetDisplay(1002, 61, 90);
    }
}

internal sealed class UpgradeBuildEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<PimmUpgradeBuildScript>()!.SetDisplay(1701);
}

internal class ElementShowPanelEntry : GalleryEntry
{
    public override string Template => "ElementShowPanel";

    protected virtual int Element => 201;

    /// <summary>Some are known, one was found a moment ago, and the last ones are still to be found.</summary>
    public sealed override void Fill(SceneObject shown)
    {
        foreach (var element in ElementFactory.GetInstance().GetElementItemListByType(ElementFactory.GetInstance().GetTypeId(Element)).Take(3))
        {
            TileMapEditorManager.InitElementFlag([.. Enumerable.Repeat(0u, element.mBlockID / 32), 1u << (element.mBlockID % 32)]);
            Preferences.Set($"Element{element.mBlockID}{Preferences.GetString(LocalConstKey.UserUUID)}", element.mBlockLv == 3 ? "true" : "false");
        }

        shown.Get<ElementShowScript>()!.Open(Element);
    }
}

internal sealed class ElementShowCreaturesEntry : ElementShowPanelEntry
{
    protected override int Element => 2010;
}

internal sealed class ElementShowWoodEntry : ElementShowPanelEntry
{
    protected override int Element => 301;
}

internal sealed class ElementShowItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) =>
        shown.Get<ElementShowItemScript>()!.SetDisPlay(ElementFactory.GetInstance().ElementItem(203)!, isEnd: false);
}

internal sealed class ElementForConditionsEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<ElementForConditionsScript>()!.SetDisplay((int)enFunctionOpen.KEY_FUNCTION_COLLECT_WOOD);
}
