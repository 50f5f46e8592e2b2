using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>With whose eyes a battle is seen: the player's own, or those of somebody whom he watches.</summary>
internal static class SeenPlayer
{
    private const int HasWon = 97600, HasLost = 97601;

    public static string Account => CurrentGame.Now.mWatch
        ? TankActorManager.GetLocalPlayer()?.mLocalPlayerBase?.strUserUUID ?? ""
        : GameManager.GetInstance().GetActor()?.GetPlayInfoData()?.mUUID ?? "";

    /// <summary>Who is watched; null where the player fights himself.</summary>
    public static string? Watched => CurrentGame.Now.mWatch ? TankActorManager.GetLocalPlayer()?.GetName() : null;

    /// <summary>Says who has won or lost, where it isn't the player. A draw is one for everybody.</summary>
    public static void Name(Label? title, enGameResule result)
    {
        if (result != enGameResule.enGameResule_Draw && Watched is { } player)
        {
            title.IfExists()?.Text = LocManager.GetInstance().Format(result == enGameResule.enGameResule_Win ? HasWon : HasLost, UIRichText.Plain(player));
        }
    }
}
