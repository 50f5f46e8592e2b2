using Microsoft.Data.Sqlite;

namespace Pimm.Engine.Tests.Storage;

public sealed class StorageTests : HostTest
{
    private readonly string _folder = Directory.CreateTempSubdirectory("storage").FullName;

    public StorageTests() => Folders.Data = _folder;

    public override void Dispose()
    {
        base.Dispose();
        // Windows deletes no open file.
        SqliteConnection.ClearAllPools();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void Preferences_are_there_for_the_next_game_without_any_closing()
    {
        Preferences.Set("int", -5);
        Preferences.Set("float", 0.1f);
        Preferences.Set("whole", 2f);
        Preferences.Set("digits", "007");
        Preferences.Set("../a 'key'; --", "Grüße 你好");
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");

        BeginAnew();

        Assert.Equal((-5, 0.1f, "Grüße 你好"), (Preferences.GetInt("int"), Preferences.GetFloat("float"), Preferences.GetString("../a 'key'; --")));
        Assert.Equal((2f, "007"), (Preferences.GetFloat("whole"), Preferences.GetString("digits")));
        Assert.False(Preferences.Has("gone"));
        Assert.Equal((7, "none"), (Preferences.GetInt("float", 7), Preferences.GetString("int", "none")));
        NoFaults();
    }

    /// <summary>Its log stays there.</summary>
    [Fact]
    public void Settings_that_are_copied_over_those_of_a_killed_game_take_their_place()
    {
        var other = Directory.CreateDirectory(Path.Combine(_folder, "other")).FullName;
        Preferences.Set("player", "Olga");
        Copy();
        Preferences.Set("player", "Rosie");
        Preferences.Close();
        Copy();

        Statics.Reset();
        Folders.Data = other;
        Assert.Equal("Rosie", Preferences.GetString("player"));

        void Copy()
        {
            foreach (var file in Directory.GetFiles(_folder))
            {
                File.Copy(file, Path.Combine(other, Path.GetFileName(file)), overwrite: true);
            }
        }
    }

    [Fact]
    public void A_folder_that_cant_be_written_is_one_line_in_the_log()
    {
        File.WriteAllText(Path.Combine(_folder, "file"), "");
        Folders.Data = Path.Combine(_folder, "file", "below");

        Preferences.Set("a", 1);
        Preferences.Set("b", 2);

        Assert.Equal(1, Preferences.GetInt("a"));
        Assert.Single(Faults);
    }

    [Fact]
    public void Without_room_for_a_shared_log_the_settings_are_still_there()
    {
        Preferences.Set("a", 1);
        Statics.Reset();
        SqliteConnection.ClearAllPools();
        Directory.CreateDirectory(Path.Combine(_folder, "preferences.db-shm"));

        BeginAnew();
        Assert.Equal(1, Preferences.GetInt("a"));
        Preferences.Set("a", 2);

        BeginAnew();
        Assert.Equal(2, Preferences.GetInt("a"));
        NoFaults();
    }

    [Fact]
    public void A_damaged_file_is_set_aside_and_what_is_known_goes_into_the_next_one()
    {
        var file = Path.Combine(_folder, "preferences.db");
        Damage();
        Preferences.Set("a", 1);
        Damage();
        Preferences.Set("b", 2);

        BeginAnew();
        Assert.Equal((1, 2), (Preferences.GetInt("a"), Preferences.GetInt("b")));
        Assert.True(File.Exists(file + ".damaged"));

        void Damage()
        {
            SqliteConnection.ClearAllPools();
            File.WriteAllText(file, new string('?', 5000));
        }
    }

    [Fact]
    public void Only_the_user_can_read_secrets()
    {
        Secrets.Set("token", "abc");
        Secrets.Set("other", "def");
        Secrets.Delete("other");

        BeginAnew();

        Assert.Equal(("abc", null), (Secrets.Get("token"), Secrets.Get("other")));
        Assert.All(Directory.GetFiles(_folder), file => Assert.True(
            OperatingSystem.IsWindows() || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite)));
    }

    [Fact]
    public async Task A_secret_is_kept_though_something_else_is_in_the_way_for_a_moment()
    {
        var hindrance = Directory.CreateDirectory(Path.Combine(_folder, "secrets.json"));
        var scanner = Task.Run(async () =>
        {
            while (!File.Exists($"{hindrance.FullName}.{Environment.ProcessId}"))
            {
                await Task.Delay(10);
            }

            await Task.Delay(100);
            hindrance.Delete();
        });

        Secrets.Set("token", "abc");
        await scanner;

        BeginAnew();
        Assert.Equal("abc", Secrets.Get("token"));
        NoFaults();
    }

    [Fact]
    public void No_new_secret_takes_the_place_of_others()
    {
        var file = Path.Combine(_folder, "secrets.json");
        Secrets.KeepWithData("first", "abc");

        // Somebody brings back a copy while the game runs.
        File.WriteAllText(file, """{"copied":"def"}""");
        Secrets.KeepWithData("second", "ghi");
        BeginAnew();
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            Secrets.KeepWithData("third", "jkl");
        }

        BeginAnew();
        Assert.Equal(["abc", "def", "ghi", "jkl"], new[] { "first", "copied", "second", "third" }.Select(Secrets.Get));

        var sound = File.ReadAllText(file);
        File.WriteAllText(file, "damaged");
        File.WriteAllText(Path.Combine(_folder, "secrets2.json"), "damaged, too");
        BeginAnew();
        Secrets.KeepWithData("fourth", "mno");
        File.WriteAllText(file, sound);
        BeginAnew();
        Assert.Equal(["abc", "mno"], new[] { "first", "fourth" }.Select(Secrets.Get));
    }

    [Fact]
    public void A_secret_that_found_no_room_is_written_when_it_comes_again()
    {
        var hindrances = new[] { "secrets.json", "secrets2.json" }
            .Select(file => Directory.CreateDirectory(Path.Combine(_folder, $"{file}.{Environment.ProcessId}"))).ToList();
        Secrets.KeepWithData("token", "abc");

        // The first file still can't be replaced.
        hindrances[1].Delete();
        Secrets.KeepWithData("token", "abc");
        BeginAnew();
        Assert.Equal("abc", Secrets.Get("token"));

        // Nor is one lost that follows a file that can't be read.
        File.WriteAllText(Path.Combine(_folder, "secrets2.json"), "damaged");
        var hindrance = Directory.CreateDirectory(Path.Combine(_folder, $"secrets3.json.{Environment.ProcessId}"));
        Secrets.KeepWithData("token", "def");
        hindrance.Delete();
        Secrets.KeepWithData("other", "ghi");
        BeginAnew();
        Assert.Equal(["def", "ghi"], new[] { "token", "other" }.Select(Secrets.Get));
    }

    private void BeginAnew()
    {
        Statics.Reset();
        Folders.Data = _folder;
    }
}
