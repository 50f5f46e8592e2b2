using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Ui;

public sealed class MessageBoxTests : ContentTest
{
    private readonly List<enClickType> _answers = [];

    [Fact]
    public void A_box_that_is_used_again_shows_nothing_of_what_it_said_before()
    {
        Clock.Scale = 0;
        UIMessageBoxSgl.GetInstance().Open(enMessageGetMoreType.enType_Gold);
        Host.Frame();
        var box = World.First<UIMessageBoxScript>()!;
        Assert.Equal([4], ShownButtons(box));

        UIMessageBoxSgl.Hidden();
        Ask(new MessageBoxData { strCostXml = "1#1#500#1#2#20#1#3#7#1#9#8#1#10#1", mMessageBoxShowType = enMessageBoxShowType.enType_Arena });
        Host.Frames(10);
        Assert.Same(box, World.First<UIMessageBoxScript>());
        Assert.Equal([0, 2], ShownButtons(box));
        Assert.All(box.mCostArray, cost => Assert.True(cost.Active));

        UIMessageBoxSgl.GetInstance().Open(new MessageBoxData { mMessageBoxType = enMessageBoxType.enType_OK });
        Assert.All(box.mCostArray, cost => Assert.False(cost.Active));
        Press(Key.Enter);
        Host.Frames(10);
        Assert.False(box.Exists());
        Assert.Empty(Faults);
    }

    [Theory]
    [InlineData(enMessageBoxType.enType_YES_NO, true, Key.Enter, enClickType.enType_YES)]
    [InlineData(enMessageBoxType.enType_YES_NO, false, Key.Escape, enClickType.enType_NO)]
    [InlineData(enMessageBoxType.enType_YES_NO, true, Key.Space, enClickType.enType_YES)]
    [InlineData(enMessageBoxType.enType_COST_CANCEL, true, Key.Enter, enClickType.enType_YES)]
    [InlineData(enMessageBoxType.enType_OK, false, Key.Escape, enClickType.enType_YES)]
    [InlineData(enMessageBoxType.enType_CANCEL, true, Key.Enter, enClickType.enType_NO)]
    [InlineData(enMessageBoxType.enType_CANCEL, true, Key.Escape, null)]
    public void Keys_answer_like_the_buttons(enMessageBoxType type, bool canClose, Key key, enClickType? answer)
    {
        Ask(new MessageBoxData { mMessageBoxType = type, mShowClose = canClose });
        Host.Frame();
        Press(key);

        Assert.Equal(answer is { } given ? [given] : [], _answers);
        Host.Frames(10);
        Assert.Equal(answer is null, World.First<UIMessageBoxScript>() is null);
    }

    [Fact]
    public void Enter_takes_nothing_away()
    {
        Ask(new MessageBoxData { mIsLoss = true });
        Host.Frame();
        Press(Key.Enter);

        // The next question in the same box may be harmless.
        Ask(new MessageBoxData());
        Press(Key.Enter);
        Assert.Equal([enClickType.enType_NO, enClickType.enType_YES], _answers);
    }

    [Fact]
    public void A_double_click_answers_once()
    {
        UIMessageBoxSgl.GetInstance().Open(new MessageBoxData(), answer =>
        {
            _answers.Add(answer);
            UIMessageBoxSgl.PopHidden();
        });
        Host.Frame();
        Press(Key.Enter);
        Press(Key.Enter);
        Assert.Single(_answers);

        // Opened again in time, it is there for the next question.
        Ask(new MessageBoxData());
        Press(Key.Enter);
        Host.Frames(10);
        Assert.Equal(2, _answers.Count);
        Assert.Equal(1, World.First<UIMessageBoxScript>()!.Object.Get<Panel>()!.Alpha);
    }

    [Fact]
    public void Escape_asks_about_leaving_once_nothing_is_open()
    {
        LoginManager.GetInstance();
        UINormalTipsSgl.GetInstance().Open("text");
        Host.Frame();
        Press(Key.Escape);
        Assert.False(UINormalTipsSgl.HasInstance());

        Press(Key.Escape);
        Press(Key.Escape);
        Host.Frames(10);
        Assert.Null(World.First<UIMessageBoxScript>());

        Press(Key.Escape);
        Press(Key.Enter);
        Host.Frames(10);
        Assert.Equal((true, false), (World.First<UIMessageBoxScript>() is null, Device.IsQuitting));

        Press(Key.Escape);
        World.First<UIMessageBoxScript>()!.OnRightBtnEvent();
        Assert.True(Device.IsQuitting);
    }

    private static IEnumerable<int> ShownButtons(UIMessageBoxScript box) =>
        Enumerable.Range(0, box.mBtnArray.Count).Where(slot => box.mBtnArray[slot].Active);

    private void Ask(MessageBoxData data) => UIMessageBoxSgl.GetInstance().Open(data, _answers.Add);
}
