using System.Globalization;
using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks;

/// <content>What the player gets besides fights: for tasks and goals, for rising, and for being here.</content>
internal sealed partial class FirstHour
{
    private CMD_DAY_TASK_REQ_SC? _tasks;
    private List<Shared.Protocol.AchievementItem> _goals = [];
    private (int Gold, int Diamonds) _claimed, _before;

    private void ListenToTasks() => PBNetworkWrapper.mRecvEvent += message =>
    {
        _tasks = message.scDayTaskReq ?? _tasks;
        _goals = message.scPlayerInfoAchievement?.szAchievementList ?? _goals;
    };

    /// <summary>Takes whatever waits. It costs no time that would be missing for fights.</summary>
    private void Claim()
    {
        var players = Me.GetSubSystem<PlayerSystem>()!;
        var (gold, diamonds) = (Me.GetGold(), Me.GetDiamond());
        Ask(1, players.SendTaskRequest);
        foreach (var task in _tasks?.stTaskDataList.Where(task => task.iGetRewardStatus == GetRewardStatus.en_GetRewardStatus_CanGetReward).ToList() ?? [])
        {
            players.SendTaskRewardRequest(task.iTaskID);
        }

        foreach (var kind in new[] { enAchievementItemType.enAchievementItemType_Normal, enAchievementItemType.enAchievementItemType_LevelLine, enAchievementItemType.enAchievementItemType_TokenChest })
        {
            Ask(0.5f, () => players.SendQueryAchievementRequest(Me.GetPlayInfoData()!.mUUID, kind));
            foreach (var goal in _goals.Where(goal => !goal.bGetReward && goal.iCurProgress >= goal.iMaxProgress))
            {
                players.SendAchievementRewardRequest(goal.iAchievementID, isToken: false);
            }
        }

        var points = Me.GetPlayInfoData()!.mTaskActivity;
        foreach (var chest in DailyTaskFactory.GetInstance().GetVitalityRewardIDList().Where(chest => chest.mNeed <= points).Select(chest => Cells.Awards(chest.mAward)[0].Count))
        {
            if (!Me.GetPlayInfoData()!.HasBought(chest))
            {
                Me.GetSubSystem<ShopSystem>()!.SendBuyShopItemRequest(chest, 0, 0, "");
            }
        }

        Ask(1, static () => { });
        _claimed = (_claimed.Gold + Me.GetGold() - gold, _claimed.Diamonds + Me.GetDiamond() - diamonds);
    }

    /// <summary>Signs in, and takes the reward of one of the first seven days.</summary>
    private void ClaimDay()
    {
        var (gold, diamonds) = (Me.GetGold(), Me.GetDiamond());
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_SIGNIN_GETAWARD }, false);
        Enumerable.Range(1, 7).ToList().ForEach(Me.GetSubSystem<PlayerSystem>()!.SendReceiveSevenDayawardRequest);
        Ask(3, static () => { });
        _claimed = (_claimed.Gold + Me.GetGold() - gold, _claimed.Diamonds + Me.GetDiamond() - diamonds);
    }

    private void ReportClaims()
    {
        Console.WriteLine(string.Create(
            CultureInfo.InvariantCulture, $"  tasks, goals and gifts have brought {_claimed.Gold - _before.Gold} gold and {_claimed.Diamonds - _before.Diamonds} diamonds since the last report"));
        _before = _claimed;
    }
}
