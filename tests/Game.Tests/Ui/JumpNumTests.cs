using Pimm.Game.Ui;
using static Pimm.Game.Ui.JumpNumType;

namespace Pimm.Game.Tests.Ui;

public sealed class JumpNumTests : ContentTest
{
    [Fact]
    public void Numbers_are_used_again_and_look_like_new()
    {
        Throw(JumpNumType_Kill, "12", seconds: 2);
        Throw(JumpNumType_Kock, "1840");
        Host.Frame();
        Assert.Equal(["", "-1,840"], Numbers().Select(number => number.mLabelNum!.Text));

        Host.Frames(3 * Clock.FramesPerSecond);
        Assert.All(Numbers(), number => Assert.False(number.Object.Active));

        // The first one flew for two seconds and showed a picture.
        Throw(JumpNumType_HP_Damage_Treatment, "52");
        var again = Assert.Single(Numbers(), number => number.Object.Active);
        Assert.Equal(("+52", false, false), (again.mLabelNum!.Text, again.mSpriteKill!.Object.Active, again.mSpriteCrit!.Object.Active));
        Host.Frames(Clock.FramesPerSecond);
        Assert.False(again.Object.Active);
        Assert.Equal(2, Numbers().Count);
    }

    [Fact]
    public void What_a_tank_does_to_itself_is_not_told()
    {
        Throw(JumpNumType_Demage_Self, "5");
        Assert.DoesNotContain(Numbers(), number => number.Object.Active);
    }

    [Theory]
    [InlineData("+50")]
    [InlineData("+1,200")]
    public void A_gain_keeps_its_sign(string text)
    {
        Throw(JumpNumType_Up, text);
        Assert.Equal(text, Assert.Single(Numbers()).mLabelNum!.Text);
    }

    private static void Throw(JumpNumType type, string text, float seconds = 0) =>
        JumpNumManager.GetInstance().PlayJumpNum(new JumpNumData(type, text, default, 0, seconds));

    private List<DraskBattleDemageNumScript> Numbers() => Root.GetAllBelow<DraskBattleDemageNumScript>(hidden: true);
}
