using Pimm.Core.Net;
using Pimm.Engine.Input;
using Pimm.Game.Screens.Lessons;
using Pimm.Game.Tests.Ui;
using Pimm.Game.Ui;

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

    [Fact]
    public void A_touch_where_the_finger_points_tells_everybody_who_wanted_it()
    {
        var told = new List<string>();
        GuidPanelSgl.GetInstance().Open(new Vector2(300, 200), () => told.Add("first"));
        GuidPanelSgl.GetInstance().Open(new Vector2(500, 200), () => told.Add("second"));
        Host.Frame();
        Devices.Press(new Vector2(500, 200));
        Devices.Release(new Vector2(500, 200));
        Host.Frames(2);
        Assert.Equal(["first", "second"], told);
        Assert.Null(UIRootCacheManager.GetInstance().Peek());
    }

    [Fact]
    public void The_way_back_closes_also_what_lies_above()
    {
        UISkillGuideSgl.GetInstance().Open();
        GuidPanelSgl.GetInstance().Open(default, null);
        World.First<UISkillGuide>()!.OnClickEvent();
        Host.Frame();
        Assert.Null(UIRootCacheManager.GetInstance().Peek());
        Assert.Null(World.First<GuidPanelScript>());
        UISkillGuideSgl.GetInstance().Open();
        Assert.Equal("Controls", World.First<UISkillGuide>()!.mTitleLabel!.Text);
    }

    [Theory]
    [InlineData(RoomType.RoomType_PlayerRoom, 0, 1)]
    [InlineData(RoomType.RoomType_MatchRoom, 0, 0)]
    [InlineData(RoomType.RoomType_PlayerRoom, 1, 0)]
    public void A_lesson_begins_in_the_room_that_a_server_has_opened_for_it(RoomType type, int result, int begun)
    {
        GuideTrainSgl.GetInstance().Open();
        World.First<GuideTrainScript>()!.HandleCreateRoomEvent(new() { iRoomType = type, iResult = result });
        Assert.Equal(begun, _sent.Count(message => message.startRoom?.bGuideBattle == true));
    }
}
