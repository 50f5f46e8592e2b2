using Pimm.Game.Config;
using Pimm.Game.Core;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Startup;

/// <summary>Logs the player in, and leads into battles and back.</summary>
public sealed class LoginManager : ZqSingleton<LoginManager>
{
    /// <summary>The scene of the current battle.</summary>
    public int mMapID { get; set; }

    /// <summary>What kind of game is played under the current rule.</summary>
    public GameSecondType mGameSecondType { get; set; }

    public bool mIsGuideBattle { get; set; }

    /// <summary>The model of a hero, or null. Enemies on the world map and in the guide may look different.</summary>
    /// <param name="iSkinID">Below 1 the hero's own.</param>
    public Template? GetTank(int iTankID, int iSkinID, bool bIsFirend)
    {
        if (TankFactory.GetInstance().GetTankItem(iTankID) is not { } tank)
        {
            return null;
        }

        var id = iSkinID < 1 ? tank.mTankDefaultSkinID : iSkinID;
        if (TankFactory.GetInstance().GetTankSkinItemByID(id) is not { } skin)
        {
            Log.Error($"iSkinID : {id} is error !!!");
            return null;
        }

        var isOther = !bIsFirend && (mIsGuideBattle || mGameSecondType == GameSecondType.GameSecondType_PVE) && skin.mOrcArtName.Length > 0;
        return Assets.Get<Template>(isOther ? skin.mOrcArtName : skin.mArtName);
    }
}
