using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;

namespace Pimm.Game.Base;

/// <summary>The sign over an area that is still closed: how far the player has to come, or that it can be opened now.</summary>
public sealed class AreaProgress : Component
{
    private const int OpenText = 102, WinUpToText = 103;

    /// <summary>Guides that have the player touch other things on the island.</summary>
    private static readonly enGuide[] Lessons =
    [
        enGuide.GuideComposeHero, enGuide.GuideComposeSpringWater, enGuide.GuideTreatmentLand1,
        enGuide.GuideComposeHero2, enGuide.GuideResourcesCollect, enGuide.GuideComposeHero3,
    ];

    public Label? mText;
    public SceneObject? mLockObj;
    public SceneObject? mUnLockObj;

    /// <summary>In place of the lock where the next fight opens the area.</summary>
    public SceneObject? mStartLockObj;

    /// <summary>The words, which only some signs have.</summary>
    public SceneObject? mProgressObj;

    public ProgressBar? mSliderCur;
    public Label? mTextProgressCur;

    /// <summary>The area can be opened now.</summary>
    [NotAValue]
    public bool bGet { get; private set; }

    /// <summary>It is the next one that the player can reach.</summary>
    [NotAValue]
    public bool bFightingLV { get; private set; }

    /// <summary>The level that opens it.</summary>
    [NotAValue]
    public int m_UnlockRequirePlayerLV { get; private set; }

    /// <summary>Where it stands on the map.</summary>
    [NotAValue]
    public SceneObject? Place { get; private set; }

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, _) => SetDisplay());

    protected override void Destroyed() => Place.IfExists()?.Destroy();

    public bool IsUnlockable() => bGet;

    public int UnlockRequirePlayerLV() => m_UnlockRequirePlayerLV;

    /// <param name="place">Goes with the sign.</param>
    public void SetState(SceneObject place, bool isFightingLV, int unlockRequireLV, int blockUnlockedLV, int playerLV)
    {
        Place = place;
        (Object.Name, Object.Ensure<Pinned>().Target) = (place.Name, place);
        (bFightingLV, m_UnlockRequirePlayerLV) = (isFightingLV, unlockRequireLV);
        bGet = blockUnlockedLV < unlockRequireLV && playerLV >= unlockRequireLV;
        SetDisplay();
    }

    public void ClickUnlock()
    {
        if (Array.Exists(Lessons, static lesson => GuideManager.IsRunning(lesson)))
        {
            return;
        }

        if (bGet)
        {
            TileMapEditorManager.GetInstance().RequstUnlockBlock(m_UnlockRequirePlayerLV);
            return;
        }

        foreach (var open in TileMapEditorManager.GetInstance().ClosedAreaTapped)
        {
            open(this);
        }
    }

    private void SetDisplay()
    {
        var stages = PVEFactory.GetInstance();
        mUnLockObj.IfExists()?.Active = bGet;
        mLockObj.IfExists()?.Active = !bGet && !bFightingLV;
        mStartLockObj.IfExists()?.Active = !bGet && bFightingLV;
        mProgressObj.IfExists()?.Active = bGet || bFightingLV;
        mSliderCur.IfExists()?.Object.Active = !bGet;
        if (bGet)
        {
            mText.IfExists()?.Text = LocManager.GetInstance().GetText(OpenText) ?? "";
        }
        else if (stages.LastStageBefore(m_UnlockRequirePlayerLV) is { } last)
        {
            var won = Math.Clamp(stages.GetPveNodeID() - 1, 0, last.mID);
            mText.IfExists()?.Text = LocManager.GetInstance().Format(WinUpToText, stages.NameOf(last));
            mSliderCur.IfExists()?.Value = won / (float)last.mID;
            mTextProgressCur.IfExists()?.Text = $"{won}/{last.mID}";
        }
    }
}
