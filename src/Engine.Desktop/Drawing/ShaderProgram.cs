using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>A program of the graphics card, put together from files in the folder Shaders.</summary>
internal sealed class ShaderProgram
{
    private readonly Shader _shader;
    private readonly Dictionary<string, int> _places = [];

    /// <param name="flags">Words that the files ask for with #ifdef, with blanks between them.</param>
    public ShaderProgram(string vertexFile, string fragmentFile, string flags = "")
    {
        var head = "#version 330\n#extension GL_ARB_texture_gather : enable\n";
        foreach (var flag in flags.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            head += $"#define {flag}\n";
        }

        if (vertexFile == "world.vert")
        {
            head += Read("light.glsl");
        }

        _shader = Raylib.LoadShaderFromMemory(head + Read(vertexFile), head + Read(fragmentFile));
    }

    public void Use() => Rlgl.EnableShader(_shader.Id);

    public void Set(string name, float value) => Set(name, value, ShaderUniformDataType.Float);

    public void Set(string name, int value) => Set(name, value, ShaderUniformDataType.Int);

    public void Set(string name, Vector2 value) => Set(name, value, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Set(name, value, ShaderUniformDataType.Vec3);

    public void Set(string name, Vector4 value) => Set(name, value, ShaderUniformDataType.Vec4);

    /// <summary>The first three parts only: light has no alpha.</summary>
    public void Set(string name, Color value) => Set(name, new Vector3(value.R, value.G, value.B));

    /// <param name="matrix">For row vectors, like all matrices outside of the shaders.</param>
    public void Set(string name, Matrix4x4 matrix)
    {
        if (Place(name) is >= 0 and var place)
        {
            Rlgl.SetUniformMatrix(place, Matrix4x4.Transpose(matrix));
        }
    }

    /// <summary>Puts a texture into one of the card's slots and tells the program.</summary>
    public void SetTexture(string name, uint texture, int slot)
    {
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture);
        Set(name, slot);
    }

    private unsafe void Set<T>(string name, T value, ShaderUniformDataType type)
        where T : unmanaged
    {
        if (Place(name) is >= 0 and var place)
        {
            Rlgl.SetUniform(place, &value, (int)type, 1);
        }
    }

    private int Place(string name)
    {
        if (!_places.TryGetValue(name, out var place))
        {
            place = Raylib.GetShaderLocation(_shader, name);
            _places.Add(name, place);
        }

        return place;
    }

    private static string Read(string file)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException("The program lacks a shader.", file);
        using var reader = new StreamReader(stream);
        return reader.ReadToEnd();
    }
}
