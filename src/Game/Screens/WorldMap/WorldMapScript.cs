using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Stages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.WorldMap;

/// <summary>
/// The area in which the player's next stage lies, who waits there, and what the first win brings. From here the player goes into
/// the line-up.
/// </summary>
public sealed class WorldMapScript : Component
{
    private const int WholeMapSeen = 2470;
    private const float Overview = 6.2f;
    private const float SlideSeconds = 2.4f;
    private const int CellsInRow = 3;
    private const int HintOfStage = 95600, HintOfBoss = 90070;
    private const int MiddleOfArea = 5;

    /// <summary>The stage lies so far above the middle: its head, and the stage behind it, have room between the row of areas and the panel.</summary>
    private const float AboveMiddle = 0.4f;

    public AreaMapScript? mAreaMap;

    /// <summary>The next area, while the player moves there.</summary>
    public AreaMapScript? mAreaMap2;

    public Template? mHeroItemPrefab;
    public Template? mBagItemPrefab;
    public Label? mLabelName;
    public Label? mLabelLevelName;

    /// <summary>What to expect there: a line for each stage, a trick for each boss.</summary>
    public Label? mHint;

    public Widget? mEnemyGrid1;
    public Widget? mEnemyGrid2;

    /// <summary>What the first win brings.</summary>
    public SceneObject? mFirstWin;
    public Widget? mRewardGrid1;
    public Widget? mRewardGrid2;
    public SceneObject? mFightBtn;
    public SceneObject? mStagePanel;

    /// <summary>One of each for an area, to look around.</summary>
    public SceneObject? mAreaRow;
    public Template? mAreaNamePrefab;

    private SceneObject? _lookout;
    private LandMaskScript? mLandMaskItem;

    /// <summary>The won stage of which the panel tells; 0 while it tells of the next one.</summary>
    private int _again;

    public int mCurrentNodeID { get; private set; }

    private static PVEFactory Levels => PVEFactory.GetInstance();

    /// <param name="iLastPVEID">
    /// The stage that the player comes from. After the last one of an area, the way to the next area is shown. Who fought an old one
    /// again stays there.
    /// </param>
    public void Open(int iLastPVEID)
    {
        mCurrentNodeID = Levels.GetPveNodeID();
        var last = Levels.PvELevelItem(iLastPVEID);
        if (last?.mID < mCurrentNodeID - 1)
        {
            var place = Levels.GetAreaIndex(last.mID);
            ShowArea(last.mAreaId, place);
            Select(mAreaMap.IfExists()?.mLandMarkPoints.Find(marker => marker.mIndex == last.mID));
            _again = last.mID;
            SetDisplay(last.mID, place);
        }
        else if (last?.mID == mCurrentNodeID - 1 && Levels.PvELevelItem(mCurrentNodeID) is { } now && last.mAreaId != now.mAreaId)
        {
            Slide(last.mAreaId, now.mAreaId);
        }
        else
        {
            SetDisplay();
        }
    }

    /// <summary>Shows the player's next stage. Who has won them all sees the last area, without a fight.</summary>
    public void SetDisplay()
    {
        if ((Levels.PvELevelItem(mCurrentNodeID) ?? Levels.LastOfMap()) is not { } level)
        {
            return;
        }

        ShowArea(level.mAreaId, Levels.GetAreaIndex(level.mID));
        _again = 0;
        SetDisplay(level.mID, Levels.GetAreaIndex(level.mID));
    }

    /// <summary>Tells of a stage.</summary>
    public void SetDisplay(int iSelectNodeID, int iCurrentMapIndex)
    {
        if (Levels.PvELevelItem(iSelectNodeID) is not { } level)
        {
            return;
        }

        InfoShowSgl.Hidden();
        var texts = LocManager.GetInstance();
        mLabelLevelName.IfExists()?.Text = PVEFactory.TitleOf(level.mAreaId, iCurrentMapIndex);
        var isNext = iSelectNodeID == mCurrentNodeID;
        var canFight = isNext || iSelectNodeID == _again;
        mHint.IfExists()?.Text = texts.GetText(
            !canFight ? WholeMapSeen : level.Kind == enPVEType.emPVEBoss ? HintOfBoss + level.mAreaId : HintOfStage + level.mID);
        mFightBtn.IfExists()?.Active = canFight;
        mFirstWin.IfExists()?.Active = isNext;
        ShowEnemies(iSelectNodeID);
        var rewards = StageRewards.Of(level);

        // Beside five there is room for the way into the fight. More stand in two rows, which have the height of one.
        const int MostInOneRow = 5;
        var (inRow, scale) = rewards.Count > MostInOneRow ? ((rewards.Count + 1) / 2, 0.51f) : (rewards.Count, 0.68f);
        StageRewards.Show([.. rewards.Take(inRow)], mBagItemPrefab, mRewardGrid1, scale);
        StageRewards.Show([.. rewards.Skip(inRow)], mBagItemPrefab, mRewardGrid2, scale);
    }

