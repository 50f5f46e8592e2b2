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
    private const int Go = 1166, IslandOf = 1385;
    private const int HoldPosts = 1603, GatherFruits = 93761, ShootGoals = 94251;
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

    public void Open(int iSeconds)
    {
        if (GoalOf(CurrentGame.Now.mFightRule) is { } goal)
        {
            mTaskContent.IfExists()?.Text = LocManager.GetInstance().GetText(goal);
        }

        ShowOwner();
        if (iSeconds > 0)
        {
            SetWalls(true);
            Object.Active = true;
            countDown = iSeconds;
            CancelAll();
            Every(0.5f, 1, subTime);
        }
        else if (countDown < 0)
        {
            ReadyFight();
        }
    }

    /// <summary>What is to be done under a rule; null keeps what was said last.</summary>
    private static int? GoalOf(RoomGameRule rule) => rule switch
    {
        RoomGameRule.enRoomGameRule_Team => CurrentGame.Now.mFortressList.Count > 0 ? HoldPosts : GatherFruits,
        RoomGameRule.enRoomGameRule_BossFight => TankActorManager.GetLocalPlayer()?.GetRoomSide() switch
        {
            null => HoldPosts,
            RoomSide.enRoomSide_Blue => 1860,
            _ => 1830,
        },
        RoomGameRule.enRoomGameRule_Defense => HoldPosts,
        RoomGameRule.enRoomGameRule_DIYChampionship => 1601,
        RoomGameRule.enRoomGameRule_Survive => 1602,
        RoomGameRule.enRoomGameRule_StarFight => 1718,
        RoomGameRule.enRoomGameRule_Soccer => ShootGoals,
        // Only who plays cards can reach a crystal.
        RoomGameRule.enRoomGameRule_Commander when !CurrentGame.Now.mPVEFight && UIBattle.HasCards => 1395,
        RoomGameRule.enRoomGameRule_Commander => PVEFactory.GetInstance().IsBossLevel(CurrentGame.Now.mPVELevelID) ? 1401 : 1400,
        _ => null,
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
        if (CurrentGame.Now.mFightRule == RoomGameRule.enRoomGameRule_DIYChampionship
            && TankActorManager.GetPlayer(CurrentGame.Now.mDIYMapPlayerUUID) is { } owner
            && mTaskBottom.Exists())
        {
            mTaskBottom.Object.Active = true;
            mTaskBottom.Text = LocManager.GetInstance().Format(IslandOf, UIRichText.Plain(owner.GetName()));
        }
    }

    private void subTime()
    {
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
