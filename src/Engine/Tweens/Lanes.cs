using System.Runtime.CompilerServices;

namespace Pimm.Engine;

/// <summary>Numbers, vectors and colours are all rows of up to four floats. This calculates with them alike.</summary>
internal static class Lanes
{
    public static Vector4 Of<T>(T value)
        where T : unmanaged
    {
        if (Unsafe.SizeOf<T>() > Unsafe.SizeOf<Vector4>())
        {
            throw new NotSupportedException($"{typeof(T)} has more than four parts");
        }

        var lanes = Vector4.Zero;
        Unsafe.As<Vector4, T>(ref lanes) = value;
        return lanes;
    }

    public static T To<T>(Vector4 lanes)
        where T : unmanaged => Unsafe.As<Vector4, T>(ref lanes);

    /// <summary>Part 0 is the first value, 1 the second; the part may lie outside.</summary>
    public static T Between<T>(T from, T to, float part)
        where T : unmanaged => To<T>(Of(from) + (Of(to) - Of(from)) * part);
}
