using Pimm.Engine.Drawing;

namespace Pimm.Game.Actors;

/// <summary>Lets a texture run over its model: beams, water, waves.</summary>
public sealed class UVMove : Component
{
    /// <summary>In sizes of the texture a second.</summary>
    public float uSpeed { get; set; } = 10;

    public float vSpeed { get; set; } = 10;

    protected override void EachFrame()
    {
        if (Object.Has<Renderer>(out var renderer))
        {
            renderer.Material.Offset += new Vector2(uSpeed, vSpeed) * Clock.FrameTime;
        }
    }
}
