using Pimm.Core;

namespace Pimm.Game.Base;

/// <summary>What the player sees over the base while building on it.</summary>
public sealed class DraskEditMapScript : ZqSingleton<DraskEditMapScript>
{
    /// <summary>The things to build. Shown, it means that the player isn't just at home.</summary>
    public SceneObject? mBottomObj;
}
