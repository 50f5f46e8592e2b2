using System.Text;
using Microsoft.Data.Sqlite;
using ProtoBuf;

namespace Pimm.LocalServer.Tests;

public sealed class AccountsTests : IDisposable
{
    private readonly ServerOptions _options = new(
        Directory.CreateTempSubdirectory("pimm").FullName, GameTables.FromCsv(TestServer.TablesFolder, line => Assert.Fail(line)));

    private Accounts _accounts;
    private readonly string _id;

    public AccountsTests()
    {
        _accounts = new Accounts(_options);
        _id = _accounts.Create(out _).Id;
        Trade([], [Gold(1000), Tickets(5)]);
    }

    private AccountAssets Assets => _accounts.Find(_id)!.Assets;

    public void Dispose()
    {
        _accounts.Dispose();
        Directory.Delete(_options.DataFolder, true);
    }

    [Fact]
    public void A_change_takes_the_cost_gives_the_reward_and_is_saved()
    {
        var before = Assets.iGold;

        Assert.True(Trade([Gold(300), Tickets(5)], [new Award(3, 5, 2), new Award(1, 5, 200)]));

        Reopen();
        var account = _accounts.Find(_id)!;
        Assert.Equal(before - 300, account.Assets.iGold);
        Assert.DoesNotContain(account.Assets.szItemList, item => item.iItemID == 2008);
        Assert.Equal(2, account.Assets.szTankList.Count(hero => hero is { iTankID: 5, bisLock: false }));
        // 40 and 74 points lead to level 3.
        Assert.Equal((3, 86), (account.Segment.iPlayerLevel, account.Segment.iPlayerExp));
    }

    /// <summary>They are counted by the first one, which may be given away.</summary>
    [Fact]
    public void All_copies_of_a_hero_share_his_pieces()
    {
        const int Rusty = 1, Pieces = 1;
        Trade([], [new Award(3, Rusty, 1), new Award(2, Pieces, 30)]);
        Assert.Equal([30, 30], Assets.szTankList.FindAll(hero => hero.iTankID == Rusty).ConvertAll(hero => hero.iChip));
    }

    [Fact]
    public void A_change_that_fails_leaves_the_account_as_it_was()
    {
        var gold = Assets.iGold;

        Assert.False(Trade([Gold(1), new Award(1, 2, 1_000_000)], []));
        Assert.False(Trade([Gold(1), Tickets(6)], []));
        // So many pieces of equipment would fit into no reply, and the player could never log in again.
        Assert.False(Trade([Gold(1)], [new Award(2, 3001, 5000)]));
        Assert.Throws<InvalidDataException>(() => Trade([Gold(-1)], []));
        Assert.Throws<InvalidDataException>(() => Trade([Gold(1)], [new Award(2, 99999, 1)]));
        Assert.Throws<TimeoutException>(() => _accounts.Try(_id, holding => holding.Take(Gold(1)) ? throw new TimeoutException() : true));

        Assert.Equal(gold, Assets.iGold);
        Reopen();
        Assert.Equal(gold, Assets.iGold);
    }

    [Fact]
    public void What_a_newer_version_has_added_stays_when_an_older_one_plays()
    {
        const int Added = 9999;
        _accounts.Change(_id, account => Extensible.AppendValue(account, Added, 7));
        Trade([], [Gold(1)]);
        Reopen();
        Assert.Equal(7, Extensible.GetValue<int>(_accounts.Find(_id)!, Added));
    }

    [Fact]
    public void What_has_no_room_at_all_brings_nothing()
    {
        var (gold, letters, result) = (Assets.iGold, _accounts.Find(_id)!.Letters.Count, new PlayerGameResult { iGetGold = 1 });

        Spoils.Bring(new Services(_options, _accounts, new Players()), _id, Book, comesOnce: true, result);

        Assert.Equal((gold, letters), (Assets.iGold, _accounts.Find(_id)!.Letters.Count));
        Assert.Equal((0, enPrizeWithoutRoom.enPrizeWithoutRoom_Gone), (result.iGetGold, result.iWithoutRoom));

        static void Book(Holding holding, List<Award> things)
        {
            holding.Give(new Award(2, 3001, 5000));
            things.Add(Gold(1));
        }
    }

