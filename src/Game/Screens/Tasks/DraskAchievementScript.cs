using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>Goals that last, one of each series.</summary>
public sealed class DraskAchievementScript : Component
{
    private const enAchievementItemType Kind = enAchievementItemType.enAchievementItemType_Normal;
    private const float SecondsOfReward = 0.3f;

    public ZqGridScript? mGrid;
    public SceneObject? mNoAchievemetObj;

    private List<AchievementItem> mAchievementList = [];
    private bool IsListTween = true;

    public void Open()
    {
        Object.Active = true;
        SendAchievementQuery();
    }

    public void Hide() => Object.Active = false;

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, (_, args) =>
            HandlePlayerRefreshAchievementEvent(((EventArgs_PlayerAchievemnetQueue)args!).data));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENT_RECEIVE, (_, args) =>
            HandleAchievementReceiveEvent(((EventArgs_AchievementeReceive)args!).data));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) =>
        {
            if (Object.IsShown)
            {
                SendAchievementQuery();
            }
        });
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
        }
    }

    private static void SendAchievementQuery()
    {
        Own.Profile?.SendQueryAchievementRequest(Own.Info?.mUUID ?? "", Kind);
        Own.Profile?.SendAchievementRedRequest(Kind);
    }

    private void HandlePlayerRefreshAchievementEvent(CMD_PLAYERINFO_ACHIEVEMENT_SC reply)
    {
        if (reply.iAchievementItemType != Kind || !PlayerSystem.IsOf(reply, Own.Info?.mUUID) || !mGrid.Exists())
        {
            return;
        }

        var tables = PlayerFactory.GetInstance();
        mAchievementList =
        [
            .. reply.szAchievementList.Where(entry => tables.GetAchievementItem(entry.iAchievementID) is not null)
                .OrderBy(entry => entry.bGetReward || entry.iCurProgress < tables.GetAchievementItem(entry.iAchievementID)!.mMaxProgress),
        ];
        mNoAchievemetObj.IfExists()?.Active = mAchievementList.Count == 0;
        mGrid.SetCount(mAchievementList.Count, bResetMode: false);
        IsListTween = false;
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        (cell as UIDayTaskItemScript)?.SetDisPlay2(mAchievementList[cell.mRow]);
        if (IsListTween)
        {
            RisingRows.FadeIn(cell);
        }
    }

    private void HandleAchievementReceiveEvent(CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC reply)
    {
        if (mGrid.IfExists()?.GetListData().OfType<UIDayTaskItemScript>()
            .FirstOrDefault(row => row.GetAchievementItem()?.iAchievementID == reply.iAchievementID) is not { } row)
        {
            return;
        }

        if (reply.iResult == 0)
        {
            row.PlayAnimation();
        }

        Cancel(SendAchievementQuery);
        After(SecondsOfReward, SendAchievementQuery);
    }
}
