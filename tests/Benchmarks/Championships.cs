using Pimm.LocalServer.Tests;
using Pimm.Packer;

namespace Pimm.Benchmarks;

/// <summary>
/// Championships of a player whose group has nobody else in it. He steers nothing. Half of them should end with place 1 or 2, for beginners
/// and for those who have come far.
/// </summary>
internal static class Championships
{
    private const int MostPlaces = 3, ADay = 3;

    /// <param name="level">That of the player's heroes.</param>
    public static async Task Run(int count, int level)
    {
        new ContentPacker(Repository.Find()!).Pack();
        await using var server = new TestServer(GrownPlayers.Tables(), options => options with { StartBattle = BattleServant.Start });
        string account, token;
        using (var newcomer = server.Connect())
        {
            newcomer.Login();
            newcomer.Rename("Ada");
            (account, token) = (newcomer.Account, newcomer.Token);
        }

        await server.Restart(accounts => accounts.Change(account, own => own.Assets.szTankList.ForEach(hero =>
            hero.iLevel = hero.iHealthLv = hero.iCommonAttackLv = hero.iSuperSkillLv = Math.Max(hero.iLevel, level))));
        using var player = server.Connect();
        player.Login(account, token);
        player.Ask(new() { iCmd = GAMECMD.CMD_CREATE_TEAM, csCreateTeam = new() { strTeamName = "Otters", iTeamFlagID = 1 } }, heard => heard.scCreateTeam);
        player.Ask(
            new() { iCmd = GAMECMD.CMD_TEAM_APPOINT_COMMANDER, csAppointCommander = new() { strUUID = account, bIsAppoint = true } },
            heard => heard.scAppointCommander);
        var places = new int[MostPlaces + 1];
        for (var championship = 1; championship <= count; championship++)
        {
            places[Fight(server, player)]++;
            Console.WriteLine($"After {championship} with heroes of level {level}: place 1 {places[1]}, place 2 {places[2]}, place 3 {places[3]}");
            server.Time.Ahead += championship % ADay == 0 ? TimeSpan.FromDays(1) : TimeSpan.FromMinutes(1);
        }

        BattleServant.Dismiss();
    }

    /// <returns>The place.</returns>
    private static int Fight(TestServer server, TestClient player)
    {
        player.Ask(new() { iCmd = GAMECMD.CMD_TEAM_JOIN_MATCH, csTeamJoinMatch = new() }, heard => heard.scTeamJoinMatch);
        server.Time.Ahead += TimeSpan.FromSeconds(30);
        while (true)
        {
            player.Hear(heard => heard.scChampionshipInvite is { bIsOver: false } call ? call : null);
            player.Ask(new() { iCmd = GAMECMD.CMD_CHAMPIONSHIP_CLICK_ATTEND, csChampionshipClickAttend = new() }, heard => heard.scFastJoinGame);
            var standing = player.Ask(new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH }, heard => heard.scChampionshipResult);
            var result = player.Hear(heard => heard.scGameResult).result!;
            Console.WriteLine($"  {result.iBlueScore}:{result.iRedScore}");
            if (standing is { iResult: (int)enGameResule.enGameResule_Fail } or { iCurRank: 1 })
            {
                return standing.iCurRank;
            }
        }
    }
}
