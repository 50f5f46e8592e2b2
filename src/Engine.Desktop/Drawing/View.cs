namespace Pimm.Engine.Desktop;

/// <summary>What a camera or the sun sees: a box or a stump of a pyramid.</summary>
internal readonly struct View
{
    private readonly Vector4 _left;
    private readonly Vector4 _right;
    private readonly Vector4 _bottom;
    private readonly Vector4 _top;

    /// <param name="matrix">From the world to clip space.</param>
    public View(Matrix4x4 matrix)
    {
        Matrix = matrix;
        var x = new Vector4(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
        var y = new Vector4(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
        var w = new Vector4(matrix.M14, matrix.M24, matrix.M34, matrix.M44);
        (_left, _right, _bottom, _top) = (Plane(w + x), Plane(w - x), Plane(w + y), Plane(w - y));
    }

    public Matrix4x4 Matrix { get; }

    /// <summary>What is to be seen in a part of a picture.</summary>
    /// <param name="area">In pixels, or in texels of a shadow map.</param>
    public View Part(Area area, Vector2 size)
    {
        var (middle, half) = ((area.Low + area.High) / size - Vector2.One, (area.High - area.Low) / size);
        return new View(Matrix * (Matrix4x4.Identity with { M11 = 1 / half.X, M22 = 1 / half.Y, M41 = -middle.X / half.X, M42 = -middle.Y / half.Y }));
    }

    /// <summary>May something within a ball be seen?</summary>
    public bool Sees(Vector3 middle, float radius)
    {
        var point = new Vector4(middle, 1);
        return Vector4.Dot(_left, point) > -radius && Vector4.Dot(_right, point) > -radius
            && Vector4.Dot(_bottom, point) > -radius && Vector4.Dot(_top, point) > -radius;
    }

    /// <summary>May something within a ball be seen in any of the views?</summary>
    public static bool AnySees(View[] views, Vector3 middle, float radius) => AnySees(views, middle, middle, radius);

    /// <summary>May something be seen in any of the views of a ball on its way from one place to another?</summary>
    public static bool AnySees(View[] views, Vector3 from, Vector3 to, float radius)
    {
        foreach (ref readonly var view in views.AsSpan())
        {
            if (view.Sees(from, to, radius))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>May something be seen of a ball on its way from one place to another?</summary>
    public bool Sees(Vector3 from, Vector3 to, float radius)
    {
        var (start, end) = (new Vector4(from, 1), new Vector4(to, 1));
        return Reaches(_left) && Reaches(_right) && Reaches(_bottom) && Reaches(_top);

        bool Reaches(Vector4 plane) => MathF.Max(Vector4.Dot(plane, start), Vector4.Dot(plane, end)) > -radius;
    }

    private static Vector4 Plane(Vector4 plane) => plane / plane.AsVector3().Length();
}
