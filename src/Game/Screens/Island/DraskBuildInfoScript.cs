using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Island;

/// <summary>
/// A building: what it is, or what it still lacks for its next level, or what that level costs and brings. The map asks the
/// server for the upgrade; this screen only tells it to, and sells what is missing.
/// </summary>
public sealed class DraskBuildInfoScript : Component
{
    private const int HeroBuilding = 12;

    /// <summary>How wide a building may be that stands alone, and one beside its next level.</summary>
    private const float RoomAlone = 280, RoomOfTwo = 136;

    private const int LevelText = 1449, NextTitleText = 1455, UnlockText = 1456, UnlockHeroText = 1674, OneAtATime = 91111;

    public Label? mLabelTitle;
    public Label? mLabelLevel;
    public Label? mLabelLevelNext;
    public Label? mLabelBuildName;
    public Label? mLabelTime;
    public Label? mLabelNeedIcon;
    public Label? mLabelNeedSource;
    public Label? mLabelNeedDiamond;

    /// <summary>Wood and energy of the price.</summary>
    public SceneObject? mIconObj;
    public SceneObject? mSourceObj;

    /// <summary>The building, and what it becomes.</summary>
    public SceneObject? mModel;
    public SceneObject? mNextModel;

    /// <summary>The three faces of the screen: the price of the next level, what it still needs, and what the building is.</summary>
    public SceneObject? mBuildEnoughObj;
    public SceneObject? mBuildLevelObj;
    public SceneObject? mBuildDesObj;

    /// <summary>Everything that only a next level has.</summary>
    public List<SceneObject> mTopObj = [];

    public Label? mSuoLabel;

    /// <summary>What the next level opens.</summary>
    public SceneObject? mUnclockObj;
    public Label? mUnclockLabel;
    public SceneObject? mGrid;
    public Template? mUnlockPrefab;
    public SceneObject? mGridHero;
    public Template? mHeroPrefab;

    /// <summary>What the next level does better.</summary>
    public SceneObject? mGains;
    public Template? mGainPrefab;

    public Label? mBuildLevelLabel;
    public SceneObject? mBuildLevelGrid;
    public Template? mLockItemPrefab;

    /// <summary>The heroes that a hero building brings.</summary>
    public SceneObject? mLockHeroObj;
    public SceneObject? mLockHeroGrid;

    private bool _isAsked;

    /// <summary>The very one that the player has chosen: there may be others like it.</summary>
    private SceneObject? _block;
    private (int X, int Y)? _tile;

    /// <summary>The building that is shown.</summary>
    [NotAValue]
    public int mBlockID { get; private set; }

    /// <summary>Wood and energy that are missing; below 1 there is enough.</summary>
    public int mAddIcon { get; private set; }

    public int mAddSource { get; private set; }

    /// <summary>Was the last press for an upgrade that takes its time, not for one at once?</summary>
    [NotAValue]
    public bool isClickUpgrade { get; private set; } = true;

    /// <summary>The upgrade that is under way, of whatever building.</summary>
    private static EventArgs_BuildingLvUpInfo? Running => TileMapEditorManager.GetInstanceWithoutCreate()?.RunningUpgrade;

    /// <summary>After a new login the map comes anew, with other blocks in their places.</summary>
    private SceneObject? Block => _block = _block.IfExists()
        ?? (_tile is { } tile ? TileMapEditorManager.GetInstanceWithoutCreate()?.FindBuilding(mBlockID, tile.X, tile.Y) : null);

    private static BuildingLvUpFactory Levels => BuildingLvUpFactory.GetInstance();

    private static LocManager Texts => LocManager.GetInstance();

    public void SetDisplay(int blockID, bool isUpgrade)
    {
        StopCounting();
        (mBlockID, _isAsked) = (blockID, false);
        _block = TileMapEditorManager.GetInstanceWithoutCreate()?.CurBlock.IfExists() is { } chosen && TileMapEdit.GetBlockId(chosen) == blockID
            ? chosen
            : null;
        _tile = _block.Exists() && TileMap.TryGetTile(_block, out var x, out var y) ? (x, y) : null;
        var row = Levels.BuildingLvUpItem(blockID);
        var next = isUpgrade && row is not null ? Levels.BuildingLvUpItem(row.mNextBuildingId) : null;
        mLabelBuildName.IfExists()?.Text = BuildingLvUpFactory.NameOf(blockID);
        mTopObj.ForEach(part => part.IfExists()?.Active = next is not null);
        ShowModels(blockID, next?.mBuildingId);
        Show(mBuildDesObj, next is null);
        Show(mBuildEnoughObj, false);
        Show(mBuildLevelObj, false);
        if (row is null || next is null)
        {
            ShowInfo(blockID, row);
            return;
        }

        mLabelTitle.IfExists()?.Text = Texts.Format(NextTitleText, next.mBuildingLevel);
        mLabelLevel.IfExists()?.Text = Texts.Format(LevelText, row.mBuildingLevel);
        mLabelLevelNext.IfExists()?.Text = Texts.Format(LevelText, next.mBuildingLevel);
        var needs = Levels.LevelNeedList(blockID);
        if (needs.Count == 0)
        {
            ShowCost(row, next);
        }
        else
        {
            ShowNeeds(needs);
        }
    }

