using Pimm.Game.Config;
using Pimm.Game.Player;
using Rows = Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Habits;

/// <summary>Takes the rewards of tasks and their chests, of goals and levels, and of the season's track.</summary>
internal sealed class Tasks(PlayedGame game) : Habit(game, "tasks", isDaily: false)
{
    private static readonly enAchievementItemType[] Kinds =
    [
        enAchievementItemType.enAchievementItemType_Normal, enAchievementItemType.enAchievementItemType_LevelLine,
        enAchievementItemType.enAchievementItemType_TokenChest,
    ];

    protected override void Do()
    {
        var players = PlayedGame.Me.GetSubSystem<PlayerSystem>()!;
        foreach (var task in Game.Ask(1, new CSMessage { iCmd = GAMECMD.CMD_DAY_TASK_REQ })?.scDayTaskReq?.stTaskDataList ?? [])
        {
            if (task.iGetRewardStatus == GetRewardStatus.en_GetRewardStatus_CanGetReward)
            {
                players.SendTaskRewardRequest(task.iTaskID);
            }
        }

        foreach (var goal in Kinds.SelectMany(Goals).Where(static goal => goal.iCurProgress >= goal.iMaxProgress))
        {
            if (!goal.bGetReward)
            {
                players.SendAchievementRewardRequest(goal.iAchievementID, isToken: false);
            }

            if (goal is { bTokenChest: false, iAchievementItemType: enAchievementItemType.enAchievementItemType_TokenChest }
                && PlayedGame.Profile.mTokenChestEnable)
            {
                players.SendAchievementRewardRequest(goal.iAchievementID, isToken: true);
            }
        }

        Game.Ask(1, static () => { });
        foreach (var chest in DailyTaskFactory.GetInstance().GetVitalityRewardIDList().Where(static chest => chest.mNeed <= PlayedGame.Profile.mTaskActivity)
            .Select(static chest => Rows.Cells.Awards(chest.mAward)[0].Count).Where(static chest => !PlayedGame.Profile.HasBought(chest)))
        {
            Game.Buy(chest);
        }
    }

    private List<AchievementItem> Goals(enAchievementItemType kind) => Game.Ask(0.5f, new CSMessage
    {
        iCmd = GAMECMD.CMD_PLAYERINFO_ACHIEVEMENT,
        csPlayerInfoAchievement = new() { strPlayerUUID = PlayedGame.Profile.mUUID, iAchievementItemType = kind },
    })?.scPlayerInfoAchievement?.szAchievementList ?? [];
}
