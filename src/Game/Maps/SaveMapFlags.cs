namespace Pimm.Game.Maps;

/// <summary>The parts of a map that are saved each by itself. Those of the tile layers are 1 shifted by the layer's number.</summary>
[Flags]
public enum SaveMapFlags
{
    None = 0,

    /// <summary>What the ground asks for. The server's own, like the clouds.</summary>
    TileLayer0 = 1,

    /// <summary>The blocks.</summary>
    TileLayer1 = 2,

    /// <summary>The clouds.</summary>
    TileLayer2 = 4,

    /// <summary>What the ground has been given.</summary>
    TileLayer3 = 8,
    Bubble = 16,
    Pimm = 32,

    /// <summary>Which elements the player has found.</summary>
    ElementFlag = 64,
}
