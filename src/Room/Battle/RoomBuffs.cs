namespace Pimm.Room.Battle;

/// <summary>Buffs that the room itself gives: rows of the table Buff.</summary>
internal static class RoomBuffs
{
    /// <summary>Keeps those unhurt who have just come onto the field.</summary>
    public const int m_iInvincibleBuff = 19;

    /// <summary>Makes those fast who come back, in games that players have built the field for.</summary>
    public const int m_iAccelerateBuff = 18;

    /// <summary>Heals whoever doesn't fight.</summary>
    public const int m_iAutoCureBuff = 12;

    /// <summary>Hurts those whom the shrinking circle has left outside.</summary>
    public const int Smoke = 29;

    /// <summary>Has the ball at his feet.</summary>
    public const int HasTheBall = 54;

    /// <summary>Counts the buildings that a player has destroyed.</summary>
    public const int D_BUFF_BUILDINGDEATH = 216;

    /// <summary>Counts the enemies that a player has beaten.</summary>
    public const int D_BUFF_DEATH = 135;
}
