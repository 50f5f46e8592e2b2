using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

/// <summary>The player of the gallery, and all goods of the plain shop.</summary>
internal static class SampleGoods
{
    public static void Make()
    {
        SamplePlayer.Make(20);
        foreach (var type in new[]
        {
            enShopItemType.enShopItemType_Tank, enShopItemType.enShopItemType_Skin, enShopItemType.enShopItemType_Shell, enShopItemType.enShopItemType_Equip,
        })
        {
            var reply = new CMD_QUERY_SHOP_SC { iType = (int)type };
            var rows = ShopFactory.GetInstance().GetAllShopItemList().Where(row => row.mItemType == (int)type && row.mbBuy != 0);
            reply.szGoodList.AddRange(rows.Select((row, place) => new GoodInfo
            {
                iId = row.mID, bIsNew = place == 1, iRemaindSec = place == 2 ? 200_000 : 0, discount = place == 3 ? 0.8f : 0,
            }));
            PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_QUERY_SHOP, scQueryShop = reply });
        }
    }
}

internal sealed class BuyHeroChipMessageBoxEntry : GalleryEntry
{
    private const int Comet = 10, Pieces = 1214, Gift = 1103;

    public override void Fill(SceneObject shown) => Show(shown, Comet, Pieces, BoxType.TankBox);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("A present", () => Show(shown, Comet, shop: -1, BoxType.TankBox)), ("A gift", () => Show(shown, hero: 11, Gift, BoxType.PurpleBox))];

    private static void Show(SceneObject shown, int hero, int shop, BoxType type)
    {
        SamplePlayer.Make(20);
        shown.Get<DraskBuyChipMessageScript>()!.Open(hero, 5, shop, LocManager.GetInstance().GetText(enLanguage.KEY_HERO_SHOP_BUYMESSAGE_TITLE), type);
    }
}

internal sealed class NewPlayerGiftEntry : GalleryEntry
{
    private const int Gift = 1102;

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(1);
        shown.Get<DraskNewPlayerGiftScript>()!.SetDisplayLimitTime(Gift, 86_000);
    }
}

internal sealed class BoxShopPanelEntry : GalleryEntry
{
    private const int DriftingChest = 605;

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<BoxShopPanel>()!.Open(DriftingChest, 540, () => { });
    }
}

internal sealed class TankShopEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SampleGoods.Make();
        shown.Get<UITankShopScript>()!.Open(enShopTab.enShopTab_Skin);
    }
}

internal sealed class SelectTankEntry : GalleryEntry
{
    private const int Rusty = 1, Festive = 101, Beacon = 11;

    public override void Fill(SceneObject shown) => Show(shown, Rusty, isGetSkin: false);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Still to be won", () => Show(shown, Beacon, isGetSkin: false)), ("A new skin", () => Show(shown, Rusty, isGetSkin: true))];

    private static void Show(SceneObject shown, int hero, bool isGetSkin)
    {
        SampleGoods.Make();
        shown.Get<UIBuyTankScript>()!.Open(
            hero, enSrcShop.enSrcShop_Shop, isGetSkin, hero == Rusty ? new(enShopItemType.enShopItemType_Skin, Festive) : null);
    }
}

internal sealed class TankAttachmentBuyBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UITankAttachmentBuyBoxScript>()!.Open(
        new()
        {
            mMessageBoxType = enMessageBoxType.enType_OK,
            mTitle = "New skin",
            mTankTexture = "hero_RustyFestive",
            mContent = "Rusty on Holiday",
            mDes = "Health +400\nAttack +30\nThe first to volunteer, and the last to stop.",
            mCost = 300,
            mEnMonetaryUnitType = enMonetaryUnitType.enMonetaryUnitType_GEM,
        },
        _ => { });
}

internal sealed class TankBuyMessageBoxEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UIBuyTankMessageBoxScript>()!.Open(
        new()
        {
            mMessageBoxType = enMessageBoxType.enType_OK,
            mTitle = "New hero",
            mTankTexture = "hero_Comet",
            mContent = "Comet",
            mMidBtnDes = "Buy",
            mCost = 500,
            mEnMonetaryUnitType = enMonetaryUnitType.enMonetaryUnitType_GEM,
        },
        _ => { });
}

/// <summary>Nobody has said which hero.</summary>
internal sealed class ShowRoleEntry : GalleryEntry
{
    public override string Template => "SelectTank";

    public override void Fill(SceneObject shown) => SampleGoods.Make();
}
