using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Buildings get better by request: the server knows what it costs and how long it takes.</summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>How far up the picture new blocks appear while the things to build are open: where the camera shows them, too.</summary>
    private const float MiddleAbovePanel = 0.68f;

    private const int NoPlaceText = 1262;

    /// <summary>After so many seconds the end of an upgrade is told again, if the server hasn't taken it.</summary>
    private const float PauseBetweenReports = 4;

    private EventArgs_BuildingLvUpInfo _running;

    /// <summary>Has the player paid for a building at once, without an answer yet? Another press would pay for the next one of its kind.</summary>
    private bool _isFinishing;

    /// <summary>What was just built and may still be put away. It stays where it is as soon as the player does anything else.</summary>
    private SceneObject? _placed;
    private bool _hasPlaced;

    /// <summary>The building whose upgrade runs.</summary>
    public SceneObject? m_UpgradingBlock { get; private set; }

    /// <summary>What the screens should show of the upgrade that runs; null when there is none.</summary>
    public EventArgs_BuildingLvUpInfo? RunningUpgrade =>
        m_UpgradingBlock.Exists() ? _running with { curTime = (int)TimeManager.GetInstance().GetLeftTimeById(_running.blockID) } : null;

    /// <summary>How many of each block may be built, by element.</summary>
    public Dictionary<int, TileMapCell> AvailableTiles { get; } = [];

    /// <summary>Is it this very building whose upgrade runs, and not just one like it?</summary>
    public bool IsUpgrading(SceneObject? building) => building.Exists() && building == m_UpgradingBlock;

    /// <summary>The building whose upgrade runs; 0 for none.</summary>
    public int GetUpgradingBlockId() => TileMapEdit.GetBlockId(m_UpgradingBlock);

    /// <summary>Builds something near the middle of the picture. Null when there is no room.</summary>
    public SceneObject? CreateBlock(int id)
    {
        if (!FindPlaceInView(id, out var x, out var y) || m_tileMapEdit.CreateBlockAt(x, y, id) is not { } block)
        {
            return null;
        }

        m_tileMapEdit.SaveMap();
        AddBornEffect(block);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, block);
        CheckFindNewElement(TileMap.KindOf(id));
        return block;
    }

    public bool HasSpaceToCreateBlock(int id) => FindPlaceInView(id, out _, out _);

    private bool FindPlaceInView(int id, out int x, out int y)
    {
        // The things to build cover the lower part of the picture.
        var part = HomeView.IsBuilding ? MiddleAbovePanel : 0.5f;
        var middle = GroundAt(new Vector2(Screen.Width / 2, Screen.Height * part)) ?? Vector3.Zero;
        m_tileMapEdit.getTileByPos(middle, out x, out y);
        TileMap.getBlockSize(id, out var sizeX, out var sizeY);
        return m_tileMapEdit.FindEmptyBlockPredistribution(ref x, ref y, sizeX, sizeY);
    }

    private void ListenToBuilding()
    {
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_BEGIN, (_, args) => Improve(args, SendUpgradeMsg));
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_IMMEDIATE, (_, args) => Improve(args, FinishAtOnce));
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_CANCEL, (_, args) =>
            Improve(args, (id, x, y) => SendUpgrade(enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Upgrade_Cancel, id, x, y)));
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_LOCAL_UPGRADE_FINISH, (_, _) => OnTimeOver());
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_BLOCK_MOVED, (_, args) => TellUpgradeMoved((EventArgs_BlockMoved)args!));
        this.Listen(GlobalEventDef.EVENT_BUILD_BLOCK, HandleMapEditBuildBlock);
        this.Listen(GlobalEventDef.EVENT_BUILD_BLOCK_CONFIRM, (_, _) => ConfirmBlock());
        this.Listen(GlobalEventDef.EVENT_BUILD_BLOCK_CANCEL, (_, _) => CancelBlock());
        this.Listen(GlobalEventDef.EVENT_PIMM_UITOMAP_ELEMENT, HandleUI2MapElement);
    }

    /// <param name="building">Which one it is about, and no other; without it, the one that the player has chosen, or the home.</param>
    private void Improve(object? building, Action<int, int, int> request)
    {
        if (FindBuilding(building) is { } block && TileMap.TryGetTile(block, out var x, out var y))
        {
            request(TileMapEdit.GetBlockId(block), x, y);
        }
        else if (building is null && BaseHandler.IfExists() is { } home)
        {
            request(home.BaseParam.base_id, 0, 0);
        }
    }

    private SceneObject? FindBuilding(object? building) => building switch
    {
        SceneObject block => block.IfExists(),
        int id => new[] { m_UpgradingBlock, CurBlock }.FirstOrDefault(block => block.Exists() && TileMapEdit.GetBlockId(block) == id)
            ?? m_tileMapEdit.FindBlockByBlockID(id),
        _ => CurBlock.IfExists(),
    };

    /// <summary>The building that was known to stand on a tile. It may have been moved since, and there may be others like it.</summary>
    public SceneObject? FindBuilding(int id, int x, int y) =>
        m_tileMapEdit.GetBlock(x, y) is { } there && TileMapEdit.GetBlockId(there) == id ? there : m_tileMapEdit.FindBlockByBlockID(id);

    private static void SendUpgradeMsg(int id, int x, int y)
    {
        Report("buildup_start", id);
        Preferences.Set($"buildup{m_MapMode}", id);
        SendUpgrade(enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Upgrade, id, x, y);
    }

    private static void SendUpgrade(enUpgadeDIYMapCommand command, int id, int x, int y) => PBNetworkWrapper.SendData(new()
    {
        iCmd = GAMECMD.CMD_UPGRADE_PLAYER_DIY_MAP,
        csUpgradePlayerDiyMap = new() { iComand = command, iBlockID = id, iGameRule = Rule, posX = x, posY = y },
    });

    private void FinishAtOnce(int id, int x, int y)
    {
        if (!_isFinishing)
        {
            _isFinishing = true;
            SendFinish(id, x, y, enUpgradeType.enUpgradeType_DiamondOpen);
        }
    }

    /// <summary>There may be another building of its kind, which must not rise in its place while the player is away.</summary>
    private void TellUpgradeMoved(EventArgs_BlockMoved moved)
    {
        if (moved.blockObj == m_UpgradingBlock)
        {
            SendUpgrade(enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_MoveblockID, GetUpgradingBlockId(), moved.tx, moved.ty);
        }
    }

    private void SendFinish(int id, int x, int y, enUpgradeType how) => PBNetworkWrapper.SendData(new()
    {
        iCmd = GAMECMD.CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP,
        csNotifyUngradingitemPlayerDiyMap = new()
        {
            iBlockID = id,
            iGameRule = Rule,
            posX = x,
            posY = y,
            iFinishType = (int)how,
            bRunning = GetUpgradingBlockId() == id,
        },
    });

    private void OnTimeOver()
    {
        Cancel(OnTimeOver);
        if (m_UpgradingBlock.Exists() && TileMap.TryGetTile(m_UpgradingBlock, out var x, out var y))
        {
            SendFinish(GetUpgradingBlockId(), x, y, enUpgradeType.enUpgradeType_Timeout);

            // The report may get lost, or the server's clock may be behind.
            After(PauseBetweenReports, OnTimeOver, realTime: true);
        }
    }

    private void OnUpgrade(CMD_UPGRADE_PLAYER_DIY_MAP_SC reply)
    {
        if (reply.iComand == enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Init)
        {
            return;
        }

        if (reply.iResult == (int)ErrorCode.en_ErrorCode_DIYMap_NotEnough_Cost)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILDING_COST_NOT_ENOUGH);
            return;
        }

        if (reply.iResult != 0 || reply.iGameRule != Rule)
        {
            return;
        }

        switch (reply.iComand)
        {
            case enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Upgrade:
                ShowUpgrade(reply.iBlockID, reply.posX, reply.posY, reply.iTotalTime, reply.iLeftTime);
                GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILDING_PANEL_CLOSE);
                break;

            case enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Upgrade_Cancel:
                HideUpgrade(reply.iBlockID, 0, 0);
                break;
        }
    }

    /// <summary>An upgrade that went on while the player was away.</summary>
    private void ShowUpgrade(stUpgradeItem? running)
    {
        if (running is { iBlockID: > 0 })
        {
            ShowUpgrade(running.iBlockID, running.posX, running.posY, running.iTotalTime, running.iLeftTime);
        }
    }

    private void ShowUpgrade(int id, int x, int y, int total, int left)
    {
        if (IsGuest)
        {
            // Nobody pays for a neighbour, or tells the server that his building is finished.
            return;
        }

        m_UpgradingBlock = FindBuilding(id, x, y);
        if (m_UpgradingBlock.Exists())
        {
            SetHomeUpgrading(id, true);
            // All who show it count with this.
            TimeManager.GetInstance().Register(id, left);
            _running = new EventArgs_BuildingLvUpInfo(id, true, PointOf(getBlockCenterPos(m_UpgradingBlock)), total, left);
            TellUpgrade(_running);
        }
    }

    private void HideUpgrade(int id, int total, int left)
    {
        m_UpgradingBlock = null;
        TimeManager.GetInstance().Remove(id);
        Cancel(OnTimeOver);
        SetHomeUpgrading(id, false);
        TellUpgrade(new EventArgs_BuildingLvUpInfo(id, false, Vector3.Zero, total, left));
    }

    private void SetHomeUpgrading(int id, bool isUpgrading)
    {
        if (BuildingLvUpFactory.GetInstance().BuildingLvUpItem(id)?.mBuildingType == IslandRules.Home && BaseHandler.IfExists() is { } home)
        {
            home.Upgrading = isUpgrading;
        }
    }

    private static void TellUpgrade(EventArgs_BuildingLvUpInfo info) =>
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_BUILDING_LVUP, info);

    private void OnUpgradeFinished(CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP_SC? reply)
    {
        if (reply?.iResult == (int)ErrorCode.en_ErrorCode_DIYMap_NotEnough_Cost)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILDING_COST_NOT_ENOUGH);
            return;
        }

        if (reply is not { iResult: 0, upgradingItem: { } item } || item.iGameRule != Rule)
        {
            return;
        }

        // Before anything opens that tells of the new building: below it, the panel would stay.
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_BUILDING_PANEL_CLOSE);
        if (BuildingLvUpFactory.GetInstance().BuildingLvUpItem(item.iBlockID) is { } row)
        {
            if (row.mNextBuildingId > 0 && TakesGifts() && (m_UpgradingBlock.IfExists() ?? FindBuilding(item.iBlockID, item.posX, item.posY)) is { } building
                && ReplaceBlock(building, row.mNextBuildingId) is { } better)
            {
                NoteGift(row.mNextBuildingId);
                ShowRisen(better, row.mNextBuildingId);
                CheckFindNewElement(row.mNextBuildingId);
            }

            if (row.mBuildingType == IslandRules.Home)
            {
                ShowBaseLevel(IsGuest);
                MarkNews();
            }

            Tell(BuildingLvUpFactory.GetInstance().TitleOf(row.mNextBuildingId > 0 ? row.mNextBuildingId : item.iBlockID));
            HideUpgrade(item.iBlockID, item.iTotalTime, item.iLeftTime);
        }

        if (reply.lstGetNewBlock.Count > 0)
        {
            OriginAvailableTiles ??= [];
            foreach (var more in reply.lstGetNewBlock)
            {
                AllowMore(AvailableTiles, more, isNew: true);
                AllowMore(OriginAvailableTiles, more, isNew: false);
            }

            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_INIT_ACAILABLE_TILES);
        }

        Report("buildup_finish", item.iBlockID);
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_INIT_ACAILABLE_TILES);
    }

    /// <summary>A higher home brings more to build.</summary>
    private static void MarkNews()
    {
        for (var page = 0; page < BuildingNews.Pages.Length; page++)
        {
            BuildingNews.Forget(page);
        }
    }

    /// <summary>Tells the player of something good as soon as he sees the island.</summary>
    internal void Tell(string news) => Object.Ensure<IslandNews>().Tell(news);

    /// <summary>Tells of a building that has risen while the player was away: the server gives it until it stands here.</summary>
    private void TellRisen(int id)
    {
        if (BuildingLvUpFactory.GetInstance().BuildingLvUpItem(id) is not { mBuildingLevel: > 1 } row
            || m_tileMapEdit.FindBlockByBlockID(id) is not { } building)
        {
            return;
        }

        if (row.mBuildingType == IslandRules.Home)
        {
            MarkNews();
        }

        Tell(BuildingLvUpFactory.GetInstance().TitleOf(id));
        ShowRisen(building, id);
    }

    private SceneObject? FindHome() => AllBlocks.Keys.FirstOrDefault(static block => TileMapEdit.GetBlockType(block) == IslandRules.Home);

    /// <summary>Tells the rest of the game at which level the home is.</summary>
    private void ShowBaseLevel(bool isGuest)
    {
        if (isGuest || FindHome() is not { } home)
        {
            return;
        }

        OriginAvailableTiles ??= [];
        home.Ensure<BaseHandler>();
        var id = TileMapEdit.GetBlockId(home);
        GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_LOAD_BASE,
            new EventArgs_LoadBase(m_MapMode, id, BuildingLvUpFactory.GetInstance().BuildingLvUpItem(id)!.mBuildingLevel));
    }

    private static void AllowMore(Dictionary<int, TileMapCell> tiles, stBlockCapacity more, bool isNew)
    {
        if (!tiles.TryGetValue(more.iBlockID, out var cell))
        {
            tiles.Add(more.iBlockID, cell = new TileMapCell { m_type = more.iBlockID, m_isNew = isNew });
        }

        cell.m_num += more.iMaxCount;
    }

    private static void Report(string what, int building)
    {
        if (BuildingLvUpFactory.GetInstance().BuildingLvUpItem(building) is { } row && TankFactory.GetInstance().GetTankItem(building) is { } name)
        {
            AnalyticsManager.GetInstance().Event(
                what,
                ("level", $"{row.mBuildingLevel}"),
                ("map", $"{m_MapMode}"),
                ("BuildName", LocManager.GetInstance().GetText(name.mNameLocID, isUseLocalLanguage: false) ?? ""));
        }
    }

    private void HandleMapEditBuildBlock(int iEventID, object? args)
    {
        if (args is int id && TakesGifts() && TakeGift(id) is { } item
            && AllBlocks.ContainsKey(item) && HomeView.IsBuilding && !GuideManager.GetInstance().IsLeading())
        {
            ExitSelectBlockState();
            (CurBlock, _placed, _hasPlaced) = (item, item, true);
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_BUILDING_CHOOSE_POS_SYNC, id);
        }
    }

    private void EndChoiceOfPlace()
    {
        if (_hasPlaced && (!_placed.Exists() || CurBlock != _placed))
        {
            _hasPlaced = false;
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_BUILDING_CHOOSE_POS_SYNC, -1);
        }
    }

    /// <summary>What the server has given to the player comes near the middle of the picture, and into a bubble where there is no room.</summary>
    /// <param name="canWait">With too many bubbles it stays with the server, which brings it on a later visit, once some are gone.</param>
    private SceneObject? TakeGift(int element, bool canWait = false)
    {
        var item = IslandRules.IsCreature(element) ? CreateElementPimm(element, m_BubbleBornPoint)?.Object
            : CreateBlock(element) ?? (canWait && RoomForBubbles <= 0 ? null : CreateElementBubble(element).Object);
        if (item.Exists())
        {
            NoteGift(element);
        }

        return item;
    }

    private int RoomForBubbles => IslandRules.ManyBubbles - m_freeLayer.m_Bubbles.Count;

    private void ConfirmBlock()
    {
        if (!CurBlock.Exists())
        {
            return;
        }

        m_tileMapEdit.getTileByPos(CurBlock.LocalPosition, out var x, out var y);
        if (m_tileMapEdit.checkTilePosValid(x, y, CurBlock))
        {
            SendUpgrade(enUpgadeDIYMapCommand.enUpgadeDIYMapCommand_Init, TileMapEdit.GetBlockId(CurBlock), 0, 0);
            ExitSelectBlockState();
        }
        else
        {
            Feedback.Warn(NoPlaceText);
        }
    }

    private void CancelBlock()
    {
        // It is paid for, so it waits in a bubble for a better place.
        if (TileMapEdit.GetBlockId(CurBlock) is > 0 and var id && CurBlock!.LocalPosition is var place && DeleteCurBlock(true))
        {
            ((ITileMapEditor)this).CreateElementBubble(id, place);
        }
    }

    /// <summary>A screen has given the player something for the base. It flies from there to its place.</summary>
    private void HandleUI2MapElement(int iEventID, object? args)
    {
        // Without the map here, the server remembers it.
        if (args is not EventArgs_UI2Map_element { blockId: > 0 } sent || !TakesGifts())
        {
            return;
        }

        var item = TakeGift(sent.blockId, canWait: true);
        if (!item.Exists() || sent.worldPosition == Vector3.Zero)
        {
            return;
        }

        var place = item.LocalPosition;
        item.LocalPosition = sent.worldPosition;
        if (TileMap.TryGetTile(item, out var x, out var y))
        {
            m_tileMapEdit.MoveToTarget(item, x, y, TileMapEdit.s_BlockMoveDt);
        }
        else
        {
            m_tileMapEdit.MoveToTarget(item, place, TileMapEdit.s_BlockMoveDt);
        }
    }

    private Vector3 PointOf(Vector3 place) => EditCamera.IfExists()?.WorldToScreen(place) ?? Vector3.Zero;
}
