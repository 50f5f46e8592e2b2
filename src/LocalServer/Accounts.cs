using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;
using Pimm.Shared.Wire;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>The accounts, in one SQLite file.</summary>
internal sealed partial class Accounts : IDisposable
{
    /// <summary>Replies carry all that a player owns, with room for more, in one frame.</summary>
    private const int MaxAssetsSize = Frame.MaxBodySize - 4000;

    /// <summary>How much of <see cref="MaxAssetsSize"/> nobody can fill with things: days and progress need a little room, whatever a player owns.</summary>
    private const int KeptForProgress = 500;

    /// <summary>Another program works with the file.</summary>
    public const int SqliteBusy = 5;

    private const int SqliteCorrupt = 11, SqliteFull = 13, SqliteNotADatabase = 26, SqliteCantWrite = 778, SqliteCantSync = 1034;

    /// <summary>All but the columns for rankings, which come from the accounts.</summary>
    private static readonly Table[] Tables =
    [
        new("accounts", "(id TEXT PRIMARY KEY, token BLOB NOT NULL, data BLOB NOT NULL)"),
        new("damaged", "(id TEXT, token BLOB, data BLOB)", IsInCopy: false),
        // These two take most of the room, and are forgotten soon anyway.
        new("battles", "(account TEXT NOT NULL, game TEXT NOT NULL, news INTEGER NOT NULL, data BLOB NOT NULL)", IsInCopy: false),
        new("recordings", "(game TEXT PRIMARY KEY, data BLOB NOT NULL)", IsInCopy: false),
        new("follows", "(follower TEXT NOT NULL, followed TEXT NOT NULL, since INTEGER NOT NULL DEFAULT 0, UNIQUE (follower, followed))"),
        new("passes", "(level INTEGER NOT NULL, account TEXT NOT NULL, seconds INTEGER NOT NULL, PRIMARY KEY (level, account))"),
        new("clans", "(id TEXT PRIMARY KEY, name TEXT NOT NULL, data BLOB NOT NULL)"),
        new("clan_members", "(player TEXT PRIMARY KEY, clan TEXT NOT NULL)"),
        new("votes", "(player TEXT NOT NULL, watched INTEGER NOT NULL, count INTEGER NOT NULL, PRIMARY KEY (player, watched)) WITHOUT ROWID"),
        new("secret", "(data BLOB NOT NULL)"),
    ];

    private readonly string _file;
    private readonly SqliteConnection _database;
    private readonly ServerOptions _options;
    private readonly Dictionary<string, Account> _loaded = [];
    private readonly HashSet<string> _unreadable = [];
    private Changes? _changes;

    /// <summary>Nobody but this server knows it.</summary>
    public byte[] Secret { get; }

    public Accounts(ServerOptions options)
    {
        _options = options;
        _file = Path.Combine(options.DataFolder, "accounts.db");
        try
        {
            Directory.CreateDirectory(options.DataFolder);
            _database = OpenOrRescue(_file);
            CompareFromNowOn();
            BringBackFromCopy();
            KeepTimeOfFollows();
            Secret = KeepSecret();
        }
        catch (Exception error) when (error is SqliteException { SqliteErrorCode: not SqliteBusy } or UnauthorizedAccessException or IOException)
        {
            throw new IOException($"The accounts can't be kept in {_file}: {error.Message}", error);
        }
    }

    /// <summary>
    /// Gets to know the record of an account. That takes half a second of work, which the first login would wait for otherwise.
    /// </summary>
    public static void WarmUp(GameTables tables)
    {
        var account = new Account { Id = Guid.NewGuid().ToString("N"), Profile = new(), Island = new() };
        new Holding(account, tables).Start(_ => { });
        Serializer.Deserialize<Account>(Serialize(account).AsSpan());
        Serializer.DeepClone(account);
    }

    /// <summary>There is no room on the disk. A user who has filled his share of it can't write, and on a network drive hears so only in the end.</summary>
    public static bool IsFull(Exception error) => error is SqliteException { SqliteExtendedErrorCode: SqliteFull or SqliteCantWrite or SqliteCantSync };

    public void Dispose()
    {
        // The next server would write the same copy.
        Task.WhenAny(_copying).Wait();
        _database.Dispose();
        LeaveEmptyLog();
    }

