using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>
/// Fills the window, or another picture, with a picture. The card's own commands for that have the software renderer compile
/// code at each start of the game, which takes longer than the whole first screen; that of programs it keeps on the disk.
/// </summary>
internal sealed class Copier
{
    private readonly uint _nothing = Rlgl.LoadVertexArray();
    private readonly Lazy<ShaderProgram> _exact = new(static () => new ShaderProgram("copy.vert", "copy.frag", "EXACT"));
    private readonly Lazy<ShaderProgram> _average = new(static () => new ShaderProgram("copy.vert", "copy.frag"));

    /// <summary>Copies a picture to a window of the same size.</summary>
    public void ShowInWindow(Target picture)
    {
        if (!picture.MoveToWindow())
        {
            Target.BeginWindow(picture.Width, picture.Height);
            Draw(picture, _exact.Value);
        }
    }

    /// <summary>
    /// Copies a picture to a smaller one, or to a smaller window, which has been made ready.
    /// All the pixels that become one are averaged: smooth edges.
    /// </summary>
    public void Shrink(Target picture) => Draw(picture, _average.Value);

    private void Draw(Target picture, ShaderProgram program)
    {
        program.Use();
        program.SetTexture("picture", picture.Texture, 0);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableVertexArray(_nothing);
        Rlgl.DrawVertexArray(0, 3);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
    }
}
