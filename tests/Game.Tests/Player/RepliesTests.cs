using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Tests.Player;

public sealed class RepliesTests : PlayerTest
{
    /// <summary>A server may leave out whatever isn't required, and a refusal often has nothing but its result.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(0)]
    [InlineData(1)]
    public void No_reply_is_too_empty(int? result)
    {
        Begin();
        CatchRequests();
        var bodies = typeof(SCMessage).GetProperties().Where(member => member.PropertyType is { IsClass: true, Namespace: "Pimm.Shared.Protocol" });
        foreach (var command in Enum.GetValues<GAMECMD>())
        {
            var message = new SCMessage { iCmd = command };
            foreach (var member in result is null ? [] : bodies)
            {
                var body = Activator.CreateInstance(member.PropertyType);
                member.PropertyType.GetProperty("iResult")?.SetValue(body, result);
                member.SetValue(message, body);
            }

            Receive(message);
        }
    }

    [Fact]
    public void Tasks_that_are_done_make_the_red_dots_of_their_tabs()
    {
        Begin();
        Receive(new() { iCmd = GAMECMD.CMD_DAY_TASK_REQ, scDayTaskReq = new() { bCanFreeRefreshTask = true } });
        Assert.True(PlayerNews.Now.mfreeRefrshTask);
        Assert.Equal([(2, 0), (1, 0)], Events.Select(fired => fired.Args).OfType<EventArgs_DayTaskRedPoint>().Select(dot => ((int)dot.mTab, (int)dot.mType)));
    }
}
