using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>
/// Tells for a moment who has beaten whom. What the player's side does is praised, the other side's deeds are told when they
/// matter, and who fights alone reads two names. Every notice ends with one call back, shown or not.
/// </summary>
public sealed class UIKill : Component
{
    /// <summary>Smaller streaks of the other side are told only to those who were beaten.</summary>
    private const int StreakWorthTelling = 3;

    /// <summary>The tanks of the gas.</summary>
    private const int FirstGas = 61, LastGas = 64;

    private const string PostIcon = "battle_gem_purple";

    public UITextureInfo? mTextureKillerInfo;
    public UITextureInfo? mTextureBeKillerInfo;
    public Label? mKiller;
    public Label? mBeKiller;

    /// <summary>The broadcast comes in, stays and goes.</summary>
    public Tween? mTweener;

    /// <summary>Gives every notice a knock.</summary>
    public Tween? mTwMulti;

    /// <summary>Marks posts that were taken.</summary>
    public Sprite? mIcon;

    public Sprite? mBand;
    public SceneObject? mKillObj;

    /// <summary>Between two names.</summary>
    public SceneObject? mMiddleKillIconObj;

    public SceneObject? mRadioKillObj;
    public UIAchievementKill? mAchievementKill;

    /// <summary>The two names of those who fight alone, and what is told instead.</summary>
    public SceneObject? mNamesObj;
    public Label? mLabelLeftName;
    public Label? mLabelRightName;
    public TweenScale? mMiscTweenScale;

    /// <summary>How long they stay.</summary>
    public Tween? mNamesTime;
    public Label? mLabelKillDes;

    private Action? onKillTipsFinishDelegate;

    /// <summary>A notice is on the screen.</summary>
    [NotAValue]
    public bool mIsShowKill { get; private set; }

    /// <param name="onFinish">Called once when the notice has ended, also when there was nothing to show.</param>
    public void SetDisplay(DeathTips? deathTips, Action? onFinish = null)
    {
        if (mIsShowKill)
        {
            OnAnimDone();
        }

        onKillTipsFinishDelegate = onFinish;
        if (deathTips is null)
        {
            Log.Error("deathTips is null !!!!");
        }

        mIsShowKill = deathTips?.mNotice switch
        {
            Type_Notice.Type_Notice_Common => ShowCommon(),
            Type_Notice.Type_Notice_Fight => ShowFight(deathTips),
            _ => false,
        };
        if (!mIsShowKill)
        {
            OnAnimDone();
            return;
        }

        Object.Active = true;
        mTwMulti.IfExists()?.Restart();
    }

    /// <summary>The notice has been seen.</summary>
    public void OnAnimDone()
    {
        var finished = onKillTipsFinishDelegate;
        (mIsShowKill, onKillTipsFinishDelegate, Object.Active) = (false, null, false);
        finished?.Invoke();
    }

    /// <summary>The post that a number means: left, middle, right.</summary>
    internal static string PostOf(int fortress) => LocManager.GetInstance().GetText(fortress switch
    {
        0 => enLanguage.KEY_TEAM_ZONE_A,
        1 => enLanguage.KEY_TEAM_ZONE_B,
        2 => enLanguage.KEY_TEAM_ZONE_C,
        _ => 0,
    }) ?? "";

    private bool ShowCommon()
    {
        ShowGroup(mRadioKillObj);
        (mIcon.IfExists()?.Object)?.Active = false;
        mKiller.IfExists()?.Text = "";
        mBeKiller.IfExists()?.Text = "";
        mTweener.IfExists()?.Restart();
        return true;
    }

    private bool ShowFight(DeathTips tips)
    {
        var victim = tips.mDeath ? tips.FindVictim() : null;
        if (tips.FindActor() is not { } actor || (tips.mDeath && victim is null))
        {
            return false;
        }

        if (CurrentGame.Now.mFightRule is RoomGameRule.enRoomGameRule_Survive or RoomGameRule.enRoomGameRule_StarFight)
        {
            return victim is not null && ShowNames(actor, victim);
        }

        // Where everybody fights for himself, all others are foes.
        if (!(TankActor.IsPlainGame ? actor.IsLocal : actor.IsFriend))
        {
            return ShowBroadcast(tips, actor, victim);
        }

        SetAchievementKill(tips);
        return mAchievementKill.Exists();
    }

    private void SetAchievementKill(DeathTips tips)
    {
        ShowGroup(mAchievementKill.IfExists()?.Object);
        mAchievementKill.IfExists()?.SetDisplay(tips);
    }

    private bool ShowNames(Fighter killer, Fighter victim)
    {
        var isGas = killer.TankID is >= FirstGas and <= LastGas;
        ShowGroup(mNamesObj);
        mLabelLeftName.IfExists()?.Text = isGas ? "" : killer.Name;
        mLabelRightName.IfExists()?.Text = isGas ? "" : victim.Name;
        mMiddleKillIconObj.IfExists()?.Active = !isGas;
        if (mLabelKillDes.Exists())
        {
            mLabelKillDes.Text = LocManager.GetInstance().Format(enLanguage.KEY_DRASKFIGHT_KILL1, victim.Name);
            mLabelKillDes.Object.Active = isGas;
        }

        mMiscTweenScale.IfExists()?.Restart();
        mNamesTime.IfExists()?.Restart();
        return true;
    }

    private bool ShowBroadcast(DeathTips tips, Fighter actor, Fighter? victim)
    {
        if (victim is { IsLocal: false } && tips.mKillCount < StreakWorthTelling && victim.Handle != actor.Handle)
        {
            return false;
        }

        ShowGroup(mRadioKillObj);
        mBand.IfExists()?.Color = KillStreak.GetRadioKillBgColor(tips.mKillCount);
        mTextureKillerInfo.IfExists()?.SetDisplay(actor.Art);
        mTextureBeKillerInfo.IfExists()?.SetDisplay(victim?.Art);
        (mTextureBeKillerInfo.IfExists()?.Object)?.Active = victim is not null;
        mKillObj.IfExists()?.Active = victim is not null;
        if (mIcon.Exists())
        {
            (mIcon.Image, mIcon.Object.Active) = (PostIcon, victim is null);
        }

        mKiller.IfExists()?.Text = actor.Name.Length > 0 ? actor.Name : LocManager.GetInstance().GetText(enLanguage.KEY_DEFAULTTOWER_NAME);
        mBeKiller.IfExists()?.Text = victim?.Name ?? PostOf(tips.mFortressID);
        mTweener.IfExists()?.Restart();
        return true;
    }

    private void ShowGroup(SceneObject? shown)
    {
        foreach (var group in new[] { mRadioKillObj, mNamesObj, mAchievementKill.IfExists()?.Object })
        {
            group.IfExists()?.Active = group == shown;
        }
    }
}