    [Fact]
    public void A_recording_goes_with_its_battle()
    {
        const int Remembered = 20;
        var history = new History(_accounts);
        Add("first");
        history.KeepRecording("first", [1]);
        Enumerable.Range(1, Remembered - 1).ToList().ForEach(number => Add($"{number}"));
        Assert.NotNull(history.Recording("first"));
        Add("last");
        Assert.Null(history.Recording("first"));

        void Add(string game) => history.Add(_id, new() { strGameUUID = game }, isNews: false);
    }

    [Fact]
    public void A_damaged_file_is_put_aside()
    {
        _accounts.Dispose();
        var file = Path.Combine(_options.DataFolder, "accounts.db");
        File.WriteAllText(file, "Not a database, but longer than the hundred bytes that the header of one has. There is nothing to save in here.");

        _accounts = new Accounts(_options);

        Assert.Null(_accounts.Find(_id));
        Assert.NotNull(_accounts.Create(out _));
        Assert.True(File.Exists(file + ".damaged"));
    }

    /// <summary>Some pages are needed only when somebody logs in, and most hold a part of one account.</summary>
    [Fact]
    public void Whichever_page_is_damaged_most_players_go_on()
    {
        const int Players = 24, OnOnePage = 9;
        var ids = Enumerable.Range(1, Players).Select(_ => _accounts.Create(out var _).Id).ToList();
        var root = (long)_accounts.Query("SELECT rootpage FROM sqlite_master WHERE name = 'accounts'")!;
        var size = (int)(long)_accounts.Query("PRAGMA page_size")!;
        var secret = _accounts.Secret;
        _accounts.Dispose();
        var file = Path.Combine(_options.DataFolder, "accounts.db");
        var (whole, secrets) = (File.ReadAllBytes(file), 0);
        var pages = Enumerable.Range(2, whole.Length / size - 1).Where(page => page != root).ToList();
        foreach (var page in pages)
        {
            var damaged = whole.ToArray();
            damaged.AsSpan((page - 1) * size, size).Fill(0xFF);
            File.WriteAllBytes(file, damaged);

            _accounts = new Accounts(_options);

            Assert.True(ids.Count(id => _accounts.Find(id) is null) <= OnOnePage, $"page {page}");
            secrets += _accounts.Secret.SequenceEqual(secret) ? 1 : 0;
            _accounts.Dispose();
        }

        Assert.Equal(pages.Count - 1, secrets);
    }

    [Fact]
    public void What_is_left_of_a_file_that_was_cut_short_goes_on()
    {
        const int Players = 24, Lost = 8;
        var ids = Enumerable.Range(1, Players).Select(_ => _accounts.Create(out var _).Id).ToList();
        _accounts.Dispose();
        using (var file = File.OpenWrite(Path.Combine(_options.DataFolder, "accounts.db")))
        {
            file.SetLength(file.Length * 9 / 10);
        }

        _accounts = new Accounts(_options);

        Assert.True(ids.Count(id => _accounts.Find(id) is null) <= Lost);
    }

    [Fact]
    public async Task Whoever_lies_in_a_last_page_that_was_cut_short_goes_on_as_in_the_last_copy()
    {
        // So much takes new pages, behind all others.
        Trade([], [new Award(2, 3001, 3000)]);
        var gold = Assets.iGold;
        await _accounts.KeepCopy();
        _accounts.Dispose();
        using (var file = File.OpenWrite(Path.Combine(_options.DataFolder, "accounts.db")))
        {
            file.SetLength(file.Length - 1);
        }

        _accounts = new Accounts(_options);

        Assert.Equal(gold, Assets.iGold);
    }

    /// <summary>His account is whole, but would never be found.</summary>
    [Fact]
    public void Whoever_is_spelt_wrong_in_the_index_is_found_again()
    {
        const int PageSize = 4096;
        var page = (int)(long)_accounts.Query("SELECT rootpage FROM sqlite_master WHERE name = 'sqlite_autoindex_accounts_1'")!;
        _accounts.Dispose();
        var file = Path.Combine(_options.DataFolder, "accounts.db");
        var damaged = File.ReadAllBytes(file);
        var index = damaged.AsSpan((page - 1) * PageSize, PageSize);
        index[index.IndexOf(Encoding.ASCII.GetBytes(_id))] ^= 1;
        File.WriteAllBytes(file, damaged);

        _accounts = new Accounts(_options);

        Assert.NotNull(_accounts.Find(_id));
    }

