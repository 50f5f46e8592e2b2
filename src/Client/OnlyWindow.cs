using System.Diagnostics;
using System.IO.Pipes;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using Pimm.Engine;

namespace Pimm.Client;

/// <summary>
/// One window for a player: whoever starts the game twice gets the one that is open. A file is locked while it is; the
/// system unlocks it when the program ends, in whatever way.
/// </summary>
internal sealed class OnlyWindow : IDisposable
{
    /// <summary>A game that is just closing needs a moment, and so does one that loads.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(8), BetweenCalls = TimeSpan.FromSeconds(0.25);

    private const int LongestWish = 4096;

    private readonly FileStream? _lock;
    private readonly CancellationTokenSource _closing = new();

    private OnlyWindow(FileStream? file, string name)
    {
        _lock = file;
        _ = Task.Run(() => Listen(name));
    }

    /// <summary>Told on any thread when the player has started the game once more, and with what. Ends when the window is in front.</summary>
    public Func<string, Task>? Wanted { get; set; }

    /// <summary>
    /// Null when the player's window is open already. It has come to the front then. Throws <see cref="IOException"/> when it hangs: a
    /// second game would write over what the first one keeps.
    /// </summary>
    /// <param name="folder">Where the player's things are kept.</param>
    /// <param name="wish">One line for the open window.</param>
    public static OnlyWindow? Open(string folder, string wish = "")
    {
        // Whoever else logs in to this computer may have a folder of the same path, and what a killed game has left is in his way.
        var player = $"{Environment.UserName}:{Path.GetFullPath(folder)}";
        var name = "pimm-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(player)))[..16];
        var watch = Stopwatch.StartNew();
        while (true)
        {
            try
            {
                Directory.CreateDirectory(folder);
                return new OnlyWindow(new FileStream(Path.Combine(folder, "window.lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None), name);
            }
            catch (UnauthorizedAccessException)
            {
                // Nothing can be kept there, so two windows can't disturb each other.
                return new OnlyWindow(null, name);
            }
            catch (IOException) when (Directory.Exists(folder))
            {
                if (Call(name, wish, Patience - watch.Elapsed))
                {
                    return null;
                }

                if (watch.Elapsed > Patience)
                {
                    throw new IOException("The game is open already, but it doesn't answer. End it, then start it again.");
                }
            }
        }
    }

    /// <summary>As <see cref="Game.Startup.LoginManager.Follow"/> takes it.</summary>
    public static string WishFor(string? room, Uri? server) => room is null ? "" : $"{room} {server?.AbsoluteUri}";

    public void Dispose()
    {
        _closing.Cancel();
        _lock?.Dispose();
    }

    /// <returns>Whether the window has come to the front.</returns>
    private static bool Call(string name, string wish, TimeSpan patience)
    {
        if (OperatingSystem.IsWindows())
        {
            // Only the program that the player has just started may do this, unless it lets others.
            AllowSetForegroundWindow(-1);
        }

        try
        {
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.InOut, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            pipe.Connect(BetweenCalls);
            using var limit = new CancellationTokenSource(patience > TimeSpan.Zero ? patience : TimeSpan.Zero);
            pipe.Write(Encoding.UTF8.GetBytes(wish + '\n'));
            return pipe.ReadAsync(new byte[1], limit.Token).AsTask().GetAwaiter().GetResult() > 0;
        }
        catch (Exception exception) when (exception is TimeoutException or OperationCanceledException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private async Task Listen(string name)
    {
        try
        {
            while (true)
            {
                await using var pipe = new NamedPipeServerStream(
                    name, PipeDirection.InOut, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(_closing.Token);
                if (await Hear(pipe) is { } wish)
                {
                    await (Wanted?.Invoke(wish) ?? Task.CompletedTask).WaitAsync(_closing.Token);
                    Answer(pipe);
                }
            }
        }
        catch (OperationCanceledException)
        {
            // The window closes.
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A second start of the game can't bring this window to the front: {exception.Message}");
        }
    }

    /// <returns>Null from whoever says nothing, or no end.</returns>
    private async Task<string?> Hear(NamedPipeServerStream pipe)
    {
        using var limit = CancellationTokenSource.CreateLinkedTokenSource(_closing.Token);
        limit.CancelAfter(Patience);
        var (said, length) = (new byte[LongestWish], 0);
        try
        {
            while (length < said.Length && await pipe.ReadAsync(said.AsMemory(length), limit.Token) is > 0 and var count)
            {
                length += count;
                if (said[length - 1] == '\n')
                {
                    return Encoding.UTF8.GetString(said, 0, length - 1);
                }
            }
        }
        catch (Exception exception) when (exception is IOException || (exception is OperationCanceledException && !_closing.IsCancellationRequested))
        {
            // He has gone, or hangs.
        }

        return null;
    }

    private static void Answer(NamedPipeServerStream pipe)
    {
        try
        {
            pipe.WriteByte(1);
            if (OperatingSystem.IsWindows())
            {
                // What isn't read yet would go with the pipe.
                pipe.WaitForPipeDrain();
            }
        }
        catch (IOException)
        {
            // Whoever has asked waits no longer.
        }
    }

    [DllImport("user32")]
    private static extern int AllowSetForegroundWindow(int process);
}
