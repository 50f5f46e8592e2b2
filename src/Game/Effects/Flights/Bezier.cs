namespace Pimm.Game.Effects;

/// <summary>The ways on which effects fly.</summary>
public static class Bezier
{
    /// <summary>How many points a way has at most.</summary>
    private const int Most = 16;

    /// <summary>Fills a list with the points that bend a way.</summary>
    /// <param name="iControlPointCount">Into so many parts the points divide it.</param>
    /// <param name="bIsOffset">It ends a little beside its end.</param>
    /// <param name="iHeight">How far its middle is raised; missiles stray by chance instead.</param>
    public static void SetStartAndEndPos(
        List<Vector3> points, Vector3 startPos, Vector3 endPos, int iControlPointCount, BezierType type, bool bIsOffset, int iHeight)
    {
        points.Clear();
        points.Add(startPos);
        if (type == BezierType.BezierType_Curve)
        {
            endPos = bIsOffset ? Stray(endPos, 2) : endPos;
        }

        if (type == BezierType.BezierType_Curve1)
        {
            // Once around the start before it flies off.
            points.AddRange([startPos, Around(0, 10), Around(10, 0), Around(0, -10), Around(-10, 0), Around(0, 10)]);
        }

        var distance = Vector3.Distance(startPos, endPos);
        for (var i = 1; i < iControlPointCount; i++)
        {
            var place = startPos + (endPos - startPos) / iControlPointCount * i;
            points.Add(type == BezierType.BezierType_Curve ? place + new Vector3(0, iHeight, 0) : GetRandomControl(place, distance));
        }

        points.Add(bIsOffset && type != BezierType.BezierType_Curve ? Stray(endPos, 1) : endPos);

        Vector3 Around(float x, float z) => startPos + new Vector3(x, 1, z);
    }

    /// <summary>A point above and beside another one, the further the longer the way is.</summary>
    public static Vector3 GetRandomControl(Vector3 vPos, float fDistance)
    {
        var (y, x, z) = (Chance.Range(0.25f, 0.5f), Chance.Range(-0.5f, 0.5f), Chance.Range(-0.5f, 0.5f));
        return vPos + new Vector3(x, y, z) * fDistance;
    }

    public static Vector3 GetPointAtTime(float t, List<Vector3> posList)
    {
        Span<Vector3> points = stackalloc Vector3[Most];
        var count = Math.Min(posList.Count, Most);
        for (var i = 0; i < count; i++)
        {
            points[i] = posList[i];
        }

        t = Math.Clamp(t, 0, 1);
        for (var left = count - 1; left > 0; left--)
        {
            for (var i = 0; i < left; i++)
            {
                points[i] = Vector3.Lerp(points[i], points[i + 1], t);
            }
        }

        return points[0];
    }

    public static Vector3 GetDirectionAtTime(float t, List<Vector3> posList) =>
        GetPointAtTime(MathF.Min(t + 0.05f, 1), posList) - GetPointAtTime(MathF.Max(t - 0.05f, 0), posList);

    /// <summary>A point of a smooth way in the plane that leads through all its points.</summary>
    public static Vector2 GetPointAtTimeByFixedPoint(float t, List<Vector3> posList)
    {
        var place = Math.Clamp(t, 0, 1) * (posList.Count - 1);
        var i = Math.Min((int)place, posList.Count - 2);
        var (contorl1, contorl2) = GetControlPoint(Flat(i - 1), Flat(i), Flat(i + 1), Flat(i + 2));
        return GetCurvePosPoint(Flat(i), contorl1, contorl2, Flat(i + 1), place - i);

        Vector2 Flat(int number) => number < 0 || number >= posList.Count ? Vector2.Zero : new(posList[number].X, posList[number].Y);
    }

    public static Vector2 GetDirectionAtTimeByFixedPoint(float t, List<Vector3> posList) =>
        GetPointAtTimeByFixedPoint(MathF.Min(t + 0.05f, 1), posList) - GetPointAtTimeByFixedPoint(MathF.Max(t - 0.05f, 0), posList);

    /// <summary>Bends the way between two points so that it goes on smoothly to their neighbours.</summary>
    public static (Vector2 First, Vector2 Second) GetControlPoint(Vector2 previousPoint, Vector2 startPoint, Vector2 endPoint, Vector2 nextPoint)
    {
        var (before, way, after) = ((previousPoint + startPoint) / 2, (startPoint + endPoint) / 2, (endPoint + nextPoint) / 2);
        var length = Vector2.Distance(startPoint, endPoint);
        return (
            startPoint + way - Vector2.Lerp(before, way, Part(Vector2.Distance(previousPoint, startPoint), length)),
            endPoint + way - Vector2.Lerp(way, after, Part(length, Vector2.Distance(endPoint, nextPoint))));

        static float Part(float first, float second) => first + second > 0 ? first / (first + second) : 0;
    }

    public static Vector2 GetCurvePosPoint(Vector2 startPoint, Vector2 contorl1, Vector2 contorl2, Vector2 endPoint, float t)
    {
        var left = 1 - t;
        return left * left * left * startPoint + 3 * t * left * left * contorl1 + 3 * t * t * left * contorl2 + t * t * t * endPoint;
    }

    private static Vector3 Stray(Vector3 place, float most) => place + new Vector3(Chance.Range(-most, most), 0, Chance.Range(-most, most));
}

public enum BezierType
{
    /// <summary>Strays on its way.</summary>
    BezierType_Missile = 0,

    /// <summary>An arc.</summary>
    BezierType_Curve = 1,

    /// <summary>Circles around its start first.</summary>
    BezierType_Curve1 = 2,
}
