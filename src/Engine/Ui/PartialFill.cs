using Pimm.Engine.Drawing;

namespace Pimm.Engine.Ui;

/// <summary>Adds the part of a picture's rectangles that is filled.</summary>
internal readonly struct PartialFill(Figure figure, Vector2 corner, Vector2 extent, float part, FillFrom from, uint color)
{
    private const int LongestPolygon = 8;

    public void Add(Vector2 low, Vector2 high, Vector2 texelLow, Vector2 texelHigh)
    {
        if (low.X >= high.X || low.Y >= high.Y)
        {
            return;
        }

        if (part < 1 && from == FillFrom.Clockwise)
        {
            AddSectors(low, high, texelLow, texelHigh);
            return;
        }

        // What lies beyond the widget, shadows and glows, belongs to its outermost bit.
        var (cutLow, cutHigh) = (low, high);
        if (part < 1)
        {
            var end = corner + extent;
            switch (from)
            {
                case FillFrom.Left:
                    cutHigh.X = MathF.Min(high.X, corner.X + extent.X * part);
                    break;
                case FillFrom.Right:
                    cutLow.X = MathF.Max(low.X, end.X - extent.X * part);
                    break;
                case FillFrom.Bottom:
                    cutHigh.Y = MathF.Min(high.Y, corner.Y + extent.Y * part);
                    break;
                default:
                    cutLow.Y = MathF.Max(low.Y, end.Y - extent.Y * part);
                    break;
            }
        }

        if (cutLow.X < cutHigh.X && cutLow.Y < cutHigh.Y)
        {
            var texel = (texelHigh - texelLow) / (high - low);
            figure.Rectangle(cutLow, cutHigh, texelLow + (cutLow - low) * texel, texelLow + (cutHigh - low) * texel, color, color);
        }
    }

    /// <summary>A quarter of the round at a time, because each of them is convex.</summary>
    private void AddSectors(Vector2 low, Vector2 high, Vector2 texelLow, Vector2 texelHigh)
    {
        var middle = corner + extent / 2;
        Span<Vector2> polygon = stackalloc Vector2[LongestPolygon];
        for (var quarter = 0; quarter < 4; quarter++)
        {
            var filled = part * 4 - quarter;
            if (filled <= 0)
            {
                break;
            }

            // Upper right, lower right, lower left, upper left.
            var (isRight, isUpper) = (quarter < 2, quarter is 0 or 3);
            var from = new Vector2(isRight ? MathF.Max(low.X, middle.X) : low.X, isUpper ? MathF.Max(low.Y, middle.Y) : low.Y);
            var to = new Vector2(isRight ? high.X : MathF.Min(high.X, middle.X), isUpper ? high.Y : MathF.Min(high.Y, middle.Y));
            if (from.X >= to.X || from.Y >= to.Y)
            {
                continue;
            }

            polygon[0] = from;
            polygon[1] = new Vector2(from.X, to.Y);
            polygon[2] = to;
            polygon[3] = new Vector2(to.X, from.Y);
            var count = 4;
            if (filled < 1)
            {
                var (sin, cos) = MathF.SinCos(part * MathF.Tau);
                count = CutOff(polygon, count, middle, new Vector2(-cos, sin));
            }

            var texel = (texelHigh - texelLow) / (high - low);
            var paint = color;
            for (var i = 2; i < count; i++)
            {
                figure.Triangle(At(polygon[0]), At(polygon[i - 1]), At(polygon[i]));
            }

            InterfaceVertex At(Vector2 place) => new(place, texelLow + (place - low) * texel, paint);
        }
    }

    /// <summary>Keeps the part of a polygon that lies on one side of a line; returns its number of corners.</summary>
    private static int CutOff(Span<Vector2> polygon, int count, Vector2 onLine, Vector2 towards)
    {
        Span<Vector2> kept = stackalloc Vector2[LongestPolygon];
        var left = 0;
        for (var i = 0; i < count; i++)
        {
            var (a, b) = (polygon[i], polygon[(i + 1) % count]);
            var (distanceA, distanceB) = (Vector2.Dot(a - onLine, towards), Vector2.Dot(b - onLine, towards));
            if (distanceA >= 0)
            {
                kept[left++] = a;
            }

            if (distanceA >= 0 != distanceB >= 0)
            {
                kept[left++] = Vector2.Lerp(a, b, distanceA / (distanceA - distanceB));
            }
        }

        kept[..left].CopyTo(polygon);
        return left;
    }
}
