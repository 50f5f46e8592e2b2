namespace Pimm.Game.Actors;

/// <summary>
/// Shown tanks are larger than those that the room moves, and would stand in each other. This moves the models a little apart
/// where it gets tight; where the tanks are stays as it is.
/// </summary>
public sealed class TankSpacing : Component
{
    private const float Needed = 1.3f, Most = 0.42f;

    /// <summary>The part of the way in a frame.</summary>
    private const float Haste = 0.2f;

    private readonly List<(TankActor Tank, Vector3 Push)> _tanks = [];

    protected override void EachFrame()
    {
        _tanks.Clear();
        foreach (var tank in TankActorManager.GetAllTank())
        {
            if (tank.IsOnField)
            {
                _tanks.Add((tank, Vector3.Zero));
            }
        }

        for (var i = 0; i < _tanks.Count; i++)
        {
            for (var k = i + 1; k < _tanks.Count; k++)
            {
                var way = _tanks[i].Tank.Object.Position - _tanks[k].Tank.Object.Position;
                if (way.LengthSquared() is var square && square < Needed * Needed && square > 1e-6f)
                {
                    var push = way * ((Needed - MathF.Sqrt(square)) / 2 / MathF.Sqrt(square));
                    _tanks[i] = _tanks[i] with { Push = _tanks[i].Push + push };
                    _tanks[k] = _tanks[k] with { Push = _tanks[k].Push - push };
                }
            }
        }

        foreach (var (tank, push) in _tanks)
        {
            var goal = push.Length() > Most ? Numbers.Normalize(push) * Most : push;
            tank.ShowBeside(goal, Haste);
        }
    }
}
