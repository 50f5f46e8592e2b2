using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>The tasks of the day and of the week. What was done is counted where it is booked; <see cref="Count"/> hears of the island.</summary>
internal sealed class DayTasks(Services services)
{
    /// <summary>How many of those that could be done are there each day, besides the one for the season token.</summary>
    private const int TasksOfDay = 8;

    /// <summary>Before, there are enough stages to win.</summary>
    private const int LevelOfBattles = 10;

    /// <summary>These are there every day.</summary>
    private static readonly int[] Usual = [1, 2];

    private const int BeansForSharing = 20;

    /// <summary>Nobody does the same more often in a second.</summary>
    private const int MostInSecond = 5;

    private readonly Dictionary<(string Account, DayTaskType Deed), int> _reports = [];
    private int _second;

    private GameTables Tables => services.Tables;

    /// <summary>
    /// The server doesn't see the island, so it believes what happens there, as far as somebody can have done it. Who reports is the player
    /// of the connection, whatever the message says.
    /// </summary>
    [Answers(GAMECMD.CMD_IMESSAGELAYER)]
    public SCMessage? Count(Connection connection, CSMessage request)
    {
        var deed = (DayTaskType)(request.csImessageLayer?.iParamType ?? 0);
        if (request.csImessageLayer?.iIMessageLayerMethodID != enIMessageLayerMethodID.enIMessageLayerMethodID_playerDayTaskAdd || !IsOfIsland(deed))
        {
            return null;
        }

        if (_second != services.Now)
        {
            _second = services.Now;
            _reports.Clear();
        }

        var reports = _reports[(connection.AccountId, deed)] = _reports.GetValueOrDefault((connection.AccountId, deed)) + 1;
        if (reports <= MostInSecond)
        {
            services.Accounts.Change(connection.AccountId, account => Deeds.Count(account, deed));
        }

        return null;
    }

    /// <summary>The player has told others of the game, which counts and brings cocoa beans once a day.</summary>
    [Answers(GAMECMD.CMD_DAY_TASK_SHARE)]
    public SCMessage? Share(Connection connection, CSMessage request)
    {
        var isFirst = services.Accounts.Try(connection.AccountId, holding =>
        {
            if (!holding.Account.DayCounts.TryAdd((int)DayTaskType.en_DayTaskType_ShareGame, 1))
            {
                return false;
            }

            holding.Give(Holding.Money(enPropId.enPropId_CocoaBeans, BeansForSharing));
            var earned = holding.Assets.shareAwardCocoa ??= new();
            earned.iDayGetVal += BeansForSharing;
            earned.iWeekGetVal += BeansForSharing;
            earned.iHisGetVal += BeansForSharing;
            return true;
        });
        return isFirst ? services.NewAssets(connection) : null;
    }

    /// <summary>Whoever hears this asks for the tasks themselves.</summary>
    [Answers(GAMECMD.CMD_DAY_TASK_REQ_RED)]
    public SCMessage? QueryRedDot(Connection connection, CSMessage request) =>
        new() { scDayTaskReqRed = new() { bTokenChestEnable = services.AccountOf(connection).Assets.bTokenChestEnable } };

    [Answers(GAMECMD.CMD_DAY_TASK_REQ)]
    public SCMessage? Query(Connection connection, CSMessage request)
    {
        services.Accounts.Try(connection.AccountId, holding => Choose(holding.Account) | (IsTimeForNext(holding.Account) && AddNext(holding.Account)));
        var account = services.AccountOf(connection);
        var reply = new CMD_DAY_TASK_REQ_SC
        {
            iCurHuoYueDu = account.Assets.iTaskActivity,
            bCanFreeRefreshTask = account.SwappedTasks.Count == 0,
            iRefreshTaskLastTime = SecondsToNext(account),
        };
        reply.stTaskDataList.AddRange(Today(account).Select(task => new DayTaskData
        {
            iTaskID = task.mID,
            iCurGoal = Math.Min(Done(account, task), Needed(task)),
            iGetRewardStatus = StatusOf(account, task),
        }));
        return new() { scDayTaskReq = reply };
    }

