namespace Pimm.Game.Effects;

/// <summary>Carries effects along curves, any number of them at once. To whom they belong it doesn't care.</summary>
public abstract class FlightScript : Component
{
    private readonly List<Flight> _flights = [];
    private readonly Stack<Flight> _idle = [];

    protected override void EachFrame()
    {
        for (var i = _flights.Count - 1; i >= 0; i--)
        {
            var flight = _flights[i];
            // It arrives in the frame that is nearest to its time, as everything that is planned for then.
            flight.Time += flight.Seconds > 0 ? Clock.FrameTime / flight.Seconds : 1;
            flight.Time = (1 - flight.Time) * flight.Seconds > Clock.FrameTime / 2 ? flight.Time : 1;
            flight.Place(flight.First);
            flight.Place(flight.Second);
            if (flight.Time >= 1)
            {
                (flight.First, flight.Second) = (null, null);
                _idle.Push(flight);
                _flights.RemoveAt(i);
            }
        }
    }

    protected override void Destroyed() => _flights.Clear();

    /// <returns>The seconds that it takes, whatever way the curve makes.</returns>
    protected float Launch(
        float iSpeed, Vector3 vStartPos, Vector3 vEndPos, SceneObject? first, SceneObject? second,
        bool bIsNeedRotation, BezierType type, int points, bool offset, int height)
    {
        var flight = _idle.TryPop(out var idle) ? idle : new Flight();
        Bezier.SetStartAndEndPos(flight.Points, vStartPos, vEndPos, points, type, offset, height);
        flight.Seconds = iSpeed > 0 ? Vector3.Distance(vStartPos, vEndPos) / iSpeed : 0;
        (flight.First, flight.Second, flight.Turns, flight.Time) = (first, second, bIsNeedRotation, 0);
        _flights.Add(flight);
        return flight.Seconds;
    }

    private sealed class Flight
    {
        public readonly List<Vector3> Points = [];
        public SceneObject? First;
        public SceneObject? Second;
        public float Seconds;
        public float Time;
        public bool Turns;

        public void Place(SceneObject? flying)
        {
            if (!flying.Exists())
            {
                return;
            }

            flying.Position = Bezier.GetPointAtTime(Time, Points);
            if (Turns)
            {
                flying.AxisX = Bezier.GetDirectionAtTime(Time, Points);
            }
        }
    }
}

/// <summary>Flights in an arc.</summary>
public sealed class SkillCurveEffect : FlightScript
{
    /// <param name="second">Flies with the first one.</param>
    /// <param name="bIsOffsetEnd">Lands a little beside the end.</param>
    public float DoAction(
        float iSpeed, Vector3 vStartPos, Vector3 vEndPos, SceneObject? first, SceneObject? second, bool bIsOffsetEnd, int iHeight, bool bIsNeedRotation) =>
        Launch(iSpeed, vStartPos, vEndPos, first, second, bIsNeedRotation, BezierType.BezierType_Curve, 2, bIsOffsetEnd, iHeight);
}

/// <summary>Flights that stray, as missiles do.</summary>
public sealed class SkillMissileEffect : FlightScript
{
    public float DoAction(float iSpeed, Vector3 vStartPos, Vector3 vEndPos, SceneObject? flying, bool bIsNeedRotation) =>
        Launch(iSpeed, vStartPos, vEndPos, flying, null, bIsNeedRotation, BezierType.BezierType_Missile, 4, offset: false, height: 0);
}
