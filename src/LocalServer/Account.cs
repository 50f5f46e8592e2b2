using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>
/// All that the server keeps of a player. Read it freely; only <see cref="Accounts.Change"/> changes it. What a newer version has added
/// stays in it: whoever takes his folder from one computer to another may have an older one there.
/// </summary>
[ProtoContract]
internal sealed class Account : Extensible
{
    /// <summary>Years of them. Nobody puts the clock back so far.</summary>
    private const int MostPeriods = 1500;

    [ProtoMember(1)] public string Id { get; set; } = "";

    /// <summary>Seconds since 1970.</summary>
    [ProtoMember(2), Past] public int CreateTime { get; set; }

    /// <summary>Name, portrait and the like; null until the player has chosen them.</summary>
    [ProtoMember(3)] public AccountProfile? Profile { get; set; }

    public string Name => Profile?.strName ?? "";

    public int Head => Profile?.iHeadId ?? 0;

    public enSex Sex => (enSex)(Profile?.iSex ?? 0);

    /// <summary>Currencies, heroes, bag, line-ups.</summary>
    [ProtoMember(4, IsRequired = true)] public AccountAssets Assets { get; set; } = new();

    /// <summary>Level, tiers and progress.</summary>
    [ProtoMember(5, IsRequired = true)] public AccountSegment Segment { get; set; } = new();

    /// <summary>A rune's place in the bag stays the same as long as there is one of it.</summary>
    [ProtoMember(6)] public List<RuneItem> Runes { get; } = [];

    /// <summary>Blocks and creatures that were given to the player before there were islands.</summary>
    [ProtoMember(7)] public List<stBlockCapacity> Blocks { get; } = [];

    /// <summary>What today's special shops offer, in the order of <see cref="enShopType"/>.</summary>
    [ProtoMember(9)] public List<stEveryDayGiftShop> SpecialOffers { get; } = [];

    /// <summary>The blocks that are for sale today.</summary>
    [ProtoMember(10)] public List<ShopItem> BlockOffers { get; } = [];

    /// <summary>The heroes whose pieces are for sale today.</summary>
    [ProtoMember(75)] public List<ShopItem> HeroOffers { get; } = [];

    /// <summary>The gifts that the bazaar offers.</summary>
    [ProtoMember(530)] public List<BazaarGift> BazaarGifts { get; } = [];

    /// <summary>When the player signed in last, in seconds since 1970, and how often in that month.</summary>
    [ProtoMember(11), Past] public int SignInTime { get; set; }

    [ProtoMember(12)] public int SignInCount { get; set; }

    /// <summary>On how many days the player was here.</summary>
    [ProtoMember(13)] public int Days { get; set; }

    /// <summary>For which of the first days the reward was taken.</summary>
    [ProtoMember(14)] public List<int> DayRewards { get; } = [];

    /// <summary>The player's fastest win of each level.</summary>
    [ProtoMember(15)] public List<Pass> Passes { get; } = [];

    [ProtoMember(16)] public Island? Island { get; set; }

    /// <summary>What stands on the battle map of the player's own design, which is worth nothing.</summary>
    [ProtoMember(17, IsPacked = true, OverwriteList = true)] public int[]? BattleMap { get; set; }

    /// <summary>The achievements whose reward was taken.</summary>
    [ProtoMember(18)] public List<int> Achievements { get; } = [];

    /// <summary>What the player has done today, by <see cref="DayTaskType"/>.</summary>
    [ProtoMember(19)] public Dictionary<int, int> DayCounts { get; } = [];

    /// <summary>The tasks of today whose reward was taken.</summary>
    [ProtoMember(20)] public List<int> DayTasks { get; } = [];

    /// <summary>What the player has ever done, by <see cref="ArchiveType"/>.</summary>
    [ProtoMember(21)] public Dictionary<int, int> Counts { get; } = [];

    [ProtoMember(22)] public OpenBattle? Battle { get; set; }

    /// <summary>The expeditions that are away, back, or done for today.</summary>
    [ProtoMember(30)] public List<Expedition> Expeditions { get; } = [];

    /// <summary>The player's level when the day began.</summary>
    [ProtoMember(93)] public int LevelOfDay { get; set; }

    /// <summary>What there is to do today, and what the player has put away for something else.</summary>
    [ProtoMember(31)] public List<int> TasksOfDay { get; } = [];

    [ProtoMember(32)] public List<int> SwappedTasks { get; } = [];

    /// <summary>Since when the player waits for one more task, having done those of today; 0 for not at all.</summary>
    [ProtoMember(605), Past] public int TasksDoneAt { get; set; }

    /// <summary>The year and the number of the week in which the player was here last, such as 202652.</summary>
    [ProtoMember(33)] public int Week { get; set; }

    /// <summary>What the player has done in that week, by <see cref="DayTaskType"/>, and the tasks of the week whose reward was taken.</summary>
    [ProtoMember(34)] public Dictionary<int, int> WeekCounts { get; } = [];

    [ProtoMember(35)] public List<int> WeekTasks { get; } = [];

    /// <summary>The achievements of which the half for players with a season token was taken.</summary>
    [ProtoMember(36)] public List<int> TokenRewards { get; } = [];

    /// <summary>For rankings: what has no place in <see cref="Segment"/>.</summary>
    [ProtoMember(40)] public List<Score> Scores { get; } = [];

    /// <summary>How the last season ended, until the player has been told.</summary>
    [ProtoMember(41)] public CMD_SEASON_FINISH_SC? SeasonEnd { get; set; }

