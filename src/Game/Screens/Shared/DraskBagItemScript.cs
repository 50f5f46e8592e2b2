using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Creatures;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>The cell that shows whatever can be owned or won: equipment, items, heroes, creatures and parts of the base.</summary>
public sealed class DraskBagItemScript : ZqBaseCellScript
{
    /// <summary>How many there are.</summary>
    public Label? mLabelName;

    /// <summary>Equipment and items. The sprite is the frame of their quality, here and below.</summary>
    public Sprite? mSpriteItemObj;
    public UITextureInfo? mTextureItem1;

    /// <summary>Says that it is only pieces of the hero who is to be seen.</summary>
    public Sprite? mPieces;
    public List<SceneObject> mStarObjs = [];

    /// <summary>Heroes and creatures.</summary>
    public Sprite? mChipsItemObj;
    public UITextureInfo? mTextureHeroInfo;
    public Sprite? mQulityBg;
    public Sprite? mRace;
    public List<SceneObject> mStarObj = [];

    /// <summary>Parts of the base.</summary>
    public Sprite? mElementItemObj;

    /// <summary>What they stand in, as they stand on the island.</summary>
    public SceneObject? mTextureElementInfo;

    [NotAValue]
    public ShopItemInfo? mDate { get; private set; }

    [NotAValue]
    public bool mIsInBag { get; private set; }

    private enum Kind
    {
        Equip,
        Hero,
        Block,
        Creature,
        Skin,
        Shell,
        Rune,
        Item,
    }

    /// <summary>Whether the tables have the thing: without its row there is nothing to show.</summary>
    public static bool Knows(ShopItemInfo info) => KindOf(info) switch
    {
        Kind.Equip => ItemFactory.GetInstance().GetEquipItemByID(info.mID) is not null,
        Kind.Hero => TankFactory.GetInstance().GetTankItem(info.mID) is not null,
        Kind.Block or Kind.Creature => ElementFactory.GetInstance().ElementItem(info.mID) is not null,
        Kind.Skin => TankFactory.GetInstance().GetTankSkinItemByID(info.mID) is not null,
        Kind.Shell => TankFactory.GetInstance().GetTankShellItemByID(info.mID) is not null,
        Kind.Rune => RuneFactory.GetInstance().GetRuneItemByID(info.mID) is not null,
        _ => ItemFactory.GetInstance().GetItem(info.mID) is not null,
    };

    /// <param name="info">The cell keeps it, and fills in the art that it lacks.</param>
    /// <param name="isInBag">The cell belongs to the bag, where a click opens what can be done with the thing.</param>
    public void SetDisPlay(ShopItemInfo info, bool isInBag = false)
    {
        (mDate, mIsInBag) = (info, isInBag);
        ExplainsWhenHeld(KindOf(info) == Kind.Rune);
        switch (KindOf(info))
        {
            case Kind.Equip when ItemFactory.GetInstance().GetEquipItemByID(info.mID) is { } equip:
                ShowItem(info, equip.mEquipQuilty, equip.mUIArtID);
                ShowFirst(mStarObjs, info.iLevel);
                break;
            case Kind.Item:
                var item = ItemFactory.GetInstance().GetItem(info.mID);
                ShowItem(info, item?.mQuility is > 0 and var quality ? quality : (int)itemQuality.itemQuality_Blue, item?.mSmallArtID);
                if (item is not null && TankFactory.GetInstance().GetTankItemByPieces(item.mID) is { } whose)
                {
                    mTextureItem1.IfExists()?.SetDisplay(whose.mUIArtName);
                    mPieces.IfExists()?.Image = item.mSmallArtID;
                    mPieces.IfExists()?.Object.Active = true;
                }

                ShowFirst(mStarObjs, 0);
                break;
            case Kind.Skin when TankFactory.GetInstance().GetTankSkinItemByID(info.mID) is { } skin:
                ShowItem(info, (int)itemQuality.itemQuality_Purple, skin.mUIArtName);
                ShowFirst(mStarObjs, 0);
                break;
            case Kind.Shell when TankFactory.GetInstance().GetTankShellItemByID(info.mID) is { } shell:
                ShowItem(info, (int)itemQuality.itemQuality_Blue, shell.mUIArtName);
                ShowFirst(mStarObjs, 0);
                break;
            case Kind.Rune when RuneFactory.GetInstance().GetRuneItemByID(info.mID) is { } rune:
                ShowItem(info, Math.Clamp(rune.mQuilty, 1, (int)itemQuality.itemQuality_Red), rune.mArtID);
                ShowFirst(mStarObjs, 0);
                break;
            case Kind.Hero when TankFactory.GetInstance().GetTankItem(info.mID) is { } hero:
                var art = TankFactory.GetInstance().GetTankSkinItemByID(hero.mTankDefaultSkinID)?.mUIArtName;
                ShowCard(info.iQuilty != 0 ? info.iQuilty : hero.mQuilty, hero.mQuilty, art, hero.mRaceType);
                break;
            case Kind.Creature when ElementFactory.GetInstance().ElementItem(info.mID) is { } creature:
                ShowCard(creature.mQulity, creature.mQulity, creature.mElementIcon, creature.mPimmType);
                break;
            case Kind.Block:
                var block = ElementFactory.GetInstance().ElementItem(info.mID);
                mElementItemObj.IfExists()?.Image = GameTool.GetItemQualityBg((itemQuality)(block?.mQulity ?? 0));
                ShowOnly(mElementItemObj);
                if (mTextureElementInfo.Exists())
                {
                    ElementDisplay.ShowModel(info.mID, mTextureElementInfo);
                }

                break;
        }

        if (mLabelName.Exists())
        {
            mLabelName.Text = GameTool.Grouped(info.mOwnCount);
            mLabelName.Object.Active = info.mOwnCount > 1;
        }
    }

