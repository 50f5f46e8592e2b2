using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

/// <summary>Where the player comes from.</summary>
public enum enSrcShop
{
    enSrcShop_Shop,
    enSrcShop_MainHall,

    /// <summary>The hero was a present: once it is greeted, there is nothing more to see.</summary>
    enSrcShop_SendTank,
}

/// <summary>A skin or shells to look at first.</summary>
public sealed record AdditionData(enShopItemType shopItem, int iID);

/// <summary>One hero of the shop: what it can do, what it costs, and its skins and shells, which are seen on it.</summary>
public sealed class UIBuyTankScript : Component
{
    private const int NewHero = 93423, NewLook = 93424;

    /// <summary>By their bars: the longest one, and the property that adds to it.</summary>
    private static readonly (enGlobal Max, int Property)[] Bars =
    [
        (enGlobal.KEY_TANKMAXHP, 1), (enGlobal.KEY_TANKMAXATTACK, 3), (enGlobal.KEY_TANKMAXSHELLSPEED, 5),
        (enGlobal.KEY_TANKMAXSPEED, 4), (enGlobal.KEY_TANKMAXRANGE, 2),
    ];

    public UISelectGrid? mRoleObj;
    public UIProperty? mProperty;
    public Label? mTankName;
    public Label? mLabelTankType;
    public Label? mSkillDes;

    /// <summary>Special bullets, for heroes that have some: how many are left, and how long they take.</summary>
    public SceneObject? mSkillObj;
    public TankSkillItemScript? mSkill;
    public Label? mRemainBullet;
    public Label? mSkillColdTime;

    /// <summary>Health, attack, speed of shells, speed, range; and what the skin or the shells add to each.</summary>
    public ProgressBar[] mSliders = [];
    public ProgressBar[] mSliderAttachments = [];

    /// <summary>The hero is still to be had.</summary>
    public SceneObject? mSuoObj;
    public Label? mBuyDes;
    public PriceTag? mCostMoney;
    public Button? mBuyBoxCollider;

    public UITankAttachmentScript? mTankAttachment;
    public SceneObject? mSkinPropertyObj;
    public Label? mLabelPropertyDes;
    public Label? mLabelProperty;

    /// <summary>Hides behind the greeting of what is new.</summary>
    public SceneObject? mTankDetailTra;
    public SceneObject? mGetTankSkinObj;
    public UISelectGrid? mNewRoleObj;
    public Label? mLabelGetNewTank;
    public Label? mLabelGetSkinName;

    /// <summary>Message boxes open in here.</summary>
    public SceneObject? mRoot;

    private int mTankID;
    private int mShopID;
    private int _shownSkin;
    private enSrcShop mEnType;

    /// <summary>Closes the page. Whoever shows it under another name says how.</summary>
    [NotAValue]
    public Action Leave { get; set; } = UIBuyTankSgl.PopHidden;

    private static IReadOnlyList<ShopItemInfo> Offers => Own.Shop?.GetGoods(enShopItemType.enShopItemType_Tank) ?? [];

    private TankItemInfo? Owned => Own.Heroes?.GetOwnedHeroes().Find(hero => hero.mTankID == mTankID);

    /// <param name="isGetSkin">Greets the hero first, in the skin that <paramref name="data"/> names.</param>
    public void Open(int iTankID, enSrcShop enType, bool isGetSkin, AdditionData? data)
    {
        (mTankID, mEnType) = (iTankID, enType);
        mProperty.IfExists()?.SetDisplay();
        AskForOffers();
        SetDisplay(data?.shopItem == enShopItemType.enShopItemType_Shell ? enShopTab.enShopTab_Shell : enShopTab.enShopTab_Skin, data?.iID ?? 0);
        mGetTankSkinObj.IfExists()?.Active = isGetSkin;
        mTankDetailTra.IfExists()?.Active = !isGetSkin;
        if (isGetSkin)
        {
            Greet(data?.shopItem == enShopItemType.enShopItemType_Skin ? data.iID : Owned?.iCurSkin ?? 0);
        }
    }

    public void OnLeftClick() => Browse(-1);

    public void OnRightClick() => Browse(1);

    /// <summary>Buys the hero, or fills up its special bullets.</summary>
    public void OnBuyTankClick()
    {
        if (mCostMoney.IfExists()?.Price is not { } price)
        {
            return;
        }

        var isOwned = Owned is not null;
        ZqAudioSgl.GetInstance().PlayUISoundEffect(isOwned ? enSound.KEY_UI_FILL : enSound.KEY_UI_BUY);
        if (!TankOffers.CanPay(price))
        {
            return;
        }

        if (isOwned && Bullets(TankFactory.GetInstance().GetTankItem(mTankID)) < KnownNumbers.FullShells)
        {
            Own.Heroes?.SendFillBulletRequest(mTankID);
        }
        else
        {
            Own.Shop?.SendBuyShopItemRequest(mShopID, onEnd: TankOffers.Welcome);
        }
    }

