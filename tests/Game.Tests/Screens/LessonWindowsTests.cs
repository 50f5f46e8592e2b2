using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Engine;
using Pimm.Game.Screens.Lessons;
using Pimm.Game.Tests.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Tests.Screens;

public sealed class LessonWindowsTests : ContentTest, ILocalRoom
{
    private const int FramesOfGreeting = 3 * Clock.FramesPerSecond;

    private readonly List<CSMessage> _sent = [];

    public LessonWindowsTests() => PBNetworkWrapper.FindLocalRoom = () => this;

    private static UILoginGuide? Guide => World.First<UILoginGuide>();

    void ILocalRoom.onMessage(OrvMessage pMessage) => _sent.Add((CSMessage)pMessage.pMsgDataBuff!);

    [Fact]
    public void Who_wants_to_be_shown_around_reads_on_until_the_last_page()
    {
        UILoginGuideSgl.GetInstance().Open(0);
        Guide!.OnStartGuideClick();
        Assert.True(Guide.mGameGuideObjs[0].IsShown, "The greeting hasn't been said yet.");
        Host.Frames(FramesOfGreeting);
        Guide.OnStartGuideClick();
        Assert.True(Guide.mGameGuideObjs[1].IsShown);

        Guide.OnRightBtnClick();
        Assert.False(_sent.Single().csReqIfSkip!.bSkipGuid);
        for (var page = 2; page < 7; page++)
        {
            Assert.Equal(page, Guide.mGameGuideObjs.FindIndex(shown => shown.IsShown));
            Guide.OnNextClick();
        }

        Guide.OnCoustomFightClick();
        Host.Frame();
        Assert.Null(Guide);
    }

    [Fact]
    public void Who_knows_the_game_is_left_alone()
    {
        UILoginGuideSgl.GetInstance().Open(1);
        Guide!.OnLeftBtnClick();
        Host.Frame();
        Assert.True(_sent.Single().csReqIfSkip!.bSkipGuid);
        Assert.Null(Guide);
    }
}
