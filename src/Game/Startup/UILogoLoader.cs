namespace Pimm.Game.Startup;

/// <summary>Puts the first screen into its scene.</summary>
public sealed class UILogoLoader : Component
{
    public Template? mUILogoRoot;

    protected override void Created() => mUILogoRoot?.Create(Object);
}
