using System.Collections.Frozen;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Advance;
using Pimm.Game.Screens.ForeignLand;
using Pimm.Game.Screens.Guide;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Screens.WorldMap;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <content>The way to any part of the game by its function id, which links, tasks and battle results name.</content>
public sealed partial class CoinInfoPanel
{
    private const int NoFunction = -1;

    /// <summary>Conditions in the table: never open, and open from a level of the player on.</summary>
    private const int Closed = 0, NeedsLevel = 3;

    private static readonly Static<int> Remembered = new(() => NoFunction);

    /// <summary>A new screen adds its line. What has none isn't there yet, and says so.</summary>
    private static readonly FrozenDictionary<enFunctionOpen, Action> Doors = new Dictionary<enFunctionOpen, Action>
    {
        [enFunctionOpen.KEY_FUNCTION_PVE] = OpenMap,
        [enFunctionOpen.KEY_FUNCTION_PVELEVEL] = OpenMap,
        [enFunctionOpen.KEY_FUNCTION_BUILD] = OpenBuildMenu,
        [enFunctionOpen.KEY_FUNCTION_IRON_SMITHY] = OpenBuildMenu,
        [enFunctionOpen.KEY_FUNCTION_MAZE] = () => Feedback.Warn(enLanguage.KEY_STR_2675),
        [enFunctionOpen.KEY_FUNCTION_CITY] = () => Feedback.GoodNews((int)enLanguage.KEY_STR_2677),
        [enFunctionOpen.KEY_FUNCTION_CITY1] = () => Feedback.GoodNews((int)enLanguage.KEY_STR_2934),
        [enFunctionOpen.KEY_FUNCTION_CITY2] = () => Feedback.GoodNews((int)enLanguage.KEY_STR_2935),
        [enFunctionOpen.KEY_FUNCTION_EQUIP] = () => DraskBagSgl.GetInstance().Open(),
        [enFunctionOpen.KEY_FUNCTION_HERO] = () => DraskRoleSgl.GetInstance().Open(),
        [enFunctionOpen.KEY_FUNCTION_HERO_EQUIP] = () => OpenHero(enFunctionOpen.KEY_FUNCTION_HERO_EQUIP, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip),
        [enFunctionOpen.KEY_FUNCTION_HERO_TALENT] = () => OpenHero(enFunctionOpen.KEY_FUNCTION_HERO_TALENT, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Talent),
        [enFunctionOpen.KEY_FUNCTION_HERO_SKIN] = () => OpenHero(enFunctionOpen.KEY_FUNCTION_HERO_SKIN, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Skin),
        [enFunctionOpen.KEY_FUNCTION_HERO_UPGRADE] = () => OpenHero(enFunctionOpen.KEY_FUNCTION_HERO_UPGRADE, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip),
        [enFunctionOpen.KEY_FUNCTION_EQUIP_UPGRADE] = () => OpenHero(enFunctionOpen.KEY_FUNCTION_EQUIP_UPGRADE, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip),
        [enFunctionOpen.KEY_FUNCTION_PIMM_FRIEND] = () => OpenHero(enFunctionOpen.KEY_FUNCTION_PIMM_FRIEND, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip),
        [enFunctionOpen.KEY_FUNCTION_COLLECT_WOOD] = () => OpenWayToElement(enFunctionOpen.KEY_FUNCTION_COLLECT_WOOD),
        [enFunctionOpen.KEY_FUNCTION_COLLECT_TREE] = () => OpenWayToElement(enFunctionOpen.KEY_FUNCTION_COLLECT_TREE),
        [enFunctionOpen.KEY_FUNCTION_COLLECT_WORKSHOP] = () => OpenWayToElement(enFunctionOpen.KEY_FUNCTION_COLLECT_WORKSHOP),
        [enFunctionOpen.KEY_FUNCTION_COLLECT_STONE] = () => OpenWayToElement(enFunctionOpen.KEY_FUNCTION_COLLECT_STONE),
        [enFunctionOpen.KEY_FUNCTION_BUILD_HERO_ALTAR] = () => OpenWayToElement(enFunctionOpen.KEY_FUNCTION_BUILD_HERO_ALTAR),
        [enFunctionOpen.KEY_FUNCTION_COLLECT_TEMPLE] = () => OpenWayToElement(enFunctionOpen.KEY_FUNCTION_COLLECT_TEMPLE),
        [enFunctionOpen.KEY_FUNCTION_PIMM_SHOP] = () => PimmShopSgl.GetInstance().Open(PimmShopTap.PimmShopTap_Main),
        [enFunctionOpen.KEY_FUNCTION_GOOGLE] = () => DraskActorSgl.GetInstance().Open(GameManager.GetInstance().GetActor()?.GetPlayInfoData()?.mUUID ?? ""),
        [enFunctionOpen.KEY_FUNCTION_CATHEDRAL] = () => OpenAdvance(enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Hero),
        [enFunctionOpen.KEY_FUNCTION_HERO_ADVANCED] = () => OpenAdvance(enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Hero),
        [enFunctionOpen.KEY_FUNCTION_CATHEDRAL_PIMM] = () => OpenAdvance(enTypeRoleAdvanceTap.enTypeDraskRoleDetailTap_Spirit),
        [enFunctionOpen.KEY_FUNCTION_EXPEDITION] = () => ExpeditionSgl.GetInstance().Open(),
        [enFunctionOpen.KEY_FUNCTION_EXOTIC] = () => Pimm_ForeignLandSgl.GetInstance().Open(),
    }.ToFrozenDictionary();