    public void OnLandMaskClick(LandMaskScript? marker)
    {
        if (!marker.Exists())
        {
            return;
        }

        if (marker.mLandMaskState == LandMaskScript.LandMaskState.LandMaskState_Finish)
        {
            FightAgain(marker.mIndex);
            return;
        }

        if (_again != 0 && marker.mIndex == mCurrentNodeID)
        {
            _again = 0;
            SetDisplay(marker.mIndex, marker.mNum);
        }

        Select(marker);
        if (Levels.PvELevelItem(marker.mIndex) is { } level)
        {
            var panel = marker.Object.GetAbove<Panel>();
            InfoShowSgl.GetInstance().Open(
                PVEFactory.TitleOf(level.mAreaId, marker.mNum) + "\n",
                marker.Object.Position,
                0,
                (panel?.SortingOrder ?? 0) + 1,
                (panel?.Depth ?? 0) + 1,
                enType: InfoShowType.InfoShowType_Trophy,
                list: StageRewards.Of(level));
        }

        var jump = (marker.mSpriteBG.IfExists()?.Object ?? marker.Object).Ensure<TweenScale>();
        (jump.From, jump.To, jump.Duration) = (new Vector3(1, 0.7f, 1), Vector3.One, 0.35f);
        jump.Easing = Easing.Overshoot;
        jump.Restart();
    }

    /// <summary>Shows an area that the player has seen, or says how to get into it.</summary>
    public void OnAreaClick(AreaNameScript plate)
    {
        InfoShowSgl.Hidden();
        if (plate.isLock)
        {
            AreaLockPanelSgl.GetInstance().OpenArea(plate.id);
        }
        else if (Levels.PvELevelItem(mCurrentNodeID) is { } next && next.mAreaId == plate.id)
        {
            SetDisplay();
        }
        else
        {
            ShowArea(plate.id, MiddleOfArea);
        }
    }

    public void OnBattleClick()
    {
        InfoShowSgl.Hidden();
        if (_again != 0)
        {
            FightAgain(_again);
        }
        else if (Levels.PvELevelItem(mCurrentNodeID) is not null)
        {
            TeamToPrepareSgl.GetInstance().Open(mCurrentNodeID);
        }
    }

    public void OnBossClick() => Doors.Ask(enFunctionOpen.KEY_PLACE_BOSSES);

    /// <summary>Battles that players arrange themselves.</summary>
    public void OnCreateGameClick() => Doors.Ask(enFunctionOpen.KEY_PLACE_CUSTOM_GAME);

    public void OnForeignLandClick() => Doors.Ask(enFunctionOpen.KEY_FUNCTION_EXOTIC);

    public void OnCloseClick()
    {
        InfoShowSgl.Hidden();
        WorldMapSgl.PopHidden();
    }

