using System.Globalization;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Counts what players do, for tasks and for achievements.</summary>
internal static class Deeds
{
    private const int MostAtOnce = 100;

    /// <summary>Notes what a battle room of the server has reported.</summary>
    /// <returns>False when nothing has changed.</returns>
    public static bool Note(Account account, CMD_IMESSAGELAYER_CS report)
    {
        var value = report.iParamValue;
        switch (report.iIMessageLayerMethodID)
        {
            case enIMessageLayerMethodID.enIMessageLayerMethodID_playerDayTaskAdd
                when Enum.IsDefined((DayTaskType)report.iParamType) && value is >= 1 and <= MostAtOnce:
                Count(account, (DayTaskType)report.iParamType, value);
                return true;

            case enIMessageLayerMethodID.enIMessageLayerMethodID_playerArchiveAdd
                when Enum.IsDefined((ArchiveType)report.iParamType) && value is >= 1 and <= MostAtOnce:
                Add(account.Counts, report.iParamType, value);
                return true;

            // How far somebody has got never falls.
            case enIMessageLayerMethodID.enIMessageLayerMethodID_playerArchiveUpdate
                when Enum.IsDefined((ArchiveType)report.iParamType) && value > account.Counts.GetValueOrDefault(report.iParamType):
                account.Counts[report.iParamType] = value;
                return true;

            default:
                return false;
        }
    }

    /// <summary>The player has done something that tasks ask for.</summary>
    public static void Count(Account account, DayTaskType deed, int times = 1)
    {
        Add(account.DayCounts, (int)deed, times);
        Add(account.WeekCounts, (int)deed, times);
        if (deed == DayTaskType.en_DayTaskType_Compose_Element)
        {
            Add(account.Counts, (int)deed, times);
        }
    }

    /// <summary>There are new tasks, and on Mondays new ones for the week.</summary>
    public static void BeginDay(Account account, DateTime today)
    {
        account.DayCounts.Clear();
        account.DayTasks.Clear();
        account.TeamBattles = 0;
        account.WeekBattles.Clear();
        account.ChampionshipsToday = 0;
        account.FreeChests = 0;
        account.Assets.szRuleGold.Clear();
        account.TasksOfDay.Clear();
        account.SwappedTasks.Clear();
        account.TasksDoneAt = 0;
        account.Assets.iTaskActivity = 0;
        account.Assets.shareAwardCocoa?.iDayGetVal = 0;
        var week = ISOWeek.GetYear(today) * 100 + ISOWeek.GetWeekOfYear(today);
        if (account.Week != week)
        {
            account.Week = week;
            account.WeekCounts.Clear();
            account.WeekTasks.Clear();
            account.Assets.shareAwardCocoa?.iWeekGetVal = 0;
        }

        Count(account, DayTaskType.en_DayTaskType_Login);
    }

    private static void Add(Dictionary<int, int> counts, int key, int times) =>
        counts[key] = (int)Math.Min((long)counts.GetValueOrDefault(key) + times, int.MaxValue);
}
