using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>The cell of all lists of heroes and creatures, with the marks that the lists put on it.</summary>
public sealed class PrepareHeroItemScript : ZqBaseCellScript
{
    /// <summary>What is said when somebody taps a hero who is locked because another one of his kind is chosen.</summary>
    internal const int SameHero = 714;

    private static readonly Color Resonating = new(0, 220 / 255f, 1);

    public SceneObject? mSelectObj;
    public Sprite? mRace;
    public Label? mLabelLevel;
    public SceneObject? mLevelObj;
    public SceneObject? mLockObj;

    /// <summary>It stands in Harmony, which is all that keeps it from being chosen.</summary>
    public SceneObject? mHarmonyObj;
    public List<SceneObject> mStarObj = [];
    public SceneObject? mWaitingObj;
    public Label? mLabelWaitingTime;
    public SceneObject? mTip;
    public Sprite? mQulityBg;
    public SceneObject? mRedObj;
    public SceneObject? mNoGetObj;
    public DraskHeroItemScript? mItem;

    /// <summary>Only larger cells have room for these: the name, the job, and an arrow for a hero whose next level can be paid.</summary>
    public Label? mLabelName;
    public Sprite? mJob;
    public SceneObject? mGrowObj;

    private int mUUID = -1;
    private int mHeroID = -1;
    private int mLeftTime;
    private TankItemInfo? mTankItemInfo;
    private ActorAI? mPimmItemInfo;

    /// <param name="iCurQuilty">Below 1 the hero's own.</param>
    /// <param name="isResonate">A hero that resonates shows the level that this gives it.</param>
    public void SetDisPlay(TankItemInfo hero, int iCurQuilty, bool isResonate)
    {
        (mHeroID, mUUID, mTankItemInfo, mPimmItemInfo) = (hero.mTankID, hero.mTankUUID, hero, null);
        mItem.IfExists()?.SetDisPlay(hero, iCurQuilty);
        if (TankFactory.GetInstance().GetTankItem(hero.mTankID) is { } row)
        {
            mRace.IfExists()?.Image = GameTool.GetRaceIcon(row.mRaceType);
            mJob.IfExists()?.Image = $"cardclass_{row.mPositioningShow}";
            mLabelName.IfExists()?.Text = LocManager.GetInstance().GetText(row.mNameLocID);
        }

        mGrowObj.IfExists()?.Active = HeroLevels.CanRaise(hero);
        ShowQuality(iCurQuilty < 1 ? hero.iCurQuilty : iCurQuilty);
        ClearMarks();
        if (isResonate && hero.mIsResonate)
        {
            SetHeroLevel(hero.mResonateLevel);
        }
        else
        {
            ShowLevel(hero.iHealthLv, Color.White);
            mLevelObj.IfExists()?.Active = isResonate || hero.iHealthLv != 0;
        }
    }

    public void SetDisPlay(int iBlockID)
    {
        if (ElementFactory.GetInstance().ElementItem(iBlockID) is { } creature)
        {
            mLevelObj.IfExists()?.Active = true;
            ShowLevel(creature.mQulity, Color.White);
            mItem.IfExists()?.SetDisPlay(creature);
            mRace.IfExists()?.Image = GameTool.GetRaceIcon(creature.mPimmType);
            ShowQuality(creature.mQulity);
        }

        ClearMarks();
    }

    public void SetDisPlay(ActorAI info)
    {
        (mPimmItemInfo, mTankItemInfo) = (info, null);
        SetDisPlay(info.m_BlockId);
    }

    /// <summary>As many as there is room for.</summary>
    public void SetTankStar(int num)
    {
        for (var i = 0; i < mStarObj.Count; i++)
        {
            mStarObj[i].IfExists()?.Active = i < num;
        }
    }

    public void SetHeroLevel(int iLevel)
    {
        mLevelObj.IfExists()?.Active = true;
        ShowLevel(iLevel, Resonating);
    }

