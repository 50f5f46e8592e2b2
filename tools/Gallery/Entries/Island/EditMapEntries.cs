using Pimm.Core.Events;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;

namespace Pimm.Gallery.Entries;

/// <summary>The things to build, of which one is sold and one is still to come.</summary>
internal sealed class EditMapEntry : GalleryEntry
{
    private const int Apple = 201, Home = 1001, Creature = 2010;

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(5);
        var reply = new CMD_QUERY_EVERYDAY_SHOP_SC { iShopItemType = enShopItemType.enShopItemType_Element };
        reply.szShopList.AddRange(Enumerable.Range(671, 6).Select(row => new ShopItem { iProductID = row, iAlreadyBuyCount = row == 673 ? 1 : 0 }));
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_SHOP_QUERY_EVERYDAY_REFRESH, new EventArgs_ShopEveryDayRefresh(reply));
        Choose(Apple);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Build", DraskEditMapScript.GetInstance().OnBtnEdit),
        ("A tree", () => Choose(Apple)),
        ("Home", () => Choose(Home)),
        ("A creature", () => Choose(Creature)),
        ("Nothing", () => Choose(0)),
    ];

    private static void Choose(int block) => GlobalEventManager.GetInstance().SetEvent(
        GlobalEventDef.EVENT_MAP_EDIT_SHOW_DELETEBTN, new EventArgs_BuildingParam(false, false, block, 12, 40, block == Apple));
}

internal sealed class BuildItemMergeEntry : GalleryEntry
{
    private const int Egg = 561;

    public override string Template => "BuildItem";

    public override void Fill(SceneObject shown) => shown.Get<DraskEditMapItemNewScript>()!.SetDisPlay(Egg, 7);
}

internal sealed class BuildItemEntry : GalleryEntry
{
    private const int Sawmill = 1501;

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(5);
        shown.Get<DraskEditMapItemNewScript>()!.SetDisPlay(BuildingLvUpFactory.GetInstance().BuildingBuildItem(Sawmill)!);
    }
}
