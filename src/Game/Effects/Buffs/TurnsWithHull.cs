using Pimm.Game.Actors;

namespace Pimm.Game.Effects;

/// <summary>Turns what hangs on a tank with its hull: a ball rolls ahead of whoever has it.</summary>
public sealed class TurnsWithHull : Component
{
    protected override void SwitchedOn() => EachFrame();

    protected override void EachFrame()
    {
        if (Object.GetAbove<TankActor>()?.mRotationBody.IfExists() is { } hull)
        {
            Object.Rotation = hull.Rotation;
        }
    }
}