    [Answers(GAMECMD.CMD_DAY_TASK_GET_REWARD)]
    public SCMessage? Take(Connection connection, CSMessage request)
    {
        var id = request.csDayTaskGetReward?.iTaskID ?? 0;
        var reply = new CMD_DAY_TASK_GET_REWARD_SC { iResult = 1, iTaskID = id, iGetRewardStatus = GetRewardStatus.en_GetRewardStatus_NotGetReward };
        if (services.Accounts.Try(connection.AccountId, holding =>
        {
            if (Find(holding.Account, id) is not { } task || StatusOf(holding.Account, task) != GetRewardStatus.en_GetRewardStatus_CanGetReward)
            {
                return false;
            }

            Taken(holding.Account, task).Add(id);
            WaitForNext(holding.Account);
            holding.Give(Cells.Awards(task.mAward));
            return true;
        }))
        {
            reply.iResult = 0;
            connection.Send(services.NewAssets(connection));
        }

        if (Find(services.AccountOf(connection), id) is { } taken)
        {
            reply.iGetRewardStatus = StatusOf(services.AccountOf(connection), taken);
        }

        return new() { scDayTaskGetReward = reply };
    }

    /// <summary>Swaps a task that the player doesn't want, or brings the next one at once.</summary>
    [Answers(GAMECMD.CMD_DAY_TASK_BUY)]
    public SCMessage? Buy(Connection connection, CSMessage request)
    {
        var asked = request.csDayTaskBuy ?? new();
        var done = services.Accounts.Try(connection.AccountId, holding => asked.iType switch
        {
            enBuyTask.enBuyTask_Change => Swap(holding, asked.iTaskID),
            enBuyTask.enBuyTask_Next => Hurry(holding),
            _ => false,
        });
        if (done)
        {
            connection.Send(services.NewAssets(connection));
        }

        return new() { scDayTaskBuy = new() { iResult = done ? 0 : 1, iType = asked.iType, iTaskID = asked.iTaskID } };
    }

    /// <summary>The chests for activity are rows of the shop, and nowhere else.</summary>
    [Answers(GAMECMD.CMD_DAY_TASK_GET_CHEST_REWARD)]
    public SCMessage? TakeChest(Connection connection, CSMessage request) =>
        new() { scDayTaskGetChestReward = new() { iResult = 1, iChestID = request.csDayTaskGetChestReward?.iChestID ?? 0 } };

    /// <summary>Puts another task into the place of one that the player doesn't want. Once a day it is free.</summary>
    private bool Swap(Holding holding, int id)
    {
        var account = holding.Account;
        var place = account.TasksOfDay.IndexOf(id);
        if (place < 0 || Find(account, id) is not { } task || StatusOf(account, task) != GetRewardStatus.en_GetRewardStatus_NotGetReward
            || Others(account).FirstOrDefault() is not { } other)
        {
            return false;
        }

        var isFree = account.SwappedTasks.Count == 0;
        account.TasksOfDay[place] = other.mID;
        account.SwappedTasks.Add(task.mID);
        return isFree || holding.Take(Holding.Money(enPropId.enPropId_Diamond, Cells.Int(Tables.Global(enGlobal.KEY_TASK_REFRESHCOST), Prices.Unpayable)));
    }

    /// <summary>Whoever has done all that there was today gets one more after some time, as long as there are others.</summary>
    private void WaitForNext(Account account)
    {
        if (account.TasksDoneAt == 0 && account.TasksOfDay.TrueForAll(account.DayTasks.Contains) && Others(account).Any())
        {
            account.TasksDoneAt = services.Now;
        }
    }

    private int SecondsToNext(Account account) => account.TasksDoneAt == 0 ? 0
        : Math.Max(account.TasksDoneAt + Cells.Int(Tables.Global(enGlobal.KEY_TASK_REFRESHTIME)) - services.Now, 0);

    private bool IsTimeForNext(Account account) => account.TasksDoneAt > 0 && SecondsToNext(account) == 0;

    private bool AddNext(Account account)
    {
        account.TasksDoneAt = 0;
        account.TasksOfDay.AddRange(Others(account).Take(1).Select(task => task.mID));
        return true;
    }

    /// <summary>The next task comes at once, for what the rest of the wait is worth.</summary>
    private bool Hurry(Holding holding)
    {
        var price = Prices.Diamonds(SecondsToNext(holding.Account), Cells.Int(Tables.Global(enGlobal.KEY_DIAMOND_TASKTIME)));
        return holding.Account.TasksDoneAt > 0 && Others(holding.Account).Any()
            && (price == 0 || holding.Take(Holding.Money(enPropId.enPropId_Diamond, price))) && AddNext(holding.Account);
    }

