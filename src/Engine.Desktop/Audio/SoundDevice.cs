using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Pimm.Engine.Desktop;

/// <summary>Lets the mixer be heard. Without a sound device the game is silent, and that is no fault.</summary>
public sealed unsafe class SoundDevice : IDisposable
{
    private const int SamplesAhead = 1024; // 21 ms: late enough not to stutter, soon enough for a shot

    // The library turns down both channels of a stream that plays in the middle.
    private const float LibraryGain = 0.6875f;

    private static readonly TimeSpan UntilNextTry = TimeSpan.FromSeconds(5);

    /// <summary>A sound server that hangs or has ended keeps whoever opens or closes the device waiting without end.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private readonly ManualResetEventSlim _isTried = new();
    private readonly ManualResetEventSlim _isOver = new();
    private readonly Thread _keeper;

    /// <summary>Starts the system's sound device, also when headphones are plugged in later.</summary>
    public SoundDevice()
    {
        _keeper = new Thread(Keep) { IsBackground = true, Name = "Sound device" };
        _keeper.Start();
        _ = _isTried.Wait(Patience);
    }

    public void Dispose()
    {
        _isOver.Set();
        _ = _keeper.Join(Patience);
        Mixer.IsHeard = false;
    }

    private void Keep()
    {
        KeepAlsaQuiet();
        AskForMoreAhead();
        while (!TryOpen())
        {
            if (!_isTried.IsSet)
            {
                Log.Info("There is no sound device: the game is silent.");
                Mixer.IsHeard = false;
                _isTried.Set();
            }

            // Linux has a sound server, whose device is there without headphones, too; and each vain try there costs memory.
            if (OperatingSystem.IsLinux() || _isOver.Wait(UntilNextTry))
            {
                return;
            }
        }

        Raylib.SetAudioStreamBufferSizeDefault(SamplesAhead);
        var stream = Raylib.LoadAudioStream(AudioClip.Rate, sampleSize: 32, channels: 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 1 / LibraryGain);
        Mixer.IsHeard = true;
        Raylib.PlayAudioStream(stream);
        _isTried.Set();
        _isOver.Wait();
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    private static bool TryOpen()
    {
        // A machine without a device would make the library print a dozen lines.
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        return Raylib.IsAudioDeviceReady();
    }

    private static void KeepAlsaQuiet()
    {
        if (OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out var library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out var setHandler))
        {
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)setHandler)(&Ignore);
        }
    }

    /// <summary>
    /// The library has 25 ms of sound wait in the sound server of Linux. Where few cores also draw, they are often busy for longer,
    /// and the sound would break off every second.
    /// </summary>
    private static void AskForMoreAhead()
    {
        if (OperatingSystem.IsLinux() && Device.HasFewCores)
        {
            _ = SetVariable("PULSE_LATENCY_MSEC", "60", replaces: 0);
        }
    }

    [DllImport("libc", EntryPoint = "setenv")]
    private static extern int SetVariable(string name, string value, int replaces);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore()
    {
    }

    // Called by the device on a thread of its own.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* samples, uint frames) => Mixer.Fill(new Span<float>(samples, (int)frames * 2));
}