    public void SetNoGotTankData()
    {
        if (mNoGetObj.Exists())
        {
            mNoGetObj.Active = true;
            var row = TankFactory.GetInstance().GetTankItem(mHeroID);
            mNoGetObj.GetBelow<Label>(hidden: true)?.Text = LocManager.GetInstance().GetText(row?.mUnLockHeroDes ?? 0);
        }

        mRace.IfExists()?.Color = Color.Black;
        mItem.IfExists()?.SetNoGot();
    }

    /// <summary>Heroes and creatures that can't rise any further are locked in lists that spend them.</summary>
    /// <param name="spends">The list takes away what is chosen.</param>
    public void SetLock(bool isLock, bool spends = true)
    {
        var isTop = mPimmItemInfo.IfExists() is { } creature
            ? creature.IsEquipped() || Top(enGlobal.KEY_PIMM_QULITY) == creature.m_BlockId % 10 + 1
            : mTankItemInfo is { } hero && hero.iCurQuilty == Top(enGlobal.KEY_HERO_QULITY);
        var isLocked = isLock || (spends && isTop);
        mLockObj.IfExists()?.Active = isLocked;
        mItem.IfExists()?.Object.Get<Widget>()?.Grey = isLocked;
    }

    public void SetHarmony(bool isHeld) => mHarmonyObj.IfExists()?.Active = isHeld;

    public bool GetLock() => mLockObj.IfExists()?.Active == true;

    public void SetSelectState(bool isSelected) => mSelectObj.IfExists()?.Active = isSelected;

    public bool GetSelectState() => mSelectObj.IfExists()?.Active == true;

    public void SetSelectColor(bool bIsGreen) => mSelectObj.IfExists()?.Get<Sprite>()?.Image = bIsGreen ? "ic_check" : "ic_check2";

    /// <summary>Marks a hero for which the player could do something.</summary>
    public void SetRedPoint() => mRedObj.IfExists()?.Active = HeroNeeds.CanImprove(mUUID);

    public void SetTipState(bool isShown) => mTip.IfExists()?.Active = isShown;

    /// <summary>Counts down. Without time only a running countdown ends.</summary>
    public void SetWaitState(int iLeftTime)
    {
        Cancel(CountDown);
        if (iLeftTime > 0)
        {
            mLeftTime = iLeftTime;
            mWaitingObj.IfExists()?.Active = true;
            CountDown();
            Every(1, 1, CountDown);
        }
    }

    public bool IsWait() => mLeftTime > 0;

    public bool bIsHero(int uuid) => mUUID == uuid;

    public int GetHeroID() => mHeroID;

    public TankItemInfo? GetTankItemInfo() => mTankItemInfo;

    /// <summary>Everything in the cell gets larger or smaller with it.</summary>
    public void SetSize(float share)
    {
        if (Object.Has<Widget>(out var widget))
        {
            widget.SetSize(widget.Extent * share);
        }
    }

    private static int Top(enGlobal key) => PlayerFactory.GetInstance().GetGlobalInt(key);

    private void CountDown()
    {
        if (mLeftTime >= 1)
        {
            mLabelWaitingTime.IfExists()?.Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(mLeftTime--);
        }
        else
        {
            mWaitingObj.IfExists()?.Active = false;
            Cancel(CountDown);
        }
    }

    private void ShowLevel(int level, Color color)
    {
        if (mLabelLevel.Exists())
        {
            (mLabelLevel.Text, mLabelLevel.Color) = (LocManager.GetInstance().Format(enLanguage.KEY_ROLEDETAIL_LEVEL, level), color);
        }
    }

    private void ShowQuality(int quality)
    {
        SetTankStar(GameTool.GetHeroStarNum(quality));
        if (mQulityBg.Exists())
        {
            mQulityBg.Image = GameTool.GetQualityBgName(quality);
            mQulityBg.Object.Active = !string.IsNullOrEmpty(mQulityBg.Image);
        }
    }

    private void ClearMarks()
    {
        mLockObj.IfExists()?.Active = false;
        SetHarmony(false);
        mItem.IfExists()?.Object.Get<Widget>()?.Grey = false;
        mWaitingObj.IfExists()?.Active = false;
        mLeftTime = 0;
        Cancel(CountDown);
        SetSelectState(false);
        SetTipState(false);
    }
}
