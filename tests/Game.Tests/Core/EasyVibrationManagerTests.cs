using Pimm.Game.Audio;

namespace Pimm.Game.Tests.Core;

public sealed class EasyVibrationManagerTests : GameTest
{
    [Fact]
    public void A_device_vibrates_for_as_long_as_it_was_last_told()
    {
        var device = new Telephone();
        EasyVibrationManager.GetInstance().Vibrator = device;
        EasyVibrationManager.GetInstance().Vibrate(0.5f);
        Host.Frames(10);
        EasyVibrationManager.GetInstance().Vibrate(0.5f);
        Host.Frames(12);
        Assert.True(device.IsVibrating);
        Host.Frames(5);
        Assert.False(device.IsVibrating);
    }

    private sealed class Telephone : IVibrator
    {
        public bool IsVibrating { get; private set; }

        public void StartVibrate() => IsVibrating = true;

        public void StopVibrate() => IsVibrating = false;
    }
}