    public void SetTankStar(int iStarNum) => ShowFirst(mStarObj, iStarNum);

    /// <summary>Says what the thing is. Equipment of the bag is shown at large.</summary>
    public void OnBagClick()
    {
        if (mDate is not { } info)
        {
            return;
        }

        // What the smith melts lies among the equipment, and nobody can wear it.
        var equip = KindOf(info) == Kind.Equip ? ItemFactory.GetInstance().GetEquipItemByID(info.mID) : null;
        if (mIsInBag && equip is not { mEquipPart: > 0 })
        {
            BagMessageBoxSgl.GetInstance().Open(info);
            return;
        }

        if (mIsInBag && equip is not null)
        {
            Pimm_EquipDetailSgl.GetInstance().Open(
                new EquipInfo
                {
                    mUUID = info.mUUID,
                    mEquipID = info.mID,
                    mLevel = info.iLevel,
                    mQuilty = info.iQuilty,
                    mFightValue = GameTool.CalculateFightValue(ItemFactory.GetEquipPropertyDic(info.mID, info.iLevel)),
                },
                iRoleUUID: 0,
                equip.mEquipPart - 1);
            return;
        }

        var (text, properties) = Describe(info);
        var panel = Object.GetAbove<Panel>();
        InfoShowSgl.GetInstance().Open(
            text,
            Object.Position,
            Object.Get<Widget>()?.Depth ?? 0,
            (panel?.SortingOrder ?? 0) + 2,
            (panel?.Depth ?? 0) + 1,
            enType: properties is { Count: > 0 } ? InfoShowType.InfoShowType_Property : InfoShowType.InfoShowType_Normal,
            dic: properties);
    }

    /// <summary>The finger can't let go any more of what has gone.</summary>
    protected override void SwitchedOff()
    {
        base.SwitchedOff();
        if (mDate is { IsRune: true } && Object.Get<HitArea>() is { IsHeld: true })
        {
            CommonTipSgl.Hidden();
        }
    }

    private static Kind KindOf(ShopItemInfo info) => info.IsRune ? Kind.Rune : info.mEnShopType switch
    {
        enShopItemType.enShopItemType_Skin => Kind.Skin,
        enShopItemType.enShopItemType_Shell => Kind.Shell,
        enShopItemType.enShopItemType_Equip => Kind.Equip,
        enShopItemType.enShopItemType_Item when info.mID is >= KnownNumbers.FirstEquip and <= KnownNumbers.LastEquip => Kind.Equip,
        enShopItemType.enShopItemType_Tank => Kind.Hero,
        enShopItemType.enShopItemType_Element => info.mID < KnownNumbers.FirstCreature ? Kind.Block : Kind.Creature,
        _ => Kind.Item,
    };