    public void OnBtnUpgrade() => Ask(isUpgrade: true);

    public void OnBtnCompleteUpgrade() => Ask(isUpgrade: false);

    public void OnBtnClose() => DraskBuildInfoSgl.PopHidden();

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_BUILDING_PANEL_CLOSE, (_, _) => Leave());
        this.Listen(GlobalEventDef.EVENT_BUILDING_COST_NOT_ENOUGH, HandleCostNotEnough);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => ShowPrice());
    }

    protected override void Destroyed() => StopCounting();

    /// <summary>The building is done. The player may be looking at one of the heroes that it needed.</summary>
    private void Leave()
    {
        if (UIRootCacheManager.GetInstance().Peek()?.mFunc == enFuncName.enFuncName_DraskBuildingInfo)
        {
            OnBtnClose();
        }
        else
        {
            UIRootCacheManager.GetInstance().TakeOut(enFuncName.enFuncName_DraskBuildingInfo);
        }
    }

    private static void Show(SceneObject? part, bool isShown) => part.IfExists()?.Active = isShown;

    private static void Count(Label? label, SceneObject? group, int needed, int missing)
    {
        Show(group, needed > 0);
        if (label.Exists())
        {
            (label.Text, label.Color) = (GameTool.Grouped(needed), missing > 0 ? GameTool.Missing : Color.White);
        }
    }

    private void ShowModels(int building, int? next)
    {
        var places = new List<SceneObject>();
        Add(mModel, building);
        Add(mNextModel, next);
        ElementDisplay.Fit(next is null ? RoomAlone : RoomOfTwo, places);

        void Add(SceneObject? place, int? shown)
        {
            if (place.Exists() && shown is not null)
            {
                ElementDisplay.ShowModel(shown.Value, place);
                places.Add(place);
            }
        }
    }

    private void ShowCost(Rows.BuildingLvUpItem row, Rows.BuildingLvUpItem next)
    {
        Show(mBuildEnoughObj, true);
        if (Running is { } running && IsIt(running))
        {
            ShowTime(row.mBuildingId, running.curTime);
            TimeManager.GetInstance().AddEvent(row.mBuildingId, ShowTime);
        }
        else
        {
            // The countdown of another one like it is none of its business.
            ShowTime(row.mBuildingId, Cells.Int(BuildingLvUpFactory.OfMapMode(row.mBuildingLvUpTime)));
        }

        ShowPrice();
        ShowUnlocked(row);
        mGains.IfExists()?.DestroyChildren();
        foreach (var gain in BuildingGains.Of(row.mBuildingId, next.mBuildingId))
        {
            mGainPrefab?.Create(mGains).Get<BuildingGainScript>()?.SetDisplay(gain.Icon, gain.Before, gain.After, gain.Title);
        }
    }

    /// <summary>If its upgrade runs, it goes on while the player looks.</summary>
    private void ShowTime(int building, float time)
    {
        mLabelTime.IfExists()?.Text = Levels.GetTimeStr((int)time);
        mLabelNeedDiamond.IfExists()?.Text =
            Levels.GetNeedDiamondByType((int)time, eChangeDiamondType.eTYPY_Time).ToString(CultureInfo.InvariantCulture);
    }

    private void StopCounting() => TimeManager.GetInstanceWithoutCreate().IfExists()?.RemoveEvent(mBlockID, ShowTime);

    private void ShowPrice()
    {
        var cost = Levels.GetAddSource(BuildingLvUpFactory.OfMapMode(Levels.BuildingLvUpItem(mBlockID)?.mBuildingLvUpNeed ?? ""));
        (mAddIcon, mAddSource) = (cost.Iron, cost.Source);
        Count(mLabelNeedIcon, mIconObj, cost.IronNeeded, cost.Iron);
        Count(mLabelNeedSource, mSourceObj, cost.SourceNeeded, cost.Source);
    }

    private void ShowUnlocked(Rows.BuildingLvUpItem row)
    {
        mGrid.IfExists()?.DestroyChildren();
        mGridHero.IfExists()?.DestroyChildren();
        var buildings = row.mBuildingType == IslandRules.Home && Cells.Groups(row.mNextUnlockBuilding) is [_, var island, ..]
            ? Cells.Ints(island).Chunk(2).Where(pair => pair.Length == 2).ToList() : [];
        var heroes = row.mBuildingType == HeroBuilding ? Cells.Ints(row.mNextUnlockHero).Where(hero => hero > 0).ToList() : [];
        foreach (var building in buildings)
        {
            mUnlockPrefab?.Create(mGrid).Get<BuildingNewScript>()?.SetDisplay(building[0], building[1]);
        }

        heroes.ForEach(hero => AddHero(mGridHero, hero, isLock: false));
        Show(mUnclockObj, buildings.Count + heroes.Count > 0);
        mUnclockLabel.IfExists()?.Text = Texts.GetText(heroes.Count > 0 ? UnlockHeroText : UnlockText);
    }

    private void AddHero(SceneObject? place, int hero, bool isLock) =>
        mHeroPrefab?.Create(place).Get<DraskBuildInfoItemScript>()?.SetDisPlay(hero, isLock);

    private void ShowNeeds(List<BuildingLevelNeed> needs)
    {
        Show(mBuildLevelObj, true);
        mBuildLevelLabel.IfExists()?.Text = Texts.Format(enLanguage.KEY_BUILDING_NEEDS, BuildingLvUpFactory.NameOf(mBlockID));
        mBuildLevelGrid.IfExists()?.DestroyChildren();
        foreach (var need in needs)
        {
            mLockItemPrefab?.Create(mBuildLevelGrid).Get<DraskBuildInfoLockItemScript>()?.SetDisPlay(need.blockId, need.isEnough);
        }
    }

    private void ShowInfo(int blockID, Rows.BuildingLvUpItem? row)
    {
        mLabelTitle.IfExists()?.Text = BuildingLvUpFactory.GetInstance().TitleOf(blockID);
        mSuoLabel.IfExists()?.Text = Texts.GetText(TankFactory.GetInstance().GetTankItem(blockID)?.mDesLocID ?? 0);
        mLockHeroGrid.IfExists()?.DestroyChildren();
        Show(mLockHeroObj, row?.mBuildingType == HeroBuilding);
        if (row?.mBuildingType == HeroBuilding && Cells.Groups(row.mNextUnlockHeroShow) is [{ Length: > 0 } here, .. var rest])
        {
            Array.ForEach(Cells.Ints(here), hero => AddHero(mLockHeroGrid, hero, isLock: false));
            Array.ForEach(Cells.Ints(rest.ElementAtOrDefault(0) ?? ""), hero => AddHero(mLockHeroGrid, hero, isLock: true));
        }
    }

    private void Ask(bool isUpgrade)
    {
        if (Running is { } running && (isUpgrade || !IsIt(running)))
        {
            Feedback.Warn(OneAtATime);
            return;
        }

        (isClickUpgrade, _isAsked) = (isUpgrade, true);
        GlobalEventManager.GetInstance().SetEvent(
            isUpgrade ? GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_BEGIN : GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_IMMEDIATE,
            Block.Exists() ? Block : mBlockID);
    }

    private bool IsIt(EventArgs_BuildingLvUpInfo running) =>
        Block.Exists() ? TileMapEditorManager.GetInstance().IsUpgrading(Block) : running.blockID == mBlockID;

    /// <summary>The server says that something is missing. Other screens ask it, too, and name what they wanted to build.</summary>
    private void HandleCostNotEnough(int iEventID, object? args)
    {
        if (!_isAsked || args is int)
        {
            return;
        }

        _isAsked = false;
        ShowPrice();
        if (mAddIcon < 1 && mAddSource < 1)
        {
            if (isClickUpgrade)
            {
                Log.Warning($"The server lacks material for building {mBlockID}, and the player has enough of it");
            }
            else
            {
                // Then it is the time that can't be paid.
                UIMessageBoxSgl.GetInstance().Open(enMessageGetMoreType.enType_Diamond);
            }

            return;
        }

        var (building, isUpgrade) = (mBlockID, isClickUpgrade);
        MaterialOffer.Open(mAddIcon, mAddSource, () => Buy(building, isUpgrade));
    }

    private void Buy(int building, bool isUpgrade) =>
        Own.Shop?.SendElementChangeItemRequest(
            building,
            isUpgrade ? enExchangeCommand.enExchange_DiamondToMaterial_BeginUpgradeItem : enExchangeCommand.enExchange_DiamondToMaterial_ImmediatelyUpgradeItem,
            blockid: 0,
            purchase =>
            {
                // The player may have gone on to another building, or away.
                if (purchase is not null && this.Exists() && mBlockID == building)
                {
                    Ask(isUpgrade);
                }
            });
}
