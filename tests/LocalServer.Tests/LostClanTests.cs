namespace Pimm.LocalServer.Tests;

/// <summary>What is left of clans when data is lost.</summary>
public sealed class LostClanTests : IDisposable
{
    private readonly TestTime _time = new();
    private readonly ServerOptions _options;
    private readonly Accounts _accounts;
    private readonly Clans _clans;
    private readonly string[] _players;
    private readonly string _id;

    public LostClanTests()
    {
        _options = new(Directory.CreateTempSubdirectory("pimm").FullName, GrownPlayers.Tables()) { Time = _time };
        _accounts = new Accounts(_options);
        _clans = new Services(_options, _accounts, new Players()).Clans;
        _players = [.. Enumerable.Range(0, 3).Select(_ => _accounts.Create(out string _).Id)];
        var clan = _clans.Found(_players[0], new() { strTeamName = "Otters" });
        _id = clan.Id;
        _clans.Enter(clan, _players[1]);
        _clans.Enter(clan, _players[2], TeamMemberRight.en_Right_Elder);
    }

    public void Dispose()
    {
        _accounts.Dispose();
        Directory.Delete(_options.DataFolder, true);
    }

    [Fact]
    public void Without_its_captain_a_clan_follows_the_next_in_rank()
    {
        _accounts.Write("DELETE FROM accounts WHERE id = $id", ("$id", _players[0]));
        var clan = _clans.Of(_players[1])!;
        Assert.Equal((_players[2], 2), (clan.Captain.strUUID, clan.Members.Count));
    }

    [Fact]
    public void Nobody_is_in_a_clan_twice()
    {
        var clan = _clans.Find(_id)!;
        clan.Add(_players[1], TeamMemberRight.en_Right_Member, 0);
        _clans.Save(clan);
        clan = _clans.Find(_id)!;
        Assert.Equal(_players, clan.Members.Select(member => member.strUUID));

        // Neither is any of the many neighbours who come within a day.
        clan.Stored.iTeamTotalContribution = int.MaxValue / 2;
        _clans.Save(clan);
        _time.Ahead += TimeSpan.FromDays(1);
        clan = _clans.Find(_id)!;
        Assert.True(clan.Members.Count > 30);
        Assert.Distinct(clan.Members.Select(member => member.strUUID));
    }

    [Fact]
    public void The_members_of_a_clan_that_cant_be_read_are_free()
    {
        _accounts.Write("UPDATE clans SET data = $data", ("$data", new byte[] { 255, 255, 255 }));
        Assert.Null(_clans.Return(_players[1]));
        Assert.Equal(("", false, null), (_accounts.Find(_players[1])!.Segment.strTeamUUID, _clans.HasClan(_players[0]), _clans.Find(_id)));
        Assert.NotNull(_clans.Found(_players[1], new() { strTeamName = "Otters" }));
    }

    [Fact]
    public void The_members_of_a_clan_that_is_gone_are_free()
    {
        _accounts.Write("DELETE FROM clans");
        Assert.Null(_clans.Return(_players[1]));
        Assert.False(_clans.HasClan(_players[1]));
    }

    [Fact]
    public void Whoever_has_left_isnt_in_an_older_copy_of_the_clan()
    {
        _accounts.Write("DELETE FROM clan_members WHERE player = $player", ("$player", _players[1]));
        Assert.Equal([_players[0], _players[2]], _clans.Find(_id)!.Members.Select(member => member.strUUID));
    }

    /// <summary>Nobody else is in it, and there is no copy that knows who belongs where.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(512)]
    public void A_clan_keeps_its_members_when_only_it_knows_them_any_more(int left)
    {
        const int PageSize = 4096;
        var page = (long)_accounts.Query("SELECT rootpage FROM sqlite_master WHERE name = 'clan_members'")!;
        _accounts.Dispose();
        using (var file = File.OpenWrite(Path.Combine(_options.DataFolder, "accounts.db")))
        {
            file.Position = ((page - 1) * PageSize) + left;
            file.Write(new byte[PageSize - left]);
        }

        using var rescued = new Accounts(_options);

        var clan = new Services(_options, rescued, new Players()).Clans.Return(_players[2]);
        Assert.Equal(_players, clan!.Members.Select(member => member.strUUID));
    }
}
