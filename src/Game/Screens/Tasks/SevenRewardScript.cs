using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Tasks;

/// <summary>What new players get on each of seven days on which they are here.</summary>
public sealed class SevenRewardScript : Component
{
    public SevenRewardItem[] mSzSevenRewardList = [];
    public Button? mBtn;

    private CMD_QUERY_SEVEN_DAYAWARD_SC? mData;

    public void Open()
    {
        Object.Active = true;
        Own.Profile?.SendQuerySevenDayawardRequest(true);
    }

    public void Hide() => Object.Active = false;

    /// <summary>Takes the first reward that waits.</summary>
    public void OnReceiveClick()
    {
        if (Array.FindIndex(mSzSevenRewardList, day => day.mIsSelect) is >= 0 and var place)
        {
            Own.Profile?.SendReceiveSevenDayawardRequest(place + 1);
        }
    }

    public void OnCloseEvent() => SevenRewardSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_SEVENDAY_QUERY_REWARD, (_, args) => SetDisplay((args as EventArgs_SevenDayQuery?)?.data));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Own.Profile?.SendQuerySevenDayawardRequest(false));
        this.Listen(GlobalEventDef.EVENT_SEVENDAY_GET_REWARD, (_, args) => HandleSevenDayGetEvent((args as EventArgs_SevenDayGet?)?.data));
    }

    private void SetDisplay(CMD_QUERY_SEVEN_DAYAWARD_SC? data)
    {
        if (data is null)
        {
            return;
        }

        var wasOpen = mData is not null && mData.szHaveGetAwardList.Count < mSzSevenRewardList.Length;
        mData = data;
        foreach (var (place, slot) in mSzSevenRewardList.Index())
        {
            var isTaken = data.szHaveGetAwardList.Contains(place + 1);
            slot.SetDisplay(PlayerFactory.GetInstance().GetSevenDayAwardItem(place + 1), isTaken, !isTaken && place < data.iHaveLoginDays, data.iHaveLoginDays);
        }

        mBtn.IfExists()?.Usable = Array.Exists(mSzSevenRewardList, day => day.mIsSelect);
        if (wasOpen && data.szHaveGetAwardList.Count >= mSzSevenRewardList.Length)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PIMM_TASK_SEVEN_CLOSE);
        }
    }

    /// <summary>A new query follows by itself.</summary>
    private void HandleSevenDayGetEvent(CMD_SEVEN_DAYAWARD_GETAWARD_SC? reply)
    {
        if (reply is { szAwardList: { Count: > 0 } awards })
        {
            Gains.Bring(awards);
            UIRewardsShowSgl.GetInstance().Open(awards);
        }
    }
}

/// <summary>The first seven days alone.</summary>
[Screen("SevenTask", enFuncName.enFuncName_SevenReward, hidesBottom: true)]
public sealed class SevenRewardSgl : ScreenSgl<SevenRewardSgl, SevenRewardScript>
{
    public void Open() => Show()?.Open();
}
