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

    /// <summary>May something within a ball be seen?</summary>
    public bool Sees(Vector3 middle, float radius)
    {
        var point = new Vector4(middle, 1);
        return Vector4.Dot(_left, point) > -radius && Vector4.Dot(_right, point) > -radius
            && Vector4.Dot(_bottom, point) > -radius && Vector4.Dot(_top, point) > -radius;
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