    /// <summary>A player who is alone on his computer lies in each such page.</summary>
    [Fact]
    public async Task Whoever_cant_be_read_any_more_goes_on_as_in_the_last_copy()
    {
        const int Later = 7, PageSize = 4096;
        var file = Path.Combine(_options.DataFolder, "accounts.db");
        var (gold, secret) = (Assets.iGold, _accounts.Secret);
        await _accounts.KeepCopy();
        Trade([], [Gold(Later)]);
        _accounts.Dispose();
        var whole = File.ReadAllBytes(file);
        var (pages, newest) = (whole.Length / PageSize, 0);
        for (var page = 0; page <= pages + 1; page++)
        {
            var damaged = whole.ToArray();
            if (page < pages)
            {
                damaged.AsSpan(page * PageSize, PageSize).Fill(0xFF);
            }

            File.WriteAllBytes(file, page < pages ? damaged : []);
            if (page > pages)
            {
                File.Delete(file);
            }

            _accounts = new Accounts(_options);

            Assert.True(Assets.iGold == gold || Assets.iGold == gold + Later, $"page {page}");
            Assert.Equal(secret, _accounts.Secret);
            newest += Assets.iGold > gold ? 1 : 0;
            _accounts.Dispose();
        }

        Assert.InRange(newest, pages / 2, pages - 1);
    }

    /// <summary>The copy is older, and only what can't be read comes from there.</summary>
    [Fact]
    public async Task Whoever_isnt_followed_any_more_stays_so_when_something_else_is_damaged()
    {
        const int PageSize = 4096;
        _accounts.Write("INSERT INTO follows (follower, followed) VALUES ('Moss', 'Sage'), ('Moss', 'Thyme')");
        await _accounts.KeepCopy();
        _accounts.Write("DELETE FROM follows WHERE followed = 'Sage'");
        var page = (int)(long)_accounts.Query("SELECT rootpage FROM sqlite_master WHERE name = 'clan_members'")!;
        _accounts.Dispose();
        using (var file = File.OpenWrite(Path.Combine(_options.DataFolder, "accounts.db")))
        {
            file.Position = (page - 1) * PageSize;
            file.Write(new byte[PageSize]);
        }

        _accounts = new Accounts(_options);

        Assert.Equal(["Thyme"], _accounts.Select("SELECT followed FROM follows", row => row.GetString(0)));
    }

    /// <summary>Up to the end of a first session, all players are only there.</summary>
    [Fact]
    public async Task Without_its_log_everybody_goes_on_as_in_the_last_copy()
    {
        var gold = Assets.iGold;
        await _accounts.KeepCopy();
        var file = Path.Combine(_options.DataFolder, "accounts.db");
        var left = new byte[new FileInfo(file).Length];
        using (var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite))
        {
            stream.ReadExactly(left);
        }

        _accounts.Dispose();
        File.WriteAllBytes(file, left);

        _accounts = new Accounts(_options);

