namespace Pimm.Engine.Drawing;

/// <summary>
/// How a renderer looks beyond its own colours. Every renderer has a material of its own. Game code sets values by the
/// names in its tables; an unknown one is logged once and ignored.
/// </summary>
public sealed class Material
{
    /// <summary>Multiplies the colours; above 1 it glows. An alpha below 1 lets shine through what lies behind.</summary>
    public Color Color { get; set; } = Color.White;

    /// <summary>Covers everything by its alpha: the flash of a hit.</summary>
    public Color Flash { get; set; } = Color.Clear;

    /// <summary>From 0 to 1, how much of the colour is lost.</summary>
    public float Grey { get; set; }

    /// <summary>From 0 to 1, how much has crumbled away.</summary>
    public float Dissolved { get; set; }

    /// <summary>The border that shows around it against everything else; clear for none.</summary>
    public Color Outline { get; set; } = Color.Clear;

    /// <summary>Keeps its colours in light and shadow.</summary>
    public bool Unlit { get; set; }

    /// <summary>Adds its light to what lies behind instead of covering it.</summary>
    public bool AddsLight { get; set; }

    /// <summary>
    /// Shows what it has inside and behind it: glass, shields, textures with holes. A solid thing whose alpha goes down
    /// fades as a whole.
    /// </summary>
    public bool SeeThrough { get; set; }

    public Texture? Texture { get; set; }

    /// <summary>Moves the texture, in parts of its size: water, ribbons. Without a texture, x moves chains by so many links.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Each of many clones wants one, so this doesn't go value by value.</summary>
    internal Material Copy() => (Material)MemberwiseClone();

    public void SetColor(string name, Color color)
    {
        switch (name)
        {
            case "_Color" or "_TintColor":
                Color = color;
                break;
            case "_FillColor":
                Flash = color.WithAlpha(Flash.A);
                break;
            case "_OutLineColor":
                Outline = color;
                break;
            default:
                _ = Unknown($"colour {name}", 0);
                break;
        }
    }

    public Color GetColor(string name) => name switch
    {
        "_Color" or "_TintColor" => Color,
        "_FillColor" => Flash,
        "_OutLineColor" => Outline,
        _ => Unknown($"colour {name}", Color.White),
    };

    public void SetNumber(string name, float number)
    {
        switch (name)
        {
            case "_Alpha" or "_TransVal":
                Color = Color.WithAlpha(number);
                break;
            case "_FillPhase":
                // A flash whose colour nobody has set is white.
                Flash = (Flash == Color.Clear ? Color.White : Flash).WithAlpha(number);
                break;
            case "_DissolveThreshold":
                Dissolved = number;
                break;
            default:
                _ = Unknown($"number {name}", 0);
                break;
        }
    }

    public void SetTexture(string name, Texture? texture)
    {
        if (name == "_MainTex")
        {
            Texture = texture;
        }
        else
        {
            _ = Unknown($"texture {name}", 0);
        }
    }

    public void SetOffset(string name, Vector2 offset)
    {
        if (name == "_MainTex")
        {
            Offset = offset;
        }
        else
        {
            _ = Unknown($"texture {name}", 0);
        }
    }

    private static T Unknown<T>(string what, T answer)
    {
        Log.WarnOnce($"Materials have no {what}");
        return answer;
    }
}
