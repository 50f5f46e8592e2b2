using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>
/// Shadows that lie flat on level ground. Without a graphics card they cost a fifth of what a shadow map does, and their borders are
/// sharper. But things have no shadows on them.
/// </summary>
internal sealed unsafe class FlatShadows
{
    /// <summary>Above all layers of the ground, the rings around heroes included.</summary>
    private const float Height = 0.035f;

    private readonly ShaderProgram _program = new("shade.vert", "shade.frag");
    private readonly VertexBuffer<Vector2> _buffer = new(Describe);

    /// <summary>x and z of each corner.</summary>
    private readonly List<Vector2> _triangles = [];

    public void Clear() => _triangles.Clear();

    /// <summary>Something throws a shadow.</summary>
    public void Add(Mesh shadow, in Matrix4x4 place, Vector3 sun) => ShadowBody.Of(shadow).Fall(place, new Vector2(-sun.X, -sun.Z) / sun.Y, Height, _triangles);

    /// <summary>Takes all of them to the card.</summary>
    public void Upload() => _buffer.Upload(_triangles);

    /// <summary>Darkens the ground. All that hides it must have been drawn.</summary>
    public void Draw(in Sight sight)
    {
        if (_triangles.Count == 0)
        {
            return;
        }

        Rlgl.EnableColorBlend();
        Rlgl.SetBlendFactorsSeparate(Rlgl.DST_COLOR, Rlgl.ZERO, Rlgl.ZERO, Rlgl.ONE, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.CustomSeparate);
        Rlgl.DisableDepthMask();
        Rlgl.DisableBackfaceCulling();
        OpenGL.Enable(OpenGL.StencilTest);
        DarkenOnce();
        Prepare(sight);
        _buffer.Use();
        Rlgl.DrawVertexArray(0, _triangles.Count);
        OpenGL.Disable(OpenGL.StencilTest);
        Rlgl.EnableBackfaceCulling();
        Rlgl.EnableDepthMask();
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.DisableColorBlend();
    }

    private static void Describe()
    {
        Rlgl.SetVertexAttribute(0, 2, Rlgl.FLOAT, false, 0, 0);
        Rlgl.EnableVertexAttribute(0);
    }

    private void Prepare(in Sight sight)
    {
        _program.Use();
        _program.Set("viewProjection", sight.View.Matrix);
        _program.Set("height", Height);
        _program.Set("viewer", sight.Viewer);
        _program.Set("ahead", sight.Ahead);
        _program.Set("haze", sight.Haze);
        _program.Set("shade", ShadeOf(sight.Light));
    }

    /// <summary>Where one shadow lies, a second one changes nothing.</summary>
    private static void DarkenOnce()
    {
        const uint NotEqual = 0x0205, Keep = 0x1E00, Replace = 0x1E01;
        OpenGL.StencilFunc(NotEqual, 1, 0xFF);
        OpenGL.StencilOp(Keep, Keep, Replace);
    }

    /// <summary>What is left of the light on level ground when that of the sun is missing; light.glsl reckons the same.</summary>
    private static Color ShadeOf(Daylight light)
    {
        var sun = Vector3.Normalize(light.Sun).Y * 0.86f;
        return new Color(
            Left(light.SkyColor.R, light.SunColor.R, 0.30f), Left(light.SkyColor.G, light.SunColor.G, 0.28f), Left(light.SkyColor.B, light.SunColor.B, 0.30f));

        float Left(float sky, float ofSun, float fill)
        {
            var rest = sky * 0.60f + fill * 0.25f;
            return rest / (rest + ofSun * sun);
        }
    }
}
