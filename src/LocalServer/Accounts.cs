using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;
using Pimm.Shared.Wire;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>The accounts, in one SQLite file.</summary>
internal sealed class Accounts : IDisposable
{
    /// <summary>Replies carry all that a player owns, with room for more, in one frame.</summary>
    private const int MaxAssetsSize = Frame.MaxBodySize - 4000;

    private const int SqliteCorrupt = 11, SqliteNotADatabase = 26;

    private readonly SqliteConnection _database;
    private readonly ServerOptions _options;
    private readonly Dictionary<string, Account> _loaded = [];

    public Accounts(ServerOptions options)
    {
        _options = options;
        Directory.CreateDirectory(options.DataFolder);
        var file = Path.Combine(options.DataFolder, "accounts.db");
        try
        {
            _database = Open(file);
        }
        catch (SqliteException error) when (error.SqliteErrorCode is SqliteCorrupt or SqliteNotADatabase)
        {
            // It would fail for ever. It is kept beside a new one.
            options.Log($"{file} is damaged, so all players begin anew: {error.Message}");
            File.Move(file, file + ".damaged", overwrite: true);
            _database = Open(file);
        }
    }

    public void Dispose()
    {
        _database.Dispose();
    }

    public Account? Find(string id)
    {
        if (!_loaded.TryGetValue(id, out var account)
            && Query("SELECT data FROM accounts WHERE id = $id", ("$id", id)) is byte[] data)
        {
            account = Serializer.Deserialize<Account>(data.AsSpan());
            _loaded.Add(id, account);
        }
        return account;
    }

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
        account.Segment.iLastLoginTime = account.CreateTime;
        new Holding(account, _options.Tables).Start(_options.Log);
        Execute(
            _database,
            "INSERT INTO accounts (id, token, data) VALUES ($id, $token, $data)",
            ("$id", account.Id), ("$token", Hash(token)), ("$data", Serialize(account)));
        _loaded.Add(account.Id, account);
        return account;
    }

    /// <summary>
    /// The one way to change an account. What <paramref name="change"/> does is saved before the answer leaves, unless it
    /// returns false or throws, or the player would own more than a reply can carry: then nothing has happened.
    /// </summary>
    public bool Try(string id, Func<Holding, bool> change)
    {
        var account = Serializer.DeepClone(Find(id) ?? throw new ArgumentException("No such account", nameof(id)));
        if (!change(new Holding(account, _options.Tables)) || Serialize(account.Assets).Length > MaxAssetsSize)
        {
            return false;
        }
        Execute(_database, "UPDATE accounts SET data = $data WHERE id = $id", ("$id", id), ("$data", Serialize(account)));
        _loaded[id] = account;
        return true;
    }

    /// <summary>The same for a change that can't be refused.</summary>
    public void Change(string id, Action<Account> change)
    {
        Try(id, holding =>
        {
            change(holding.Account);
            return true;
        });
    }

    private static SqliteConnection Open(string file)
    {
        var options = new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 1 };
        var database = new SqliteConnection(options.ToString());
        try
        {
            database.Open();
            // Accounts are kept in memory, so a second server on the same file would undo what the first one saved.
            Execute(database, "PRAGMA locking_mode = EXCLUSIVE");
            // What was committed survives also a power cut.
            Execute(database, "PRAGMA journal_mode = WAL");
            Execute(database, "PRAGMA synchronous = FULL");
            Execute(database, "CREATE TABLE IF NOT EXISTS accounts (id TEXT PRIMARY KEY, token BLOB NOT NULL, data BLOB NOT NULL)");
            return database;
        }
        catch
        {
            database.Dispose();
            throw;
        }
    }

    private static byte[] Serialize<T>(T record)
    {
        using var data = new MemoryStream();
        Serializer.Serialize(data, record);
        return data.ToArray();
    }

    private static byte[] Hash(string token)
    {
        return SHA256.HashData(Encoding.UTF8.GetBytes(token));
    }

    private static void Execute(SqliteConnection database, string sql, params (string Name, object Value)[] values)
    {
        using var command = Command(database, sql, values);
        command.ExecuteNonQuery();
    }

    private object? Query(string sql, params (string Name, object Value)[] values)
    {
        using var command = Command(_database, sql, values);
        return command.ExecuteScalar();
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
}
