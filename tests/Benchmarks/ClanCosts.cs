using System.Diagnostics;
using Pimm.LocalServer.Tests;

namespace Pimm.Benchmarks;

/// <summary>
/// What clans cost the server. The first search of all should take less than 50 ms, and a request that finds a whole day gone by in the
/// player's clan less than 5 ms more than the next one.
/// </summary>
internal static class ClanCosts
{
    public static async Task Run()
    {
        await using var server = new TestServer(GrownPlayers.Tables());
        using var client = server.Connect("Ada");
        client.Assets();
        var search = new CSMessage { iCmd = GAMECMD.CMD_TEAM_SEARCH, csTeamsearch = new() };
        var clans = Time("first search", search).scTeamsearch!.lstTeamInfo;
        Time("next search", search);
        var id = clans.First(clan => clan.iTeamType is em_team_type.em_team_type_open).strTeamUUID;
        Time("join", new() { iCmd = GAMECMD.CMD_REQ_JOIN_TEAM, csReqJoinTeam = new() { strTeamUUID = id } });
        var own = new CSMessage { iCmd = GAMECMD.CMD_TEAM_GET_PLAYER_TEAM_INFO };
        var members = new CSMessage { iCmd = GAMECMD.CMD_TEAM_GET_MEMBER_LIST, csGetMemberList = new() { strTeamUUID = id } };
        for (var day = 0; day < 4; day++)
        {
            server.Time.Ahead += TimeSpan.FromDays(1);
            Time("ping after a day", new() { iCmd = GAMECMD.CMD_PING });
            Time("own clan", own);
            Time("members", members);
            server.Time.Ahead += TimeSpan.FromMinutes(1);
            Time("ping after a minute", new() { iCmd = GAMECMD.CMD_PING });
        }

        SCMessage Time(string what, CSMessage request)
        {
            var start = Stopwatch.GetTimestamp();
            client.Send(request);
            var reply = client.Hear(request.iCmd);
            Console.WriteLine($"{what}: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms");
            return reply;
        }
    }
}
