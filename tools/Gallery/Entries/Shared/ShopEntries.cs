using Pimm.Core.Events;
using Pimm.Engine;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shops;
using Pimm.Shared.Protocol;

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
    private const int Chips = 13, Egg = 1201;

    public override void Fill(SceneObject shown) => Show(shown, Egg, isBuy: false);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("To buy", () => Show(shown, Egg, isBuy: true)), ("Another thing", () => Show(shown, Chips, isBuy: false))];

    private static void Show(SceneObject shown, int item, bool isBuy)
    {
        SamplePlayer.Make(5);
        shown.Get<BagMessageBoxScript>()!.Open(ShopItemInfo.OfBag(item, 5), callback: null, isBuy);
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
