namespace Pimm.Room.Framework;

/// <summary>A thing that lies there from the start.</summary>
public readonly record struct PreSceneEntity(int iBaseID, float xPos, float zPos);

/// <summary>An NPC that stands there from the start.</summary>
/// <param name="strBehavior">Its behaviour tree.</param>
public readonly record struct PreCreateNpc(int iBaseID, float xPos, float zPos, string strBehavior, float fRedius);

/// <summary>A thing that appears now and then, but never more of them than this.</summary>
public readonly record struct RefreshItemInfo(int iBaseID, int iMaxCount);

/// <summary>A place where the same thing appears again and again.</summary>
public sealed record FixedRefreshItemInfo(float fFixedPosX, float fFixedPosZ, int[] vecFixRefreshTime, int iFixedRefreshId);

/// <summary>A battle scene: a row of the table Scene.</summary>
public sealed class SceneConfig
{
    private const int FixedPlaces = 8;

    private SceneConfig(ITable table, int row)
    {
        iSceneID = Number("ID");
        iRuleID = Number("规则");
        strScenePath = Text("物理文件");
        refreshIntervalList = Cells.Ints(Text("刷新周期"));
        (iRefreshMin, iRefreshMax) = Cells.Ints(Text("刷新数量")) is [var min, var max, ..] ? (min, max) : (0, 0);
        iKillingDown = Number("是否是绝杀模式");
        iTraing = Number("是否训练营");
        IsGuide = Number("引导场景") != 0;

        preSceneEntityList = Cells.List(Text("预创建场景物件")) is var things && things.Length % 3 == 0
            ? [.. things.Chunk(3).Select(thing => new PreSceneEntity(Cells.Int(thing[0]), Cells.Float(thing[1]), Cells.Float(thing[2])))]
            : [];
        preCreateNpcList =
        [
            .. ReadNpcs(Text("预创建NPC"), withRadius: false),
            .. Cells.Groups(Text("预创建NPC2")).SelectMany(group => ReadNpcs(group, withRadius: true)),
        ];

        foreach (var pair in Cells.Ints(Text("必刷物品")).Chunk(2).Where(pair => pair.Length == 2))
        {
            mustRefreshList[pair[0]] = pair[1];
        }

        sceneEntityList =
        [
            .. from pair in Cells.Ints(Text("刷新物品列表")).Chunk(2)
               where pair.Length == 2
               select new RefreshItemInfo(pair[0], pair[1]),
        ];

        for (var i = 1; i <= FixedPlaces; i++)
        {
            if (Cells.List(Text("固定刷新位置" + i)) is [var x, var z, ..] && Number($"固定刷新{i}物品") is not 0 and var item)
            {
                mapFixedRefreshItem[i] = new FixedRefreshItemInfo(Cells.Float(x), Cells.Float(z), Cells.Ints(Text("固定刷新周期" + i)), item);
            }
        }

        string Text(string column) => table.getString(row, column, "");

        int Number(string column) => table.getInt(row, column, 0);
    }

    public int iSceneID { get; }

    public int iRuleID { get; }

    /// <summary>The file of the ground, whose name is that of the map.</summary>
    public string strScenePath { get; }

    public IReadOnlyList<PreSceneEntity> preSceneEntityList { get; }

    public IReadOnlyList<PreCreateNpc> preCreateNpcList { get; }

    /// <summary>Seconds between two appearances of things.</summary>
    public IReadOnlyList<int> refreshIntervalList { get; }

    /// <summary>How many things appear at once.</summary>
    public int iRefreshMin { get; }

    public int iRefreshMax { get; }

    /// <summary>1: one hit ends a tank.</summary>
    public int iKillingDown { get; }

    /// <summary>1: a training ground.</summary>
    public int iTraing { get; }

    /// <summary>Things that always appear, with their numbers.</summary>
    public Dictionary<int, int> mustRefreshList { get; } = [];

    public IReadOnlyList<RefreshItemInfo> sceneEntityList { get; }

    public Dictionary<int, FixedRefreshItemInfo> mapFixedRefreshItem { get; } = [];

    /// <summary>Only for lessons; never drawn for a rule.</summary>
    internal bool IsGuide { get; }

    internal static SceneConfig Read(ITable table, int row) => new(table, row);

    /// <summary>id#x#z#behaviour, with a radius behind it where the cell allows one.</summary>
    private static IEnumerable<PreCreateNpc> ReadNpcs(string cell, bool withRadius)
    {
        var parts = Cells.List(cell);
        var size = parts.Length % 4 == 0 ? 4 : withRadius && parts.Length % 5 == 0 ? 5 : 0;
        return size == 0 ? [] : parts.Chunk(size).Select(npc =>
            new PreCreateNpc(Cells.Int(npc[0]), Cells.Float(npc[1]), Cells.Float(npc[2]), npc[3], size == 5 ? Cells.Float(npc[4]) : 0));
    }
}
