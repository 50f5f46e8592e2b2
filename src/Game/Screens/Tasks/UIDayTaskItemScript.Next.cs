using System.Globalization;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Game.Screens.Tasks;

/// <content>A row can also stand for the task that comes when all others are done.</content>
public sealed partial class UIDayTaskItemScript
{
    private const int NextTitle = 807, BeginNow = 813, Begin = 814, ComesIn = 96080;

    public SceneObject? mNormalObj;
    public SceneObject? mNextObj;
    public Label? mLabelNextCountdown;
    public Label? mLabelNextCost;

    private double _nextAt;

    private int iNextTaskTime => (int)Math.Ceiling(_nextAt - Clock.RealNow);

    private int NextCost => Prices.Diamonds(Math.Max(iNextTaskTime, 0), PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_DIAMOND_TASKTIME));

    /// <param name="time">When it comes, by the clock that nothing stops.</param>
    public void SetNext(double time)
    {
        (mData, mData2, _nextAt) = (null, null, time);
        mBg.IfExists()?.Image = "row";
        Rest(1);
        ShowNext(isNext: true);
        Every(0, 1, NextTaskDsc, realTime: true);
    }

    public void OnBuyNextTaskClick()
    {
        var texts = LocManager.GetInstance();
        UIMessageBoxSgl.PayWithDiamonds(
            new MessageBoxData { mTitle = texts.GetText(NextTitle), mContent = texts.GetText(BeginNow), mRightBtnDes = texts.GetText(Begin), mCost = NextCost },
            static () => Own.Profile?.SendBuyDayTaskRequest(enBuyTask.enBuyTask_Next, 0));
    }

    private void NextTaskDsc()
    {
        if (iNextTaskTime < 1)
        {
            Cancel(NextTaskDsc);
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_DAYTASK_REQ, new EventArgs_DayTaskReq(0));
            return;
        }

        mLabelNextCountdown.IfExists()?.Text = LocManager.GetInstance().Format(ComesIn, GameTool.GetInstance().GetFreeChestDscTimeBySecond(iNextTaskTime));
        mLabelNextCost.IfExists()?.Text = NextCost.ToString(CultureInfo.InvariantCulture);
    }

    private void ShowNext(bool isNext)
    {
        Cancel(NextTaskDsc);
        mNormalObj.IfExists()?.Active = !isNext;
        mNextObj.IfExists()?.Active = isNext;
    }
}
