using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Advance;

/// <summary>What has changed for somebody who has risen, and then what came back for the others.</summary>
public sealed class AdvanceComplete : Component
{
    public AdvanceGainScript? mGain;

    private List<ItemInfo>? mRewardData;

    public void SetDisPlay(AdvanceRole before, List<ItemInfo>? rewards)
    {
        mRewardData = rewards;
        mGain.IfExists()?.SetDisplay(before, before.After(1));
    }

    public void Cancel()
    {
        Pimm_AdvanceCompleteSgl.PopHidden();
        if (mRewardData is { Count: > 0 } rewards)
        {
            UIRewardsShowSgl.GetInstance().Open(rewards);
        }
    }
}

[Screen("AdvanceComplete", enFuncName.enFuncName_Pimm_AdvanceComplete)]
public sealed class Pimm_AdvanceCompleteSgl : ScreenSgl<Pimm_AdvanceCompleteSgl, AdvanceComplete>
{
    /// <param name="before">As it was before.</param>
    public void Open(AdvanceRole before, List<ItemInfo>? rewards) => Show()?.SetDisPlay(before, rewards);
}