    /// <summary>These ask for a level before they open.</summary>
    private static readonly FrozenSet<enFunctionOpen> Gated = new[]
    {
        enFunctionOpen.KEY_FUNCTION_PIMM_SHOP,
        enFunctionOpen.KEY_FUNCTION_ARENA,
        enFunctionOpen.KEY_FUNCTION_UNION,
        enFunctionOpen.KEY_FUNCTION_EXOTIC,
        enFunctionOpen.KEY_FUNCTION_TEAMBOSS,
        enFunctionOpen.KEY_FUNCTION_EXPEDITION,
        enFunctionOpen.KEY_FUNCTION_RESONANCE,
    }.ToFrozenSet();

    /// <summary>What the hall opens when the player is back from a battle; -1 for nothing.</summary>
    public static int functionID => Remembered.Value;

    /// <summary>They are there while the island is.</summary>
    private static DraskEditMapScript? IslandTools => DraskEditMapScript.GetInstanceWithoutCreate();

    /// <summary>Closes all screens and goes to another part of the game, or says why not.</summary>
    public static void JumpToFunction(int iFunctionID)
    {
        var function = (enFunctionOpen)iFunctionID;
        if (!Doors.TryGetValue(function, out var open))
        {
            // Nothing is lost for a place that isn't there yet.
            Feedback.Warn(LocManager.GetInstance().Format(enLanguage.KEY_DOOR_CLOSED, NameOf(iFunctionID)));
            return;
        }

        UIRootCacheManager.DoClear();
        IslandTools.IfExists()?.HideUIBtns(true);
        if (!Gated.Contains(function) || isFuncitonOpen(iFunctionID, isTips: true))
        {
            open();
        }
    }

    /// <summary>Whether the player has come far enough for a function.</summary>
    /// <param name="isTips">Tells the player what is still missing.</param>
    public static bool isFuncitonOpen(int iFunctionID, bool isTips)
    {
        var row = PlayerFactory.GetInstance().GetFunctionOpenItem(iFunctionID);
        switch (Cells.Ints(row?.mOpenCondition ?? ""))
        {
            case [NeedsLevel, var level, ..] when GameManager.GetInstance().GetActor()?.GetPlayInfoData()?.mPlayerLevel < level:
                if (isTips)
                {
                    FunctionLockPanelSgel.GetInstance().Open(iFunctionID, level);
                }

                return false;

            case [Closed, _, ..]:
                if (isTips)
                {
                    Feedback.Warn(LocManager.GetInstance().Format(enLanguage.KEY_STR_1814, NameOf(iFunctionID)));
                }

                return false;

            default:
                return true;
        }
    }

    /// <summary>Whether a jump would lead somewhere now.</summary>
    public static bool IsWayOpen(int iFunctionID) =>
        Doors.ContainsKey((enFunctionOpen)iFunctionID) && (!Gated.Contains((enFunctionOpen)iFunctionID) || isFuncitonOpen(iFunctionID, isTips: false));

    /// <summary>Remembers where to go after the battle. The last one counts.</summary>
    public static void AddJumpToFunction(int iFunctionID) => Remembered.Value = iFunctionID;

    /// <summary>Goes where <see cref="AddJumpToFunction"/> said, once.</summary>
    public static void ExecuteJumpToFunction()
    {
        var function = Remembered.Value;
        Remembered.Value = NoFunction;
        if (function > 0)
        {
            JumpToFunction(function);
        }
    }

    private static void OpenHero(enFunctionOpen function, enTypeDraskRoleDetailTap page)
    {
        DraskRoleSgl.GetInstance().Open();
        DraskRoleSgl.GetInstance().OnHeroDetailClick(page, hero => WaysToGrow.Helps(function, hero));
    }

    private static void OpenAdvance(enTypeRoleAdvanceTap page) => Pimm_RoleAdvanceSgl.GetInstance().Open(page);

    private static void OpenBuildMenu() => IslandTools.IfExists()?.OnBuildClick();

    /// <summary>Points at what there is of an element on the island, or shows what brings it forth.</summary>
    private static void OpenWayToElement(enFunctionOpen function)
    {
        IslandTools.IfExists()?.HideBottomUI();
        if (World.First<HallGuide>() is { } guide && FindOnIsland(Cells.Ints(PlayerFactory.GetInstance().GetFunctionOpenItem((int)function)?.mFindElements ?? "")) is { } block)
        {
            guide.PointAtFind(block);
        }
        else
        {
            ElementForConditionsSgl.GetInstance().Open((int)function);
        }
    }

    private static SceneObject? FindOnIsland(int[] kinds)
    {
        var island = TileMapEditorManager.GetInstanceWithoutCreate();
        return island.Exists()
            ? kinds.Select(kind => island.m_CollectableBlocks.FirstOrDefault(block => block.Value.BlockId == kind && island.m_tileMapEdit.IsBlockMoveable(block.Key)).Key)
                .FirstOrDefault(static block => block.Exists())
            : null;
    }

    private static void OpenMap() => WorldMapSgl.GetInstance().Open();

    private static string NameOf(int function) =>
        LocManager.GetInstance().GetText(PlayerFactory.GetInstance().GetFunctionOpenItem(function)?.mFunctionNameLoc ?? 0) ?? "";
}
