using Pimm.Core.Events;
using Pimm.Core.Net;

namespace Pimm.Game.Tests.Core;

public sealed class GlobalEventManagerTests : GameTest
{
    private const GlobalEventDef Event = GlobalEventDef.EVENT_UI_CHAT_ADD;

    private readonly List<string> _calls = [];

    [Fact]
    public void Subscribers_are_called_in_the_order_of_their_last_subscription()
    {
        var bus = GlobalEventManager.GetInstance();
        bus.SubscribeEvent(Event, A).SubscribeEvent(Event, B).SubscribeEvent(Event, LeavesAndInvites).SubscribeEvent(Event, A);
        bus.SetEvent(Event, "1");
        bus.SetEvent(Event, "2");
        Assert.Equal(["B1", "L1", "A1", "B2", "A2", "N2"], _calls);

        bus.UnSubscribeEvent(Event, A).UnSubscribeEvent(Event, B).UnSubscribeEvent(Event, N).UnSubscribeEvent(Event, null);
        bus.SetEvent(Event, "3");
        Assert.Equal(6, _calls.Count);
    }

    [Fact]
    public void A_failing_subscriber_ends_the_firing_but_no_announcement()
    {
        var bus = GlobalEventManager.GetInstance();
        bus.SubscribeEvent(Event, (_, _) => throw new InvalidOperationException()).SubscribeEvent(Event, A);
        Assert.Throws<InvalidOperationException>(() => bus.SetEvent(Event));
        Assert.Empty(_calls);
        bus.Announce(Event, "1");
        Assert.Equal(["A1"], _calls);
        Assert.Throws<IndexOutOfRangeException>(() => bus.SetEvent(297));
        Assert.Throws<IndexOutOfRangeException>(() => bus.SubscribeEvent(-1, A));
    }

    [Fact]
    public void Who_is_gone_hears_nothing_more()
    {
        var lamp = new SceneObject("lamp").Add<Lamp>();
        lamp.Listen(Event, A);
        lamp.Listen(message => _calls.Add($"{message.iCmd}"));
        GlobalEventManager.GetInstance().SetEvent(Event, 1);
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_PING });
        lamp.Destroy();
        GlobalEventManager.GetInstance().SetEvent(Event, 2);
        PBNetworkWrapper.OnRecvLocalPackage(new() { iCmd = GAMECMD.CMD_PING });
        Assert.Equal(["A1", "CMD_PING"], _calls);
    }

    private void A(int id, object? args) => _calls.Add($"A{args}");

    private void B(int id, object? args) => _calls.Add($"B{args}");

    private void N(int id, object? args) => _calls.Add($"N{args}");

    private void LeavesAndInvites(int id, object? args)
    {
        _calls.Add($"L{args}");
        GlobalEventManager.GetInstance().UnSubscribeEvent(Event, LeavesAndInvites).SubscribeEvent(Event, N);
    }

    public sealed class Lamp : Component;
}
