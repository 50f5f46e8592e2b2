namespace Pimm.Engine;

/// <summary>
/// Two boxes meet when their shadows do on each of fifteen axes. For a moving box each shadow comes and goes at a known
/// time; the last to come tells when and on which side they meet.
/// </summary>
internal ref struct BoxSweep
{
    private readonly ref readonly Solid _moving;
    private readonly ref readonly Solid _target;
    private readonly Vector3 _between;
    private readonly Vector3 _direction;
    private float _enter = float.NegativeInfinity;
    private float _leave = float.PositiveInfinity;
    private Vector3 _normal;

    private BoxSweep(in Solid moving, in Solid target, Vector3 direction)
    {
        _moving = ref moving;
        _target = ref target;
        _between = target.Middle - moving.Middle;
        _direction = direction;
    }

    /// <param name="direction">Zero asks only whether they overlap now.</param>
    public static bool Run(in Solid moving, in Solid target, Vector3 direction, out float distance, out Vector3 normal)
    {
        var sweep = new BoxSweep(moving, target, direction);
        var meet = sweep.Meet();
        (distance, normal) = (Math.Max(sweep._enter, 0), sweep._normal);
        return meet;
    }

    private bool Meet() =>
        On(_moving.AxisX) && On(_moving.AxisY) && On(_moving.AxisZ)
        && On(_target.AxisX) && On(_target.AxisY) && On(_target.AxisZ)
        && OnEdges(_moving.AxisX) && OnEdges(_moving.AxisY) && OnEdges(_moving.AxisZ)
        && _leave > SolidMath.Touch;

    private bool OnEdges(Vector3 edge) =>
        On(Vector3.Cross(edge, _target.AxisX)) && On(Vector3.Cross(edge, _target.AxisY)) && On(Vector3.Cross(edge, _target.AxisZ));

    private bool On(Vector3 axis)
    {
        var length = axis.Length();
        if (length < 1e-3f)
        {
            // Parallel edges have no axis of their own.
            return true;
        }

        axis /= length;
        var reach = Shadow(_moving, axis) + Shadow(_target, axis);
        var between = Vector3.Dot(axis, _between);
        var speed = Vector3.Dot(axis, _direction);
        if (MathF.Abs(speed) < 1e-6f)
        {
            return MathF.Abs(between) < reach - SolidMath.Touch;
        }

        var (enter, leave) = ((between - MathF.CopySign(reach, speed)) / speed, (between + MathF.CopySign(reach, speed)) / speed);
        _leave = Math.Min(_leave, leave);
        if (enter > _enter)
        {
            (_enter, _normal) = (enter, speed > 0 ? -axis : axis);
        }

        return _enter <= _leave;
    }

    private static float Shadow(in Solid box, Vector3 axis) =>
        MathF.Abs(Vector3.Dot(box.AxisX, axis)) * box.HalfSize.X
        + MathF.Abs(Vector3.Dot(box.AxisY, axis)) * box.HalfSize.Y
        + MathF.Abs(Vector3.Dot(box.AxisZ, axis)) * box.HalfSize.Z;
}
