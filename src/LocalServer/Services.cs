using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>What all features work with. One request is answered at a time, so none of this needs a lock.</summary>
internal sealed record Services(ServerOptions Options, Accounts Accounts, Players Players)
{
    /// <summary>Says when the server is being ended.</summary>
    public CancellationToken Ending { get; init; }

    public GameTables Tables => Options.Tables;

    public TimeProvider Time => Options.Time;

    public Action<string> Log => Options.Log;

    public PlayerCodes Codes { get; } = new(Accounts.Secret);

    public History History { get; } = new(Accounts);

    public Neighbours Neighbours => field ??= new(Tables, Time);

    public NeighbourScores NeighbourScores => field ??= new(Neighbours, Time);

    public Standings Standings => field ??= new(Accounts, NeighbourScores);

    public Clans Clans => field ??= new(this);

    public Follows Follows => field ??= new(this);

    public Arena Arena => field ??= new(this);

    public OpenRooms Rooms => field ??= new(this);

    public RoomInvitations RoomInvitations => field ??= new(this);

    public Rematches Rematches => field ??= new(this);

    public Votes Votes => field ??= new(this);

    public Championships Championships => field ??= new(this);

    /// <summary>The battles that the server plays itself.</summary>
    public BattleHosts Hosts => field ??= new(this);

    /// <summary>Whoever holds it may look at and change everything. Requests are answered in it.</summary>
    public SemaphoreSlim Turn { get; } = new(1);

    /// <summary>The only clock that counts: seconds since 1970.</summary>
    public int Now => (int)Time.GetUtcNow().ToUnixTimeSeconds();

    public TimeSpan LeftOfDay => TimeSpan.FromDays(1) - Time.GetLocalNow().TimeOfDay;

    public DateTime DayOf(int second)
    {
        return TimeZoneInfo.ConvertTime(DateTimeOffset.FromUnixTimeSeconds(second), Time.LocalTimeZone).Date;
    }

    /// <summary>The midnight after a moment, in seconds since 1970.</summary>
    public int EndOfDay(int second)
    {
        var midnight = DayOf(second).AddDays(1);
        return (int)new DateTimeOffset(midnight, Time.LocalTimeZone.GetUtcOffset(midnight)).ToUnixTimeSeconds();
    }

    public bool IsToday(int second) => DayOf(second) == Time.GetLocalNow().Date;

    /// <summary>
    /// Whether a day has begun since, so that what there is once a day can be had again. Putting the clock back and forth must
    /// begin none.
    /// </summary>
    public bool IsNewDaySince(int second) => DayOf(second) < Time.GetLocalNow().Date;

    /// <summary>What is left of a waiting time.</summary>
    public int Left(int begin, int seconds) => (int)Math.Clamp((long)begin + seconds - Now, 0, seconds);

    /// <summary>Does something for which no request has asked, between the answers to requests.</summary>
    public async Task InTurn(Action work)
    {
        await Turn.WaitAsync();
        try
        {
            using var changes = Accounts.Begin();
            Players.Hold();
            work();
            changes.Save();
            Players.LetGo();
        }
        catch (Exception error)
        {
            // Who waits for the result of a battle hears that it has none.
            Players.Forget(Accounts.IsFull(error) ? ErrorCode.en_ErrorCode_DiskFull : 0);
            Log($"Something went wrong between two requests: {error}");
        }
        finally
        {
            Turn.Release();
        }
    }

    /// <summary>Does something in a while, in its turn, unless the server ends before.</summary>
    public void After(TimeSpan wait, Action work)
    {
        _ = Wait();

        async Task Wait()
        {
            try
            {
                await Task.Delay(wait, Time, Ending).ConfigureAwait(false);
                await InTurn(work);
            }
            catch (OperationCanceledException)
            {
                // Nobody is here any more.
            }
        }
    }

    /// <summary>Whether a name would speak for the game. Those who have such a one keep it.</summary>
    public bool IsReserved(string name) => NameRules.IsReserved(Tables.Rows<Rows.ReservedWordsItem>().Values.Select(row => row.mKey), name);

    /// <summary>A player of this server or a neighbour. Only players can be changed.</summary>
    public Account? Find(string id) => Neighbours.Find(id) ?? Accounts.Find(id);

    public string NameOf(string id) => Find(id)?.Name ?? "";

    /// <summary>Whom somebody means by what he has typed: an id, or the code by which players know each other.</summary>
    public Account? FindTyped(string text) => FindByCode(text) ?? Find(text.Trim());

    /// <summary>Who has this code, which only he can have given to others.</summary>
    public Account? FindByCode(string code) =>
        Codes.Read(code) is { } beginning ? Neighbours.FindByBeginning(beginning) ?? Accounts.FindByBeginning(beginning) : null;

    public Account AccountOf(Connection connection) => Accounts.Find(connection.AccountId)!;

    /// <summary>What a player or neighbour owns and has built, for an answer that changes nothing.</summary>
    /// <returns>That of a copy: reckoning how far an island has come writes into it.</returns>
    public Holding HoldingOf(Account account) => new(Serializer.DeepClone(account), Tables, Now);

