using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>Counts what players do, for the tasks of the day and for achievements.</summary>
internal static class Deeds
{
    private const int MostAtOnce = 100;

    /// <summary>Notes what a battle room or a client has reported.</summary>
    /// <returns>False when nothing has changed.</returns>
    public static bool Note(Account account, CMD_IMESSAGELAYER_CS report)
    {
        var value = report.iParamValue;
        switch (report.iIMessageLayerMethodID)
        {
            case enIMessageLayerMethodID.enIMessageLayerMethodID_playerDayTaskAdd
                when Enum.IsDefined((DayTaskType)report.iParamType) && value is >= 1 and <= MostAtOnce:
                AddToDay(account, (DayTaskType)report.iParamType, value);
                return true;

            case enIMessageLayerMethodID.enIMessageLayerMethodID_playerArchiveAdd
                when Enum.IsDefined((ArchiveType)report.iParamType) && value is >= 1 and <= MostAtOnce:
                account.Counts[report.iParamType] = account.Counts.GetValueOrDefault(report.iParamType) + value;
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

    public static void AddToDay(Account account, DayTaskType task, int count) =>
        account.DayCounts[(int)task] = account.DayCounts.GetValueOrDefault((int)task) + count;
}
