using System.Text.RegularExpressions;
using Pimm.Game.Ui;
using Pimm.Packer;

namespace Pimm.Game.Tests;

/// <summary>Whatever is built is reached: each window is opened by somebody, each component and each window's template is part of something.</summary>
public sealed partial class UsersTests
{
    /// <summary>
    /// What the game itself doesn't use, and for whom it is there. Windows in this list are whole, and are looked at in the gallery;
    /// whoever opens one from the game takes it off. A screen that players are to reach has no place here.
    /// </summary>
    private static readonly Dictionary<string, string> Reasons = new()
    {
        ["EasyVibrationManager"] = "for devices that can vibrate",
        ["NotificationManager"] = "for devices that call their player back",
        ["LocLabelScript"] = "names a text by its word where a template wants no number",

        // Windows that can be opened from anywhere.
        ["GuidPanelSgl"] = "points at one place for whoever needs no guide with it",
        ["UIShowRoleSgl"] = "the heroes of the shop, for whoever comes for none in particular",
        ["UISkillGuideSgl"] = "what comes first in a battle, for whoever has no time for all pages",

        // Parts that screens can put in.
        ["AudioNote"] = "for voices in battles",
        ["AudioPerform"] = "for voices in battles",
        ["CardInfo"] = "a hero's name and level, below its picture",
        ["Fortress"] = "a castle for battles that have one",
        ["HeroBuyTip"] = "offers a hero for its pieces",
        ["HeroGroupItem"] = "two heroes in a cell",
        ["HeroShow"] = "several models of a hero in one dress",
        ["HeroTeamItem"] = "a hero's place in a room",
        ["PropertyList"] = "what a hero is good at, with runes and levels",
        ["RoomParts"] = "a seat, and explanations that grow with their text",
        ["UpSkillTips"] = "explains a hero's health, shot and big skill at its level",
    };

    /// <summary>Events of which nobody says anything, or which nobody hears, and why they are there all the same. This list only gets shorter, too.</summary>
    private static readonly Dictionary<string, string> QuietEvents = Reasoned(
        ("adverts, which programs for other devices show", "AD_LOADED AD_OPENED AD_CLICKED AD_CLOSED AD_CHANGED"),
        (
            "sales channels and links, which tell the game what their players do",
            "CHANNELSDK_MYINFO_EVENT CMD_LINK_PARAM CMD_QUERY_BINDACCOUNT ZONE_CHANGE CHANGEZONE_EVENT"),
        ("answers of servers that have more than ours", "QUERY_OPEN_FUNCS REQ_ONBATTLE_RUENPAGEINFO SKILLCDCHG"),
        (
            "rooms, whose screens hear the messages themselves",
            "CMD_QUERY_ROOMLIST CMD_ROOM_OTHERJOIN CMD_ROOM_START CMD_CHANGE_TEAMSIDE CMD_ROOM_SELECT_TANK CMD_ROOM_OTHER_SELECT_TANK"),
        ("battles, whose controls look at posts and tanks in each frame", "CMD_BEGIN_HOLD CMD_RESET_HOLD PLAYER_NUM_CHANGE BATTLEFIGHT_PLAYERPROPERTY_CHANGE"),
        ("the player's things, which screens hear of with EVENT_GLOBAL_CMD_QUERY_ASSETS", "REFRESH_CMD_QUERY_ASSETS CMD_SELECTTANKCHANGE CURSTATE_FINISH"),
        (
            "the state of the map's editor, for screens with a button for each of its tools",
            "MAP_EDIT_BUILDING_POS_SYNC MAP_EDIT_PICKUP_BLOCK MAP_EDIT_REMOVEALL_BTN_STATE MAP_EDIT_SAVE_BTN_STATE"),
        ("orders to the map's editor by such screens", "MAP_EDIT_REMOVE_ONE_BLOCK MAP_EDIT_SAVE"),
        ("orders to the hall and the deck, whose screens are asked directly", "OPEN_SHOP MAINTAP_CHANGE MODIFY_PROPRERTY USE_COMMANDER_SKILL"));

