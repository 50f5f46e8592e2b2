namespace Pimm.Game.Hud;

public enum Type_KillFlag
{
    Type_KillFlag_None,
    Type_KillFlag_FirstBlood,

    /// <summary>Nobody of the other side is left.</summary>
    Type_KillFlag_Ace,

    /// <summary>Somebody's streak has ended.</summary>
    Type_KillFlag_ShutDown,
}

public enum Type_Notice
{
    Type_Notice_None,
    Type_Notice_Fight,
    Type_Notice_Common,
}

/// <summary>A notice of the battle: who has beaten whom, or taken which post.</summary>
public sealed record DeathTips
{
    /// <summary>A tank was beaten. Otherwise a post was taken.</summary>
    public bool mDeath { get; init; } = true;

    public int mKillerID { get; init; }

    public int mBeKillerID { get; init; }

    /// <summary>How many the killer has beaten in a row.</summary>
    public int mKillCount { get; init; }

    public Type_KillFlag mKillFlag { get; init; }

    public Type_Notice mNotice { get; init; } = Type_Notice.Type_Notice_Fight;

    /// <summary>Who has taken a post, and which: 0 to 2.</summary>
    public int mHandleID { get; init; }

    public int mFortressID { get; init; }

    /// <summary>Who acted, and who was beaten, as they were then: wrecks leave the field before their notice has its turn.</summary>
    public Fighter? Actor { get; init; }

    public Fighter? Victim { get; init; }

    public Fighter? FindActor() => Actor ?? Fighter.Find(mDeath ? mKillerID : mHandleID);

    public Fighter? FindVictim() => Victim ?? Fighter.Find(mBeKillerID);
}
