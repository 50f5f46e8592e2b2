namespace Pimm.Engine;

/// <summary>What can fade: widgets, panels, renderers. Tweens and motion change it.</summary>
public interface IHasAlpha
{
    float Alpha { get; set; }
}

/// <summary>What has a colour of its own; its alpha is the colour's.</summary>
public interface IHasColor : IHasAlpha
{
    Color Color { get; set; }
}

/// <summary>A camera whose picture can grow and shrink.</summary>
public interface IHasViewSize
{
    /// <summary>Half the visible height in units.</summary>
    float OrthographicSize { get; set; }
}
