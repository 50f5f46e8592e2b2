using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>An attack on somebody in the arena.</summary>
/// <param name="attacker">As it was then. A player, or a neighbour who comes while a player is away.</param>
/// <param name="defender">As it was then. Needn't be here.</param>
/// <param name="price">What the attacker has paid, if it wasn't one of the free fights.</param>
internal sealed class Attack(Services services, Account attacker, Account defender, DateTimeOffset begun, Award? price)
    : PlayedBattle(Guid.NewGuid().ToString("N"), [new Seat(Fighters.AttackersConnection, attacker.Id, RoomSide.enRoomSide_Blue)])
{
    public Account Attacker { get; } = attacker;

    public Account Defender { get; } = defender;

    public DateTimeOffset Begun { get; } = begun;

    public Award? Price { get; } = price;

    public Seat Seat => Seats[0];

    public override bool CanBeSkipped => true;

    public override bool GiveUp(Seat seat) => true;

    public override void End(CMD_FINISH_GAME_CS? report) => services.Arena.End(this, report);

    public override void Note(CMD_IMESSAGELAYER_CS deed)
    {
        if (deed.strParamUUID == Attacker.Id && !services.Neighbours.Has(Attacker.Id))
        {
            services.Accounts.Try(Attacker.Id, holding => Deeds.Note(holding.Account, deed));
        }
    }

    public override void Keep(byte[] recording) => services.History.KeepRecording(Game, recording);
}
