using Pimm.Core.Events;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>Rankings of the levels on the world map. How far the player has come stands in the profile.</summary>
public sealed class PVESystem : DataSubSystem
{
    public void SendQueryRankPVEInfo(int iPVEID) =>
        Send(new() { iCmd = GAMECMD.CMD_QUERY_RANKPVE, csQueryRankpve = new() { iPVEID = iPVEID } });

    protected override void OnRecvPackage(SCMessage msg)
    {
        if (msg is { iCmd: GAMECMD.CMD_QUERY_RANKPVE, scQueryRankpve: { } reply })
        {
            Fire(GlobalEventDef.EVENT_PVE_RANK_QUERY, new EventArgs_PVERankQueryInfo(reply));
        }
    }
}
