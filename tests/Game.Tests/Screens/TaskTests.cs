using Pimm.Engine;
using Pimm.Game.Player;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Screens;

/// <summary>What there is to do and to get every day.</summary>
public sealed class TaskTests : JourneyTest
{
    private static PlayInfoData Profile => GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;

    [Fact]
    public void At_midnight_all_is_new_without_a_restart()
    {
        StartServer(options => options with { Time = new Evening() });
        Launch.Account = "Rusty";
        StartGame();
        Play("""
            expect NickName "Rusty"
            wait no NetTips
            """);
        var gift = Profile.mEveryDayGiftShop[0].iProductID;
        GameManager.GetInstance().GetActor()!.GetSubSystem<ShopSystem>()!.SendBuyShopItemRequest(gift, 0, 0, "");
        Until(() => Profile.mShopItemList.Exists(item => item.iProductID == gift));
        Until(() => Clock.RealNow > Evening.Left + 5);
        Assert.DoesNotContain(Profile.mShopItemList, item => item.iProductID == gift);
    }

    /// <summary>Counts the seconds of the game, and midnight is near.</summary>
    private sealed class Evening : TimeProvider
    {
        public const int Left = 60;

        private readonly DateTimeOffset _start = new DateTimeOffset(DateTime.UtcNow.Date, TimeSpan.Zero).AddDays(1).AddSeconds(-Left);

        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => _start.AddSeconds(Clock.RealNow);
    }
}
