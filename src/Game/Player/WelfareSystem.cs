using Pimm.Core.Events;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>Free rewards, for logging in and for other things.</summary>
public sealed class WelfareSystem : DataSubSystem
{
    private readonly List<WelfareItemInfo> mLoginList = [];
    private readonly List<WelfareItemInfo> mWelfareList = [];

    /// <summary>The player has asked for the list, and not only the screen that shows it.</summary>
    private bool _isToOpen;

    public override bool Create(Entity master, object? createCtx)
    {
        mLoginList.Clear();
        mWelfareList.Clear();
        return base.Create(master, createCtx);
    }

    public List<WelfareItemInfo> GetLoginList() => mLoginList;

    public List<WelfareItemInfo> GetWelfareList() => mWelfareList;

    /// <summary>Whether a login reward waits to be taken.</summary>
    public bool CanGetFree() => mLoginList.Exists(reward => reward.mState == enActivityState.enActivityState_CanGet);

    /// <param name="isToOpen">The screen is to open with the answer. Else one that has been closed meanwhile stays closed.</param>
    public void SendQueryActivityRequest(bool isToOpen = false)
    {
        _isToOpen |= isToOpen;
        SendAndWait(Query());
    }

    /// <summary>Asks in passing, for the red dots.</summary>
    public void LookForGifts() => Send(Query());

    public void SendGetActivityRequest(int iID, int iWelFareIndex) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_GET_ACTIVITY, getActivity = new() { iID = iID, iWelFareIndex = iWelFareIndex } });

    /// <summary>With the seconds from local time to universal time, in winter.</summary>
    private static CSMessage Query() =>
        new() { iCmd = GAMECMD.CMD_QUERY_ACTIVITY, queryActivity = new() { iTimeZone = -(int)TimeZoneInfo.Local.BaseUtcOffset.TotalSeconds } };

    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_RS_AUTH:
                // What was asked on the line before gets no answer any more.
                _isToOpen = false;
                break;

            case GAMECMD.CMD_QUERY_ACTIVITY when msg.scQueryActivity is { } lists:
                mLoginList.Clear();
                mLoginList.AddRange(lists.szLoginList.Select(activity => new WelfareItemInfo(activity, 0)));
                mWelfareList.Clear();
                mWelfareList.AddRange(lists.szWelfareList.Select(activity => new WelfareItemInfo(activity, 1)));
                Fire(GlobalEventDef.EVENT_GLOBAL_OPEN_WELFARE, _isToOpen);
                _isToOpen = false;
                break;

            case GAMECMD.CMD_GET_ACTIVITY:
                OnTaken(msg.scGetActivity);
                break;
        }
    }

    private void OnTaken(CMD_GET_ACTIVITY_SC? reply)
    {
        if (reply is not { iResult: 0 })
        {
            if (reply is not null)
            {
                Log.Error("CMD_GET_ACTIVITY|Error!!!!");
                Feedback.Warn();
            }

            return;
        }

        Sibling<TankSystem>().RefreshTankSystem(reply.updateAssets);
        if (reply.activityInfo is { } activity)
        {
            Fire(GlobalEventDef.EVENT_GLOBAL_GET_WELFARE, new EventArgs_Get_Welfare(activity));
        }

        SendQueryActivityRequest();
    }
}
