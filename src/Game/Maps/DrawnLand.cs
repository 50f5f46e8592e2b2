using Pimm.Engine.Drawing;

namespace Pimm.Game.Maps;

/// <summary>The ground of a battle map that a player has drawn.</summary>
public sealed class DrawnLand : Component
{
    public void Show(TileMap map) => Object.Ensure<DrawnGround>().Rows = map.Signs();

    protected override void Created()
    {
        if (World.First<TileMap>() is { } map)
        {
            Show(map);
        }
    }
}
