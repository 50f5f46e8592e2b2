using System.Text.RegularExpressions;
using Pimm.Packer;

namespace Pimm.Game.Tests;

/// <summary>What may use what inside the game, as docs/architecture.md tells.</summary>
public sealed partial class WallsTests
{
    /// <summary>Each folder of src/Game uses those before it, and none behind it. Those of one line may use each other.</summary>
    private static readonly string[][] Order =
    [
        ["Config", "Languages", "Audio"],
        ["Ui"],
        ["Maps"],
        ["Player"],
        ["Guide"],
        ["Base"],
        ["Screens", "Startup"],
        ["Actors", "Effects"],
        ["Hud", "Battle"],
    ];

    /// <summary>Walls that were never built. This list only gets shorter: who adds a line is on the wrong side of one.</summary>
    private static readonly string[] Exceptions =
    [
        "Audio/GameToolMusic.cs uses Ui",
        "Audio/ZqAudioAttachedScript.cs uses Actors",
        "Config/BuildingLvUpFactory.cs uses Base",
        "Config/BuildingLvUpFactory.cs uses Maps",
        "Config/BuildingLvUpFactory.cs uses Player",
        "Config/ElementFactory.cs uses Base",
        "Config/GameToolQuality.cs uses Ui",
        "Config/ItemFactory.cs uses Player",
        "Config/ItemFactory.cs uses Ui",
        "Config/PVEFactory.cs uses Player",
        "Config/TankFactory.cs uses Base",
        "Config/TankFactory.cs uses Maps",
        "Config/TankFactory.cs uses Player",
        "Languages/LocManager.cs uses Player",
        "Languages/LocManager.cs uses Ui",
        "Player/GameToolHeroes.cs uses Base",
        "Player/TankSystem.Lists.cs uses Base",
        "Player/TankSystem.Replies.cs uses Base",
        "Player/TankSystem.Replies.cs uses Startup",
        "Screens/Shared/InfoShowScript.cs uses Hud",
        "Startup/LoginManager.KeepAlive.cs uses Hud",
    ];

    [Fact]
    public void Nobody_reaches_through_a_wall()
    {
        const string Game = "src/Game/";
        var sources = Repository.Find()!;
        var found =
            from file in sources.Files(Game, "*.cs")
            let path = file[Game.Length..]
            let line = LineOf(path.Split('/')[0])
            where line >= 0
            from use in Use().Matches(sources.ReadText(file))
            where LineOf(use.Groups[1].Value) > line
            select $"{path} uses {use.Groups[1].Value}";

        Assert.Equal(string.Join('\n', Exceptions.Order(StringComparer.Ordinal)), string.Join('\n', found.Distinct().Order(StringComparer.Ordinal)));
    }

    /// <summary>Shared knows no wing, and nobody but the guide knows the hall.</summary>
    private static readonly string[] WingExceptions =
    [
        "Shared/DraskBagItemScript.cs uses Creatures",
        "Shared/DraskBagItemScript.cs uses Shops",
        "Shared/InfoShowScript.cs uses Island",
        "Shared/PrepareHeroItemScript.cs uses Heroes",
        "Shared/WaysToGrow.cs uses Heroes",
    ];

    [Fact]
    public void What_all_wings_use_knows_none_of_them()
    {
        const string Shared = "src/Game/Screens/";
        var sources = Repository.Find()!;
        var found =
            from file in sources.Files(Shared + "Shared/", "*.cs")
            from use in UseOfWing().Matches(sources.ReadText(file))
            select $"{file[Shared.Length..]} uses {use.Groups[1].Value}";

        Assert.Equal(WingExceptions, found.Order(StringComparer.Ordinal));
    }

    [GeneratedRegex(@"^using Pimm\.Game\.Screens\.(\w+);", RegexOptions.Multiline)]
    private static partial Regex UseOfWing();

    private static int LineOf(string folder) => Array.FindIndex(Order, line => line.Contains(folder));

    [GeneratedRegex(@"^using (?:static )?Pimm\.Game\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex Use();
}
