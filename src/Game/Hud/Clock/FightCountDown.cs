using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Says what the battle is about, and counts down to its start.</summary>
public sealed class FightCountDown : Component
{
    private const int Go = 1166, FieldOf = 1385, YouAreTheBoss = 96070;
    private const float GoScale = 2, NumberScale = 1.5f;

    public Label? mCountDown;
    public Label? mCountDownBG;
    public Label? mTaskContent;
    public Label? mTaskBottom;
    public TweenScale? mNumTween;
    public SceneObject? mStartBG;
    public SceneObject? mMaskBG;

    /// <summary>Gives the field free as soon as the fight has begun.</summary>
    public TweenAlpha? mFade;

    private int countDown = -1;

    /// <param name="iSeconds">0 as soon as the fight begins.</param>
    public void Open(int iSeconds)
    {
        ShowGoal();
        ShowOwner();
        if (iSeconds > 0)
        {
            SetWalls(true);
            Object.Active = true;
            Count(iSeconds);
        }
        else if (countDown >= 0)
        {
            // On a slow computer the count may be behind.
            Count(0);
        }
        else if (!IsPending(subTime))
        {
            ReadyFight();
        }
    }

    private void Count(int from)
    {
        countDown = from;
        CancelAll();
        Every(0, 1, subTime);
    }

    private void ShowGoal()
    {
        if (Goal() is not 0 and var goal)
        {
            mTaskContent.IfExists()?.Text = LocManager.GetInstance().GetText(goal);
        }
    }

    /// <summary>What is to be done; 0 keeps what was said last.</summary>
    private static int Goal() => CurrentGame.Now.Kind switch
    {
        { BringsLineUp: true } when PVEFactory.GetInstance().IsBossLevel(CurrentGame.Now.mPVELevelID) => 1401,
        { GoalOfBlue: > 0 } when DraskBattleBossHpScript.FindBoss().IfExists()?.mLocalPlayer == true => YouAreTheBoss,
        { GoalOfBlue: > 0 } kind when TankActorManager.GetLocalPlayer()?.GetRoomSide() == RoomSide.enRoomSide_Blue => kind.GoalOfBlue,
        var kind => kind?.Goal ?? 0,
    };

    /// <summary>The walls that hold both sides back until the start.</summary>
    private static void SetWalls(bool isUp)
    {
        if (World.Find("zudang") is { } walls)
        {
            foreach (var wall in walls.Children)
            {
                wall.Active = isUp;
            }
        }
    }

    private void ShowOwner()
    {
        if (CurrentGame.Now.Kind is { IsDrawn: true }
            && TankActorManager.GetPlayer(CurrentGame.Now.mDIYMapPlayerUUID) is { } owner
            && mTaskBottom.Exists())
        {
            mTaskBottom.Object.Active = true;
            mTaskBottom.Text = LocManager.GetInstance().Format(FieldOf, UIRichText.Plain(owner.GetName()));
        }
    }

    private void subTime()
    {
        // Who the boss is shows when all have come.
        ShowGoal();
        if (countDown < 0)
        {
            ReadyFight();
            return;
        }

        var isStart = countDown == 0;
        var text = isStart ? LocManager.GetInstance().GetText(Go) : countDown.ToString(CultureInfo.InvariantCulture);
        mCountDown.IfExists()?.Text = text;
        mCountDownBG.IfExists()?.Text = text;
        mStartBG.IfExists()?.Active = isStart;
        ZqAudioSgl.GetInstance().PlayUISoundEffect(isStart ? enSound.KEY_BATTLE_BEGIN : enSound.KEY_BATTLE_COUNTDOWN);
        if (isStart)
        {
            mMaskBG.IfExists()?.Active = false;
            mFade.IfExists()?.Restart();
        }

        if (mNumTween.Exists())
        {
            mNumTween.To = new Vector3(isStart ? GoScale : NumberScale);
            mNumTween.Restart();
        }

        countDown--;
    }

    private void ReadyFight()
    {
        CancelAll();
        FightCountDownSgl.Hidden();
        SetWalls(false);
    }
}

[Screen("FightCountDown")]
public sealed class FightCountDownSgl : OpenerSgl<FightCountDownSgl, FightCountDown>
{
    public void Open(int iSeconds) => Show()?.Open(iSeconds);
}
