namespace Pimm.Engine.Desktop;

public enum Quality
{
    /// <summary>For computers without a graphics card: light on corners only, shadows on the ground only.</summary>
    Low,

    /// <summary>Light on every pixel, soft shadows.</summary>
    Middle,

    /// <summary>Soft shadows and smooth edges.</summary>
    High,
}

/// <summary>Where shadows have soft borders. Others are as sharp as the shadow map.</summary>
internal enum SoftShadows
{
    /// <summary>Where they are large and plain to see.</summary>
    OnGround,
    Everywhere,
}

/// <param name="ShadowSize">Width and height of the shadow map; 0 for no shadows.</param>
/// <param name="Scale">Pixels of the world for each pixel of the window, along a side. More of them smooth the edges.</param>
/// <param name="Corners">Lights the corners of things only and blends between them.</param>
/// <param name="Plain">Draws things with fewer triangles.</param>
/// <param name="FlatShadows">Lays shadows on level ground. They need no map, in which each pixel would have to look for them.</param>
internal readonly record struct Settings(
    int ShadowSize, int Scale = 1, bool Corners = false, SoftShadows Soft = SoftShadows.Everywhere, bool Plain = false, bool FlatShadows = false)
{
    /// <summary>For pictures that are written to a file: time doesn't matter.</summary>
    public static readonly Settings Picture = new(2048, 4);

    public static Settings Of(Quality quality) => quality switch
    {
        Quality.Low => new Settings(0, Corners: true, Plain: true, FlatShadows: true),
        Quality.Middle => new Settings(1024, Soft: SoftShadows.OnGround),
        _ => new Settings(2048, 2),
    };
}
