using Pimm.Game.Player;

namespace Pimm.Game.Screens.Shared;

/// <summary>Another player's team in the arena.</summary>
public sealed class ArenaTeamInfo
{
    /// <summary>By places, with a blank hero for an empty one.</summary>
    public List<TankItemInfo> tankList { get; set; } = [];

    public string mUUID { get; set; } = "";

    public string name { get; set; } = "";

    public int num { get; set; }
}
