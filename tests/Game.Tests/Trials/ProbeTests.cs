using Pimm.Game.Trials;

namespace Pimm.Game.Tests.Trials;

public sealed class ProbeTests : GameTest
{
    [Theory]
    [InlineData(0, "0")]
    [InlineData(-5, "-5")]
    [InlineData(int.MaxValue, "2147483647")]
    [InlineData(int.MinValue, "-2147483648")]
    public void Numbers_are_written_without_a_text_of_their_own(int number, string expected)
    {
        var text = new SpeedString(11);
        text.Append(12345);
        text.Clear();
        text.Append(number);
        Assert.Equal(expected, text.Characters.ToString());
        Assert.Equal(expected.PadRight(11), text.string_base);
    }

    [Fact]
    public void A_view_follows_its_view_model_until_it_gets_another_one_or_is_gone()
    {
        var view = new SceneObject("Form").Add<StepView>();
        var (first, second) = (new StepViewModel(), new StepViewModel());
        view.BindingContext = first;
        view.BindingContext = first;
        Assert.Single(first.mName.OnValueChanged!.GetInvocationList());
        view.BindingContext = second;
        Assert.Null(first.mName.OnValueChanged);
        view.Object.DestroyNow();
        Assert.Null(second.mName.OnValueChanged);
    }
}
