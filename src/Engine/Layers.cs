namespace Pimm.Engine;

/// <summary>The 32 layers of objects, by name and number. Sets of layers are masks, for cameras and physics queries alike.</summary>
public static class Layers
{
    public const int Default = 0;
    public const int UI = 5;
    public const int Brick = 8;
    public const int ColBrick = 9;
    public const int ColPlayer = 10;
    public const int ColGrass = 15;

    /// <summary>The mask of all layers.</summary>
    public const int All = -1;

    private static readonly string[] Names = CreateNames();

    /// <summary>The number of a named layer, or -1.</summary>
    public static int Number(string name) => name.Length == 0 ? -1 : Array.IndexOf(Names, name);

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

    public static int Mask(params ReadOnlySpan<string> names)
    {
        var mask = 0;
        foreach (var name in names)
        {
            if (Number(name) is >= 0 and var number)
            {
                mask |= 1 << number;
            }
        }

        return mask;
    }

    public static bool Contains(int mask, int layer) => (mask & (1 << layer)) != 0;

    private static string[] CreateNames()
    {
        var names = new string[32];
        Array.Fill(names, "");
        names[Default] = "Default";
        names[UI] = "UI";
        names[Brick] = "Brick";
        names[ColBrick] = "COL_BRICK";
        names[ColPlayer] = "COL_PLAYER";
        names[ColGrass] = "COL_GRASS";
        return names;
    }
}
