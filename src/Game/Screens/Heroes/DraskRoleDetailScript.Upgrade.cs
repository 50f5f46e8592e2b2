using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Creatures;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Heroes;

/// <content>The way to the next level: what it brings, what it costs, and what came of it.</content>
public sealed partial class DraskRoleDetailScript
{
    private const int ChooseTheRest = 380, ChooseYourself = 95640, WearsTheBest = 1542, NothingFits = 95650;
    private const int Upgrade = 125, ImproveQuality = 733, FollowsTheBest = 1934, AtTopOfQuality = 1935;
    private const int FightValueName = 1444, WearsNothing = 379, BetterThanEver = 1627;
    private const float SecondsToRedraw = 0.2f;
    private const double SecondsBeforeLeaving = 1;
    private const float SecondsBetweenGains = 0.6f, SecondsOfGain = 1;

    public SceneObject? mUpgradeBtn;
    public Label? mLabelUpgrade;
    public Label? mLabelHeroStateDes;
    public SceneObject? mCostObj;
    public Label? mLabelPotions;
    public Label? mLabelUpNeedGold;
    public Label? mLabelHeroDust;
    public SceneObject? mGamePotionsObj;
    public SceneObject? mGameHeroDustObj;
    public SceneObject? mOnceWearBtnObj;

    /// <summary>What the next level will add to the hero's fight value, and to its main values.</summary>
    public SceneObject? mGainObj;
    public Label? mLabelGain;
    public List<Label> mGainLabels = [];

    /// <summary>Shines when a level has been reached.</summary>
    public SceneObject? mRoleUnLockEffectObj;

    /// <summary>False while a request is under way, too.</summary>
    private bool bIsUpProperty;

    /// <summary>The first thing of which the player has too little; its item is 0 when there is none.</summary>
    private Cost _short;

    /// <summary>At the top of a quality the button leads elsewhere. Whoever still touches it for one more level stays here.</summary>
    private double _leavesFrom;

    public Vector3 GetUpBtnPos() => mUpgradeBtn.IfExists()?.Position ?? Vector3.Zero;

    public Vector3 GetOnceWearBtnPos() => mOnceWearBtnObj.IfExists()?.Position ?? Vector3.Zero;

    /// <summary>Shows how the hero can get to its next level.</summary>
    public void OnRefreshUpLevel()
    {
        if (mHeroItemInfo is not { } hero || RowOf(hero) is not { } row
            || TankFactory.GetInstance().GetTankSkinItemByID(hero.iCurSkin) is not { } skin)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        if (mLabelHeroTitle.Exists())
        {
            // A hero's first skin has no name of its own.
            mLabelHeroTitle.Text = texts.GetText(skin.mNameLocID);
            mLabelHeroTitle.Object.Active = skin.mNameLocID != row.mNameLocID;
        }

        mLabelHeroName.IfExists()?.Text = texts.GetText(row.mNameLocID);
        if (!hero.mIsGet)
        {
            return;
        }

        Preferences.Set($"hero{hero.mTankID}", 1);
        var isAtTop = HeroLevels.IsLast(hero);
        var waits = hero.iHealthLv >= HeroLevels.TopOfQuality(hero);
        var grows = !isAtTop && !hero.mIsResonate && !waits;
        ShowUpgradeBox();
        mUpgradeBtn.IfExists()?.Active = !isAtTop;
        mCostObj.IfExists()?.Active = grows;
        mGainObj.IfExists()?.Active = grows;
        mLabelUpgrade.IfExists()?.Text = texts.GetText(waits && !hero.mIsResonate ? ImproveQuality : Upgrade);
        mLabelHeroStateDes.IfExists()?.Text = texts.GetText(hero.mIsResonate ? FollowsTheBest : AtTopOfQuality);
        mLabelHeroStateDes.IfExists()?.Object.Active = !isAtTop && !grows;
        _short = default;
        bIsUpProperty = grows && ShowCosts(hero);
        if (grows)
        {
            ShowGain(hero);
        }

        mUpgradeBtn.IfExists()?.Get<Widget>()?.Grey = !bIsUpProperty;
    }

