namespace Pimm.Game.Screens.Shared;

/// <summary>One of the icons that fly to a counter.</summary>
public sealed class UICommonGoldAnimationItemScript : Component
{
    /// <summary>Where it flies to, in the units of its parent.</summary>
    public Vector3 vTargetPos;
}
