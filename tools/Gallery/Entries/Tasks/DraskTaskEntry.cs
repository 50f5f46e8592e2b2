using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

internal class DraskTaskEntry : GalleryEntry
{
    public override string Template => "DraskTask";

    protected virtual enTypeDraskTaskTab Page => enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask;

    public override void Fill(SceneObject shown)
    {
        var profile = SamplePlayer.Make(20);
        profile.mTaskActivity = 60;
        profile.mShopItemList = [new() { iProductID = 161, iAlreadyBuyCount = 1 }];
        PlayerNews.Now.mSevenDayRed = Page == enTypeDraskTaskTab.enTypeDraskTaskTab_SevenReward;
        Open(shown);
        Tell(GlobalEventDef.EVENT_PLAYERINFO_REFRESHDAILYTASK, new EventArgs_PlayerDailyTaskQueue(Tasks()));
        Tell(GlobalEventDef.EVENT_SEVENDAY_QUERY_REWARD, new EventArgs_SevenDayQuery(Days()));
        Tell(GlobalEventDef.EVENT_DAYTASK_REDPOINT, new EventArgs_DayTaskRedPoint(enTypeDraskTaskTab.enTypeDraskTaskTab_Activity, RedTipType.RedTipType_None));
        Tell(
            GlobalEventDef.EVENT_DAYTASK_REDPOINT,
            new EventArgs_DayTaskRedPoint(enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask, Dot(enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask)));
        Tell(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENTRED, new EventArgs_AchievementeRed(
            new() { bIsRed = Page == enTypeDraskTaskTab.enTypeDraskTaskTab_Achievement }));
        Tell(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, new EventArgs_PlayerAchievemnetQueue(Goals()));
        UINetTipsSgl.Hidden();

        RedTipType Dot(enTypeDraskTaskTab page) => Page == page ? RedTipType.RedTipType_Normal : RedTipType.RedTipType_None;
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) => Page != enTypeDraskTaskTab.enTypeDraskTaskTab_DayTask ? [] :
    [
        ("Do something", static () =>
        {
            GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mTaskActivity += 20;
            Tell(GlobalEventDef.EVENT_PLAYERINFO_REFRESHDAILYTASK, new EventArgs_PlayerDailyTaskQueue(Tasks()));
        }),
    ];

    protected virtual void Open(SceneObject shown) => shown.Get<DraskTaskScript>()!.Open(Page);

    private static void Tell(GlobalEventDef what, object args) => GlobalEventManager.GetInstance().SetEvent(what, args);

    private static CMD_DAY_TASK_REQ_SC Tasks()
    {
        var reply = new CMD_DAY_TASK_REQ_SC();
        (int Task, int Done, int Status)[] tasks =
            [(1, 1, 3), (2, 3, 1), (3, 2, 2), (4, 0, 2), (5, 2, 3), (8, 1, 2), (9, 1, 1), (16, 1, 2), (12, 0, 2), (31, 4, 2), (41, 68, 2), (42, 30, 1)];
        reply.stTaskDataList.AddRange(tasks.Select(task =>
            new DayTaskData { iTaskID = task.Task, iCurGoal = task.Done, iGetRewardStatus = (GetRewardStatus)task.Status }));
        return reply;
    }

    private static CMD_QUERY_SEVEN_DAYAWARD_SC Days()
    {
        var reply = new CMD_QUERY_SEVEN_DAYAWARD_SC { iHaveLoginDays = 3 };
        reply.szHaveGetAwardList.AddRange(PlayerNews.Now.mSevenDayRed ? [1] : [1, 2, 3]);
        return reply;
    }

    private static CMD_PLAYERINFO_ACHIEVEMENT_SC Goals()
    {
        var reply = new CMD_PLAYERINFO_ACHIEVEMENT_SC();
        (int Goal, int Done)[] goals = [(102, 5), (202, 25), (302, 40), (401, 2), (505, 100)];
        reply.szAchievementList.AddRange(goals.Select(goal =>
            new AchievementItem { iAchievementID = goal.Goal, iCurProgress = goal.Done, bGetReward = goal.Goal == 505 }));
        return reply;
    }
}

internal sealed class DraskTaskWeekEntry : DraskTaskEntry
{
    protected override enTypeDraskTaskTab Page => enTypeDraskTaskTab.enTypeDraskTaskTab_Activity;
}

internal sealed class DraskTaskGoalsEntry : DraskTaskEntry
{
    protected override enTypeDraskTaskTab Page => enTypeDraskTaskTab.enTypeDraskTaskTab_Achievement;
}

internal sealed class DraskTaskSevenDaysEntry : DraskTaskEntry
{
    protected override enTypeDraskTaskTab Page => enTypeDraskTaskTab.enTypeDraskTaskTab_SevenReward;
}

internal sealed class SevenTaskEntry : DraskTaskEntry
{
    public override string Template => "SevenTask";

    protected override enTypeDraskTaskTab Page => enTypeDraskTaskTab.enTypeDraskTaskTab_SevenReward;

    protected override void Open(SceneObject shown) => shown.Get<SevenRewardScript>()!.Open();
}
