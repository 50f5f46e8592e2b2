using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Habits;

/// <summary>Belongs to a clan, takes what its members give, hits its boss and opens its chest.</summary>
internal sealed class ClanLife(PlayedGame game, Battlefield field) : Habit(game, "clan", Door)
{
    private const int Door = 17, DoorOfBoss = 21;

    protected override void Do()
    {
        if (Own() is not { strTeamUUID.Length: > 0 } clan)
        {
            Join();
            return;
        }

        foreach (var gift in Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_GET_PLAYERRECORD })?.scGetPlayerrecord?.lstPlayerRecordInfoRecv ?? [])
        {
            var taken = Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_RECV_MAGICGIFT, csRecvMagicgift = new() { strUUID = gift.strUUID } })?.scRecvMagicgift;
            foreach (var block in Cells.Awards(taken?.strAward ?? "").Where(static award => award.Type == (int)enAwardType.enAwardType_Element))
            {
                Enumerable.Range(0, block.Count).ToList().ForEach(_ => ElementFactory.SendElementToMap(block.Id));
            }
        }

        if (clan.iChestLeftEndSec > 0 && clan.iChestID > 0 && Clock.WallTime.DayOfWeek == DayOfWeek.Sunday)
        {
            Game.Buy(clan.iChestID);
        }

        if (PlayedGame.IsOpen(DoorOfBoss) && clan.lstBossInfo.LastOrDefault(static boss => boss.bEnable) is { } boss)
        {
            field.Fight(boss.iPVEID, enSaveCommanderType.enSaveCommanderType_TeamBoss, PlayedGame.Best);
        }
    }

    private CMD_TEAM_GET_PLAYER_TEAM_INFO_SC? Own() =>
        Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO, csReqPlayerTeamInfo = new() })?.scReqPlayerTeamInfo;

    private void Join()
    {
        var found = Game.Ask(2, new CSMessage { iCmd = GAMECMD.CMD_TEAM_SEARCH, csTeamsearch = new() })?.scTeamsearch?.lstTeamInfo;
        foreach (var clan in found ?? [])
        {
            var request = new CSMessage { iCmd = GAMECMD.CMD_REQ_JOIN_TEAM, csReqJoinTeam = new() { strTeamUUID = clan.strTeamUUID } };
            if (Game.Ask(1, request)?.scReqJoinTeam is { iResult: 0 } && Own() is { strTeamUUID.Length: > 0 })
            {
                PlayedGame.Tell("joins a clan");
                return;
            }
        }
    }
}
