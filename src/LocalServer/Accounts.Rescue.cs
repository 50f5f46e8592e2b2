using Microsoft.Data.Sqlite;

namespace Pimm.LocalServer;

/// <summary>A copy beside the file, and how the accounts get over damage to it.</summary>
internal sealed partial class Accounts
{
    /// <summary>Behind the name of a file's log.</summary>
    private const string NewestChanges = "-wal";

    /// <summary>Behind the name of the file's copy.</summary>
    private const string Earlier = ".earlier";

    private const string PutBack = "INSERT OR REPLACE INTO accounts (id, token, data) VALUES ($id, $token, $data)";

    private Task _copying = Task.CompletedTask;

    /// <summary>
    /// Keeps a copy of what there is now, for whoever can't be read any more one day. Requests wait only while it is made in memory.
    /// </summary>
    /// <returns>Ends when it is written.</returns>
    public Task KeepCopy()
    {
        if (_copying.IsCompleted)
        {
            var copy = Connect(":memory:");
            try
            {
                CopyTo(copy);
                _copying = Task.Run(() => Keep(copy));
            }
            catch (SqliteException error)
            {
                copy.Dispose();
                LogOldCopy(error);
            }
        }

        return _copying;
    }

    /// <summary>
    /// A log stays where a game was killed, or open when the computer was switched off. It would change whatever accounts somebody copies there from
    /// another computer, so they bring one along that takes its place.
    /// </summary>
    private void LeaveEmptyLog()
    {
        try
        {
            // The next server may be using it already.
            new FileStream(_file + NewestChanges, FileMode.OpenOrCreate, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete).Dispose();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _options.Log($"The accounts can't be copied over others: {error.Message}");
        }
    }

    private void CopyTo(SqliteConnection copy)
    {
        Execute(_database, "ATTACH ':memory:' AS copy");
        try
        {
            foreach (var table in Tables.Where(table => table.IsInCopy))
            {
                Execute(_database, $"CREATE TABLE copy.{table.Name} {table.Columns}");
                Execute(_database, $"INSERT INTO copy.{table.Name} SELECT * FROM main.{table.Name}");
            }

            // Requests need this connection while the disk is written to.
            _database.BackupDatabase(copy, "main", "copy");
        }
        finally
        {
            Execute(_database, "DETACH copy");
        }
    }

    /// <summary>Puts a copy into the place of the last one, once it is whole.</summary>
    private void Keep(SqliteConnection copy)
    {
        var unfinished = _file + ".unfinished";
        try
        {
            using (copy)
            {
                // Damaged records keep what the last copy has of them.
                foreach (var id in Select(
                    copy, "SELECT id, data FROM accounts", row => TryDeserialize(row.GetString(0), row[1]) is null ? row.GetString(0) : null).OfType<string>())
                {
                    if (FindEarlier(id) is { } earlier)
                    {
                        Execute(copy, PutBack, ValuesOf(earlier));
                    }
                }

                using var file = Connect(unfinished);
                copy.BackupDatabase(file);
            }

            HeldFile.Try(() => File.Move(unfinished, _file + Earlier, overwrite: true));
        }
        catch (Exception error) when (error is SqliteException or IOException or UnauthorizedAccessException)
        {
            LogOldCopy(error);
        }
        finally
        {
            File.Delete(unfinished);
        }
    }

    private void LogOldCopy(Exception error) => _options.Log($"The last copy of the accounts stays, as there can't be another one: {error.Message}");

    /// <summary>The player as he is in the copy, with what proves that it is he: both are damaged together.</summary>
    private (Account Account, byte[] Token)? FindEarlier(string id) => SelectEarlier(
        "SELECT data, token FROM accounts WHERE id = $id",
        row => TryDeserialize(id, row[0]) is { } account && row[1] is byte[] token ? (account, token) : default((Account, byte[])?),
        ("$id", id)).FirstOrDefault();

    /// <returns>Nothing when there is no copy, or when it is damaged, too.</returns>
    private List<T> SelectEarlier<T>(string sql, Func<SqliteDataReader, T> read, params (string Name, object Value)[] values)
    {
        if (!File.Exists(_file + Earlier))
        {
            return [];
        }

        try
        {
            using var copy = Connect(_file + Earlier);
            return Select(copy, sql, read, values);
        }
        catch (SqliteException)
        {
            return [];
        }
    }

    /// <summary>The player goes on as he was in the copy.</summary>
    private void GoOnFrom((Account Account, byte[] Token) earlier)
    {
        Write(PutBack, ValuesOf(earlier));
        Compare(earlier.Account.Id, [], Scores.All(earlier.Account));
    }

    private static (string Name, object Value)[] ValuesOf((Account Account, byte[] Token) earlier) =>
        [("$id", earlier.Account.Id), ("$token", earlier.Token), ("$data", Serialize(earlier.Account))];

    /// <summary>
    /// A log is read only up to where it is damaged, so the file lacks whoever came later, and looks whole. Players never go, so they go on as in
    /// the copy.
    /// </summary>
    private void BringBackFromCopy()
    {
        const string Ids = "SELECT id FROM accounts";
        using var changes = Begin();
        foreach (var id in SelectEarlier(Ids, row => row[0]).Except(Select(Ids, row => row[0])).OfType<string>())
        {
            if (FindEarlier(id) is { } earlier)
            {
                _options.Log($"The account {id} was missing, so its player goes on as he was a while ago");
                GoOnFrom(earlier);
            }
        }

        changes.Save();
    }

