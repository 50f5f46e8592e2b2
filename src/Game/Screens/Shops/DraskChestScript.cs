using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shops;

public enum DraskChestType
{
    DraskChestType_Normal,
    DraskChestType_Season,
}

/// <summary>
/// Opens a chest and shows what was in it, card by card, then all of it. The states of the motion tell when they have ended, and the
/// player's taps begin the next one.
/// </summary>
public sealed class DraskChestScript : Component
{
    private const int NewHero = 1870, Pieces = 1871, Gold = 1872, Diamonds = 1873;
    private const string SeasonChest = "ic_treasure9";
    private const int TapToOpen = 93408, TapToGoOn = 93409, SeasonIsOver = 98307;

    public Motion? mAnimator;

    /// <summary>The chest open, closed, and its shadow.</summary>
    public UITextureInfo? mTexture1;
    public UITextureInfo? mTexture2;
    public UITextureInfo? mTexture3;

    public SceneObject? mRewardBoxEffectObj;
    public SceneObject? mSingleObj;
    public SceneObject? mTotalObj;
    public SceneObject? mSeasonShowObj;
    public Label? mSeasonName;
    public DraskSeasonLevelScript? mSeasonLevel;
    public DraskSeasonLevelScript? mSeasonOldLevel;

    /// <summary>The card that is shown.</summary>
    public Sprite? mSingleRewardItemBg;
    public UITextureInfo? mTextureInfo;
    public Template? mBagItemPrefab;

    /// <summary>Things without a picture for cards stand here in their usual cell.</summary>
    public SceneObject? mThingObj;
    public Label? mLabelName;
    public Label? mLabelNum;

    /// <summary>How much of it the player has now.</summary>
    public SceneObject? mProgressObj;
    public Label? mLabelDes;
    public Sprite? mSpriteIcon;
    public Label? mLabelProgress;

    public RewardRow? mRewards;
    public Label? mLabelHint;

    private readonly List<AwardUnit> _awards = [];

    /// <summary>Chests that came while the player was looking into another one.</summary>
    private readonly Queue<Action> _next = [];
    private bool _isOpen;
    private State _state;
    private int iCurShowIndex;

    /// <summary>A card is on its way up, and a tap would skip it unseen.</summary>
    private bool bIsSingleAnimation;

    private enum State
    {
        Entering,
        Waiting,
        Revealing,
        Done,
    }

    /// <inheritdoc cref="DraskChestSgl.Open"/>
    public void Open(IEnumerable<AwardUnit> awards, DraskChestType type, int shop, int season, int oldValue, int newValue)
    {
        if (_isOpen)
        {
            _next.Enqueue(() => Begin(awards, type, shop, season, oldValue, newValue));
            return;
        }

        _isOpen = true;
        Begin(awards, type, shop, season, oldValue, newValue);
    }

    private void Begin(IEnumerable<AwardUnit> awards, DraskChestType type, int shop, int season, int oldValue, int newValue)
    {
        ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_BOX_ENTER);
        _awards.Clear();
        _awards.AddRange(awards);
        (_state, iCurShowIndex, bIsSingleAnimation) = (State.Entering, 0, false);
        var isSeason = type == DraskChestType.DraskChestType_Season;
        ShowOnly(isSeason ? mSeasonShowObj : null);
        if (isSeason)
        {
            ShowChest(SeasonChest, SeasonChest + "_off", SeasonChest + "_shadow");
            mSeasonName.IfExists()?.Text = LocManager.GetInstance().Format(SeasonIsOver, season);
            mSeasonLevel.IfExists()?.SetDisplay(newValue, false, 1);
            mSeasonOldLevel.IfExists()?.SetDisplay(oldValue, false, 1);
        }
        else if (ShopFactory.GetInstance().GetShopItem(shop) is { } row)
        {
            // Its item can be the key that opens it.
            ShowChest(row.mIcon, row.mIcon, "ic_treasure2_shadow");

            // The best comes last in the tables, and is to be found first.
            _awards.Reverse();
        }

