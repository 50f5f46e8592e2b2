namespace Pimm.Engine;

/// <summary>The 32 layers of objects, by name and number. Sets of layers are masks, for cameras and physics queries alike.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int UI = 5;
    public const int Brick = 8;

    // What the rules of a battle ask for.
    public const int ColBrick = 9;
    public const int ColPlayer = 10;
    public const int ColGround = 11;
    public const int ColBullet = 12;
    public const int ColFortress = 13;
    public const int ColCommEntity = 14;
    public const int ColGrass = 15;
    public const int ColFaceShield = 16;
    public const int ColMoveableTrigger = 17;
    public const int ColRiverBrick = 18;
    public const int ColNormalSkill = 19;

    // What lives on the home island and drifts over it.
    public const int Pimm = 20;
    public const int Bubble = 21;
    public const int Cloud = 22;

    /// <summary>The mask of all layers.</summary>
    public const int All = -1;

    /// <summary>The mask of everything but the interface, whose buttons lie small around the world's origin.</summary>
    public const int World = ~(1 << UI);

    private static readonly string[] Names = CreateNames();

    /// <summary>The number of a named layer; null when there is none.</summary>
    public static int? Find(string name) => name.Length > 0 && Array.IndexOf(Names, name) is >= 0 and var number ? number : null;

    /// <summary>The number of a named layer. An unknown name is a line in the log, and the default layer.</summary>
    public static int Number(string name) => Find(name) ?? Miss(name);

    public static string Name(int number) => Names[number];

    public static int Mask(params ReadOnlySpan<int> layers)
    {
        var mask = 0;
        foreach (var layer in layers)
        {
            mask |= 1 << layer;
        }

        return mask;
    }

    /// <summary>An unknown name is a line in the log and adds nothing.</summary>
    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
        {
            if (Find(name) is { } number)
            {
                mask |= 1 << number;
            }
            else
            {
                Miss(name);
            }
        }

        return mask;
    }

    public static bool Contains(int mask, int layer) => (mask & (1 << layer)) != 0;

    private static int Miss(string name)
    {
        Log.WarnOnce($"There is no layer \"{name}\"");
        return Default;
    }

    private static string[] CreateNames()
    {
        var names = new string[32];
        Array.Fill(names, "");
        names[Default] = "Default";
        names[UI] = "UI";
        names[Brick] = "Brick";
        names[ColBrick] = "COL_BRICK";
        names[ColPlayer] = "COL_PLAYER";
        names[ColGround] = "COL_GROUND";
        names[ColBullet] = "COL_BULLET";
        names[ColFortress] = "COL_FORTRESS";
        names[ColCommEntity] = "COL_COMMENTITY";
        names[ColGrass] = "COL_GRASS";
        names[ColFaceShield] = "COL_FACESHIELD";
        names[ColMoveableTrigger] = "COL_MOVEABLE_TRIGGER";
        names[ColRiverBrick] = "COL_RIVERBRICK";
        names[ColNormalSkill] = "COL_NORMALSKILL";
        names[Pimm] = "Pimm";
        names[Bubble] = "Bubble";
        names[Cloud] = "Cloud";
        return names;
    }
}
