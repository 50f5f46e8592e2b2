using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>
/// What players do is counted by their own computers, for the tasks of the day and for achievements. It can't be proved, so
/// each reward is paid once a day or once ever.
/// </summary>
internal sealed class DayTasks(Services services)
{
    /// <summary>Who reports is the player of the connection, whatever the message says.</summary>
    [Answers(GAMECMD.CMD_IMESSAGELAYER)]
    public SCMessage? Count(Connection connection, CSMessage request)
    {
        var asked = request.csImessageLayer ?? new();
        services.BeginDay(connection);
        services.Accounts.Try(connection.AccountId, holding => Deeds.Note(holding.Account, asked));
        return null;
    }

    /// <summary>The player has told others of the game, which counts once a day.</summary>
    [Answers(GAMECMD.CMD_DAY_TASK_SHARE)]
    public SCMessage? Share(Connection connection, CSMessage request)
    {
        services.Accounts.Try(connection.AccountId, holding => holding.Account.DayCounts.TryAdd((int)DayTaskType.en_DayTaskType_ShareGame, 1));
        return null;
    }

    [Answers(GAMECMD.CMD_DAY_TASK_GET_REWARD)]
    public SCMessage? Take(Connection connection, CSMessage request)
    {
        var id = request.csDayTaskGetReward?.iTaskID ?? 0;
        services.BeginDay(connection);
        var reply = new CMD_DAY_TASK_GET_REWARD_SC { iResult = 1, iTaskID = id, iGetRewardStatus = GetRewardStatus.en_GetRewardStatus_NotGetReward };
        if (services.Tables.Find<Rows.DayTaskItem>(id) is { } task && services.Accounts.Try(connection.AccountId, holding =>
        {
            var account = holding.Account;
            if (account.DayTasks.Contains(id) || account.DayCounts.GetValueOrDefault(task.mTaskFinishType) < Math.Max(task.mTaskProgressNeed, 1)
                || (task.mIsPassToken != 0 && !holding.Assets.bTokenChestEnable))
            {
                return false;
            }
            account.DayTasks.Add(id);
            holding.Give(Cells.Awards(task.mAward));
            return true;
        }))
        {
            reply.iResult = 0;
            connection.Send(services.NewAssets(connection));
        }
        if (services.AccountOf(connection).DayTasks.Contains(id))
        {
            reply.iGetRewardStatus = GetRewardStatus.en_GetRewardStatus_AlreadyGetReward;
        }
        return new() { scDayTaskGetReward = reply };
    }
}
