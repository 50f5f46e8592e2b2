using Pimm.Core;
using Pimm.Game.Startup;

namespace Pimm.Game.Battle;

/// <summary>Stands on the object "ActorHelper" of each battle map, and brings in its ground and whoever fights there.</summary>
public sealed class PlayerCreateHelper : Component
{
    /// <summary>The template of this battle's ground.</summary>
    public static string Ground => "Terrain" + CurrentGame.Now.mSceneID;

    public void CreatePlayer()
    {
        Templates.Create(Ground, Object.Parent);
        LoginManager.GetInstance().CreateLocalPlayer();
    }
}