    /// <summary>Operations of screens that nobody calls, and whom they wait for. This list only gets shorter as well.</summary>
    private static readonly Dictionary<string, string> IdleOperations = Reasoned(
        ("moments of a result's motion, for templates that have them", "GoldsAnimationFinish GoldsAnimationFinish1 GoldsAnimationFinish2"),
        ("decks that ask their cards what these are", "GetCommanderType"),
        ("parts that no screen has yet, as above", "RefreshTips UpdateAudio"),
        ("servers that open a room for a lesson", "HandleCreateRoomEvent"),
        ("lessons in which more than one thing is dragged", "OnTestClick SetStartAndTarget"),
        ("bosses that rest for a while", "SetPveBossCDTime"));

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
        var carried = templates.Values.SelectMany(WordsOf)
            .Concat(code.Values.SelectMany(text => Added().Matches(text)).Select(added => added.Groups[1].Value)).ToHashSet();

        // Whose name stands outside its own file is used there.
        var files = code.SelectMany(file => WordsOf(file.Value).Select(word => (word, file.Key))).ToLookup(pair => pair.word, pair => pair.Key);
        var types = typeof(ScreenAttribute).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false, IsNested: false } && type.IsSubclassOf(typeof(Component))).ToList();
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

        Assert.Equal(
            string.Join('\n', Reasons.Keys.Order(StringComparer.Ordinal)),
            string.Join('\n', unused.Concat(orphans).Distinct().Order(StringComparer.Ordinal)));
    }

    [Fact]
    public void What_is_said_is_heard()
    {
        var sources = Repository.Find()!;
        var uses = sources.Files("src/", "*.cs").Where(file => !file.EndsWith("GlobalEventDef.cs", StringComparison.Ordinal))
            .SelectMany(file => Event().Matches(Comment().Replace(sources.ReadText(file), "")))
            .ToLookup(use => use.Groups["name"].Value, use => use.Groups["listens"].Success);
        var quiet = uses.Where(use => use.Distinct().Count() == 1).Select(use => use.Key);
        Assert.Equal(string.Join('\n', QuietEvents.Keys.Order(StringComparer.Ordinal)), string.Join('\n', quiet.Order(StringComparer.Ordinal)));
    }

    [Fact]
    public void What_screens_can_do_is_asked_of_them()
    {
        var sources = Repository.Find()!;
        var code = sources.Files("src/", "*.cs").ToDictionary(file => file, file => Comment().Replace(sources.ReadText(file), ""));
        var words = code.Values.SelectMany(text => Word().Matches(text).Select(word => word.Value)).CountBy(word => word).ToDictionary();
        var templates = sources.Files("content/templates/", "*.xml").SelectMany(file => WordsOf(sources.ReadText(file))).ToHashSet();
        var idle =
            from file in code
            where ScreenFolder().IsMatch(file.Key)
            from method in Operation().Matches(file.Value)
            let name = method.Groups[1].Value
            where words[name] == 1 && !templates.Contains(name)
            select name;
        Assert.Equal(string.Join('\n', IdleOperations.Keys.Order(StringComparer.Ordinal)), string.Join('\n', idle.Order(StringComparer.Ordinal)));
    }

    private static Dictionary<string, string> Reasoned(params (string Reason, string Names)[] groups) =>
        groups.SelectMany(group => group.Names.Split(' ').Select(name => (name, group.Reason))).ToDictionary();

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

    [GeneratedRegex(@"(?<listens>\b(?:Listen|SubscribeEvent)\(\s*)?\bGlobalEventDef\.EVENT_(?:GLOBAL_)?(?<name>\w+)")]
    private static partial Regex Event();

    /// <summary>Doors and links are found by what stands over their methods.</summary>
    [GeneratedRegex(@"\[(?:Door|Link)\(")]
    private static partial Regex Entry();

    [GeneratedRegex("^src/Game/(?:Screens|Hud)/")]
    private static partial Regex ScreenFolder();

    [GeneratedRegex(@"^\s+public (?!override |abstract )(?:static |async )?[\w<>?\[\], ()]+ (\w+)\(", RegexOptions.Multiline)]
    private static partial Regex Operation();

    [GeneratedRegex("^content/templates/(?:kit|screens|ui|startup)/")]
    private static partial Regex WindowFolder();
}
