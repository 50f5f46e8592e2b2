namespace Pimm.Engine.Drawing;

/// <summary>
/// Has models among widgets look as they do in the world: the sun shines on them, and their shadows fall on the ground. The ground is
/// level in the object that bears this, the outermost one of these models.
/// </summary>
public sealed class Outdoors : Component;
