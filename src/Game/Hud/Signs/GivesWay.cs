using Pimm.Engine.Ui;
using Pimm.Game.Actors;

namespace Pimm.Game.Hud;

/// <summary>Lets the player see his own tank through what lies over the field, for as long as the tank is behind it.</summary>
public sealed class GivesWay : Component
{
    /// <summary>Seconds between two looks, and how fast it fades: the part of the way that is left after a second, as a power of e.</summary>
    private const float Pause = 0.1f, Haste = 9;

    /// <summary>Around the tank's middle and the point where its plate floats, in units of the interface.</summary>
    private static readonly Vector2 Below = new(48, 26), Above = new(48, 62);

    private bool _isBefore;

    /// <summary>How much of it is left to see.</summary>
    public float mLeft { get; set; } = 0.3f;

    protected override void Created() => Every(Pause, Pause, () => _isBefore = IsBeforeOwnTank());

    protected override void EachFrame()
    {
        var goal = _isBefore ? mLeft : 1;
        if (Object.Get<Widget>() is { } widget && widget.Alpha != goal)
        {
            var alpha = float.Lerp(widget.Alpha, goal, 1 - MathF.Exp(-Clock.RealFrameTime * Haste));
            widget.Alpha = MathF.Abs(alpha - goal) < 0.01f ? goal : alpha;
        }
    }

    private bool IsBeforeOwnTank()
    {
        if (TankActorManager.GetLocalPlayer() is not { IsOnField: true, mUIName.Object: var plate } tank || !plate.Exists())
        {
            return false;
        }

        var pixel = tank.GetScreenPos();
        var (head, feet) = (Object.ToLocal(plate.Position).AsVector2(), Object.ToLocal(Interface.ToWorld(new Vector2(pixel.X, pixel.Y))).AsVector2());
        var (low, high) = (Vector2.Min(head, feet) - Below, Vector2.Max(head, feet) + Above);
        var (from, to) = Interface.AreaOf(Object);
        return low.X < to.X && low.Y < to.Y && high.X > from.X && high.Y > from.Y;
    }
}
