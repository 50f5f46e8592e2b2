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

    /// <summary>The level at which the player's resonating heroes fight.</summary>
    public int mResonateLevel { get; set; }

    /// <summary>The level of the world map for which a room is being made.</summary>
    public int mPVELevelID { get; set; }

    /// <summary>The opponent in that room.</summary>
    public string mActorUUID { get; set; } = "";

    /// <summary>The account as the server knows it.</summary>
    public GameAccount GetGameAccount() => new() { strUUID = Preferences.GetString("UserUUID") };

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
