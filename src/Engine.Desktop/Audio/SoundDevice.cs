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
        Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("There is no sound device: the game is silent.");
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

    // Called by the device on a thread of its own.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* samples, uint frames) => Mixer.Fill(new Span<float>(samples, (int)frames * 2));
}
