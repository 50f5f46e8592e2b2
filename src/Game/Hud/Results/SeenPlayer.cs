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
    private const int HasWon = 97600, HasLost = 97601, HasPlace = 97603;

    public static string Account => CurrentGame.Now.mWatch
        ? TankActorManager.GetLocalPlayer()?.mLocalPlayerBase?.strUserUUID ?? ""
        : Own.Info?.mUUID ?? "";

    /// <summary>Who is watched; null where the player fights himself.</summary>
    public static string? Watched => CurrentGame.Now.mWatch ? TankActorManager.GetLocalPlayer()?.GetName() : null;

    /// <summary>Where everybody fights for himself, those behind the first have come in some place; null for whoever has just won or lost.</summary>
    public static int? PlaceIn(PlayerGameResult result) =>
        CurrentGame.Now.Kind is { HasSides: false, IsDuel: false } && result is { iGameResult: enGameResule.enGameResule_Fail, iRank: > 1 }
            ? result.iRank
            : null;

    /// <summary>Says who has won or lost, where it isn't the player. A draw is one for everybody.</summary>
    public static void Name(Label? title, PlayerGameResult? result)
    {
        if (result is { iGameResult: not enGameResule.enGameResule_Draw } && Watched is { } player)
        {
            var (texts, name) = (LocManager.GetInstance(), UIRichText.Plain(player));
            title.IfExists()?.Text = PlaceIn(result) is { } place ? texts.Format(HasPlace, name, place)
                : texts.Format(result.iGameResult == enGameResule.enGameResule_Win ? HasWon : HasLost, name);
        }
    }
}
