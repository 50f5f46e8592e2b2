using Pimm.Engine.Ui;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Advance;

/// <summary>A place for somebody who rises or is given up: kit element AdvancePlace. As long as it is empty, it hints at who fits.</summary>
public sealed class AdvancePlaceScript : Component
{
    public PrepareHeroItemScript? mRole;

    /// <summary>Who fits: one like the first, or any of these people with this gem.</summary>
    public PrepareHeroItemScript? mWanted;
    public SceneObject? mWantedPeople;
    public Sprite? mRace;
    public Sprite? mGem;

    public bool IsEmpty { get; private set; }

    /// <param name="role">Who is there, if anybody.</param>
    /// <param name="main">Who rises.</param>
    public void SetDisplay(AdvanceRole? role, AdvanceRole? main)
    {
        IsEmpty = role is null;
        mRole.IfExists()?.Object.Active = role is not null;
        mWanted.IfExists()?.Object.Active = role is null && main is { NeedsSameKind: true };
        mWantedPeople.IfExists()?.Active = role is null && main is { NeedsSameKind: false };
        if (role is not null && mRole.Exists())
        {
            role.ShowIn(mRole);
        }
        else if (main is not null)
        {
            if (mWanted.Exists())
            {
                main.After(main.WantedQuality - main.Quality).ShowIn(mWanted);

                // Any level will do.
                mWanted.mLevelObj.IfExists()?.Active = false;
            }

            mRace.IfExists()?.Image = GameTool.GetRaceIcon(main.People);
            mGem.IfExists()?.Image = GameTool.GetQualityGemIcon(main.WantedQuality);
        }
    }

    /// <summary>Who touches the hint means its place.</summary>
    protected override void Created() => mWanted.IfExists()?.Object.Get<HitArea>()?.Enabled = false;
}