        Assert.Equal(gold, Assets.iGold);
    }

    /// <summary>A log that is damaged ends there.</summary>
    [Fact]
    public async Task Whoever_came_with_changes_that_are_lost_goes_on_as_in_the_last_copy()
    {
        _accounts.Dispose();
        var file = Path.Combine(_options.DataFolder, "accounts.db");
        var before = File.ReadAllBytes(file);
        _accounts = new Accounts(_options);
        var later = _accounts.Create(out var token).Id;
        await _accounts.KeepCopy();
        _accounts.Dispose();
        File.WriteAllBytes(file, before);

        _accounts = new Accounts(_options);

        Assert.NotNull(_accounts.Find(_id));
        Assert.NotNull(_accounts.Find(later));
        Assert.True(_accounts.IsToken(later, token));
    }

    /// <summary>Its log stays there.</summary>
    [Fact]
    public void Whoever_copies_his_accounts_over_those_of_a_killed_game_goes_on_with_his()
    {
        var other = Directory.CreateTempSubdirectory("pimm").FullName;
        Copy();
        Trade([], [Gold(7)]);
        var gold = Assets.iGold;
        _accounts.Dispose();
        Copy();

        _accounts = new Accounts(_options with { DataFolder = other });

        Assert.Equal(gold, Assets.iGold);
        _accounts.Dispose();
        Directory.Delete(other, true);

        void Copy()
        {
            foreach (var file in Directory.GetFiles(_options.DataFolder))
            {
                using var from = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
                using var to = File.Create(Path.Combine(other, Path.GetFileName(file)));
                from.CopyTo(to);
            }
        }
    }

    /// <summary>What proves who logs in lies in front of the record, so both are damaged together.</summary>
    [Fact]
    public async Task A_damaged_record_comes_from_the_copy_and_never_gets_into_it()
    {
        var (gold, other) = (Assets.iGold, _accounts.Create(out var token).Id);
        await _accounts.KeepCopy();
        for (var i = 0; i < 2; i++)
        {
            _accounts.Write("UPDATE accounts SET token = x'00', data = x'FFFFFF'");
            await _accounts.KeepCopy();
            Assert.Equal(gold, Assets.iGold);
            Assert.True(_accounts.Find(other) is not null && _accounts.IsToken(other, token));
        }
    }

    /// <summary>The database gives a transaction up by itself when there is no room for it.</summary>
    [Fact]
    public void On_a_full_disk_nothing_happens()
    {
        _accounts.Enter(_id);
        var gold = Assets.iGold;
        _accounts.Write($"PRAGMA max_page_count = {_accounts.Query("PRAGMA page_count")}");
        for (var i = 0; i < 2; i++)
        {
            using var changes = _accounts.Begin();
            Assert.True(Trade([Gold(1)], []));
            Assert.True(Accounts.IsFull(Assert.Throws<SqliteException>(() =>
                _accounts.Write("INSERT INTO recordings (game, data) VALUES ('much', zeroblob(1000000))"))));
        }

        Assert.Equal(gold, Assets.iGold);

        _accounts.Write("PRAGMA max_page_count = 1000000");
        using (var changes = _accounts.Begin())
        {
            Assert.True(Trade([Gold(1)], []));
            changes.Save();
        }

        Reopen();
        Assert.Equal(gold - 1, Assets.iGold);
    }

    [Theory]
    [InlineData("x'FFFFFF'")]
    [InlineData("x''")]
    [InlineData("'text'")]
    public void A_damaged_record_locks_nobody_out(string data)
    {
        _accounts.Dispose();
        var file = Path.Combine(_options.DataFolder, "accounts.db");
        using (var database = new SqliteConnection($"Data Source={file};Pooling=False"))
        {
            database.Open();
            using var command = database.CreateCommand();
            command.CommandText = $"UPDATE accounts SET data = {data}";
            command.ExecuteNonQuery();
        }

        _accounts = new Accounts(_options);

        Assert.Null(_accounts.Find(_id));
        Assert.NotNull(_accounts.Create(out _));
    }

    [Fact]
    public void What_one_request_changes_is_saved_together_or_not_at_all()
    {
        _accounts.Enter(_id);
        var gold = Assets.iGold;
        using (_accounts.Begin())
        {
            Assert.True(Trade([Gold(1)], []));
            Assert.True(Trade([Gold(1)], []));
            Assert.Equal(gold - 2, Assets.iGold);
        }

        Assert.Equal(gold, Assets.iGold);

        using (var changes = _accounts.Begin())
        {
            Assert.True(Trade([Gold(1)], []));
            changes.Save();
        }

        Reopen();
        Assert.Equal(gold - 1, Assets.iGold);
    }

    private bool Trade(Award[] cost, Award[] reward)
    {
        return _accounts.Try(_id, holding =>
        {
            var paid = holding.Take(cost);
            holding.Give(reward);
            return paid;
        });
    }

    private void Reopen()
    {
        _accounts.Dispose();
        _accounts = new Accounts(_options);
    }

    private static Award Gold(int count) => new(1, 1, count);

    private static Award Tickets(int count) => new(2, 2008, count);
}
