using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>The rewards for rising, one after the other.</summary>
public sealed class DraskLevelLineScript : Component
{
    private const enAchievementItemType Kind = enAchievementItemType.enAchievementItemType_LevelLine;
    private const int LevelsInSight = 6;

    public ZqGridScript? mGrid;
    public PimmCurrencyPropertyScript? mCurrencyProperty;

    private List<AchievementItem> mAchievementList = [];
    private bool _isPlaced;

    public void Open()
    {
        mCurrencyProperty.IfExists()?.SetDisplay(Currencies.Diamonds, Currencies.Gold);
        SendAchievementQuery();
    }

    public void OnCloseClick() => DraskLevelLineSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, (_, args) => Rebuild(((EventArgs_PlayerAchievemnetQueue)args!).data));
        this.Listen(GlobalEventDef.EVENT_PLAYERINFO_ACHIEVEMENT_RECEIVE, (_, args) => HandleReward(((EventArgs_AchievementeReceive)args!).data));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => SendAchievementQuery());
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
        }
    }

    private static void SendAchievementQuery() => Own.Profile?.SendQueryAchievementRequest(Own.Info?.mUUID ?? "", Kind);

    private static int GoalOf(AchievementItem goal) => PlayerFactory.GetInstance().GetAchievementItem(goal.iAchievementID)?.mMaxProgress ?? 1;

    private void Rebuild(CMD_PLAYERINFO_ACHIEVEMENT_SC reply)
    {
        if (reply.iAchievementItemType != Kind || !mGrid.Exists())
        {
            return;
        }

        mAchievementList = PlayerSystem.GoalsOf(reply);
        mGrid.SetCount(mAchievementList.Count, bResetMode: false);
        var reached = mAchievementList.Count(goal => GoalOf(goal) <= (Own.Info?.mPlayerLevel ?? 1));
        if (!_isPlaced && reached > LevelsInSight / 2)
        {
            mGrid.MoveTargetPosByIndex(Math.Min(reached - LevelsInSight / 2, mAchievementList.Count - LevelsInSight), mGrid.iCellWidth);
        }

        _isPlaced = true;
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is DraskLevelLineItemScript level && Own.Info is { } profile)
        {
            level.SetDisPlay(mAchievementList[cell.mCol], cell.mCol == 0 ? 1 : GoalOf(mAchievementList[cell.mCol - 1]), profile);
            level.Claimed = static achievement => Own.Profile?.SendAchievementRewardRequest(achievement, isToken: false);
        }
    }

    private void HandleReward(CMD_PLAYERINFO_ACHIEVEMENT_RECEIVE_SC reply)
    {
        if (mGrid.IfExists()?.GetListData().OfType<DraskLevelLineItemScript>()
            .FirstOrDefault(level => level.mData?.iAchievementID == reply.iAchievementID) is not { } taken)
        {
            return;
        }

        if (reply.iResult == 0)
        {
            taken.PlayAnimation(currency => mCurrencyProperty.CounterOf(currency));
        }
        else
        {
            SendAchievementQuery();
        }

        // For the red dot of the player's card.
        Own.Profile?.SendAchievementRedRequest(Kind);
    }
}

[Screen("DraskLevelLine", enFuncName.enFuncName_DraskLevelLine, hidesBottom: true)]
public sealed class DraskLevelLineSgl : ScreenSgl<DraskLevelLineSgl, DraskLevelLineScript>
{
    public void Open() => Show()?.Open();
}
