using Pimm.Game.Screens.Advance;
using Pimm.Game.Tests.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Screens;

public sealed class CelebrationTests : ContentTest
{
    [Fact]
    public void What_has_changed_is_told_once_whatever_comes_over_the_celebration()
    {
        const int Pim = 2010, Second = Clock.FramesPerSecond;
        Pimm_RoleAdvanceShowSgl.GetInstance().Open(Pim);
        HelpInforSgl.GetInstance().Open("", "");
        Host.Frames(4 * Second);
        Assert.False(Pimm_AdvanceCompleteSgl.HasInstance());

        HelpInforSgl.PopHidden();
        Host.Frames(Second);
        Assert.Equal(enFuncName.enFuncName_Pimm_AdvanceComplete, UIRootCacheManager.GetInstance().Peek()!.mFunc);
        Assert.False(Pimm_RoleAdvanceShowSgl.HasInstance());
        Assert.Empty(Faults);
    }
}
