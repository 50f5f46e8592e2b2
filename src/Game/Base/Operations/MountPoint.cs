namespace Pimm.Game.Base;

/// <summary>A place on a block's model where something small can stand.</summary>
public sealed class MountPoint : Component;
