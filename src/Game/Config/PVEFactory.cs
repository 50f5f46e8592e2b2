using Pimm.Core;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Config;

/// <summary>The levels of the world map, and their opponents.</summary>
public sealed class PVEFactory : ZqSingleton<PVEFactory>
{
    private const int StageTitle = 1545;

    private readonly Table<Rows.PvELevelItem> mPvELevelItemDic = new();
    private readonly Table<Rows.PvERobotItem> mPvERobotItemDic = new();

    public void Initlize()
    {
        mPvELevelItemDic.Load();
        mPvERobotItemDic.Load();
    }

    public Rows.PvELevelItem? PvELevelItem(int id) => mPvELevelItemDic[id];

    public bool IsBossLevel(int id) => PvELevelItem(id) is { } level && IsBoss(level);

    public List<Rows.PvELevelItem> PvELevelListByAreaID(int iAreaID) => [.. mPvELevelItemDic.Where(row => row.mAreaId == iAreaID)];

    public List<Rows.PvELevelItem> GetPvELevelItemByType(int type) => [.. mPvELevelItemDic.Where(row => row.mPvEType == type)];

    /// <summary>The level with the highest id.</summary>
    public Rows.PvELevelItem? lastPvELevelItem() => mPvELevelItemDic.MaxBy(row => row.mID);

    /// <summary>The last stage of the world map. Arena, foreign lands and bosses of clans stand behind it in the table.</summary>
    public Rows.PvELevelItem? LastOfMap() => mPvELevelItemDic.Where(row => row.mID < KnownNumbers.ArenaLevel).MaxBy(row => row.mID);

    /// <summary>The level that stands for an area.</summary>
    public Rows.PvELevelItem? GetAreaInfo(int index) => mPvELevelItemDic.FirstOrDefault(row => row.mAreaId == index);

    /// <summary>The last boss of an area.</summary>
    public Rows.PvELevelItem? GetBossInfo(int index) => mPvELevelItemDic.LastOrDefault(row => row.mAreaId == index && IsBoss(row));

    /// <summary>The place of a level within its area, from 1. The levels are listed area by area.</summary>
    public int GetAreaIndex(int iMapIndex)
    {
        var (area, place) = (1, 0);
        foreach (var level in mPvELevelItemDic)
        {
            (area, place) = level.mAreaId == area ? (area, place + 1) : (area + 1, 1);
            if (level.mID == iMapIndex)
            {
                break;
            }
        }

        return place;
    }

    /// <summary>The stage after which the player reaches a level; null when the table names none.</summary>
    public Rows.PvELevelItem? LastStageBefore(int playerLevel) =>
        Cells.Ints(PlayerFactory.GetInstance().GetExpItem(playerLevel)?.mStage ?? "") is [var stage, ..] ? PvELevelItem(stage) : null;

    /// <summary>What players call a stage: the area and its place there.</summary>
    public string NameOf(Rows.PvELevelItem stage) => $"{stage.mAreaId}-{GetAreaIndex(stage.mID)}";

    /// <summary>A stage as a title: "Stage 2-5".</summary>
    public static string TitleOf(int area, int place) => LocManager.GetInstance().Format(StageTitle, area, place);

    public Rows.PvERobotItem? PveRobotItem(string strAccountID) => mPvERobotItemDic.FirstOrDefault(row => row.mAccoutID == strAccountID);

    /// <summary>The cards of a level's opponent, field by field.</summary>
    public string[] GetPveRobot(int iPveID)
    {
        var level = PvELevelItem(iPveID);
        var robot = level is null ? null : PveRobotItem(level.mRobotID);
        return (robot is { mCommanderCard: { Length: > 0 } cards } ? cards : level?.mCards ?? "").Split('#');
    }

    private static bool IsBoss(Rows.PvELevelItem level) => level.Kind == enPVEType.emPVETeamBoss;
}
