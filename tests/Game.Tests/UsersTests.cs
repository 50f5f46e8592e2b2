using System.Text.RegularExpressions;
using Pimm.Core;
using Pimm.Engine;
using Pimm.Game.Ui;
using Pimm.Packer;

namespace Pimm.Game.Tests;

/// <summary>Whatever is built is reached: each window is opened by somebody, each component and each window's template is part of something.</summary>
public sealed partial class UsersTests
{
    /// <summary>
    /// What stays without a user, and why. This list only gets shorter: whatever is new belongs into the game, and whoever finds a user
    /// for one of these takes it off.
    /// </summary>
    private static readonly Dictionary<string, string> Reasons = new()
    {
        ["EasyVibrationManager"] = "for devices that can vibrate",
        ["NotificationManager"] = "for devices that call their player back",
        ["ProfileManager"] = "keeps profiles for programs that show several players",
        ["LocLabelScript"] = "names a text by its word where a template wants no number",
        ["UINormalTipsSgl"] = "a page of plain text for whoever needs one",

        // Parts that screens can put in.
        ["AudioNote"] = "for voices in battles",
        ["AudioPerform"] = "for voices in battles",
        ["FingerHint"] = "shows how something is dragged",
        ["HeroBuyTip"] = "offers a hero for its pieces",
        ["HeroGroupItem"] = "two heroes in a cell",
        ["HeroShow"] = "several models of a hero in one dress",
        ["HeroSkinItem"] = "a skin and its price",
        ["HeroTeamItem"] = "a hero's place in a room",
        ["PropertyList"] = "what a hero is good at, with runes and levels",
        ["RoomParts"] = "a seat, and explanations that grow with their text",
        ["TapMark"] = "shows where the player has tapped",
        ["UpSkillTips"] = "explains a hero's health, shot and big skill at its level",
    };

    /// <summary>Calls that a window needs to have been opened for.</summary>
    private static readonly string[] NoOpening = ["Hidden", "PopHidden", "GetInstanceWithoutCreate", "HasInstance"];

    [Fact]
    public void Nothing_is_built_that_nobody_uses()
    {
        var sources = Repository.Find()!;
        var code = sources.Files("src/", "*.cs").ToDictionary(file => file, file => Comment().Replace(sources.ReadText(file), ""));
        var templates = sources.Files("content/templates/", "*.xml").ToDictionary(file => file, file => XmlComment().Replace(sources.ReadText(file), ""));
        var tables = sources.Files("content/tables/", "*.csv").SelectMany(file => WordsOf(sources.ReadText(file))).ToHashSet();

        var codeWords = code.SelectMany(file => WordsOf(file.Value)).ToHashSet();
        var opened = code.Values.SelectMany(text => Call().Matches(text))
            .Where(call => !NoOpening.Contains(call.Groups[2].Value)).Select(call => call.Groups[1].Value).ToHashSet();
        var carried = templates.Values.SelectMany(WordsOf).Concat(code.Values.SelectMany(text => Added().Matches(text)).Select(added => added.Groups[1].Value)).ToHashSet();

        // Whose name stands outside its own file is used there.
        var files = code.SelectMany(file => WordsOf(file.Value).Select(word => (word, file.Key))).ToLookup(pair => pair.word, pair => pair.Key);
        var types = typeof(ScreenAttribute).Assembly.GetTypes().Where(type => type is { IsAbstract: false, IsNested: false } && type.IsSubclassOf(typeof(Component))).ToList();
        var unused =
            from type in types
            let isWindow = type.IsDefined(typeof(ScreenAttribute), inherit: false)
            let home = files[type.Name].ToList()
            where isWindow
                ? !opened.Contains(type.Name) && !home.Exists(file => Declares(code[file], type.Name) && Entry().IsMatch(code[file]))
                : !carried.Contains(type.Name) && home.TrueForAll(file => Declares(code[file], type.Name))
            select type.Name;

        // The template of a window has its name in the code, that of a part stands in other templates or in a table.
        var orphans =
            from file in templates.Keys
            let name = Path.GetFileNameWithoutExtension(file)
            where WindowFolder().IsMatch(file) && !codeWords.Contains(name) && !tables.Contains(name)
                && !templates.Any(other => other.Key != file && Regex.IsMatch(other.Value, $@"\b{name}\b"))
            select name;

        Assert.Equal(string.Join('\n', Reasons.Keys.Order(StringComparer.Ordinal)), string.Join('\n', unused.Concat(orphans).Distinct().Order(StringComparer.Ordinal)));
    }

    private static bool Declares(string text, string type) => Regex.IsMatch(text, $@"\bclass {type}\b");

    private static IEnumerable<string> WordsOf(string text) => Word().Matches(text).Select(word => word.Value).Distinct();

    [GeneratedRegex(@"[A-Za-z_]\w*")]
    private static partial Regex Word();

    [GeneratedRegex("//.*")]
    private static partial Regex Comment();

    [GeneratedRegex("<!--.*?-->", RegexOptions.Singleline)]
    private static partial Regex XmlComment();

    [GeneratedRegex(@"\b(\w+)\.(\w+)")]
    private static partial Regex Call();

    [GeneratedRegex(@"\b(?:Add|Ensure)<(\w+)>")]
    private static partial Regex Added();

    /// <summary>Doors and links are found by what stands over their methods.</summary>
    [GeneratedRegex(@"\[(?:Door|Link)\(")]
    private static partial Regex Entry();

    [GeneratedRegex("^content/templates/(?:screens|ui|startup)/")]
    private static partial Regex WindowFolder();
}
