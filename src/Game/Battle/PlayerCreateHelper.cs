using Pimm.Core;
using Pimm.Game.Startup;

namespace Pimm.Game.Battle;

/// <summary>Stands on the object "ActorHelper" of each battle map, and brings in its ground and whoever fights there.</summary>
public sealed class PlayerCreateHelper : Component
{
    public void CreatePlayer()
    {
        Templates.Create("Terrain" + CurrentGame.Now.mSceneID, Object.Parent);
        LoginManager.GetInstance().CreateLocalPlayer();
    }
}
