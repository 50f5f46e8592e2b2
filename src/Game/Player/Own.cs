namespace Pimm.Game.Player;

/// <summary>The short way to what the player who is logged in owns. All of it is null before the login.</summary>
public static class Own
{
    public static TankSystem? Heroes => Get<TankSystem>();

    /// <summary>Name, level and money.</summary>
    public static PlayInfoData? Info => GameManager.GetInstance().GetActor()?.GetPlayInfoData();

    /// <summary>The player among others: friends, chat, rankings, achievements.</summary>
    public static PlayerSystem? Profile => Get<PlayerSystem>();

    public static ShopSystem? Shop => Get<ShopSystem>();

    public static BagSystem? Bag => Get<BagSystem>();

    public static FightTeamSystem? Clan => Get<FightTeamSystem>();

    public static RuneSystem? Runes => Get<RuneSystem>();

    /// <summary>The hand of cards in a battle.</summary>
    public static CommanderSystem? Commander => Get<CommanderSystem>();

    public static SkillSystem? Skills => Get<SkillSystem>();

    /// <summary>The levels on the world map.</summary>
    public static PVESystem? Stages => Get<PVESystem>();

    public static MailSystem? Mail => Get<MailSystem>();

    public static TaskSystem? Tasks => Get<TaskSystem>();

    public static RewardSystem? Rewards => Get<RewardSystem>();

    public static WelfareSystem? Gifts => Get<WelfareSystem>();

    private static T? Get<T>()
        where T : EntitySubSystem => GameManager.GetInstance().GetActor()?.GetSubSystem<T>();
}
