namespace Pimm.Game.Trials;

/// <summary>How the tank and the bullets of the trial ground keep out of bricks.</summary>
internal static class PushOut
{
    /// <summary>Moves a round body away from the nearest point of what it touches. What is farther away than its radius leaves it alone.</summary>
    public static Vector3 Move(Vector3 position, Vector3 nearest, float radius)
    {
        var way = (position - nearest) with { Y = 0 };
        var length = way.Length();
        var limit = Math.Clamp(radius - length, 0, radius);
        return position + (length > limit ? Numbers.Normalize(way) * limit : way);
    }

    /// <summary>The nearest point of a collider. Balls and capsules count as their middle's ball, whatever their height.</summary>
    public static Vector3 ClosestPointOn(Collider collider, Vector3 to) => collider switch
    {
        BoxCollider box => box.NearestPoint(to),
        SphereCollider ball => OnBall(ball.Object, ball.Radius, to),
        CapsuleCollider capsule => OnBall(capsule.Object, capsule.Radius, to),
        _ => Vector3.Zero,
    };

    private static Vector3 OnBall(SceneObject item, float radius, Vector3 to) =>
        item.Position + Numbers.Normalize(to - item.Position) * (radius * item.LocalScale.X);
}
