using Pimm.Core;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Battle;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <content>The ways on from a battle.</content>
public sealed partial class PimmBattleResultScript
{
    private const int Home = -1, WorldMap = 4;
    private const int LineUpOfLevels = 1;

    /// <summary>Why the way leads to the map.</summary>
    private const int EarlierStages = 94102;

    /// <summary>Ways to become stronger, for who has lost.</summary>
    public SceneObject? mAdviseGrid;
    public Label? mLabelAdviseDes;

    /// <summary>What a new level has opened is in the hall, wherever the battle came from.</summary>
    public void OnBtnClick() => GoTo(Home, isUnLockNewFunction ? null : FindOwnDoor());

    /// <summary>Goes on to the next level of the world map.</summary>
    public void OnNextClick() => GoTo(WorldMap);

    /// <summary>The player has seen the new level. What the battle has brought is still behind it.</summary>
    public void OnBack()
    {
        mTask.Pop();
        if (mTask.TryPeek(out var below))
        {
            SetDisplay(below);
        }
        else
        {
            PimmBattleResultSgl.PopHidden();
        }
    }

    /// <summary>Fights the same battle once more.</summary>
    public void OnOnceAgainClick()
    {
        if (FriendsRoom.Enter(Object.Ensure<WayOn>()))
        {
            return;
        }

        if (Own.Profile is not { } players || !Object.Ensure<WayOn>().Take(isBattle: true))
        {
            return;
        }

        var game = CurrentGame.Now;
        if (game.mIsGuideBattle)
        {
            CardLesson.Begin(hasWords: false);
        }
        else if (game.mPVELevelID > 0)
        {
            players.SendPVECreateRoomRequest(game.mPVELevelID, LineUpOfLevels, game.mActorUUID);
        }
        else
        {
            players.SendMatchRequest(game.mFightRule, LineUpOfLevels);
        }
    }

    /// <summary>The arena, the clan's bosses and the foreign shores have screens of their own, to which their fighters return.</summary>
    private static enFunctionOpen? FindOwnDoor() => CurrentGame.Now.mArenaFight ? enFunctionOpen.KEY_FUNCTION_ARENA
        : Level?.Kind switch
        {
            enPVEType.emPVETeamBoss => enFunctionOpen.KEY_FUNCTION_TEAMBOSS,
            enPVEType.emPVEExoticBoss => enFunctionOpen.KEY_FUNCTION_EXOTIC,
            _ => null,
        };

    /// <summary>Bosses and foreign shores let everybody in only so often a day, and a shore that is won is left behind.</summary>
    private static bool IsLetInAgain(AccountSegment progress) => Level switch
    {
        { Kind: enPVEType.emPVEExoticBoss, mID: var id } => progress.lstGameExoticData.Exists(
            land => land.iExoticNodeID + 1 == id && land.iBattleCount < KnownNumbers.FightsInLand),
        { mID: var id } => progress.lstGamePVEData.Find(boss => boss.iGamePVENodeID == id) is not { iLeftCount: < 1 },
        null => true,
    };

    private void GoTo(int place) => GoTo(place, FindOwnDoor());

    /// <summary>
    /// What to press next is orange: the next battle, else the same one, else the way home. A part of the game that has opened calls
    /// home by a dot; only whoever is led through his first steps has no other way.
    /// </summary>
    private void ShowWaysOn(bool isBattle, PlayerGameResult? result)
    {
        // If the server has told.
        var progress = result?.segment;
        var (hasWon, isCalled) = (mType == UIResultTip.UIResultTip_Win, isUnLockNewFunction && CurrentGame.Now.mPVEFight && GuideManager.IsLedThrough);
        Show(mHomeDot, isUnLockNewFunction && !isCalled);
        WayOn.ShowGoal(mLabelHome, mIconHome);
        var isNext = hasWon && CurrentGame.Now.mPVEFight && !isCalled && result?.iWithoutRoom != enPrizeWithoutRoom.enPrizeWithoutRoom_DiskFull;
        var isFallenBoss = hasWon && Level?.Kind == enPVEType.emPVETeamBoss;
        var isAgain = isBattle && !isFallenBoss && !isCalled && CurrentGame.Now is { mIsPlayback: false, mArenaFight: false, mWatch: false }
            && (progress is null || IsLetInAgain(progress));
        Show(mNextObj, isNext);
        if (mOnceAgainObj.Exists())
        {
            mOnceAgainObj.Object.Active = isAgain;
            (mOnceAgainObj.Image, mOnceAgainObj.Area.Key) = isNext ? ("button_blue", default) : ("button_orange", Key.Enter);
        }

        if (mBtnObj.Exists())
        {
            mBtnObj.Object.Active = isBattle;
            mBtnObj.Image = isNext || isAgain ? "button_navy" : "button_orange";
        }
    }

    /// <param name="door">What the hall opens then; null for the place itself.</param>
    private void GoTo(int place, enFunctionOpen? door)
    {
        if (!Object.Ensure<WayOn>().Take(isBattle: false))
        {
            return;
        }

        CurrentGame.Now.mMainTap = place;
        if (door is { } function)
        {
            CurrentGame.Now.mMainTap = Home;
            CoinInfoPanel.AddJumpToFunction((int)function);
        }
        else
        {
            WayOn.ReturnToRooms();
        }

        WayHome.Leave();
        GuideManager.GuideStepFinish(enGuide.GuideBattle1, 9);
        GuideManager.GuideStepFinish(enGuide.GuideBattle2, 7);
    }

    private void ShowAdvice()
    {
        if (UIBattle.HasCards || CurrentGame.Now.mWatch)
        {
            // Cards are as strong for everybody, and who only watches has lost nothing.
            mLabelAdviseDes.IfExists()?.Object.Active = false;
            return;
        }

        // In the arena the points say enough, but a lone way to earlier stages needs its sentence.
        var ways = WaysToGrow.Now();
        var isLone = ways is [enFunctionOpen.KEY_FUNCTION_PVE];
        mLabelAdviseDes.IfExists()?.Object.Active = isLone || !CurrentGame.Now.mArenaFight;
        if (isLone)
        {
            mLabelAdviseDes.IfExists()?.TextId = EarlierStages;
        }

        foreach (var function in mAdviseGrid.Exists() ? ways : [])
        {
            mFunctionPrefab?.Create(mAdviseGrid).Get<FunctionItemScript>()?.SetDisplay((int)function, _ => GoTo(Home, function));
        }
    }
}