    public Account? Find(string id)
    {
        if (_loaded.TryGetValue(id, out var account))
        {
            return account;
        }

        try
        {
            return Query("SELECT data FROM accounts WHERE id = $id", ("$id", id)) is { } data ? Read(id, data) : null;
        }
        catch (SqliteException error) when (error.SqliteErrorCode == SqliteCorrupt)
        {
            // Others can still be read, and whoever asks for all of them gets those.
            if (_unreadable.Add(id))
            {
                _options.Log(
                    $"The account {id} can't be read, so its player can't log in before the server starts again and rescues its file: {error.Message}");
            }

            return null;
        }
    }

    /// <summary>The player whose id begins so.</summary>
    /// <param name="beginning">Hexadecimal digits.</param>
    public Account? FindByBeginning(string beginning) =>
        Query("SELECT id FROM accounts WHERE id >= $from AND id < $to", ("$from", beginning), ("$to", beginning + "g")) is string id ? Find(id) : null;

    /// <summary>Everybody who ever played here.</summary>
    public IEnumerable<Account> All() => Select("SELECT id FROM accounts", row => row.GetString(0)).Select(Find).OfType<Account>();

    /// <summary>Keeps the account of a player who is here in memory.</summary>
    public void Enter(string id)
    {
        if (Find(id) is { } account)
        {
            _loaded[id] = account;
        }
    }

    /// <summary>The player has gone; the account stays in the file.</summary>
    public void Leave(string id) => _loaded.Remove(id);

    /// <summary>
    /// From now on, changes are saved all together by <see cref="Changes.Save"/>. Without it, none of them has happened.
    /// </summary>
    public Changes Begin() => _changes = new Changes(this);

    /// <summary>An account id is shown to others; the token that came with the first login proves who logs in.</summary>
    public bool IsToken(string id, string token)
    {
        return Query("SELECT token FROM accounts WHERE id = $id", ("$id", id)) is byte[] hash
            && CryptographicOperations.FixedTimeEquals(hash, Hash(token));
    }

