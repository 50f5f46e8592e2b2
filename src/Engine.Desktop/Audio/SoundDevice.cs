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

    private readonly AudioStream _stream;

    private SoundDevice(AudioStream stream) => _stream = stream;

    /// <summary>Starts the system's sound device; null when there is none.</summary>
    public static SoundDevice? Open()
    {
        // A machine without a device would make the libraries print a dozen lines.
        Raylib.SetTraceLogLevel(TraceLogLevel.None);
        KeepAlsaQuiet();
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("There is no sound device: the game is silent.");
            Mixer.IsHeard = false;
            return null;
        }

        Raylib.SetAudioStreamBufferSizeDefault(SamplesAhead);
        var stream = Raylib.LoadAudioStream(AudioClip.Rate, sampleSize: 32, channels: 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.SetAudioStreamVolume(stream, 1 / LibraryGain);
        Mixer.IsHeard = true;
        Raylib.PlayAudioStream(stream);
        return new SoundDevice(stream);
    }

    public void Dispose()
    {
        Mixer.IsHeard = false;
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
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

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore()
    {
    }

    // Called by the device on a thread of its own.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* samples, uint frames) => Mixer.Fill(new Span<float>(samples, (int)frames * 2));
}
