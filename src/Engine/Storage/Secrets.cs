using System.Text.Json;

namespace Pimm.Engine;

/// <summary>
/// Login tokens and the like, apart from the plain preferences: in the system's keyring, or in a file that only the
/// user can read where no keyring answers, or where they have to stay with the data.
/// </summary>
public static class Secrets
{
    private const string FileName = "secrets.json";

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    private static readonly Static<Task<Keyring?>> SystemKeyring = new(() => Task.FromResult<Keyring?>(null));

    private static readonly Static<Lazy<Dictionary<string, string>>> InFile = new(() => new Lazy<Dictionary<string, string>>(ReadFile));

    /// <summary>Null until it is open. Whoever was refused for that gets in with his next try.</summary>
    private static Keyring? Opened => SystemKeyring.Value.Wait(Patience) ? SystemKeyring.Value.Result : null;

    /// <summary>
    /// The program calls this when it starts; tests leave the user's keyring alone. On a slow computer it takes seconds to open, so that is done
    /// while the first screen comes.
    /// </summary>
    public static void UseKeyring() => SystemKeyring.Value = Task.Run(Keyring.Open);

    /// <summary>The secret of a name, or null. What the file has needs no keyring, which may be slow or locked.</summary>
    public static string? Get(string name) => InFile.Value.Value.GetValueOrDefault(name) ?? Opened?.Get(name);

    public static void Set(string name, string secret)
    {
        var inKeyring = Opened?.Set(name, secret) == true;
        ChangeFile(name, inKeyring ? null : secret);
    }

    /// <summary>
    /// Keeps a secret in the file, whatever keyring there is. What the rest of the data is worthless without has to be with them when they are
    /// taken to another computer, or when the keyring is locked.
    /// </summary>
    public static void KeepWithData(string name, string secret) => ChangeFile(name, secret);

    public static void Delete(string name)
    {
        Opened?.Delete(name);
        ChangeFile(name, null);
    }

    private static Dictionary<string, string> ReadFile()
    {
        try
        {
            var text = "{}";
            if (Folders.Data is { } folder && Path.Combine(folder, FileName) is var file && File.Exists(file))
            {
                HeldFile.Try(() => text = File.ReadAllText(file));
            }

            return JsonSerializer.Deserialize<Dictionary<string, string>>(text) ?? [];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            // The message could quote the file.
            Log.WarnOnce($"The file of secrets can't be read ({exception.GetType().Name})");
            return [];
        }
    }

    private static void ChangeFile(string name, string? secret)
    {
        var secrets = InFile.Value.Value;
        if (secret is null ? !secrets.Remove(name) : secrets.GetValueOrDefault(name) == secret)
        {
            return;
        }

        if (secret is not null)
        {
            secrets[name] = secret;
        }

        if (Folders.Data is not { } folder)
        {
            return;
        }

        try
        {
            Directory.CreateDirectory(folder);
            var file = Path.Combine(folder, FileName);
            var unfinished = $"{file}.{Environment.ProcessId}";
            var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
            if (!OperatingSystem.IsWindows())
            {
                options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
            }

            using (var stream = new FileStream(unfinished, options))
            {
                JsonSerializer.Serialize(stream, secrets);
                // A power cut mustn't leave an empty file in the old one's place: without his token, nobody gets his account back.
                stream.Flush(flushToDisk: true);
            }

            // A token that wasn't written would be lost with the end of the program, and its account with it.
            HeldFile.Try(() => File.Move(unfinished, file, overwrite: true));
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.WarnOnce($"Secrets can't be kept: {exception.Message}");
        }
    }
}