        mLabelHint.IfExists()?.Text = "";
        mRewardBoxEffectObj.IfExists()?.Active = false;
        mAnimator.IfExists()?.Play(isSeason ? "SeasonShow" : "ChestOpen");
    }

    public void OnChestClick()
    {
        switch (_state)
        {
            case State.Waiting:
                _state = State.Entering;
                mLabelHint.IfExists()?.Text = "";
                mAnimator.IfExists()?.Play("ChestOpenAfter");
                break;

            case State.Revealing:
                ChestShow();
                break;

            case State.Done:
                OnCloseClick();
                break;
        }
    }

    public void OnCloseClick()
    {
        if (_next.TryDequeue(out var showNext))
        {
            showNext();
        }
        else
        {
            DraskChestSgl.PopHidden();
        }
    }

    public void SeasonShowFinish()
    {
        ShowOnly(null);
        mAnimator.IfExists()?.Play("ChestOpen");
    }

    /// <summary>The closed chest stands and waits.</summary>
    public void Animtaion1Finish()
    {
        _state = State.Waiting;
        mLabelHint.IfExists()?.Text = LocManager.GetInstance().GetText(TapToOpen);
        mAnimator.IfExists()?.Play("ChestOpenLoop");
    }

    /// <summary>The chest is open, or all that was in it has been seen.</summary>
    public void Animtaion2Finish()
    {
        mRewardBoxEffectObj.IfExists()?.Active = true;
        mLabelHint.IfExists()?.Text = LocManager.GetInstance().GetText(TapToGoOn);
        if (iCurShowIndex > _awards.Count)
        {
            _state = State.Done;
            return;
        }

        _state = State.Revealing;
        ChestShow();
    }

    public void PlayEffect1() => ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_OPENBOX);

    public void PlayChestGetVoice() => ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_GETTING);

    /// <summary>The card is there. A hero who is new to the player goes on to show more of itself.</summary>
    public void AnimationPlayEnd()
    {
        bIsSingleAnimation = false;
        if (_awards.ElementAtOrDefault(iCurShowIndex - 1) is { iType: enAwardType.enAwardType_Tank, iId: var hero } && PlayerNews.Now.NewHeroes.Contains(hero))
        {
            DraskRoleUnLockSgl.GetInstance().Open(bIsAutoQueue: false, hero);
        }
    }

    /// <summary>Shows the next card; after the last one, all of them.</summary>
    public void ChestShow()
    {
        if (bIsSingleAnimation || iCurShowIndex > _awards.Count)
        {
            return;
        }

        var place = iCurShowIndex++;
        if (place == _awards.Count)
        {
            mRewards.IfExists()?.SetDisPlay(_awards);
            ShowOnly(mTotalObj);
            mAnimator.IfExists()?.Play("ChestAllCardShow");
            return;
        }

        ShowCard(_awards[place]);
        ShowOnly(mSingleObj);
        bIsSingleAnimation = true;
        mAnimator.IfExists()?.Play("ChestSingleCardGet");
        ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_CARD);
    }

    private void ShowOnly(SceneObject? view)
    {
        foreach (var other in new[] { mSingleObj, mTotalObj, mSeasonShowObj })
        {
            other.IfExists()?.Active = other == view;
        }
    }

    private void ShowChest(string art, string closed, string shadow)
    {
        mTexture1.IfExists()?.SetDisplay(art + "_on");
        mTexture2.IfExists()?.SetDisplay(closed);
        mTexture3.IfExists()?.SetDisplay(shadow);
    }

    private void ShowCard(AwardUnit award)
    {
        var player = GameManager.GetInstance().GetActor();
        var item = ItemFactory.GetInstance().GetItem(award.iId, award.iType, 0);
        mThingObj.IfExists()?.DestroyChildren();
        mProgressObj.IfExists()?.Active = false;
        mTextureInfo.IfExists()?.Object.Active = true;
        mLabelNum.IfExists()?.Text = award.iType == enAwardType.enAwardType_Tank ? "" : $"x{GameTool.Grouped(award.iVal)}";
        if (award is { iType: enAwardType.enAwardType_Prop, iId: (int)enPropId.enPropId_Gold or (int)enPropId.enPropId_Diamond } && item is not null)
        {
            var isGold = award.iId == (int)enPropId.enPropId_Gold;
            ShowFace(ItemFactory.NameOf(item), item.mUIArtID, enTypeHeroCardQuality.HeroCardQuality_Green);
            CountUp(
                isGold ? Gold : Diamonds,
                item.mSmallArtID,
                isGold ? player?.GetGold() : player?.GetDiamond(),
                award.iVal,
                isGold ? enSound.KEY_COIN : enSound.KEY_GEM);
        }
        else if (HeroOf(award, item) is { } hero)
        {
            var quality = (enTypeHeroCardQuality)hero.mQuilty;
            ShowFace(LocManager.GetInstance().GetText(hero.mNameLocID) ?? "", hero.mUIArtName, quality);
            var isWhole = award.iType == enAwardType.enAwardType_Tank;
            CountUp(
                isWhole ? NewHero : Pieces,
                GameTool.GetInstance().GetChipIcon(quality),
                isWhole ? null : Own.Bag?.GetSameItemCount(hero.mItemID),
                award.iVal,
                enSound.KEY_CHIP);
        }
        else if (UIRewardsShowScript.Describe(award) is { } thing)
        {
            thing.mOwnCount = 1;
            ShowFace(DraskBagItemScript.Describe(thing).Text.Split('\n')[0], null, enTypeHeroCardQuality.HeroCardQuality_Blue);
            PimmShopItemScript.Put(thing, mBagItemPrefab, mThingObj);
        }
        else
        {
            ShowFace("", null, enTypeHeroCardQuality.HeroCardQuality_Blue);
        }
    }

    /// <summary>The hero that comes, or whose pieces do.</summary>
    private static Rows.TankItem? HeroOf(AwardUnit award, Rows.ItemItem? item) => award switch
    {
        { iType: enAwardType.enAwardType_Tank } => TankFactory.GetInstance().GetTankItem(award.iId),
        { iType: enAwardType.enAwardType_Prop, iTransformType: enTransformType.enTransformType_TankToChip } =>
            TankFactory.GetInstance().GetTankItem(award.iTransformID),
        _ when item?.mItemType == (int)enItemType.enItemType_Equipment => TankFactory.GetInstance().GetTankItem(item.mID % 1000),
        _ => null,
    };

    private void ShowFace(string name, string? art, enTypeHeroCardQuality quality)
    {
        mLabelName.IfExists()?.Text = name;
        mSingleRewardItemBg.IfExists()?.Image = GameTool.GetInstance().GetCardQualityBG(quality);
        mTextureInfo.IfExists()?.Object.Active = art is not null;
        mTextureInfo.IfExists()?.SetDisplay(art);
    }

    /// <param name="now">What the player has with the reward; null where only the caption says something.</param>
    private void CountUp(int caption, string icon, int? now, int more, enSound sound)
    {
        mProgressObj.IfExists()?.Active = true;
        mSpriteIcon.IfExists()?.Object.Active = now is not null;
        mLabelProgress.IfExists()?.Object.Active = now is not null;
        mLabelDes.IfExists()?.Text = LocManager.GetInstance().GetText(caption);
        mSpriteIcon.IfExists()?.Image = icon;
        if (now is { } owned && mLabelProgress.Exists())
        {
            var number = mLabelProgress.Object.Ensure<DraskNumAnimationScript>();
            number.SetCurNum(Math.Max(owned - more, 0));
            number.SetNum(owned, sound, bMuteFirst: false, delay: 0.5f);
        }
    }
}

[Screen("RewardBox", enFuncName.enFuncName_DraskChest, hidesBottom: true)]
public sealed class DraskChestSgl : ScreenSgl<DraskChestSgl, DraskChestScript>
{
    /// <param name="shop">The row of the shop table that the chest is; 0 for none.</param>
    /// <param name="season">The season that is over; 0 for another chest.</param>
    /// <param name="oldValue">What the player had reached in it.</param>
    /// <param name="newValue">Where the new one begins.</param>
    public void Open(IEnumerable<AwardUnit> awards, DraskChestType type, int shop, int season = 0, int oldValue = 0, int newValue = 0) =>
        Show()?.Open(awards, type, shop, season, oldValue, newValue);
}
