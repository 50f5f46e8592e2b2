using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal sealed class PimmShopEntry : GalleryEntry
{
    private static readonly int[] Goods = [351, 352, 353, 354, 361, 364, 481, 490];

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<PimmShopScript>()!.Open(PimmShopTap.PimmShopTap_Foreign);
        var reply = new CMD_QUERY_SPECIAL_SHOP_SC { iShopType = enShopType.enShopType_Exotic, iShopLeftTime = 7410 };
        reply.szShopList.AddRange(Goods.Select((good, place) => new ShopItem { iProductID = good, bAlreadyBuy = place == 3 }));
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_SHOP_QUERY_REFRESH, new EventArgs_ShopSpecialRefresh(reply));
    }
}

internal sealed class BagMessageBoxEntry : GalleryEntry
{
    private const int Chips = 13, Egg = 1201, Potions = 4;

    public override void Fill(SceneObject shown) => Show(shown, ShopItemInfo.OfBag(Egg, 5), isBuy: false);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("To buy", () => Show(shown, PimmShopItemScript.GoodOf(Potions), isBuy: true)),
        ("Another thing", () => Show(shown, ShopItemInfo.OfBag(Chips, 5), isBuy: false)),
    ];

    private static void Show(SceneObject shown, ShopItemInfo thing, bool isBuy)
    {
        SamplePlayer.Make(5);
        shown.Get<BagMessageBoxScript>()!.Open(thing, callback: null, isBuy);
    }
}

internal sealed class DraskBagEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(5);
        shown.Get<DraskBagScript>()!.Open();
    }
}

internal sealed class RewardBoxEntry : GalleryEntry
{
    private static readonly List<AwardUnit> Awards =
    [
        new() { iType = enAwardType.enAwardType_Prop, iId = (int)enPropId.enPropId_Gold, iVal = 3000 },
        new() { iType = enAwardType.enAwardType_Item, iId = 13, iVal = 20 },
        new() { iType = enAwardType.enAwardType_Item, iId = 2001, iVal = 5 },
        new() { iType = enAwardType.enAwardType_Item, iId = 18, iVal = 8 },
        new() { iType = enAwardType.enAwardType_Tank, iId = 3, iVal = 1 },
    ];

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        Open(shown, DraskChestType.DraskChestType_Normal);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Tap", () => shown.Get<DraskChestScript>()!.OnChestClick()),
        ("Again", () => Open(shown, DraskChestType.DraskChestType_Normal)),
        ("End of the season", () => Open(shown, DraskChestType.DraskChestType_Season)),
    ];

    private static void Open(SceneObject shown, DraskChestType type) => shown.Get<DraskChestScript>()!.Open(Awards, type, shop: 3, season: 3, 9000, 5000);
}

internal sealed class DraskShopEntry : GalleryEntry
{
    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("New here", () => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_SHOP_QUERY_REFRESH, new EventArgs_ShopRefresh(
            [new() { strProductID = "1530", iType = enStoreType.enStoreType_NewPlayerGift, iRemaindSec = 200_000 }]))),
    ];

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20).mSeasonFinishLeftTime = 900_000;
        shown.Get<DraskShopScript>()!.Open(enMessageGetMoreType.enType_Null);
        var reply = new CMD_QUERY_EVERYDAY_SHOP_SC { iShopItemType = enShopItemType.enShopItemType_Tank, iShopLeftTime = 7410 };
        reply.szShopList.AddRange(new[] { 1211, 1213, 1214, 1216 }.Select((offer, place) => new ShopItem { iProductID = offer, bAlreadyBuy = place == 2 }));
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_SHOP_QUERY_EVERYDAY_REFRESH, new EventArgs_ShopEveryDayRefresh(reply));
    }
}

internal sealed class ShopPreviewBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<DraskShopPreviewBoxScript>()!.Open(3);
    }
}

internal sealed class PimmStoreEntry : GalleryEntry
{
    private const int Diamonds = 3;

    private static readonly string[] Gifts = ["1534", "1531", "1537"];

    public override void Fill(SceneObject shown) => Show(shown, hasToken: false, page: 0);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("With the token", () => Show(shown, hasToken: true, page: 0)),
        ("Offers", () => Show(shown, hasToken: true, page: 1)),
        ("Offers of the day", () => Show(shown, hasToken: true, page: 2)),
        ("Diamonds", () => Show(shown, hasToken: true, Diamonds)),
    ];

    private static void Show(SceneObject shown, bool hasToken, int page)
    {
        var profile = SamplePlayer.Make(20);
        (profile.mSeasonFinishLeftTime, profile.mTokenChestEnable) = (900_000, hasToken);
        shown.Get<PimmStoreScript>()!.SetDisplay(page);
        var offers = Gifts.Select((gift, place) => new StoreItem
        {
            strProductID = gift, iType = place < 1 ? enStoreType.enStoreType_LimitTimeGift : enStoreType.enStoreType_LimitCount,
            iRemaindSec = place < 1 ? 7000 : 0,
        });
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_SHOP_QUERY_REFRESH, new EventArgs_ShopRefresh(page > 0 ? [.. offers] : []));
        shown.Get<PimmStoreScript>()!.OnTab(page);
    }
}
