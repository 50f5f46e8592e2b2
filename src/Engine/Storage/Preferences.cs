using System.Collections.Concurrent;
using Microsoft.Data.Sqlite;

namespace Pimm.Engine;

/// <summary>
/// Small values that outlive the program: whole numbers, real numbers and texts by key. Each is written at once, in a
/// way that survives the end of the program at any moment. Without a data folder they last as long as the game.
/// </summary>
public static class Preferences
{
    private const string FileName = "preferences.db";

    private static readonly Static<Lazy<Store>> Current = new(() => new Lazy<Store>(() => new Store(Folders.Data)));

    /// <summary>The value, or <paramref name="fallback"/> when there is none or one of another kind.</summary>
    public static int GetInt(string key, int fallback = 0) => Get(key) is long value ? (int)value : fallback;

    /// <inheritdoc cref="GetInt"/>
    public static float GetFloat(string key, float fallback = 0) => Get(key) is double value ? (float)value : fallback;

    /// <inheritdoc cref="GetInt"/>
    public static string GetString(string key, string fallback = "") => Get(key) as string ?? fallback;

    public static void Set(string key, int value) => Current.Value.Value.Set(key, (long)value);

    /// <summary>What is no number counts as 0.</summary>
    public static void Set(string key, float value) => Current.Value.Value.Set(key, float.IsNaN(value) ? 0 : (double)value);

    public static void Set(string key, string? value) => Current.Value.Value.Set(key, value ?? "");

    public static bool Has(string key) => Get(key) is not null;

    public static void Delete(string key) => Current.Value.Value.Set(key, null);

    /// <summary>
    /// Leaves an empty log beside the file at the end of the program. Whoever copies the folder over that of another computer would otherwise get
    /// the settings, and the player, of a game that was killed there.
    /// </summary>
    public static void Close() => Current.Value.Value.Close();

    /// <summary>The keys that begin with something, in no order.</summary>
    public static List<string> FindKeys(string beginning) =>
        [.. Current.Value.Value.Values.Keys.Where(key => key.StartsWith(beginning, StringComparison.Ordinal))];

    private static object? Get(string key) => Current.Value.Value.Values.GetValueOrDefault(key);

    private sealed class Store
    {
        private const int ReadOnly = 8;
        private const int CantWrite = 10;
        private const int Corrupt = 11;
        private const int Full = 13;
        private const int CantOpen = 14;
        private const int NotADatabase = 26;

        // Without STRICT the text 007 would become the number 7.
        private const string Create = "CREATE TABLE IF NOT EXISTS preference (key TEXT PRIMARY KEY, value ANY) STRICT;";

        private readonly string? _file;

        /// <summary>Nobody else can use the file meanwhile, so less has to be written.</summary>
        private bool _isAlone;

        public Store(string? folder)
        {
            if (folder is null)
            {
                return;
            }

            _file = Path.Combine(folder, FileName);
            Try(Load);
        }

        public ConcurrentDictionary<string, object> Values { get; } = new();

        public void Set(string key, object? value)
        {
            if (value is null ? !Values.TryRemove(key, out _) : Equals(Values.GetValueOrDefault(key), value))
            {
                return;
            }

            if (value is not null)
            {
                Values[key] = value;
            }

            Write(key, value);
        }

        public void Close()
        {
            if (_file is null)
            {
                return;
            }

            SqliteConnection.ClearAllPools();
            try
            {
                File.Open(_file + "-wal", FileMode.OpenOrCreate).Dispose();
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                WarnOf(exception);
            }
        }

        private void Write(string key, object? value) => Try(connection =>
        {
            using var command = connection.CreateCommand();
            // The end of the program can't undo this. A power cut may lose the last moment, but never the file.
            command.CommandText = "PRAGMA synchronous = NORMAL; " + (value is null
                ? "DELETE FROM preference WHERE key = $key"
                : "INSERT OR REPLACE INTO preference VALUES ($key, $value)");
            command.Parameters.AddWithValue("$key", key);
            command.Parameters.AddWithValue("$value", value ?? DBNull.Value);
            command.ExecuteNonQuery();
        });

        private void Load(SqliteConnection connection)
        {
            using var command = connection.CreateCommand();
            command.CommandText = _isAlone ? Create : "PRAGMA journal_mode = WAL;" + Create;
            command.ExecuteNonQuery();
            command.CommandText = "SELECT strict FROM pragma_table_list('preference')";
            if (command.ExecuteScalar() is 0L)
            {
                // A file of an earlier version.
                command.CommandText = "BEGIN; ALTER TABLE preference RENAME TO earlier; "
                    + $"{Create} INSERT INTO preference SELECT * FROM earlier; DROP TABLE earlier; COMMIT";
                command.ExecuteNonQuery();
            }

            command.CommandText = "SELECT key, value FROM preference";
            using var rows = command.ExecuteReader();
            while (rows.Read())
            {
                Values[rows.GetString(0)] = rows.GetValue(1);
            }
        }

        private SqliteConnection Open(string file)
        {
            var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = !_isAlone }.ToString());
            connection.Open();
            if (_isAlone)
            {
                using var command = connection.CreateCommand();
                command.CommandText = "PRAGMA locking_mode = EXCLUSIVE";
                command.ExecuteNonQuery();
            }

            return connection;
        }

        private void Try(Action<SqliteConnection> work)
        {
            if (_file is null)
            {
                return;
            }

            try
            {
                Directory.CreateDirectory(Path.GetDirectoryName(_file)!);
                using var connection = Open(_file);
                work(connection);
            }
            catch (SqliteException exception) when (!_isAlone && exception.SqliteErrorCode is ReadOnly or CantWrite or Full or CantOpen)
            {
                // On a full disk there is no room for the files that several programs share. What is kept can still be read.
                _isAlone = true;
                SqliteConnection.ClearAllPools();
                Try(work);
            }
            catch (SqliteException exception) when (exception.SqliteErrorCode is Corrupt or NotADatabase)
            {
                Replace(_file, exception);
            }
            catch (Exception exception) when (exception is SqliteException or IOException or UnauthorizedAccessException)
            {
                WarnOf(exception);
            }
        }

        /// <summary>A damaged file would fail for ever. It is kept beside a new one, which gets all that is known.</summary>
        private void Replace(string file, SqliteException damage)
        {
            Log.Error($"{file} is damaged, so what can't be read of the settings begins anew: {damage.Message}");
            SqliteConnection.ClearAllPools();
            try
            {
                File.Move(file, file + ".damaged", overwrite: true);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                WarnOf(exception);
                return;
            }

            var known = Values.ToArray();
            Try(Load);
            Array.ForEach(known, setting => Write(setting.Key, setting.Value));
        }

        private void WarnOf(Exception exception) => Log.WarnOnce($"Settings can't be kept in {_file}: {exception.Message}");
    }
}