    /// <summary>Once a day there are new offers, and what has a daily limit can be had again.</summary>
    public void BeginDay(Connection connection)
    {
        if (WrongClock.HasTouched(AccountOf(connection), Now))
        {
            // Each change puts that right.
            Accounts.Change(connection.AccountId, _ => { });
        }

        var last = AccountOf(connection).Assets.iShopedItemListLastTime;
        if (IsNewDaySince(last))
        {
            Spoils.Bring(this, connection.AccountId, Begin, comesOnce: true);
        }

        void Begin(Holding holding, List<Award> things)
        {
            holding.Assets.iShopedItemListLastTime = Now;
            if (!holding.Account.Enter(Period.Day(Time.GetLocalNow())))
            {
                Seasons.Show(holding.Account, Time.GetLocalNow());
                return;
            }

            var missed = Absence.Missed(holding.Account, DayOf(last), DayOf(Now));
            Seasons.BeginDay(this, holding, DayOf(last), things);
            Offers.BeginDay(holding, Tables, missed);
            Bazaar.BeginDay(holding.Account, Tables, Now);
            Absence.End(this, holding, missed);
            Campaign.BeginDay(holding.Account);
            Expedition.BeginDay(holding.Account);
            Gifts.BeginDay(holding);
            Deeds.BeginDay(holding.Account, DayOf(Now));
            Holiday.BeginDay(holding.Account, Tables, DayOf(last), DayOf(Now));
            holding.Account.RuneDraws = new();
            holding.Account.Days++;
        }
    }

    /// <summary>Level, tiers and progress, with what is left of the season.</summary>
    public AccountSegment SegmentOf(Account account)
    {
        var segment = Serializer.DeepClone(account.Segment);
        segment.iCurSeasonLeftSec = Seasons.Left(Time.GetLocalNow());
        segment.strInvitationCode = Codes.Of(account.Id);
        return segment;
    }

    /// <summary>All that the player owns, as replies carry it: with the limits and waiting times of this moment.</summary>
    public AccountAssets AssetsOf(Connection connection)
    {
        var account = AccountOf(connection);
        var holding = HoldingOf(account);
        var assets = holding.Assets;
        holding.EndChestRest();
        assets.szChestList.ForEach(chest => chest.iChestLeftSec = Left(chest.iChestStartTime, chest.iTimeToOpen));
        assets.iPlayerLevel = account.Segment.iPlayerLevel;
        assets.iMaxTank = holding.HeroPlaces;
        assets.iMaxSprite = holding.CreaturePlaces;
        var potion = Currencies.Item(enPropId.enPropId_Water);
        assets.iWater = assets.szItemList.Find(item => item.iItemID == potion)?.iCount ?? 0;
        // Pieces belong to their heroes, but are shown and sold like other things.
        assets.szItemList.AddRange(
            from hero in assets.szTankList.DistinctBy(hero => hero.iTankID)
            let pieces = Tables.Find<Rows.TankItem>(hero.iTankID)?.mItemID ?? 0
            where hero.iChip > 0 && pieces > 0
            select new ItemInfo { iItemID = pieces, iCount = hero.iChip });
        var week = Period.Week(Time.GetLocalNow());
        assets.iOpenChestCount = Scores.Of(account, (int)RankType.enOpenChestCount, week);
        assets.szTankList.ForEach(hero => hero.iKillPlayerCount = Scores.Of(account, Scores.Hero(hero.iTankID), week));
        assets.iOnlineChestLeftTime = FreeChest.Left(this, account);
        foreach (var slot in assets.lstTankResonate)
        {
            slot.iLeftTime = Left((int)slot.iBeginTime, slot.iLeftTime);
        }

        if (assets.playerAction is { itemComposeEquipmentDst: not null } smithy)
        {
            smithy.iComposeEquipmentLeft = Left(smithy.iComposeEquipmentBegin, smithy.iComposeEquipmentLeft);
        }

        assets.iTokenChestLeftTime = TokenTrack.Left(this, account);
        (assets.playerAction ??= new()).iChristmasLeftTime = (uint)Holiday.Left(Time.GetLocalNow().DateTime).TotalSeconds;
        // The client's countdown ends two hours before the time it is given.
        assets.iRemainTimeOfDay = (int)(LeftOfDay + TimeSpan.FromHours(2)).TotalSeconds;
        return assets;
    }

    /// <summary>
    /// Writes a letter to the player whose account is just being changed, in the same step: a prize and the letter that brings it
    /// are saved together. A player who is here hears of it.
    /// </summary>
    /// <param name="row">Its title and text, in the table Mail.</param>
    /// <param name="values">What stands in the places of its text.</param>
    public void SendLetter(Holding holding, int row, IEnumerable<Award> gifts, params string[] values)
    {
        holding.AddLetter(row, gifts, values);
        Players.Find(holding.Account.Id)?.Send(new() { iCmd = GAMECMD.CMD_MAIL_RED_NOTICE, scMailNotice = new() { bNeedNotice = true } });
    }

    /// <summary>Tells a player who is here that he has risen into a tier.</summary>
    public void TellOfRise(string player, SystemMessageType kind, int tier) => Players.Find(player)?.Send(new()
    {
        iCmd = GAMECMD.CMD_SYSTEMMESSAGE_NOTICE,
        scSystemMessage = new() { SystemMessageType = kind, iSysMsgData = tier },
    });

    /// <summary>For replies that can't carry what they have changed.</summary>
    public SCMessage NewAssets(Connection connection)
    {
        return new() { iCmd = GAMECMD.CMD_PUSH_ASSERT, scPushAsset = new() { updateAssets = AssetsOf(connection) } };
    }
}