    private static bool IsOfIsland(DayTaskType deed) => deed
        is DayTaskType.en_DayTaskType_pickup_LifeElement
        or DayTaskType.en_DayTaskType_Compose_Element
        or DayTaskType.en_DayTaskType_Compose_SpiritEgg
        or DayTaskType.en_DayTaskType_Compose_SoulStone
        or DayTaskType.en_DayTaskType_Compose_Five
        or DayTaskType.en_DayTaskType_Pick_SmallWater
        or DayTaskType.en_DayTaskType_Upgrade_Spirit
        or DayTaskType.en_DayTaskType_Collect_FruitTree
        or DayTaskType.en_DayTaskType_Collect_GoldFromGoldHouse
        or DayTaskType.en_DayTaskType_Collect_WoodFromWoodHouse;

    private static int Needed(Rows.DayTaskItem task) => Math.Max(task.mGoal, 1);

    private static int Done(Account account, Rows.DayTaskItem task) =>
        (task.mType == KnownNumbers.TaskOfWeek ? account.WeekCounts : account.DayCounts).GetValueOrDefault(task.mTaskFinishType);

    private static List<int> Taken(Account account, Rows.DayTaskItem task) => task.mType == KnownNumbers.TaskOfWeek ? account.WeekTasks : account.DayTasks;

    /// <summary>Without the season token its task is never ready: the red dot for it could not be put out.</summary>
    private static GetRewardStatus StatusOf(Account account, Rows.DayTaskItem task) =>
        Taken(account, task).Contains(task.mID) ? GetRewardStatus.en_GetRewardStatus_AlreadyGetReward
        : Done(account, task) >= Needed(task) && (task.mIsPassToken == 0 || account.Assets.bTokenChestEnable) ? GetRewardStatus.en_GetRewardStatus_CanGetReward
        : GetRewardStatus.en_GetRewardStatus_NotGetReward;

    /// <summary>Fills up the tasks of the day. Who rises can do more, and gets more.</summary>
    /// <returns>Whether there are new ones.</returns>
    private bool Choose(Account account)
    {
        var chosen = Others(account).OrderByDescending(task => Usual.Contains(task.mID)).Take(TasksOfDay - account.TasksOfDay.Count).ToList();
        account.TasksOfDay.AddRange(chosen.Select(task => task.mID));
        return chosen.Count > 0;
    }

    /// <summary>What could be among the tasks of the day and wasn't yet, in any order.</summary>
    private IEnumerable<Rows.DayTaskItem> Others(Account account) => Tables.Rows<Rows.DayTaskItem>().Values
        .Where(task => task is { mType: KnownNumbers.TaskOfDay, mIsPassToken: 0 } && CanDo(account, task)
            && !account.TasksOfDay.Contains(task.mID) && !account.SwappedTasks.Contains(task.mID))
        .Shuffle();

    private IEnumerable<Rows.DayTaskItem> Today(Account account) => account.TasksOfDay.Select(Tables.Find<Rows.DayTaskItem>).OfType<Rows.DayTaskItem>()
        .Concat(Tables.Rows<Rows.DayTaskItem>().Values.Where(task => task.mIsPassToken != 0 || task.mType == KnownNumbers.TaskOfWeek));

    private Rows.DayTaskItem? Find(Account account, int id) => Today(account).FirstOrDefault(task => task.mID == id);

    private bool CanDo(Account account, Rows.DayTaskItem task) =>
        OpeningRules.Level(Tables, task.mFunctionJump) <= account.Segment.iPlayerLevel
        && (DayTaskType)task.mTaskFinishType switch
        {
            DayTaskType.en_DayTaskType_Play_TeamBoss => account.Segment.strTeamUUID.Length > 0,
            // The task leads to the pieces, which are there before the forge is.
            DayTaskType.en_DayTaskType_Upgrade_Equip =>
                OpeningRules.Level(Tables, (int)enFunctionOpen.KEY_FUNCTION_IRON_SMITHY) <= account.Segment.iPlayerLevel,
            DayTaskType.en_DayTaskType_JoinSenior_PVP or DayTaskType.en_DayTaskType_JoinSeniorEnergyCard_3_lower =>
                account.Segment.iPlayerLevel >= LevelOfBattles,
            // New players need each three that they find.
            DayTaskType.en_DayTaskType_Compose_Five => account.Segment.iPlayerLevel >= LevelOfBattles,
            _ => true,
        };
}
