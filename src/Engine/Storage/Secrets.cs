using System.Text.Json;

namespace Pimm.Engine;

/// <summary>
/// Login tokens and the like, apart from the plain preferences: in the system's keyring, or in a file that only the
/// user can read where no keyring answers, or where they have to stay with the data.
/// </summary>
public static class Secrets
{
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(3);

    private static readonly Static<Task<Keyring?>> SystemKeyring = new(() => Task.FromResult<Keyring?>(null));

    /// <summary>What was kept or, as null, deleted since the program began. What found no room on the disk is written with the next login.</summary>
    private static readonly Static<Dictionary<string, string?>> Changes = new(() => []);

    /// <summary>Null until it is open. Whoever was refused for that gets in with his next try.</summary>
    private static Keyring? Opened => SystemKeyring.Value.Wait(Patience) ? SystemKeyring.Value.Result : null;

    /// <summary>
    /// The program calls this when it starts; tests leave the user's keyring alone. On a slow computer it takes seconds to open, so that is done
    /// while the first screen comes.
    /// </summary>
    public static void UseKeyring() => SystemKeyring.Value = Task.Run(Keyring.Open);

    /// <summary>The secret of a name, or null. What the file has needs no keyring, which may be slow or locked.</summary>
    public static string? Get(string name) => Known().FirstOrDefault(secrets => secrets.ContainsKey(name))?[name] ?? Opened?.Get(name);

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

    /// <summary>The newest first.</summary>
    private static IEnumerable<Dictionary<string, string?>> Known()
    {
        yield return Changes.Value;
        if (Folders.Data is not { } folder)
        {
            yield break;
        }

        for (var number = Newest(folder); number > 0; number--)
        {
            if (Read(Place(folder, number)) is { } secrets)
            {
                yield return secrets;
            }
        }
    }

    /// <summary>
    /// Nearly everybody has only the first file. Nothing is written over one that can't be read, as other accounts are in there: another one follows it.
    /// </summary>
    private static string Place(string folder, int number) => Path.Combine(folder, number == 1 ? "secrets.json" : $"secrets{number}.json");

    private static int Newest(string folder)
    {
        var number = 1;
        while (File.Exists(Place(folder, number + 1)))
        {
            number++;
        }

        return number;
    }

    /// <summary>Null when it can't be read now. It may be damaged, or somebody else holds it.</summary>
    private static Dictionary<string, string?>? Read(string file)
    {
        try
        {
            var text = "{}";
            if (File.Exists(file))
            {
                HeldFile.Try(() => text = File.ReadAllText(file));
            }

            return JsonSerializer.Deserialize<Dictionary<string, string?>>(text) ?? [];
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or JsonException)
        {
            // The message could quote the file.
            Log.WarnOnce($"{file} can't be read ({exception.GetType().Name})");
            return null;
        }
    }

    private static void ChangeFile(string name, string? secret)
    {
        Changes.Value[name] = secret;
        if (Folders.Data is not { } folder)
        {
            return;
        }

        // Another window, or whoever has brought back a copy, may have changed the file since it was read last.
        var number = Newest(folder);
        var known = Read(Place(folder, number));
        var secrets = new Dictionary<string, string?>(known ?? []);
        foreach (var (changed, value) in Changes.Value)
        {
            secrets[changed] = value;
        }

        if (known is null || secrets.Except(known).Any())
        {
            // A file that can be read may still be one that can't be replaced: another one follows it, too. Nobody finds what comes after a gap.
            _ = (known is not null && Write(secrets, folder, Place(folder, number))) || Write(secrets, folder, Place(folder, number + 1));
        }
    }

    private static bool Write(Dictionary<string, string?> secrets, string folder, string file)
    {
        try
        {
            Directory.CreateDirectory(folder);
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
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.WarnOnce($"Secrets can't be kept: {exception.Message}");
            return false;
        }
    }
}
