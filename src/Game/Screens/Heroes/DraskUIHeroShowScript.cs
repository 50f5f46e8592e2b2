using Pimm.Game.Config;

namespace Pimm.Game.Screens.Heroes;

/// <summary>Dresses several models of a hero alike.</summary>
public sealed class DraskUIHeroShowScript : Component
{
    /// <summary>What the models stand in.</summary>
    public List<SceneObject> mTankSkins = [];

    public void SetDisplay(int iTankID, int iSkinID)
    {
        foreach (var place in mTankSkins)
        {
            place.DestroyChildren();
            TankFactory.GetInstance().GetTank(iTankID, iSkinID, bIsFirend: true)?.Create(place);
        }
    }
}
