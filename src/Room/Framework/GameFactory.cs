using Pimm.Room.Battle;
using Pimm.Room.Team;
using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;

namespace Pimm.Room.Framework;

/// <summary>Makes battle rooms and finds them again, and knows scenes, things, drops and rules.</summary>
public interface IGameFactory : IComponent
{
    ITankGame? getGame(string strGameUUID);

    void setGame(string strGameUUID, ITankGame pGame);

    /// <summary>A room for one player; null when there can be no battle.</summary>
    ITankGame? createGame(GamePlayerRecord creator, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam);

    /// <summary>A room with all its players; null when there can be no battle.</summary>
    ITankGame? createRoomGame(IReadOnlyList<GamePlayerRecord> playerList, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam);

    SceneEntityCfg? getSceneEntityDesc(int iBaseID);

    SceneConfig? getSceneConfig(int iSceneID);

    /// <summary>The scenes of a rule, without those of lessons.</summary>
    IReadOnlyList<int> getSceneList(int iRuleID);

    /// <summary>What a beaten NPC leaves behind; an empty record when the table has none.</summary>
    MixNpcDrop getMixNpcDrop(int iNpcId, int iLv);

    /// <summary>What a <see cref="DropBag"/> can give.</summary>
    IReadOnlyList<DropDetail> getDropListByDropId(int iDropId);
}

/// <inheritdoc cref="IGameFactory"/>
public sealed class GameFactory : ComponentBase, IGameFactory
{
    private readonly Dictionary<string, ITankGame> m_gameMap = [];
    private readonly Dictionary<int, SceneEntityCfg> m_sceneEntityCfg = [];
    private readonly Dictionary<int, SceneConfig> m_sceneConfigMap = [];
    private readonly Dictionary<int, List<int>> m_sceneRuleMap = [];
    private readonly Dictionary<int, MixNpcDrop> m_mixNpcDropMap = [];
    private readonly Dictionary<int, List<DropDetail>> m_DropDetailMap = [];
    private readonly Dictionary<int, csvGameRule> m_mapCSVGameRule = [];

    public GameFactory()
    {
        foreach (var scene in ReadAll("Scene", SceneConfig.Read))
        {
            m_sceneConfigMap[scene.iSceneID] = scene;
            if (!scene.IsGuide)
            {
                ListOf(m_sceneRuleMap, scene.iRuleID).Add(scene.iSceneID);
            }
        }

        foreach (var thing in ReadAll("SceneEntity", SceneEntityCfg.Read).OfType<SceneEntityCfg>())
        {
            m_sceneEntityCfg[thing.iID] = thing;
        }

        foreach (var drop in ReadAll("FightNpcExp", MixNpcDrop.Read))
        {
            m_mixNpcDropMap[makeKey(drop.iNpcId, drop.iLv)] = drop;
        }

        foreach (var (id, detail) in ReadAll("EntityDropDetail", ReadDropDetail))
        {
            ListOf(m_DropDetailMap, id).Add(detail);
        }

        foreach (var (id, rule) in ReadAll("rule", (table, row) => (table.getInt(row, "RuleID", -1), csvGameRule.Read(table, row))))
        {
            m_mapCSVGameRule[id] = rule;
        }
    }

    public ITankGame? getGame(string strGameUUID) => m_gameMap.GetValueOrDefault(strGameUUID);

    public void setGame(string strGameUUID, ITankGame pGame) => m_gameMap[strGameUUID] = pGame;

    public ITankGame? createGame(GamePlayerRecord creator, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam)
    {
        if (AddRoom(ruleCtx.iRuleID) is not { } room)
        {
            return null;
        }

        // The join reply goes out while the room is being made, and its client answers at once.
        setGame(room.getGameUUID(), room);
        return room.createGame(creator, ruleCtx, clientParam) ? room : null;
    }

    public ITankGame? createRoomGame(
        IReadOnlyList<GamePlayerRecord> playerList, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam)
    {
        if (AddRoom(ruleCtx.iRuleID) is not { } room)
        {
            return null;
        }

        setGame(room.getGameUUID(), room);
        return room.createRoomGame(playerList, ruleCtx, clientParam) ? room : null;
    }

    public SceneEntityCfg? getSceneEntityDesc(int iBaseID) => m_sceneEntityCfg.GetValueOrDefault(iBaseID);

    public SceneConfig? getSceneConfig(int iSceneID) => m_sceneConfigMap.GetValueOrDefault(iSceneID);

    public IReadOnlyList<int> getSceneList(int iRuleID) => m_sceneRuleMap.GetValueOrDefault(iRuleID, []);

    public MixNpcDrop getMixNpcDrop(int iNpcId, int iLv) => m_mixNpcDropMap.GetValueOrDefault(makeKey(iNpcId, iLv)) ?? new MixNpcDrop();

    public IReadOnlyList<DropDetail> getDropListByDropId(int iDropId) => m_DropDetailMap.GetValueOrDefault(iDropId, []);

    private static int makeKey(int iFirst, int iSecond) => iSecond | iFirst << 16;

    /// <summary>The rows of a table. One that can't be used costs only itself.</summary>
    private static IEnumerable<T> ReadAll<T>(string name, Func<ITable, int, T> read)
    {
        var table = Global.getCompomentObjectManager().findTable(name);
        for (var row = 0; row < table?.getRecordCount(); row++)
        {
            yield return read(table, row);
        }
    }

    private static (int Id, DropDetail Detail) ReadDropDetail(ITable table, int row)
    {
        var thing = Cells.Ints(table.getString(row, "场景物件", ""));
        return (table.getInt(row, "ID", 0), new DropDetail(
            thing.ElementAtOrDefault(0), thing.ElementAtOrDefault(1), thing.ElementAtOrDefault(2), table.getInt(row, "权重", 0)));
    }

    private static List<T> ListOf<T>(Dictionary<int, List<T>> lists, int key)
    {
        if (!lists.TryGetValue(key, out var list))
        {
            lists.Add(key, list = []);
        }

        return list;
    }

    internal static bool IsTeamRule(RoomGameRule rule) => BattleKinds.Of(rule) is { HasSides: true };

    private ITankGame? AddRoom(int ruleId)
    {
        var root = Global.g_PhysicRoot;
        if (!root.Exists() || !m_mapCSVGameRule.TryGetValue(ruleId, out var rule))
        {
            Log.Error($"There can be no room of rule {ruleId}: it isn't in the table, or no game runs here");
            return null;
        }

        ITankGame room = IsTeamRule((RoomGameRule)ruleId) ? root.Ensure<TeamTankGame>() : root.Ensure<TankGame>();
        room.setRuleFromCSV(rule);
        return room;
    }
}