    /// <summary>
    /// The days that have begun for the player, the weeks and the seasons that were closed, by <see cref="Period.Id"/>. None comes twice,
    /// whatever the clock does, and one that was a year ahead takes nothing away but that day.
    /// </summary>
    [ProtoMember(470, IsPacked = true)] public List<int> Periods { get; } = [];

    /// <summary>How many arranged battles between teams have counted today.</summary>
    [ProtoMember(540)] public int TeamBattles { get; set; }

    /// <summary>How many battles have counted today for the events of weeks, by the <see cref="RankType"/> of the event.</summary>
    [ProtoMember(873)] public Dictionary<int, int> WeekBattles { get; } = [];

    /// <summary>In how many championships the player has fought today.</summary>
    [ProtoMember(545)] public int ChampionshipsToday { get; set; }

    /// <summary>How often the free chest was opened today without diamonds.</summary>
    [ProtoMember(621)] public int FreeChests { get; set; }

    /// <summary>The place in a championship for which the award is due; 0 for none.</summary>
    [ProtoMember(546)] public int ChampionshipPlace { get; set; }

    /// <summary>The same as <see cref="Presents"/> for the event that is for everybody.</summary>
    [ProtoMember(542)] public List<int> CommonPresents { get; } = [];

    /// <summary>The gift codes that the player has redeemed, each as often.</summary>
    [ProtoMember(600)] public List<int> GiftCodes { get; } = [];

    /// <summary>The countries whose flags the player has won.</summary>
    [ProtoMember(544)] public List<string> Flags { get; } = [];

    /// <summary>When the account was changed last, in seconds since 1970. Unlike all other times it tells of a clock that was ahead.</summary>
    [ProtoMember(471)] public int Changed { get; set; }

    /// <summary>On which of the player's days he signed in last, counted by <see cref="Days"/>.</summary>
    [ProtoMember(472)] public int SignInDay { get; set; }

    /// <summary>The weeks whose present for their hero was taken, by <see cref="Period.Id"/>. Older accounts have the last one only.</summary>
    [ProtoMember(42)] public List<int> Presents { get; } = [];

    /// <summary>When the player was here last, in seconds since 1970.</summary>
    [ProtoMember(43), Past] public int LastSeen { get; set; }

    /// <summary>Since when the player had been away so long that a neighbour may have come by; 0 when none has.</summary>
    [ProtoMember(44), Past] public int AwaySince { get; set; }

    /// <summary>When a neighbour attacked last.</summary>
    [ProtoMember(45), Past] public int LastRaid { get; set; }

    /// <summary>The newest last. How long they are still kept is reckoned when they are sent.</summary>
    [ProtoMember(50)] public List<MailUnit> Letters { get; } = [];

    /// <summary>What others have written to the player while he was away, by time.</summary>
    [ProtoMember(51)] public List<CMD_CHAT_SC> KeptLines { get; } = [];

    /// <summary>The numbers of the lines that the player has written to others last. Whoever hears no answer says a line once more.</summary>
    [ProtoMember(998, IsPacked = true)] public List<long> SaidLines { get; } = [];

    /// <summary>How often the rewards for invited friends were taken, by the number of their achievement.</summary>
    [ProtoMember(52)] public Dictionary<int, int> FriendRewards { get; } = [];

    /// <summary>When the player has looked at his followers last, in seconds since 1970.</summary>
    [ProtoMember(474), Past] public int SeenFollowers { get; set; }

    /// <summary>Whom of those who have attacked him the player has seen in his list, by <see cref="Follows.NumberOf"/>.</summary>
    [ProtoMember(95, IsPacked = true)] public List<int> SeenRivals { get; } = [];

    /// <summary>Whom the player has met in battles among friends, the last one first.</summary>
    [ProtoMember(480)] public List<string> Companions { get; } = [];

    /// <summary>Who has written to the player without being a friend of any kind, the last one first.</summary>
    [ProtoMember(680)] public List<string> Writers { get; } = [];

    /// <summary>The pages of science and of runes. <see cref="RunePages"/> knows what they mean.</summary>
    [ProtoMember(60)] public List<RunePageInfo> RunePages { get; } = [];

    [ProtoMember(61, IsRequired = true)] public RuneDraws RuneDraws { get; set; } = new();

    /// <summary>The player has looked at the pages since the last rune came.</summary>
    [ProtoMember(62)] public bool HasSeenRunes { get; set; }

    /// <summary>Runes have come to the bag that the player hasn't seen there. Those that he draws he sees at once.</summary>
    [ProtoMember(874)] public bool HasNewRunes { get; set; }

    /// <summary>What the player has got from members of the clan, and has sent them today.</summary>
    [ProtoMember(65, IsRequired = true)] public stDBPlayerRecord Gifts { get; set; } = new();

    /// <summary>The last week whose chest the player has got from a clan.</summary>
    [ProtoMember(66)] public int ClanChestWeek { get; set; }

    /// <summary>The chests that the bosses of clans have given the player today, by boss.</summary>
    [ProtoMember(67)] public Dictionary<int, int> BossChests { get; } = [];

    /// <summary>The gifts that neighbours have sent the player today.</summary>
    [ProtoMember(68)] public int NeighbourGifts { get; set; }

    /// <summary>The clans that the player has asked to be let in.</summary>
    [ProtoMember(69)] public List<string> ClansAsked { get; } = [];

    /// <summary>Notes that a day has begun, or that a week or season was closed.</summary>
    /// <returns>False when that has happened before.</returns>
    public bool Enter(Period period)
    {
        if (Periods.Contains(period.Id))
        {
            return false;
        }

        Periods.Add(period.Id);
        Periods.RemoveRange(0, Math.Max(Periods.Count - MostPeriods, 0));
        return true;
    }
}
