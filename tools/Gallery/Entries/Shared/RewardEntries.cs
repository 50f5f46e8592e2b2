using System.Numerics;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal class RewardsShowEntry : GalleryEntry
{
    public sealed override string Template => "RewardsShow";

    protected virtual int Count => 4;

    public static List<ShopItemInfo> Goods(int count) =>
    [
        .. Enumerable.Range(0, count).Select(i => i >= 5 ? GameTool.GetShopItemInfo(enShopItemType.enShopItemType_Equip, 2996 + i, 1, 0) : i switch
        {
            0 => GameTool.GetShopItemInfo(enShopItemType.enShopItemType_Tank, 1, 1, 0),
            1 => Item(1007, 500, "gold"),
            2 => Item(1008, 20, "diamond"),
            3 => GameTool.GetShopItemInfo(enShopItemType.enShopItemType_Tank, 13, 1, 0),
            _ => Item(1002, 12, "shard_2"),
        }),
    ];

    private static ShopItemInfo Item(int id, int count, string art)
    {
        var item = GameTool.GetShopItemInfo(enShopItemType.enShopItemType_Item, id, count, 0);
        item.mTextureIcon = art;
        return item;
    }

    public override void Fill(SceneObject shown) => shown.Get<UIRewardsShowScript>()!.Open(Goods(Count), "", null);
}

internal sealed class RewardsShowManyEntry : RewardsShowEntry
{
    protected override int Count => 45;
}

internal sealed class BagItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<DraskBagItemScript>()!.SetDisPlay(RewardsShowEntry.Goods(1)[0]);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Rune", () => Show(shown, new() { mID = 1, mOwnCount = 3, IsRune = true })),
        .. new[] { 201, 205, 304, 561, 581, 602, 1401, 2012 }.Select(id =>
            ($"{id}", (Action)(() => Show(shown, new() { mID = id, mOwnCount = 3, mEnShopType = enShopItemType.enShopItemType_Element })))),
    ];

    private static void Show(SceneObject cell, ShopItemInfo thing) => cell.Get<DraskBagItemScript>()!.SetDisPlay(thing);
}

internal sealed class GoldAnimationEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        // They stay in the air for the picture. The buttons let them fly.
        var flight = shown.Get<UICommonGoldAnimationScript>()!;
        flight.fMinAnimationDelay2 = flight.fMaxAnimationDelay2 = 60;
        flight.Open(enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Gold, 10, Vector3.Zero, Vector3.Zero, null, 150, 50, null, null);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        from type in Enum.GetValues<enTypeCommonGoldAnimation>()
        select (type.ToString().Split('_')[1], (Action)(() => UICommonGoldAnimationSgl.GetInstance().Open(
            type, 10, Vector3.Zero, new Vector3(1.4f, 0.9f, 0), artName: "trophy")));
}

internal sealed class GameItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) =>
        shown.Get<GameItemScript>()!.SetDisplay(new AwardUnit { iType = enAwardType.enAwardType_Rune, iId = 1, iVal = 3 });
}

internal sealed class PropertyBarEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIProperty>()!.HandleProperyRefreshEvent(
        0, new EventArgs_RefreshProperty { mGold = 12480, mDiamond = 356, mWood = 2140 });
}