    /// <summary>Goes on from the greeting.</summary>
    public void OnGetTankSkinClick()
    {
        if (mEnType == enSrcShop.enSrcShop_SendTank)
        {
            Leave();
            return;
        }

        mGetTankSkinObj.IfExists()?.Active = false;
        mTankDetailTra.IfExists()?.Active = true;
    }

    public void OnMoreDiamonds() => UITankShopSgl.GetInstance().Open(enShopTab.enShopTab_Topup);

    public void OnCloseClick() => Leave();

    protected override void Created()
    {
        mTankAttachment.IfExists()?.mOnCenter = OnCenterAttachment;
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, (_, _) => Refresh());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) =>
        {
            // A new week reduces others.
            AskForOffers();
            Refresh();
        });
        this.Listen(GlobalEventDef.EVENT_SHOP_QUERY_REFRESH, (_, _) =>
        {
            ShowAnyHero();
            ShowOffer();
        });
    }

    protected override void FirstFrame()
    {
        if (mTankID == 0)
        {
            mProperty.IfExists()?.SetDisplay();
            AskForOffers();
            ShowAnyHero();
        }
    }

    /// <summary>Whoever comes for no hero in particular begins with the first one of the shop.</summary>
    private void ShowAnyHero()
    {
        if (mTankID == 0)
        {
            Browse(1);
        }
    }

    private static void AskForOffers()
    {
        foreach (var tab in new[] { enShopTab.enShopTab_Tank, enShopTab.enShopTab_Skin, enShopTab.enShopTab_Shell })
        {
            Own.Shop?.SendShopItemQuery(tab);
        }
    }

    private static int Bullets(Rows.TankItem? hero) => Own.Bag?.GetSameItemCount(hero?.mSkillItem ?? 0) ?? 0;

    private void Refresh()
    {
        if (mTankID > 0)
        {
            SetDisplay(enShopTab.enShopTab_NULL);
        }
    }

    /// <summary>Goes round all heroes of the shop.</summary>
    private void Browse(int step)
    {
        var place = Offers.Index().FirstOrDefault(offer => offer.Item.mID == mTankID, (Index: step > 0 ? -1 : 0, Item: null!)).Index;
        if (Offers.Count > 0)
        {
            mTankID = Offers[(place + step + Offers.Count) % Offers.Count].mID;
            SetDisplay(enShopTab.enShopTab_NULL);
        }
    }

    private void SetDisplay(enShopTab shopTab, int look = 0)
    {
        if (TankFactory.GetInstance().GetTankItem(mTankID) is not { } hero)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        mLabelTankType.IfExists()?.Text = TankFactory.GetInstance().GetTankTypeItem(hero.mTankType) is { } type
            ? texts.Format(enLanguage.KEY_TANK_TYPEDES, $"{ColorOf(type.mID)}{texts.GetText(type.mTypeNameLocalID)}[-]")
            : "";
        mSkillDes.IfExists()?.Text = texts.GetText(hero.mDesLocID);
        ShowOffer();
        mTankAttachment.IfExists()?.SetDisplay(mTankID, shopTab, look);
    }

    private static string ColorOf(int type) => type switch
    {
        2 => "[38F8FF]",
        3 => "[86FF94]",
        _ => "[FFE760]",
    };

    /// <summary>A hero that the shop doesn't have is only shown.</summary>
    private void ShowOffer()
    {
        if (TankFactory.GetInstance().GetTankItem(mTankID) is not { } hero)
        {
            return;
        }

        var isOwned = Owned is not null;
        var (texts, offer) = (LocManager.GetInstance(), Offers.FirstOrDefault(offer => offer.mID == mTankID));
        var bullets = hero.mSkillItem > 0 ? ItemFactory.GetInstance().GetItem(hero.mSkillItem) : null;
        mSkillObj.IfExists()?.Active = bullets is not null;
        var card = SkillSystem.GetSkillItemInfoList().Find(card => card.mSkillID == bullets?.mID);
        mSkill.IfExists()?.SetDisPlay(card);
        mRemainBullet.IfExists()?.Text = isOwned ? string.Create(CultureInfo.InvariantCulture, $"{Bullets(hero)}/{KnownNumbers.FullShells}") : "";
        mSkillColdTime.IfExists()?.Text = SkillFactory.GetInstance().GetSkillItem(card?.mSkillID2 ?? hero.mSkillID) is { } skill
            ? texts.Format(enLanguage.KEY_TANKSHOP_COLDTIME, skill.mCDTime / 1000)
            : "";

        var source = offer is null || isOwned ? 0 : TankOffers.SourceOf(offer);
        var price = isOwned ? Refill(bullets) : source == 0 && offer is not null ? TankOffers.PriceOf(offer) : null;
        if (!isOwned)
        {
            mShopID = offer?.mShopID ?? 0;
        }

        mSuoObj.IfExists()?.Active = !isOwned;
        mCostMoney.IfExists()?.SetDisplay(price);
        mBuyBoxCollider.IfExists()?.Object.Active = price is not null;
        mBuyDes.IfExists()?.Text = texts.GetText(
            source != 0 ? source : price is null ? 0 : (int)(isOwned ? enLanguage.KEY_TANKSHOP_RELOADDES : enLanguage.KEY_TANKSHOP_BUYTANKDES));
    }

    /// <summary>What it costs to fill up the bullets, or once they are full, some more of them. Null for heroes without special bullets.</summary>
    private (Rows.ItemItem Currency, int Count)? Refill(Rows.ItemItem? bullets)
    {
        if (bullets is null || ShopFactory.GetInstance().GetShopItemByItemID(bullets.mID, enShopItemType.enShopItemType_Item) is not { } row
            || ShopFactory.GetInstance().PriceOf(row.mID) is not { } price)
        {
            return null;
        }

        mShopID = row.mID;
        var missing = KnownNumbers.FullShells - Bullets(TankFactory.GetInstance().GetTankItem(mTankID));
        return missing > 0 ? (price.Currency, bullets.mGoldPrice * missing) : price;
    }

    /// <summary>Shows the hero in the skin, and what it or the shells add.</summary>
    private void OnCenterAttachment(ShopItemInfo thing)
    {
        var tanks = TankFactory.GetInstance();
        var isShell = thing.mEnShopType == enShopItemType.enShopItemType_Shell;
        var shell = isShell ? tanks.GetTankShellItemByID(thing.mID) : null;
        var skin = tanks.GetTankSkinItemByID(isShell ? Owned?.iCurSkin ?? tanks.GetTankItem(mTankID)?.mTankDefaultSkinID ?? 0 : thing.mID);
        var properties = (isShell ? shell?.mTankProperty : skin?.mTankProperty) ?? "";
        var text = UITankShopTankItemScript.GetPropertyDes(properties);
        mSkinPropertyObj.IfExists()?.Active = text.Length > 0;
        mLabelPropertyDes.IfExists()?.Text = LocManager.GetInstance().GetText(isShell ? enLanguage.KEY_SHELL_PROPERTY_DES : enLanguage.KEY_SKIN_PROPERTY_DES);
        mLabelProperty.IfExists()?.Text = text.TrimEnd();
        ShowBars(RuneFactory.CSVStringToPropDataList(properties));

        mTankName.IfExists()?.Text = LocManager.GetInstance().GetText(skin?.mNameLocID ?? 0);
        if (skin is not null && _shownSkin != skin.mID)
        {
            _shownSkin = skin.mID;
            mRoleObj.IfExists()?.SetDisplay([skin], 0);
        }
    }

    private void ShowBars(List<PropData> additions)
    {
        var values = Cells.List(TankFactory.GetInstance().GetTankItem(mTankID)?.mTankShowProperty ?? "");
        for (var bar = 0; bar < Bars.Length && bar < values.Length && bar < mSliders.Length && bar < mSliderAttachments.Length; bar++)
        {
            var max = Math.Max(Cells.Float(PlayerFactory.GetInstance().GetGlobalValue(Bars[bar].Max)), 1);
            var value = Cells.Float(values[bar]) / max;
            mSliders[bar].Value = value;
            mSliderAttachments[bar].Value = additions.Find(addition => addition.id == Bars[bar].Property) is { id: > 0 } addition
                ? RuneFactory.GetInstance().GetPropertyItemByID(addition.id)?.mNumType == 2 ? value * (1 + addition.value) : value + addition.value / max
                : 0;
        }
    }

    private void Greet(int skin)
    {
        var tanks = TankFactory.GetInstance();
        var plain = tanks.GetTankItem(mTankID)?.mTankDefaultSkinID ?? 0;
        if (tanks.GetTankSkinItemByID(skin > 0 ? skin : plain) is { } worn)
        {
            mLabelGetNewTank.IfExists()?.Text = LocManager.GetInstance().GetText(worn.mID == plain ? NewHero : NewLook);
            mLabelGetSkinName.IfExists()?.Text = LocManager.GetInstance().GetText(worn.mNameLocID);
            mNewRoleObj.IfExists()?.SetDisplay([worn], 0);
            mNewRoleObj.IfExists()?.FadeIn();
        }
    }
}

[Screen("SelectTank", enFuncName.enFuncName_BuyTank, hidesBottom: true)]
public sealed class UIBuyTankSgl : ScreenSgl<UIBuyTankSgl, UIBuyTankScript>, IMessageBoxRoot
{
    /// <inheritdoc cref="UIBuyTankScript.Open"/>
    public void Open(int iTankID, enSrcShop enType = enSrcShop.enSrcShop_Shop, bool isGetSkin = false, AdditionData? data = null) =>
        ShowOnTop()?.Open(iTankID, enType, isGetSkin, data);

    /// <summary>The page of a hero, where his mines are filled up.</summary>
    [Link("mines")]
    private static void Open(string hero, SceneObject? anchor) => GetInstance().Open(Cells.Int(hero));

    public SceneObject? GetMessageBoxRoot() => mPrefaObj.IfExists()?.Get<UIBuyTankScript>()?.mRoot;
}
