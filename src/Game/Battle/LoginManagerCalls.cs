using Pimm.Game.Config;
using Pimm.Game.Startup;

namespace Pimm.Game.Battle;

/// <summary>What the rest of the game knows as questions to the login manager, and battles answer.</summary>
public static class LoginManagerCalls
{
    extension(LoginManager login)
    {
        /// <inheritdoc cref="TankFactory.GetTank"/>
        public Template? GetTank(int iTankID, int iSkinID, bool bIsFirend) =>
            TankFactory.GetInstance().GetTank(iTankID, iSkinID, bIsFirend);

        /// <summary>Builds everybody on the field from the answer to joining the battle.</summary>
        public void CreateLocalPlayer() => BattleActors.CreateLocalPlayer();
    }
}
