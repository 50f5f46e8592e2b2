using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;

namespace Pimm.Game.Startup;

/// <summary>How good the connection is: the time of the last ping and the bars of a signal.</summary>
public sealed class ZqWifi : Component
{
    private static readonly Color Good = Color.FromBytes(129, 217, 71);
    private static readonly Color Fair = Color.FromBytes(246, 213, 48);
    private static readonly Color Poor = Color.FromBytes(255, 88, 85);
    private static readonly Color Bad = Color.FromBytes(115, 158, 193);

    public Sprite? mNetStatus;
    public Label? mWifiValue;

    public void Init() => this.Listen(GlobalEventDef.EVENT_GLOBAL_USER_PING, HandleUserPingEvent);

    public void HandleUserPingEvent(int iEventID, object? args)
    {
        if (args is EventArgs_UserPingInfo ping)
        {
            SetDisplay(ping.mPingTime);
        }
    }

    /// <summary>From 4, the best, down to 1.</summary>
    public int GetNetStrength(int iDelay)
    {
        var limits = PlayerFactory.GetInstance();
        return iDelay <= limits.GetGlobalInt(enGlobal.KEY_WIFI_0) ? 4
            : iDelay <= limits.GetGlobalInt(enGlobal.KEY_WIFI_1) ? 3
            : iDelay <= limits.GetGlobalInt(enGlobal.KEY_WIFI_2) ? 2
            : 1;
    }

    public void SetDisplay(int iDelay)
    {
        var strength = GetNetStrength(iDelay);
        mNetStatus.IfExists()?.Image = Device.Reachability switch
            {
                Reachability.None => "wifi_0",
                Reachability.Mobile => $"4g_{strength}",
                _ => $"wifi_{strength}",
            };

        if (mWifiValue.Exists())
        {
            // The server's own part is taken off by estimate, which can be too much.
            mWifiValue.Text = $"{Math.Max(iDelay, 0)}ms";
            mWifiValue.Color = strength switch { 4 => Good, 3 => Fair, 2 => Poor, _ => Bad };
        }
    }
}
