using System.Diagnostics;
using System.Globalization;
using Pimm.Engine.Testing;
using Pimm.Engine.Ui;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Teams;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Restless;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Benchmarks;

/// <summary>From the touch on the door to the picture with all that the server tells: the list of clans, and the player's own.</summary>
internal static class ClanScreens
{
    private const int Openings = 20;

    public static void Run()
    {
        using var game = new OwnGame(Riches.Create);
        Scenes.Load(UILogo.SceneName);
        var player = new ScriptedPlayer();
        player.Play(game.Host, "wait BtnBattle");
        Measure<Pimm_JoinFightTeamItemScript>("clans to join", game.Host);
        CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_UNION);
        player.Play(game.Host, """
            wait no NetTips
            wait 0.5
            click BtnJoin
            wait PimmFightTeamDetail
            """);
        Measure<Pimm_RoleAnimationScript>("own clan", game.Host);
    }

    /// <typeparam name="TLast">What comes with the last answer.</typeparam>
    private static void Measure<TLast>(string name, Host host)
        where TLast : Component
    {
        var times = new List<double>();
        for (var i = 0; i < Openings; i++)
        {
            UIRootCacheManager.DoClear();
            host.Frames(30);
            var begin = Stopwatch.GetTimestamp();
            CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_UNION);
            do
            {
                host.Frame();
            }
            while (World.First<TLast>() is null);
            Interface.Draw();
            times.Add(Stopwatch.GetElapsedTime(begin).TotalMilliseconds);
        }

        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture,
            $"{name}: first {times[0]:0} ms, then {times.Skip(1).Order().ElementAt(Openings / 2):0} ms"));
    }
}
