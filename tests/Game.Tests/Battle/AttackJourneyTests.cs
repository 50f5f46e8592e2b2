using Pimm.Client;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Actors;
using Pimm.Game.Player;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Battle;

/// <summary>An attack that the server has played in a process of its own, as the attacker sees it.</summary>
public sealed class AttackJourneyTests : JourneyTest
{
    private const int Arena = 2001, OwnHeroes = 2;

    private readonly List<SCMessage> _heard = [];

    [Fact]
    public void An_attack_is_seen_live_skipped_booked_and_watched_again()
    {
        StartServer(options => options with { StartBattle = BattleProcess.Start });
        StartNew();
        PBNetworkWrapper.mRecvEvent += _heard.Add;
        var player = GameManager.GetInstance().GetActor()!;
        var heroes = player.GetSubSystem<TankSystem>()!;
        heroes.SendSaveTankReq(
            [.. heroes.GetTankItemInfoList(-1, -1).Where(hero => hero.mIsGet)
                .Select(hero => new TankInfoCommander { iTankID = hero.mTankID, iTankUUID = hero.mTankUUID })],
            enSaveCommanderType.enSaveCommanderType_Arena_Attack);
        Until(() => _heard.Exists(message => message.scSaveCommanderTank is { iResult: 0 }));

        player.GetSubSystem<PlayerSystem>()!.SendQueryArenaList();
        Until(() => _heard.Exists(message => message.scQueryArenaList is not null));
        var opponent = _heard.Last(message => message.scQueryArenaList is not null).scQueryArenaList!.lstArenaPlayer[0];
        player.GetSubSystem<PlayerSystem>()!.SendPVECreateRoomRequest(Arena, 1, opponent.strActorUUID);
        Until(() => Heroes() == OwnHeroes + opponent.szTankList.Count);
        Assert.True(CurrentGame.Now is { m_bClientGame: false, mArenaFight: true });
        Play("click BtnSkip");
        Until(() => Finish is not null);
        Play("""
            wait DraskResult
            click BtnHome
            wait BtnBattle
            """);

        player.GetSubSystem<PlayerSystem>()!.SendQueryArenaRecordList(0);
        Until(() => _heard.Exists(message => message.scQueryBattleHistory is { lstHistory.Count: > 0 }));
        var battle = Assert.Single(_heard.Last(message => message.scQueryBattleHistory is not null).scQueryBattleHistory!.lstHistory);
        var isOver = false;
        GlobalEventManager.GetInstance().SubscribeEvent(GlobalEventDef.EVENT_PIMM_BACKPLAY_FINISH, (_, _) => isOver = true);
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_GET_PLAYBACK, csGetPlayback = new() { strGameUUID = battle.strGameUUID } });
        Until(() => Heroes() == OwnHeroes + opponent.szTankList.Count);
        Assert.True(CurrentGame.Now is { m_bClientGame: true, mIsPlayback: true });
        Until(() => isOver);
        Play("""
            wait PimmArena/Records
            key Escape
            wait no Records
            key Escape
            wait BtnBattle
            """);
        Assert.DoesNotContain(Faults, fault => fault.Contains("Exception"));
    }

    private CMD_GAME_FINISH_SC? Finish => _heard.Find(message => message.scGameResult is not null)?.scGameResult;

    private static int Heroes() => TankActorManager.GetAllTank().Count(tank => tank is { mNPC: true, mNPCType: 0 });
}
