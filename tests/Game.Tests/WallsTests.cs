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

        Assert.Empty(found);
    }

    /// <summary>
    /// What wings know of each other, and Shared of them, beyond the openers of screens. This list only gets shorter: what several wings
    /// use belongs into Shared, a question about the player's data into Player.
    /// </summary>
    private static readonly string[] WingExceptions =
    [
        "Guide/HallGuide.Home.cs uses Island.DraskEditMapScript",
        "Guide/HallGuide.LineUp.cs uses Hall.MainTapScript",
        "Guide/HallGuide.cs uses Hall.MainTapScript",
        "Guide/HallGuide.cs uses Island.DraskEditMapScript",
        "Heroes/DraskRoleDetailScript.cs uses Creatures.Pimm_RoleEquip",
        "Heroes/DraskRoleDetailScript.cs uses Creatures.Pimm_SkinDetailScript",
        "Island/DraskBuildInfoItemScript.cs uses Heroes.HeroAtlasScript",
        "Island/DraskEditMapScript.Collecting.cs uses Hall.MainTapScript",
        "Island/DraskEditMapScript.cs uses Hall.MainTapScript",
        "Island/ElementShowItemScript.cs uses Hall.MainTapScript",
        "Island/IslandDoors.cs uses Guide.HallGuide",
        "Island/Pimm_VisitOtherCampScript.cs uses Hall.MainTapScript",
        "Shared/DraskBagItemScript.cs uses Creatures.Pimm_EquipDetailSgl",
        "Shared/DraskBagItemScript.cs uses Shops.BagMessageBoxSgl",
    ];

    [Fact]
    public void Wings_know_only_openers_of_each_other()
    {
        const string Screens = "src/Game/Screens/";
        var sources = Repository.Find()!;
        var files = sources.Files(Screens, "*.cs")
            .Select(file => (Path: file[Screens.Length..], Wing: file[Screens.Length..].Split('/')[0], Text: sources.ReadText(file))).ToList();
        var types = (
            from file in files
            from type in DeclaredType().Matches(file.Text)
            select (file.Wing, Name: type.Groups[1].Value)).ToLookup(type => type.Wing, type => type.Name);
        var found =
            from file in files
            from use in UseOfWing().Matches(file.Text)
            let wing = use.Groups[1].Value
            where wing != "Shared" && wing != file.Wing
            from name in types[wing].Distinct()
            where (file.Wing == "Shared" || !name.EndsWith("Sgl", StringComparison.Ordinal)) && Regex.IsMatch(file.Text, $@"\b{name}\b")
            select $"{file.Path} uses {wing}.{name}";

        Assert.Equal(string.Join('\n', WingExceptions.Order(StringComparer.Ordinal)), string.Join('\n', found.Distinct().Order(StringComparer.Ordinal)));
    }

    [GeneratedRegex(@"^using Pimm\.Game\.Screens\.(\w+);", RegexOptions.Multiline)]
    private static partial Regex UseOfWing();

    [GeneratedRegex(@"^(?:public|internal) (?:(?:static|sealed|abstract|partial|readonly) )*(?:class|struct|record struct|record|interface|delegate \w+) (\w+)",
        RegexOptions.Multiline)]
    private static partial Regex DeclaredType();

    private static int LineOf(string folder) => Array.FindIndex(Order, line => line.Contains(folder));

    [GeneratedRegex(@"^using (?:static )?Pimm\.Game\.(\w+)", RegexOptions.Multiline)]
    private static partial Regex Use();
}
