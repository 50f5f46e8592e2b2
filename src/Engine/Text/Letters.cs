namespace Pimm.Engine.Text;

/// <param name="Advance">How far the next letter stands to the right, for a text of size 1.</param>
internal readonly record struct Letter(Typeface Face, ushort Glyph, float Advance);

/// <summary>Finds the letters of any script, in the game's own typeface or in one of the system's.</summary>
[OutlivesGame]
internal static class Letters
{
    private static readonly Dictionary<FontWeight, Typeface> Own = [];
    private static readonly List<(FontWeight Weight, Typeface Face)> Others = [];
    private static readonly Dictionary<(int Letter, FontWeight Weight), Letter> Known = [];

    public static float CapHeight(FontWeight weight) => OwnFace(weight).CapHeight;

    public static Letter Find(int letter, FontWeight weight)
    {
        if (!Known.TryGetValue((letter, weight), out var found))
        {
            var face = FaceOf(letter, weight);
            var glyph = face.Find(letter);
            found = new Letter(face, glyph, face.AdvanceOf(glyph));
            Known.Add((letter, weight), found);
        }

        return found;
    }

    private static Typeface FaceOf(int letter, FontWeight weight)
    {
        var own = OwnFace(weight);
        if (own.Find(letter) != 0)
        {
            return own;
        }

        foreach (var (otherWeight, other) in Others)
        {
            if (otherWeight == weight && other.Find(letter) != 0)
            {
                return other;
            }
        }

        // A letter that no typeface has shows the box for missing ones.
        if (Typeface.Of(letter, weight) is not { } found)
        {
            return own;
        }

        Others.Add((weight, found));
        return found;
    }

    private static Typeface OwnFace(FontWeight weight)
    {
        if (!Own.TryGetValue(weight, out var face))
        {
            face = Typeface.Own(weight);
            Own.Add(weight, face);
        }

        return face;
    }
}
