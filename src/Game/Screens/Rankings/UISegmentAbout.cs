using Pimm.Game.Screens.Lessons;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Rankings;

/// <summary>The rules of the tiers of single players. The template has all its texts.</summary>
public sealed class UISegmentAbout : Component
{
    public void OnBackEvnet() => UISegmentSgl.PopHidden();
}

[Screen("UI/JunxianDes", enFuncName.enFuncName_Segment, hidesBottom: true)]
public sealed class UISegmentSgl : ScreenSgl<UISegmentSgl, UISegmentAbout>
{
    public void Open()
    {
        UILoginGuideSgl.Hidden();
        Show();
    }
}

/// <summary>The rules of the tiers of teams, with a guide to their battles.</summary>
public sealed class UITeamSegmentAbout : Component
{
    public void OnTeamGuideClick() => UITeamGuideSgl.GetInstance().Open();

    public void OnBackEvnet() => UITeamSegmentSgl.PopHidden();
}

[Screen("UI/DuanweiDes", enFuncName.enFuncName_TeamSegment, hidesBottom: true)]
public sealed class UITeamSegmentSgl : ScreenSgl<UITeamSegmentSgl, UITeamSegmentAbout>
{
    public void Open()
    {
        UILoginGuideSgl.Hidden();
        Show();
    }
}
