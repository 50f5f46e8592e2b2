using System.Globalization;
using Pimm.Core;
using Pimm.Game.Actors;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Battle;

/// <summary>The player is in: notes which battle it is, and gets everything ready to be loaded.</summary>
internal static class BattleJoin
{
    private const int FirstLevel = 1;

    /// <returns>The map to load; null when there is none, or when it is on its way already.</returns>
    public static string? Join(SCMessage msg)
    {
        if (msg.scFastJoinGame is not { } join || join.iResult == 1)
        {
            Log.Error("CMD_FAST_JOINGAME is Error!!!");
            return null;
        }

        if (join.playerInfo is not { } player || SceneFactory.GetInstance().GetSceneItem(join.iSceneID) is not { } scene)
        {
            Log.Error($"The battle on map {join.iSceneID} can't be shown: there is no such map, or the player isn't in it");
            BattleEntry.GetInstance().GiveUp();
            return null;
        }

        Note(join);
        CurrentGame.Now.mFromLogo = false;
        if (TankActorManager.mScJoinMsg is not null)
        {
            // The same battle says hello twice.
            return null;
        }

        // Whoever wanted another battle after the last one wants it no longer.
        Own.Profile?.mRematchData = null;
        if (!join.bSpectator)
        {
            Report(join);
        }

        Log.Info($"Received Time {player.gameLeftTime}");
        TakeHero(join, player);
        TankActorManager.Clear();
        TankActorManager.mScJoinMsg = msg;
        TankActorManager.mCacheMsgList = CurrentGame.Now.m_bClientGame ? null : [];
        (TankActorManager.mReplicateList, TankActorManager.mBulletDisappList) = ([], []);
        (TankActorManager.mBulletAppearList, TankActorManager.mBulletMoveList) = ([], []);
        ZqAudioSgl.GetInstance().Stop();
        (CurrentGame.Now.mMapID, CurrentGame.Now.mSceneID) = (join.iSceneID, scene.mTemplateID);
        FillHand(join);
        return scene.mMapID;
    }

    private static void Note(CMD_FAST_JOINGAME_SC join)
    {
        LoginManager.GetInstance().mLoginState = enLoginState.enLoginState_Game;
        var game = CurrentGame.Now;
        game.mChampionship = null;
        game.mLiked = "";
        (game.mIsGuide, game.mIsGuideFin, game.mIsGuideBattle) = (join.bGuide, join.bGuideFinish, join.bGuideBattle);
        (game.mGameSecondType, game.mPVELevelID) = (join.iSecondRule, join.iGamePVENodeID);
        game.mPVEFight = join.iSecondRule == GameSecondType.GameSecondType_PVE;
        game.mArenaFight = game.mPVEFight && join.iGamePVENodeID == KnownNumbers.ArenaLevel;
        if (TankActorManager.mScJoinMsg is not null)
        {
            return;
        }

        (game.mFightRule, game.mWatch, game.mIsPlayback) = (join.iRule, join.bSpectator, join.bPlayback);
        (game.mRoomID, game.mDIYMapPlayerUUID, game.m_strDIYMap) = (-1, join.strDIYMapPlayerUUID, join.strDIYMap);
        Replace(game.mFortressList, join.szFortressList);
        Replace(game.m_CachedBrokenTilePosList, join.tilePosList);
    }

    /// <summary>Keeps count of what the map has lost.</summary>
    public static void Note(CMD_NOTIFY_BRICK_STATE_SC? news)
    {
        var broken = CurrentGame.Now.m_CachedBrokenTilePosList;
        foreach (var tile in news?.tilePosList ?? [])
        {
            broken.RemoveAll(other => (other.x, other.y) == (tile.x, tile.y));
            if (news!.iDestroyOrCreate)
            {
                broken.Add(tile);
            }
        }
    }

    private static void Report(CMD_FAST_JOINGAME_SC join)
    {
        CountToday(join.iRule);
        var analytics = AnalyticsManager.GetInstance();
        if (join.iGamePVENodeID == FirstLevel)
        {
            analytics.Event("first_battle_start");
        }

        analytics.PlayBattleStartEvent(join.iRule);
        if (PVEFactory.GetInstance().PvELevelItem(join.iGamePVENodeID) is { } level)
        {
            analytics.OnMissionBegin($"{level.mAreaId}-{level.mID}");
        }
    }

    /// <summary>Counts the battles of the day under each rule.</summary>
    private static void CountToday(RoomGameRule rule)
    {
        var (key, day) = (LocalConstKey.DailyBattle + rule, DateTime.Today.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture));
        var isToday = Preferences.GetString(key + "Time") == day;
        Preferences.Set(key, isToday ? Preferences.GetInt(key) + 1 : 1);
        Preferences.Set(key + "Time", day);
    }

    private static void TakeHero(CMD_FAST_JOINGAME_SC join, PlayerBase player)
    {
        if (!join.bSpectator && Own.Heroes is { } heroes)
        {
            heroes.SetOnBattleTankID(-1);

            // Friends choose in their room who fights, and the beaten come back as somebody else. Levels are led by the current hero.
            if (join.iGamePVENodeID > 0 && heroes.GetOnBattleTankID() != player.iTankID)
            {
                Log.Warning($"before tankid: {heroes.GetOnBattleTankID()}    server tankid: {player.iTankID}");
            }

            heroes.SetOnBattleTankID(player.iTankID);
        }
    }

    /// <summary>The cards of battles that deal some. The player's choice of speed and automatic skills goes back with it.</summary>
    private static void FillHand(CMD_FAST_JOINGAME_SC join)
    {
        if (Own.Commander is { } commander)
        {
            Replace(commander.tankCommanderList, join.lstTankCommander);
            Replace(commander.talentSkillList, join.lstTalentSkill);
            Replace(commander.mFixbuildingList, join.lstFixbuilding);
            commander.nextTankCommander = join.nextTankCommander ?? new();
            commander.curEnergy = join.iEnergy;
            if (!join.bSpectator)
            {
                commander.SendStoredGameCtrlReq();
            }
        }
    }

    private static void Replace<T>(List<T> list, List<T> by)
    {
        list.Clear();
        list.AddRange(by);
    }
}
