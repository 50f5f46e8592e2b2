using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>Another player, as lists and boxes name him: face, name, and both tiers.</summary>
public sealed class PersonScript : Component
{
    public UITextureInfo? mHead;
    public Label? mName;
    public Sprite? mSex;
    public Sprite? mSegment;
    public Label? mSegmentName;
    public Sprite? mTeamSegment;
    public Label? mTeamSegmentName;

    public void Show(int head, string? name, enSex sex, int tier, int teamTier)
    {
        mHead.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(Math.Max(head, 1)));
        mName.IfExists()?.Text = name;
        mSex.IfExists()?.Image = sex == 0 ? "ico_nan" : "ico_nv";
        Tiers.Show(tier, mSegment, mSegmentName);
        Tiers.ShowTeam(teamTier, mTeamSegment, mTeamSegmentName);
    }
}
