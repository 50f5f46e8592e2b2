using System.Security.Cryptography;
using System.Text;
using Microsoft.Data.Sqlite;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;
using ProtoBuf;

namespace Pimm.LocalServer;

/// <summary>The accounts, in one SQLite file.</summary>
internal sealed class Accounts : IDisposable
{
    /// <summary>Replies carry all that a player owns, with room for more, in one frame.</summary>
    private const int MaxAssetsSize = Frame.MaxBodySize - 4000;

    private readonly SqliteConnection mDatabase;
    private readonly ServerOptions mOptions;
    private readonly Dictionary<string, Account> mLoaded = [];

    public Accounts(ServerOptions options)
    {
        mOptions = options;
        Directory.CreateDirectory(options.DataFolder);
        var file = new SqliteConnectionStringBuilder
        {
            DataSource = Path.Combine(options.DataFolder, "accounts.db"),
            Pooling = false,
            DefaultTimeout = 1,
        };
        mDatabase = new SqliteConnection(file.ToString());
        mDatabase.Open();
        // Accounts are kept in memory, so a second server on the same file would undo what the first one saved.
        Execute("PRAGMA locking_mode = EXCLUSIVE");
        // What was committed survives also a power cut.
        Execute("PRAGMA journal_mode = WAL");
        Execute("PRAGMA synchronous = FULL");
        Execute("CREATE TABLE IF NOT EXISTS accounts (id TEXT PRIMARY KEY, token BLOB NOT NULL, data BLOB NOT NULL)");
    }

    public void Dispose()
    {
        mDatabase.Dispose();
    }

    public Account? Find(string id)
    {
        if (!mLoaded.TryGetValue(id, out var account)
            && Query("SELECT data FROM accounts WHERE id = $id", ("$id", id)) is byte[] data)
        {
            account = Serializer.Deserialize<Account>(data.AsSpan());
            mLoaded.Add(id, account);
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
            CreateTime = (int)mOptions.Time.GetUtcNow().ToUnixTimeSeconds(),
        };
        account.Segment.iLastLoginTime = account.CreateTime;
        new Holding(account, mOptions.Tables).Start(mOptions.Log);
        Execute(
            "INSERT INTO accounts (id, token, data) VALUES ($id, $token, $data)",
            ("$id", account.Id), ("$token", Hash(token)), ("$data", Serialize(account)));
        mLoaded.Add(account.Id, account);
        return account;
    }

    /// <summary>
    /// The one way to change an account. What <paramref name="change"/> does is saved before the answer leaves, unless it
    /// returns false or throws, or the player would own more than a reply can carry: then nothing has happened.
    /// </summary>
    public bool Try(string id, Func<Holding, bool> change)
    {
        var account = Serializer.DeepClone(Find(id) ?? throw new ArgumentException("No such account", nameof(id)));
        if (!change(new Holding(account, mOptions.Tables)) || Serialize(account.Assets).Length > MaxAssetsSize)
        {
            return false;
        }
        Execute("UPDATE accounts SET data = $data WHERE id = $id", ("$id", id), ("$data", Serialize(account)));
        mLoaded[id] = account;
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

    private void Execute(string sql, params (string Name, object Value)[] values)
    {
        using var command = Command(sql, values);
        command.ExecuteNonQuery();
    }

    private object? Query(string sql, params (string Name, object Value)[] values)
    {
        using var command = Command(sql, values);
        return command.ExecuteScalar();
    }

    private SqliteCommand Command(string sql, (string Name, object Value)[] values)
    {
        var command = mDatabase.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values)
        {
            command.Parameters.AddWithValue(name, value);
        }
        return command;
    }
}
