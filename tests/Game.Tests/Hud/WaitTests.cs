using Pimm.Game.Hud;
using Pimm.Game.Tests.Player;

namespace Pimm.Game.Tests.Hud;

public sealed class WaitTests : PlayerTest
{
    /// <summary>Quick flags are fought among friends as in championships.</summary>
    [Theory]
    [InlineData("Moss", 0, false, "CMD_CREATE_ROOM")]
    [InlineData("", 0, false, "CMD_CREATE_ROOM with anybody")]
    [InlineData("Moss", 3, false, "CMD_CHAMPIONSHIP_CLICK_ATTEND, CMD_TEAM_QUEUE")]
    [InlineData("Moss", 0, true, "CMD_QUIT_TEAMQUEUE")]
    public void Whoever_is_back_after_his_line_has_broken_asks_again_for_what_he_wanted(string friends, int group, bool hasCancelled, string asked)
    {
        Begin();
        CatchRequests();
        var wait = new SceneObject("WaitVS").Add<UIWaitVS>();
        wait.Open(0, (int)RoomGameRule.enRoomGameRule_Championship, friends, [.. Enumerable.Range(0, group).Select(_ => new FightActor())]);
        if (hasCancelled)
        {
            wait.OnCancelEvent();
        }

        Receive(new() { iCmd = GAMECMD.CMD_RS_AUTH });
        Assert.Equal(asked, HearState());

        // The hall asks where he is, too.
        Assert.Equal("", HearState());

        string HearState()
        {
            Receive(new() { iCmd = GAMECMD.CMD_QUERY_CURSTATE, scCurState = new() { iPlayerState = PlayerState.enPlayerState_Begin } });
            return string.Join(", ", Sent.Where(request => request.iCmd != GAMECMD.CMD_RESUME_CURSTATE)
                .Select(request => request.iCmd + (request.createRoom is { bWithAnybody: true } ? " with anybody" : "")));
        }
    }
}
