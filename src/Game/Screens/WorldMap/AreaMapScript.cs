using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.WorldMap;

/// <summary>
/// An area of the world map: its landscape, which stands in the world, and a marker over each of its stages. The landscape says
/// where they are: it has an object "Stage1" for the first one, and so on.
/// </summary>
public sealed class AreaMapScript : Component
{
    public Template? mLandMaskPrefab;

    /// <summary>What the markers stand in.</summary>
    public SceneObject? mRoot;

    /// <summary>Where the landscape lies in the world, away from everything else.</summary>
    public Vector3 mOrigin;

    private SceneObject? _land;
    private string _landName = "";
    private SceneObject? _boss;

    /// <summary>The area shown.</summary>
    public int mAreaID { get; private set; }

    /// <summary>The place of the player's next stage in its area, from 1.</summary>
    public int mCurrentIndex { get; private set; }

    public List<LandMaskScript> mLandMarkPoints { get; } = [];

    /// <summary>Shows an area as it is for a player who has to win some stage next, or has won them all.</summary>
    public void SetDisplay(int nodeId, int iAreaID)
    {
        var levels = PVEFactory.GetInstance().PvELevelListByAreaID(iAreaID);
        if (levels.Count == 0 || !mRoot.Exists())
        {
            return;
        }

        mAreaID = iAreaID;
        mLandMarkPoints.Clear();
        mRoot.DestroyChildren();
        ShowLand(levels[^1].mChapterMap);
        ShowBoss(levels, nodeId);
        for (var i = 0; i < levels.Count; i++)
        {
            if (mLandMaskPrefab?.Create(mRoot) is { } made && made.Get<LandMaskScript>() is { } marker)
            {
                made.Ensure<Pinned>().Target = _land.IfExists()?.Child($"Stage{i + 1}") ?? _land;
                marker.SetDisplay(i + 1, levels[i].mID, nodeId);
                mLandMarkPoints.Add(marker);
                if (levels[i].mID == nodeId)
                {
                    mCurrentIndex = i + 1;
                }
            }
        }
    }

    /// <summary>Where a stage of this area stands in its landscape.</summary>
    public Vector2 PlaceOf(int num) => _land.IfExists()?.Child($"Stage{num}")?.LocalPosition is { } at ? new Vector2(at.X, at.Z) : Vector2.Zero;

    protected override void SwitchedOn() => _land.IfExists()?.Active = true;

    protected override void SwitchedOff() => _land.IfExists()?.Active = false;

    protected override void Destroyed() => _land.IfExists()?.Destroy();

    /// <summary>The boss waits at the end of the road until it is beaten, and looks back along it.</summary>
    private void ShowBoss(List<Rows.PvELevelItem> levels, int nodeId)
    {
        _boss.IfExists()?.DestroyNow();
        if (levels[^1].mID >= nodeId && _land.IfExists()?.Child($"Stage{levels.Count}") is { } end && HeroCells.BossOf(levels[^1].mID) is { } boss)
        {
            _boss = Assets.Get<Template>(TankFactory.GetInstance().GetTankSkinItemByID(boss.iCurSkin)?.mArtName)?.Create(end);
            _boss.IfExists()?.LocalPosition = new Vector3(1.9f, 0, 0.9f);
            _boss.IfExists()?.LocalAngles = new Vector3(0, 140, 0);
            _boss.IfExists()?.LocalScale = new Vector3(1.2f);
        }
    }

    private void ShowLand(string name)
    {
        if (_landName != name || !_land.Exists())
        {
            _land.IfExists()?.DestroyNow();
            (_land, _landName) = (Templates.Create(name), name);
            _land.IfExists()?.Position = mOrigin;
            _land.IfExists()?.Active = Object.IsShown;
        }
    }
}
