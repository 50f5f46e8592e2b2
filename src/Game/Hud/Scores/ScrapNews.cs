using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Where whoever beats the most tanks wins, what is left of each flies to the side that has beaten it.</summary>
[Needs(typeof(DraskProgressScript))]
public sealed class ScrapNews : Component
{
    private Vector2? _wreck;
    private int _blue;
    private int _red;

    private DraskProgressScript Score => Object.Get<DraskProgressScript>()!;

    protected override void Created() => this.Listen(message =>
    {
        if (message.scDeath is { } death)
        {
            Remember(death.entityHandle);
        }

        if (message.scNpcDisAppear is { entityKiller: not 0 } gone)
        {
            gone.szNpcDelList.ForEach(Remember);
        }

        if (message.scUpdateTeamScore is { } score && TankActorManager.GetLocalPlayer() is { } player)
        {
            Show(player.GetRoomSide() == RoomSide.enRoomSide_Blue ? (score.iBlueScore, score.iRedScore) : (score.iRedScore, score.iBlueScore));
        }
    });

    /// <summary>There are as many places as tanks are to be beaten.</summary>
    protected override void FirstFrame()
    {
        var needed = Cells.Int(PlayerFactory.GetInstance().GetRuleItem((int)RoomGameRule.enRoomGameRule_WarOfDeath)?.mWinConditions ?? "");
        foreach (var (i, place) in Score.mBlueDiamondObjs.Index().Concat(Score.mRedDiamondObjs.Index()))
        {
            place.Parent.IfExists()?.Active = i < needed;
        }
    }

    private void Remember(int beaten) => _wreck = TankActorManager.GetPlayer(beaten)?.GetScreenPos() is { } seen ? new Vector2(seen.X, seen.Y) : _wreck;

    /// <summary>The player's own side is the blue one.</summary>
    private void Show((int Blue, int Red) score)
    {
        var (isBlue, isRed) = (score.Blue > _blue, score.Red > _red);
        (_blue, _red) = score;
        if ((isBlue || isRed) && _wreck is { } wreck)
        {
            var place = Interface.ToWorld(wreck);
            Score.SetScore(score.Blue, score.Red);
            Score.PlayAnimation(new(place.X, place.Y), isBlue);
        }
        else
        {
            // Whoever comes back into a battle finds what was won before.
            Score.SetDisplay(score.Blue, score.Red);
        }
    }
}
