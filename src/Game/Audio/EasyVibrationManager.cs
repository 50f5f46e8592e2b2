using Pimm.Core;

namespace Pimm.Game.Audio;

/// <summary>Lets the player's device vibrate, where it can.</summary>
public sealed class EasyVibrationManager : ZqSingleton<EasyVibrationManager>
{
    /// <summary>What vibrates; computers have none.</summary>
    [NotAValue]
    public IVibrator? Vibrator { get; set; }

    public void StartVibrate() => Vibrator?.StartVibrate();

    public void StopVibrate() => Vibrator?.StopVibrate();

    /// <summary>Vibrates for some seconds from now on, also while the game rests.</summary>
    public void Vibrate(float duration)
    {
        StopVibrate();
        StartVibrate();
        Cancel(StopVibrate);
        After(duration, StopVibrate, realTime: true);
    }
}

public interface IVibrator
{
    void StartVibrate();

    void StopVibrate();
}
