using Pimm.Game.Startup;
using static Pimm.Game.Startup.AdManager;

namespace Pimm.Game.Tests.Startup;

public sealed class AdManagerTests : GameTest
{
    private readonly Adverts _adverts = new();

    [Fact]
    public void After_an_advert_there_is_a_rest()
    {
        var ads = Open();
        Assert.False(ads.IsReady());
        _adverts.Tell(AdEvent.Loaded);
        _adverts.Tell(AdEvent.Loaded);
        Assert.True(ads.IsReady(AdType.ADTYPE_REWARDVIDEO));
        Assert.False(ads.IsReady(AdType.ADTYPE_INTERSTITIAL));

        Assert.True(ads.ShowAd());
        _adverts.Tell(AdEvent.Loaded);
        Assert.False(ads.IsReady());
        Assert.False(ads.ShowAd());
        Assert.Equal((1, 1), (_adverts.Shown, _adverts.Loads));

        Host.Frames(181 * Clock.FramesPerSecond);
        Assert.True(ads.IsReady());
        Assert.Equal(2, _adverts.Loads);
    }

    [Fact]
    public void A_network_that_is_down_is_asked_less_and_less()
    {
        Open();
        var gaps = new List<int>();
        for (var i = 0; i < 7; i++)
        {
            var (loads, frames) = (_adverts.Loads, 0);
            _adverts.Tell(AdEvent.LoadFailed);
            for (; _adverts.Loads == loads; frames++)
            {
                Host.Frame();
            }

            gaps.Add((frames + 1) / Clock.FramesPerSecond);
        }

        Assert.Equal([5, 10, 20, 40, 80, 160, 180], gaps);
    }

    private AdManager Open()
    {
        var ads = AdManager.GetInstance();
        ads.Network = _adverts;
        ads.EnableAd();
        return ads;
    }

    private sealed class Adverts : IAdNetwork
    {
        public Notice<(AdEvent Event, AdType Type)> Happened { get; } = new();

        public int Loads { get; private set; }

        public int Shown { get; private set; }

        public void Load(AdType type) => Loads++;

        public bool IsLoaded(AdType type) => true;

        public void Show(AdType type) => Shown++;

        public void Tell(AdEvent news) => Happened.Tell((news, AdType.ADTYPE_REWARDVIDEO));
    }
}
