using System.Globalization;
using Pimm.Engine.Drawing;
using Pimm.Engine.Testing;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Restless;

namespace Pimm.Benchmarks;

/// <summary>One game for hours: a player without aim goes through battles, island and all screens. Tells what memory is in use every ten minutes.</summary>
internal static class LongPlay
{
    private const int TouchesBetweenLooks = 200;
    private const double MinutesBetweenLines = 10;

    /// <param name="minutes">Of the game, which pass much faster here.</param>
    public static void Run(int minutes)
    {
        using var game = new OwnGame(Riches.Create);
        Scenes.Load(UILogo.SceneName);
        new ScriptedPlayer().Play(game.Host, "wait BtnBattle");
        Console.WriteLine($"process {Environment.ProcessId}");
        var (seed, start, player) = (1, Clock.RealNow, new RestlessPlayer(game.Host, seed: 1));
        for (var next = 0.0; Played() < minutes;)
        {
            if (Played() >= next)
            {
                next += MinutesBetweenLines;
                LetGoOfPixels();
                Console.WriteLine(string.Create(
                    CultureInfo.InvariantCulture, $"after {Played():0} minutes: {GC.GetTotalMemory(forceFullCollection: true) / 1048576f:0.0} MB"));
            }

            try
            {
                player.Play(TouchesBetweenLooks);
            }
            catch (InvalidOperationException fault)
            {
                Console.WriteLine(fault.Message.Split('\n')[0]);
                player = new RestlessPlayer(game.Host, ++seed);
            }
        }

        double Played() => (Clock.RealNow - start) / 60;
    }

    /// <summary>As a window does once the graphics card has them. They can be more than all the rest, and hide what is held by mistake.</summary>
    private static void LetGoOfPixels()
    {
        foreach (var name in Assets.List(Texture.Folder))
        {
            Assets.Get<Texture>(name)?.Bitmap.LetGoOfPixels();
        }
    }
}
