using Pimm.Engine.Drawing;

namespace Pimm.Game.Effects;

/// <summary>Draws lines with as many points as their template gives them.</summary>
internal static class LineShape
{
    /// <summary>Runs straight from one place to another.</summary>
    public static void Stretch(Line line, Vector3 from, Vector3 to) => Stretch(line, from, to, jitter: 0);

    /// <param name="jitter">How far the points between the ends stray, anew in each frame: lightning.</param>
    public static void Stretch(Line line, Vector3 from, Vector3 to, float jitter)
    {
        while (line.Points.Count < 2)
        {
            line.Points.Add(from);
        }

        for (var i = 0; i < line.Points.Count; i++)
        {
            var stray = jitter == 0 || i == 0 || i == line.Points.Count - 1
                ? Vector3.Zero
                : new Vector3(Chance.Range(-jitter, jitter), Chance.Range(-jitter, jitter), Chance.Range(-jitter, jitter));
            line.Points[i] = Vector3.Lerp(from, to, i / (float)(line.Points.Count - 1)) + stray;
        }
    }
}