    /// <summary>How far the player has come arrives a little after a battle.</summary>
    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_SEGMENT_EVENT, (_, _) =>
    {
        if (Levels.GetPveNodeID() != mCurrentNodeID)
        {
            Open(mCurrentNodeID);
        }
    });

    protected override void SwitchedOn() => _lookout.IfExists()?.Active = true;

    protected override void SwitchedOff() => _lookout.IfExists()?.Active = false;

    protected override void Destroyed() => _lookout.IfExists()?.Destroy();

    /// <summary>Won stages can be fought again for less.</summary>
    private static void FightAgain(int stage) =>
        WorldMapStageInfoSgl.GetInstance().Open(stage, Levels.GetAreaIndex(stage), Levels.PvELevelItem(stage)?.Kind == enPVEType.emPVEBoss, false);

    private void Select(LandMaskScript? marker)
    {
        mLandMaskItem.IfExists()?.SetSelectState(false);
        mLandMaskItem = marker;
        marker.IfExists()?.SetSelectState(true);
    }

    /// <param name="stage">The one in the middle of the picture.</param>
    private void ShowArea(int area, int stage)
    {
        mAreaMap2.IfExists()?.Object.Active = false;
        mAreaMap.IfExists()?.SetDisplay(mCurrentNodeID, area);
        mLabelName.IfExists()?.Text = LocManager.GetInstance().GetText(Levels.GetAreaInfo(area)?.mAreaName ?? 0);
        LookAt(mAreaMap, stage, isFlight: false);
        if (mAreaRow.Exists())
        {
            mAreaRow.DestroyChildren();
            for (var id = 1; id <= Levels.LastOfMap()?.mAreaId; id++)
            {
                if (mAreaNamePrefab?.Create(mAreaRow)?.Get<AreaNameScript>() is { } plate)
                {
                    plate.Object.Name = $"Area{id}";
                    plate.SetDisplay(id, mCurrentNodeID);
                    plate.ShowName(id == area);
                }
            }
        }
    }

    private void ShowEnemies(int level)
    {
        mEnemyGrid1.IfExists()?.Object.DestroyChildren();
        mEnemyGrid2.IfExists()?.Object.DestroyChildren();
        var place = 0;
        foreach (var enemy in HeroCells.EnemiesOf(level).OfType<TankItemInfo>())
        {
            var row = place++ < CellsInRow ? mEnemyGrid1 : mEnemyGrid2;
            if (row.Exists() && mHeroItemPrefab?.Create(row.Object) is { } made && made.Get<PrepareHeroItemScript>() is { } cell)
            {
                cell.SetDisPlay(enemy, -1, true);
                cell.SetSize(0.66f);
                cell.onCellSelect = (_, _, _) => HeroCells.Explain(enemy, made.Position, made);
            }
        }
    }

    /// <summary>The old area lies beside the new one, and the player sees the way between them.</summary>
    private void Slide(int from, int to)
    {
        mAreaMap2.IfExists()?.Object.Active = true;
        mAreaMap.IfExists()?.SetDisplay(mCurrentNodeID, from);
        mAreaMap2.IfExists()?.SetDisplay(mCurrentNodeID, to);
        mStagePanel.IfExists()?.Active = false;
        mAreaRow.IfExists()?.Active = false;
        LookAt(mAreaMap, mAreaMap.IfExists()?.mLandMarkPoints.Count ?? 1, isFlight: false);
        Lookout()?.SetInput(false);
        LookAt(mAreaMap2, 1, isFlight: true);
        After(SlideSeconds, lastNodeAnimation);
    }

    private void lastNodeAnimation()
    {
        mStagePanel.IfExists()?.Active = true;
        mAreaRow.IfExists()?.Active = true;
        Lookout()?.SetInput(true);
        SetDisplay();
    }

    private void LookAt(AreaMapScript? area, int stage, bool isFlight)
    {
        if (area.Exists() && mAreaMap.Exists() && Lookout() is { } lookout)
        {
            var beside = area.mOrigin - mAreaMap.mOrigin;
            lookout.StartMoveCameraToTarget(
                area.PlaceOf(stage) + new Vector2(beside.X, beside.Z - AboveMiddle), Overview, isFlight, SlideSeconds);
        }
    }

    private WMCameraHandlerScript? Lookout()
    {
        if (!_lookout.Exists() && mAreaMap.Exists())
        {
            _lookout = Templates.Create("Lookout");
            _lookout.IfExists()?.Position = mAreaMap.mOrigin;
            _lookout.IfExists()?.GetBelow<WMCameraHandlerScript>()?.BelongsToMap = item => item.GetAbove<LandMaskScript>() is not null;
        }

        return _lookout.IfExists()?.GetBelow<WMCameraHandlerScript>();
    }
}

[Screen("WorldMap", enFuncName.enFuncName_WorldMap, hidesBottom: true)]
public sealed class WorldMapSgl : ScreenSgl<WorldMapSgl, WorldMapScript>
{
    public void Open(int iLastPVEID = 0) => Show()?.Open(iLastPVEID);

    [Door(enFunctionOpen.KEY_FUNCTION_PVE), Door(enFunctionOpen.KEY_FUNCTION_PVELEVEL)]
    private static void Enter(enFunctionOpen function) => GetInstance().Open();
}