    /// <summary>Makes an account with all that a new player has.</summary>
    /// <param name="token">To be kept by the client. The server knows only its hash.</param>
    public Account Create(out string token)
    {
        token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));
        var account = new Account
        {
            Id = Guid.NewGuid().ToString("N"),
            CreateTime = (int)_options.Time.GetUtcNow().ToUnixTimeSeconds(),
        };
        account.Segment.iLastLoginTime = account.Changed = account.CreateTime;
        account.Segment.iGuideStep = _options.KnownGuides;
        new Holding(account, _options.Tables, account.CreateTime).Start(_options.Log);
        Write(
            "INSERT INTO accounts (id, token, data) VALUES ($id, $token, $data)",
            ("$id", account.Id), ("$token", Hash(token)), ("$data", Serialize(account)));
        return account;
    }

    /// <summary>
    /// The one way to change an account. What <paramref name="change"/> does is saved before the answer leaves, unless it
    /// returns false or throws, or the player would own more than a reply can carry: then nothing has happened.
    /// </summary>
    public bool Try(string id, Func<Holding, bool> change) => Try(id, change, MaxAssetsSize - KeptForProgress);

    private bool Try(string id, Func<Holding, bool> change, int room)
    {
        var known = Find(id) ?? throw new ArgumentException("No such account", nameof(id));
        var (account, now) = (Serializer.DeepClone(known), (int)_options.Time.GetUtcNow().ToUnixTimeSeconds());
        if (WrongClock.HasTouched(account, now))
        {
            WrongClock.Correct(account, _options.Time);
        }

        if (!change(new Holding(account, _options.Tables, now))
            || (Serialize(account.Assets).Length is var size && size > room && size > Serialize(known.Assets).Length))
        {
            return false;
        }

        account.Changed = now;
        Write("UPDATE accounts SET data = $data WHERE id = $id", ("$id", id), ("$data", Serialize(account)));
        Compare(id, Scores.All(known), Scores.All(account));
        if (_loaded.TryGetValue(id, out var before))
        {
            _changes?.Remember(id, before);
            _loaded[id] = account;
        }

        return true;
    }

    /// <summary>As <see cref="Book"/>, for changes that need nothing but the account itself.</summary>
    public void Change(string id, Action<Account> change) => Book(id, holding => change(holding.Account));

    /// <summary>
    /// As <see cref="Try(string, Func{Holding, bool})"/>, for what must go on however much the player owns: his days, his progress, and money.
    /// Things that need room of their own have no place in it.
    /// </summary>
    /// <returns>False when not even that has room: then nothing has happened.</returns>
    public bool Book(string id, Action<Holding> change) => Try(
        id,
        holding =>
        {
            change(holding);
            return true;
        },
        MaxAssetsSize);

    /// <summary>Keeps the columns for rankings the same as the account.</summary>
    private void Compare(string id, IEnumerable<Score> before, IEnumerable<Score> now)
    {
        foreach (var gone in before.Except(now))
        {
            Write(
                "DELETE FROM standings WHERE account = $id AND ranking = $ranking AND period = $period",
                ("$id", id), ("$ranking", gone.Ranking), ("$period", gone.Period));
        }

        foreach (var score in now.Except(before))
        {
            Write(
                "INSERT OR REPLACE INTO standings (account, ranking, period, value) VALUES ($id, $ranking, $period, $value)",
                ("$id", id), ("$ranking", score.Ranking), ("$period", score.Period), ("$value", score.Value));
        }
    }

    /// <summary>Accounts may be older than the columns for rankings.</summary>
    private void CompareFromNowOn()
    {
        if (Query("SELECT 1 FROM sqlite_master WHERE name = 'standings'") is not null)
        {
            return;
        }

        using var changes = Begin();
        Write("CREATE TABLE standings (account TEXT, ranking INTEGER, period INTEGER, value INTEGER, PRIMARY KEY (account, ranking, period)) WITHOUT ROWID");
        Write("CREATE INDEX standings_by_value ON standings (ranking, period, value)");
        foreach (var account in All())
        {
            Compare(account.Id, [], Scores.All(account));
        }

        changes.Save();
    }

    private void KeepTimeOfFollows()
    {
        if (Query("SELECT 1 FROM pragma_table_info('follows') WHERE name = 'since'") is null)
        {
            Write("ALTER TABLE follows ADD COLUMN since INTEGER NOT NULL DEFAULT 0");
        }
    }

    private byte[] KeepSecret()
    {
        if (Query("SELECT data FROM secret") is byte[] known)
        {
            return known;
        }

        var secret = RandomNumberGenerator.GetBytes(32);
        Write("INSERT INTO secret (data) VALUES ($data)", ("$data", secret));
        return secret;
    }

    private static SqliteConnection Open(string file)
    {
        var database = Connect(file);
        try
        {
            // Accounts are kept in memory, so a second server on the same file would undo what the first one saved.
            Execute(database, "PRAGMA locking_mode = EXCLUSIVE");
            // What was committed survives also a power cut.
            Execute(database, "PRAGMA journal_mode = WAL");
            Execute(database, "PRAGMA synchronous = FULL");
            // A damaged page may be needed only later, and would then refuse each request.
            Check(database);
            if (File.Exists(file + Earlier) && Select(database, "SELECT name FROM sqlite_master", row => row.GetString(0)) is [])
            {
                // A power cut can do that, or a lost log. Whoever wants to begin anew deletes the whole folder.
                throw new SqliteException("Nothing is left of it", SqliteCorrupt);
            }

            // In one step, as each of its own waits for the disk.
            Execute(database, "BEGIN");
            foreach (var table in Tables)
            {
                Execute(database, $"CREATE TABLE IF NOT EXISTS {table.Name} {table.Columns}");
            }

            Execute(database, "CREATE INDEX IF NOT EXISTS battles_of ON battles (account)");
            Execute(database, "CREATE INDEX IF NOT EXISTS follows_of ON follows (followed)");
            Execute(database, "CREATE INDEX IF NOT EXISTS passes_by_time ON passes (level, seconds)");
            Execute(database, "COMMIT");
            return database;
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    /// <summary>A record that can't be read would lock its player out. It is put aside, and the player goes on with that of the copy, or begins anew.</summary>
    private Account? Read(string id, object data)
    {
        if (TryDeserialize(id, data) is { } account)
        {
            return account;
        }

        var earlier = FindEarlier(id);
        _options.Log($"The account {id} is damaged, so its player {(earlier is null ? "begins anew" : "goes on as he was a while ago")}");
        Write("INSERT INTO damaged SELECT id, token, data FROM accounts WHERE id = $id", ("$id", id));
        Write("DELETE FROM standings WHERE account = $id", ("$id", id));
        if (earlier is null)
        {
            Write("DELETE FROM accounts WHERE id = $id", ("$id", id));
            return null;
        }

        GoOnFrom(earlier.Value);
        return earlier.Value.Account;
    }

    /// <returns>Null when the record is damaged, or somebody else's.</returns>
    private static Account? TryDeserialize(string id, object data)
    {
        try
        {
            return Serializer.Deserialize<Account>(((byte[])data).AsSpan()) is { } account && account.Id == id ? account : null;
        }
        catch (Exception error) when (!IsOfComputer(error))
        {
            // The serializer throws whatever the bytes lead it to.
            return null;
        }
    }

    /// <summary>There was no memory, or another thread took too long: that says nothing of what was to be read.</summary>
    public static bool IsOfComputer(Exception error) => error is OutOfMemoryException or TimeoutException;

    /// <summary>For what is kept beside the accounts. It is saved together with them.</summary>
    public void Write(string sql, params (string Name, object Value)[] values)
    {
        _changes?.BeginWriting();
        Execute(_database, sql, values);
    }

    /// <summary>A record as it is stored.</summary>
    public static byte[] Serialize<T>(T record)
    {
        using var data = new MemoryStream();
        Serializer.Serialize(data, record);
        return data.ToArray();
    }

    private static byte[] Hash(string token)
    {
        return SHA256.HashData(Encoding.UTF8.GetBytes(token));
    }

    /// <returns>How many rows it has changed.</returns>
    private static int Execute(SqliteConnection database, string sql, params (string Name, object Value)[] values)
    {
        using var command = Command(database, sql, values);
        return command.ExecuteNonQuery();
    }

    /// <summary>The first column of the first row.</summary>
    public object? Query(string sql, params (string Name, object Value)[] values)
    {
        using var command = Command(_database, sql, values);
        return command.ExecuteScalar();
    }

    /// <summary>The first column of all rows, which holds bytes.</summary>
    public List<byte[]> Rows(string sql, params (string Name, object Value)[] values) => Select(sql, row => (byte[])row[0], values);

    public List<T> Select<T>(string sql, Func<SqliteDataReader, T> read, params (string Name, object Value)[] values) => Select(_database, sql, read, values);

    private static List<T> Select<T>(SqliteConnection database, string sql, Func<SqliteDataReader, T> read, params (string Name, object Value)[] values)
    {
        var found = new List<T>();
        ForEach(database, sql, row => found.Add(read(row)), values);
        return found;
    }

    private static void ForEach(SqliteConnection database, string sql, Action<SqliteDataReader> read, params (string Name, object Value)[] values)
    {
        using var command = Command(database, sql, values);
        using var rows = command.ExecuteReader();
        while (rows.Read())
        {
            read(rows);
        }
    }

    private static SqliteCommand Command(SqliteConnection database, string sql, (string Name, object Value)[] values)
    {
        var command = database.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values)
        {
            command.Parameters.AddWithValue(name, value);
        }

        return command;
    }

    /// <param name="IsInCopy">Whether what it holds is worth a copy.</param>
    private sealed record Table(string Name, string Columns, bool IsInCopy = true)
    {
        /// <summary>Whether each row has a number by which it can be read.</summary>
        public bool HasNumbers => !Columns.EndsWith("WITHOUT ROWID", StringComparison.Ordinal);
    }

    /// <summary>The changes that belong to one request.</summary>
    public sealed class Changes(Accounts accounts) : IDisposable
    {
        private readonly Dictionary<string, Account> _before = [];
        private bool _isWriting;

        public void Save()
        {
            if (_isWriting)
            {
                Execute(accounts._database, "COMMIT");
                _isWriting = false;
            }

            _before.Clear();
        }

        /// <summary>Undoes what was not saved.</summary>
        public void Dispose()
        {
            accounts._changes = null;
            foreach (var (id, account) in _before)
            {
                accounts._loaded[id] = account;
            }

            if (!_isWriting)
            {
                return;
            }

            try
            {
                Execute(accounts._database, "ROLLBACK");
            }
            catch (SqliteException error)
            {
                // On a full disk the database has done so by itself.
                accounts._options.Log($"Nothing was left to undo: {error.Message}");
            }
        }

        internal void BeginWriting()
        {
            if (!_isWriting)
            {
                Execute(accounts._database, "BEGIN");
                _isWriting = true;
            }
        }

        internal void Remember(string id, Account before) => _before.TryAdd(id, before);
    }
}
