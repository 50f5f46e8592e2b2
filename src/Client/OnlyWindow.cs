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
    private const int Tries = 20;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(0.25);

    private readonly FileStream? _lock;
    private readonly CancellationTokenSource _closing = new();

    private OnlyWindow(FileStream? file, string name)
    {
        _lock = file;
        _ = Task.Run(() => Listen(name));
    }

    /// <summary>Told on any thread when the player has started the game once more.</summary>
    public Action? Wanted { get; set; }

    /// <summary>Null when the player's window is open already. It has come to the front then.</summary>
    /// <param name="folder">Where the player's things are kept.</param>
    public static OnlyWindow? Open(string folder)
    {
        var name = "pimm-" + Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(folder))))[..16];
        for (var i = 0; i < Tries; i++)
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
            catch (IOException)
            {
                if (Call(name))
                {
                    return null;
                }

                // It may just be closing.
            }
        }

        return null;
    }

    public void Dispose()
    {
        _closing.Cancel();
        _lock?.Dispose();
    }

    private static bool Call(string name)
    {
        if (OperatingSystem.IsWindows())
        {
            // Only the program that the player has just started may do this, unless it lets others.
            AllowSetForegroundWindow(-1);
        }

        try
        {
            using var pipe = new NamedPipeClientStream(".", name, PipeDirection.Out, PipeOptions.CurrentUserOnly);
            pipe.Connect(Patience);
            return true;
        }
        catch (Exception exception) when (exception is TimeoutException or IOException or UnauthorizedAccessException)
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
                    name, PipeDirection.In, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(_closing.Token);
                Wanted?.Invoke();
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

    [DllImport("user32")]
    private static extern int AllowSetForegroundWindow(int process);
}
