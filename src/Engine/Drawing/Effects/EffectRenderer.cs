namespace Pimm.Engine.Drawing;

/// <summary>Its triangles are made anew for every picture: particles, trails, lines.</summary>
public abstract class EffectRenderer : Renderer
{
    protected EffectRenderer() => CastsShadow = false;

    /// <summary>Adds what is to be seen in a picture.</summary>
    /// <param name="part">How far the picture lies between the last two frames.</param>
    public abstract void Build(EffectMesh mesh, float part);
}
