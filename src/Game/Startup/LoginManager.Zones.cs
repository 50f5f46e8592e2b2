using System.Globalization;
using Pimm.Core;
using Pimm.Game.Languages;

namespace Pimm.Game.Startup;

/// <content>The zones, and how fast each answers.</content>
public sealed partial class LoginManager
{
    private const float PingTimeout = 3;

    /// <summary>What a ping without an answer counts, in milliseconds.</summary>
    private const int NoAnswer = 1000;

    private Routine? _pings;

    public Action? OnFastestHostTested { get; private set; }

    /// <summary>Makes the zones of the configuration.</summary>
    public void InitZone()
    {
        mZones.Clear();
        if (mLoginJosnData is not { } configuration)
        {
            return;
        }

        var isDebug = configuration.build_mode == "debug";
        mZones.AddRange(
            from entry in configuration.ip_data ?? []
            where entry is not null && (isDebug || IsForThisBuild(entry))
            let name = isDebug ? entry.locId : LocManager.GetInstance().GetText(Cells.Int(entry.locId)) ?? ""
            select new NetZone(Cells.Int(entry.zoneId), name, entry.ip, Cells.Int(entry.port)));
    }

    public NetZone? GetNetZone(int iNetZoneID) => mZones.Find(zone => zone.mId == iNetZoneID);

    /// <summary>A stored zone that is no longer there gives way to the first one.</summary>
    public void SetZoneID()
    {
        if (mZones.Count > 0 && GetNetZone(Preferences.GetInt(LocalConstKey.ZoneId, -1)) is null)
        {
            Preferences.Set(LocalConstKey.ZoneId, mZones[0].mId);
        }
    }

    /// <summary>Pings all zones and sorts them. Ends a pass that is still running.</summary>
    public void TestHosts(Action? onFastestTested)
    {
        OnFastestHostTested = onFastestTested;
        _pings?.Stop();
        _pings = Run(PingAllZones());
    }

    public IEnumerator<Wait> PingAllZones()
    {
        mZones.ForEach(zone => zone.mDelay = -1);
        var running = mZones.ConvertAll(zone => (Zone: zone, Ping: new Ping(zone.mServerIP, GetRSPort(zone), PingTimeout)));
        while (running.Count > 0)
        {
            yield return Wait.Frame;
            foreach (var (zone, ping) in running.FindAll(entry => entry.Ping.IsOver))
            {
                zone.mDelay = ping.Milliseconds ?? NoAnswer;
                Log.Info(string.Create(CultureInfo.InvariantCulture, $"ping: {zone.mServerIP}: {zone.mDelay} ms"));
            }

            running.RemoveAll(entry => entry.Ping.IsOver && entry.Zone.mDelay >= 0);
        }

        SortByDelay(mZones);
        if (mZones is [var fastest, ..])
        {
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"fastest: {fastest.mServerIP}: {fastest.mDelay} ms"));
        }

        SetZoneID();
        OnFastestHostTested?.Invoke();
    }

    /// <summary>Fastest first. Equally fast zones change places as exchanges have it, which players know by now.</summary>
    public static void SortByDelay(List<NetZone> zones)
    {
        for (var i = 0; i < zones.Count; i++)
        {
            for (var j = i + 1; j < zones.Count; j++)
            {
                if (zones[j].mDelay >= 0 && zones[j].mDelay < zones[i].mDelay)
                {
                    (zones[i], zones[j]) = (zones[j], zones[i]);
                }
            }
        }
    }

    private bool IsForThisBuild(LoginData zone) => zone.arraignment == (mExperienceService ? "1" : "0");
}
