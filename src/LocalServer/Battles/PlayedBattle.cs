using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>A battle that the server has played by a process of its own, from its first request until it is booked.</summary>
/// <param name="game">Names the battle in history and recordings.</param>
internal abstract class PlayedBattle(string game, IReadOnlyList<Seat> seats)
{
    public string Game { get; } = game;

    /// <summary>Who watches and has a say. Nobody else can do anything to it.</summary>
    public IReadOnlyList<Seat> Seats { get; } = seats;

    public bool IsBooked { get; set; }

    /// <summary>Whether a player may have the rest fought at once, as nobody else has to watch it.</summary>
    public abstract bool CanBeSkipped { get; }

    /// <summary>A player gives up.</summary>
    /// <returns>Whether that ends the battle for everybody.</returns>
    public abstract bool GiveUp(Seat seat);

    /// <summary>A player has gone without giving up. He may come back.</summary>
    public virtual void Leave(Seat seat)
    {
    }

    /// <summary>Those who have given up may go, while the others fight on.</summary>
    /// <param name="standing">What the room says of the battle so far.</param>
    public virtual void Dismiss(CMD_FINISH_GAME_CS standing)
    {
    }

    /// <summary>The battle is over.</summary>
    /// <param name="report">What the room says of it; null for a battle that was cut short.</param>
    public abstract void End(CMD_FINISH_GAME_CS? report);

    /// <summary>A player has done something that may count for his tasks.</summary>
    public virtual void Note(CMD_IMESSAGELAYER_CS deed)
    {
    }

    /// <summary>Only neighbours fight, as long as somebody watches.</summary>
    public virtual bool IsShow => false;

    /// <summary>Whether those who know a player may see it with his eyes.</summary>
    public virtual bool IsOpen => false;

    /// <summary>How the battle has ended for a player, as others may hear it.</summary>
    public virtual CMD_GAME_FINISH_SC ResultOf(Seat player, CMD_FINISH_GAME_CS report) => new();

    /// <summary>What was seen of the battle, for those who want to watch it again.</summary>
    public virtual void Keep(byte[] recording)
    {
    }
}