    /// <summary>Name and description in lines of their own, and what a piece of equipment does.</summary>
    internal static (string Text, Dictionary<Pimm_Role_Property, int>? Properties) Describe(ShopItemInfo info)
    {
        var texts = LocManager.GetInstance();
        switch (KindOf(info))
        {
            case Kind.Equip when ItemFactory.GetInstance().GetEquipItemByID(info.mID) is { } equip:
                return ($"{texts.GetText(equip.mEquipNameLoc)}\n{texts.GetText(equip.mEquipDesLoc)}", ItemFactory.GetEquipPropertyDic(info.mID, 0));
            case Kind.Hero when TankFactory.GetInstance().GetTankItem(info.mID) is { } hero:
                return ($"{texts.GetText(hero.mNameLocID)}\n{texts.GetText(hero.mDesLocID)}", null);
            case Kind.Block or Kind.Creature when ElementFactory.GetInstance().ElementItem(info.mID) is { } element:
                return ($"{ElementFactory.NameOf(element)}\n{ElementFactory.DescriptionOf(element)}", null);
            case Kind.Item when ItemFactory.GetInstance().GetItem(info.mID) is { } item:
                return ($"{ItemFactory.NameOf(item)}\n{ItemFactory.DescriptionOf(item)}", null);
            case Kind.Skin when TankFactory.GetInstance().GetTankSkinItemByID(info.mID) is { } skin:
                return ($"{texts.GetText(skin.mNameLocID)}\n{texts.GetText(skin.mDesLocID)}", null);
            case Kind.Shell when TankFactory.GetInstance().GetTankShellItemByID(info.mID) is { } shell:
                return ($"{texts.GetText(shell.mNameLocID)}\n{texts.GetText(shell.mDesLocID)}", null);
            case Kind.Rune when RuneFactory.GetInstance().GetRuneItemByID(info.mID) is { } rune:
                var properties = RuneFactory.CSVStringToPropDataList(rune.mProperty).Select(RuneZonePropTextScript.Describe);
                return ($"{texts.GetText(rune.mName)}\n{string.Join('\n', properties)}", null);
            default:
                return ("", null);
        }
    }

    /// <summary>Runes show their card while the player holds them.</summary>
    private void ExplainsWhenHeld(bool isRune)
    {
        if (Object.Get<HitArea>() is { } area)
        {
            area.LongPress.Clear();
            area.Release.Remove(HideRune);
            if (isRune)
            {
                area.LongPress.Add(ShowRune);
                area.Release.Add(HideRune);
            }
        }
    }

    private void ShowRune(HitArea area) =>
        CommonTipSgl.GetInstance().Open(new AwardUnit { iType = enAwardType.enAwardType_Rune, iId = mDate?.mID ?? 0, iVal = mDate?.mOwnCount ?? 0 });

    private static void HideRune(HitArea area) => CommonTipSgl.Hidden();

    private static void ShowFirst(List<SceneObject> stars, int count)
    {
        for (var i = 0; i < stars.Count; i++)
        {
            stars[i].IfExists()?.Active = i < count;
        }
    }

    private void ShowItem(ShopItemInfo info, int quality, string? art)
    {
        if (string.IsNullOrEmpty(info.mTextureIcon))
        {
            info.mTextureIcon = art ?? "";
        }

        mSpriteItemObj.IfExists()?.Image = GameTool.GetItemQualityBg((itemQuality)quality);
        mPieces.IfExists()?.Object.Active = false;
        mTextureItem1.IfExists()?.SetDisplay(info.mTextureIcon);
        ShowOnly(mSpriteItemObj);
    }

    private void ShowCard(int quality, int ownQuality, string? art, int race)
    {
        mChipsItemObj.IfExists()?.Image = GameTool.GetHeroQualityBg(quality);
        SetTankStar(GameTool.GetHeroStarNum(quality));
        mTextureHeroInfo.IfExists()?.SetDisplay(art, usePrefabAlpha: true);
        mRace.IfExists()?.Image = GameTool.GetRaceIcon(race);
        if (mQulityBg.Exists())
        {
            mQulityBg.Image = GameTool.GetQualityBgName(ownQuality);
            mQulityBg.Object.Active = !string.IsNullOrEmpty(mQulityBg.Image);
        }

        ShowOnly(mChipsItemObj);
    }

    private void ShowOnly(Sprite? shown)
    {
        foreach (var group in new[] { mSpriteItemObj, mChipsItemObj, mElementItemObj })
        {
            group.IfExists()?.Object.Active = group == shown;
        }
    }
}