    /// <param name="earlier">The copy, when nobody else rescues the file.</param>
    private SqliteConnection OpenOrRescue(string file, SqliteConnection? earlier = null)
    {
        try
        {
            return Open(file);
        }
        catch (SqliteException error) when (IsDamage(error))
        {
            if (earlier is null)
            {
                // Of two windows that start at once, the second one waits here, and then finds the file in use.
                using var copy = Connect(file + Earlier);
                Reserve(copy);
                return OpenOrRescue(file, copy);
            }

            // It would fail for ever. Nothing of it is moved before all that can be read lies in a new file, as the disk may be full.
            _options.Log($"{file} is damaged, so players who can't be read any more go on as they were a while ago, or begin anew: {error.Message}");
            var (rescued, kept) = (file + ".rescued", file + ".damaged");
            File.Delete(rescued);
            File.Delete(rescued + NewestChanges);
            using (var anew = Open(rescued))
            {
                Rescue(file, earlier, anew);
            }

            File.Delete(kept + NewestChanges);
            if (File.Exists(file + NewestChanges))
            {
                // They must not meet another database.
                HeldFile.Try(() => File.Move(file + NewestChanges, kept + NewestChanges));
            }

            HeldFile.Try(() => File.Replace(rescued, file, kept));
            return Open(file);
        }
    }

    private static void Reserve(SqliteConnection copy)
    {
        try
        {
            Execute(copy, "PRAGMA writable_schema = ON");
            Execute(copy, "BEGIN EXCLUSIVE");
        }
        catch (SqliteException error) when (IsDamage(error))
        {
            // Nothing will be found in it.
        }
    }

    private static void Rescue(string damaged, SqliteConnection earlier, SqliteConnection anew)
    {
        using var old = Connect(damaged);
        Execute(old, "PRAGMA locking_mode = EXCLUSIVE");
        // Otherwise nothing can be read of a file that was cut short.
        Execute(old, "PRAGMA writable_schema = ON");
        Execute(anew, "BEGIN");
        var isWhole = Tables.ToDictionary(table => table.Name, table => TryCopy(old, anew, table));
        // Players never go, whereas other things that only the copy has may have gone on purpose.
        foreach (var table in Tables.Where(table => !isWhole[table.Name] || table.Name == "accounts"))
        {
            TryCopy(earlier, anew, table);
        }

        if (!isWhole["clan_members"])
        {
            // Otherwise clans would forget those who have no row there any more.
            foreach (var (clan, players) in Select(anew, "SELECT id, data FROM clans", row => (row.GetString(0), Clan.MembersIn(row[1]))))
            {
                players.ForEach(player =>
                    Execute(anew, "INSERT OR IGNORE INTO clan_members (player, clan) VALUES ($player, $clan)", ("$player", player), ("$clan", clan)));
            }
        }

        Execute(anew, "COMMIT");
        // Closing would hide that there is no room for it, and leave all rows in a log that stays behind.
        Execute(anew, "PRAGMA wal_checkpoint(TRUNCATE)");
    }

    /// <summary>
    /// Copies all rows of a table that can still be read and aren't there yet. A damaged page ends each search that comes to it, so the table is
    /// read from both ends, and each row by itself: most pages hold a part of one account.
    /// </summary>
    /// <returns>Whether that was the whole table.</returns>
    private static bool TryCopy(SqliteConnection old, SqliteConnection anew, Table table)
    {
        var isWhole = true;
        if (!table.HasNumbers)
        {
            TryForEach($"SELECT * FROM {table.Name}", Copy);
            return isWhole;
        }

        var numbers = new SortedSet<long>();
        TryForEach($"SELECT rowid FROM {table.Name} NOT INDEXED ORDER BY rowid", row => numbers.Add(row.GetInt64(0)));
        TryForEach($"SELECT rowid FROM {table.Name} NOT INDEXED ORDER BY rowid DESC", row => numbers.Add(row.GetInt64(0)));
        foreach (var number in numbers)
        {
            TryForEach($"SELECT * FROM {table.Name} WHERE rowid = {number}", Copy);
        }

        return isWhole;

        void Copy(SqliteDataReader row)
        {
            var columns = Enumerable.Range(0, row.FieldCount).Select(row.GetName).ToList();
            var copied = Execute(
                anew,
                $"INSERT OR IGNORE INTO {table.Name} ({string.Join(", ", columns)}) VALUES ({string.Join(", ", columns.Select(column => $"${column}"))})",
                [.. columns.Select((column, place) => ($"${column}", row[place]))]);

            // Of a page that was damaged behind its beginning, rows are left that hold nothing.
            isWhole &= copied > 0;
        }

        void TryForEach(string sql, Action<SqliteDataReader> read)
        {
            try
            {
                ForEach(old, sql, read);
            }
            catch (SqliteException error) when (!IsFull(error))
            {
                // What comes behind can't be read, or the file is older than the table.
                isWhole = false;
            }
        }
    }

    /// <exception cref="SqliteException">A page is damaged.</exception>
    private static void Check(SqliteConnection database)
    {
        if (Select(database, "PRAGMA integrity_check(1)", row => row.GetString(0)) is [not "ok" and var fault, ..])
        {
            throw new SqliteException(fault, SqliteCorrupt);
        }

        // The check takes what is missing of the last page for zeros, but its player can't be read then.
        if (new FileInfo(database.DataSource).Length % Select(database, "PRAGMA page_size", row => row.GetInt64(0))[0] > 0)
        {
            throw new SqliteException("Its last page was cut short", SqliteCorrupt);
        }
    }

    private static bool IsDamage(SqliteException error) => error.SqliteErrorCode is SqliteCorrupt or SqliteNotADatabase;

    private static SqliteConnection Connect(string file)
    {
        var database = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false, DefaultTimeout = 1 }.ToString());
        database.Open();
        return database;
    }
}
