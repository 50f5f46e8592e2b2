using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Settings;

/// <summary>Takes a code that somebody has told the player, and shows what it brings. Why it brings nothing, the server says.</summary>
public sealed class GiftCodeScript : Component
{
    public InputField? mCode;

    public void Open()
    {
        mCode.IfExists()?.Value = "";
        Object.Active = true;
        mCode.IfExists()?.Focus();
    }

    public void OnRedeemClick()
    {
        // A wrong code is typed anew.
        mCode.IfExists()?.Focus();
        if (mCode.IfExists()?.Value?.Trim() is { Length: > 0 } code)
        {
            Feedback.Wait();
            Own.Rewards?.SendCDKeyCovertReward(code);
        }
    }

    public void OnClose() => Object.Active = false;

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_TANK_CDKEY_CONVERT_FINISH, (_, args) => OnGift((EventArgs_CDKEYConvertReq)args!));

    private void OnGift(EventArgs_CDKEYConvertReq gift)
    {
        Feedback.EndWait();
        OnClose();
        Gains.Bring(gift.data.szAwardList);
        Gains.Show(gift.data.szAwardList);
    }
}
