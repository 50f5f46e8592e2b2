using Pimm.Engine.Drawing;

namespace Pimm.Game.Actors;

/// <summary>Lets the links of a chain run around its wheels.</summary>
public sealed class TankUV : Component
{
    /// <summary>How many links pass in a frame at full speed.</summary>
    public float mTrailMaterialOffsetSpeed { get; set; }

    /// <summary>The full speed.</summary>
    public float mMoveSpeed { get; set; } = 6;

    /// <summary>Below 0 it runs backwards.</summary>
    public float _moveSpeed { get; set; } = 2;

    protected override void EachFrame()
    {
        if (Object.Has<Renderer>(out var renderer))
        {
            var step = mTrailMaterialOffsetSpeed * Math.Min(Math.Abs(_moveSpeed / mMoveSpeed), 1);
            renderer.Material.Offset += new Vector2(_moveSpeed < 0 ? -step : step, 0);
        }
    }
}