    public void OnBuyUpSkill()
    {
        if (mHeroItemInfo is not { mIsGet: true } hero)
        {
            return;
        }

        if (hero.iHealthLv >= HeroLevels.TopOfQuality(hero))
        {
            if (Clock.RealNow >= _leavesFrom)
            {
                CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_HERO_ADVANCED);
            }
        }
        else if (bIsUpProperty)
        {
            bIsUpProperty = false;
            Own.Heroes?.SendPropUpgradeRequest(hero.mTankID, hero.mTankUUID, enTankProp.enTankProp_All);
        }
        else if (_short.Item != 0)
        {
            CoinInfoPanelSgl.GetInstance().Open(_short.Item, isMoreTips: true, _short.Need);
        }
    }

    /// <summary>Looks the hero up again, and shows what has changed.</summary>
    public void RefreshRoleDetail()
    {
        if (mHeroItemInfo is { } hero && Own.Heroes?.GetTankItemInfo(hero.mTankUUID) is { } now)
        {
            mUpgradeBtn.IfExists()?.Get<HitArea>()?.Enabled = true;
            SetDisplay(now, isRefreshRoleAnimation: false);
        }
    }

    public void OnAllTakeOn()
    {
        if (mHeroItemInfo is not { } hero)
        {
            return;
        }

        var better = HeroNeeds.GetWearStrongerEquips(hero.mTankUUID);
        if (better.Count > 0)
        {
            EquipSystem.SendWearEquipListRequest(better);
        }
        else
        {
            Feedback.Warn(WhyNothingToWear(hero));
        }
    }

    public void OnAllTakeOff()
    {
        if (mHeroItemInfo?.mTankEntity?.GetSubSystem<EquipSystem>() is { } equipment && !equipment.AllTakeOff())
        {
            Feedback.Warn(WearsNothing);
        }
    }

    private string WhyNothingToWear(TankItemInfo hero)
    {
        var texts = LocManager.GetInstance();
        var wearsAny = hero.mTankEntity?.GetSubSystem<EquipSystem>()?.GetEquipContainer().Exists(piece => piece.mEquipID > 0) == true;
        return mPimm_RoleEquip.IfExists()?.isCanWearEquip() == true ? texts.GetText(wearsAny ? ChooseTheRest : ChooseYourself) ?? ""
            : wearsAny ? texts.GetText(WearsTheBest) ?? ""
            : texts.Format(NothingFits, texts.GetText(RowOf(hero)?.mNameLocID ?? 0) ?? "", hero.GetPimm_Role_TendencyDes());
    }

    private static void ShowCost(Label? label, Cost cost)
    {
        if (label.Exists())
        {
            (label.Text, label.Color) =
                ($"{GameTool.Grouped(cost.Owned)}/{GameTool.Grouped(cost.Need)}", cost.IsShort ? GameTool.Missing : Color.White);
        }
    }

    /// <summary>False when the player can't pay.</summary>
    private bool ShowCosts(TankItemInfo hero)
    {
        if (HeroLevels.CostsOfNext(hero) is not [var gold, var potions, var dust])
        {
            return false;
        }

        ShowCost(mLabelUpNeedGold, gold);
        ShowCost(mLabelPotions, potions);
        ShowCost(mLabelHeroDust, dust);
        mGamePotionsObj.IfExists()?.Active = potions.Need > 0;
        mGameHeroDustObj.IfExists()?.Active = dust.Need > 0;
        _short = new[] { gold, potions, dust }.FirstOrDefault(static cost => cost.IsShort);
        return _short.Item == 0;
    }

    private void ShowGain(TankItemInfo hero)
    {
        var texts = LocManager.GetInstance();
        var (value, gains) = GameTool.GetGainOfNextLevel(hero);
        mLabelGain.IfExists()?.Text =
            $"{texts.Format(enLanguage.KEY_ROLEDETAIL_LEVEL, hero.iHealthLv + 1)}: {texts.GetText(FightValueName)} +{GameTool.Grouped(value)}";
        for (var i = 0; i < mGainLabels.Count; i++)
        {
            mGainLabels[i].Text = $"+{GameTool.Grouped(gains.GetValueOrDefault((Pimm_Role_Property)i))}";
        }
    }

    private void HandlePropLvRefreshEvent(EventArgs_PropLvUpEvent raised)
    {
        _leavesFrom = Clock.RealNow + SecondsBeforeLeaving;
        Feedback.GoodNews(BetterThanEver);
        mUpgradeBtn.IfExists()?.Get<HitArea>()?.Enabled = false;
        ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_WAR_LV_UP2);
        After(SecondsToRedraw, RefreshRoleDetail);
        mRoleUnLockEffectObj.IfExists()?.Active = false;
        mRoleUnLockEffectObj.IfExists()?.Active = true;
        ShowNewSkill(raised);
    }

    /// <summary>Shows the first skill that has changed with the level.</summary>
    private static void ShowNewSkill(EventArgs_PropLvUpEvent raised)
    {
        var changed = Enum.GetValues<UI_Skill_Type>().Where(kind =>
        {
            var steps = SkillFactory.GetInfoByUISkillType(raised.data.iTankID, kind);
            return RoleSkillItemScript.GetSkillID(steps, raised.data.iOldLv) != RoleSkillItemScript.GetSkillID(steps, raised.data.iNewLv);
        });
        foreach (var kind in changed.Take(1))
        {
            UnLockSkillSgl.GetInstance().Open(raised.data.iTankUUID, kind, raised.oldDic, raised.newDic);
        }
    }

    /// <summary>What has changed jumps off the hero, one after the other.</summary>
    private void HandlePropertyAnimationEvent(EventArgs_PimmProperty_CHG_Animation changed)
    {
        // Whoever is quick with the next level doesn't wait for the news of the last one.
        JumpNumManager.GetInstance().EndAll();
        foreach (var (place, (property, change)) in changed.addPropertyDic.Index())
        {
            if (TankFactory.GetInstance().GetPropertyWordByID((int)property + 1) is { } word && mHeroRendererTexture.Exists())
            {
                var text =
                    $"{(change < 0 ? "[FF6A5A]" : "")}{LocManager.GetInstance().GetText(word.mLocID)} {(change > 0 ? "+" : "")}{GameTool.Grouped(change)}";
                JumpNumManager.GetInstance().PlayJumpNum(new JumpNumData(
                    JumpNumType.JumpNumType_HeroProperty, text, mHeroRendererTexture.Position, place * SecondsBetweenGains, SecondsOfGain));
            }
        }
    }

    private void HandleWearEquipEvent(EventArgs_EquipUpdate changed)
    {
        // The player may have gone on to the forge meanwhile, which lies over it.
        if (UIRootCacheManager.GetInstance().Peek()?.mFunc == enFuncName.enFuncName_Pimm_EquipDetail)
        {
            Pimm_EquipDetailSgl.PopHidden();
        }

        RefreshRoleDetail();
        foreach (var place in changed.parts)
        {
            mPimm_RoleEquip.IfExists()?.PlayEquipWearAnimation(place);
        }
    }
}
