using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Player;

namespace Pimm.Game.Startup;

/// <summary>The zone that the player is in, and how good the connection with it is.</summary>
public sealed class ZqZoneStatus : Component
{
    public ZqWifi? mWifi;
    public Label? mZoneName;

    public void Setdisplay() => this.Listen(GlobalEventDef.EVENT_GLOBAL_USER_PING, HandleUserPingEvent);

    public void HandleUserPingEvent(int iEventID, object? args)
    {
        if (args is not EventArgs_UserPingInfo ping || !mWifi.Exists())
        {
            return;
        }

        mWifi.SetDisplay(ping.mPingTime);
        if (mZoneName.Exists() && LoginManager.GetInstance().GetNetZone(Preferences.GetInt(LocalConstKey.ZoneId, -1)) is { } zone)
        {
            mZoneName.Text = zone.mName;
        }
    }
}
