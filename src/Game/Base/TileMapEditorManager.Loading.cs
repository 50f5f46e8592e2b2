using System.Text;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Maps;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Game.Base;

/// <summary>Rebuilds a map from what the server knows of it: the player's own, or that of somebody who is visited.</summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>No layer's text is longer.</summary>
    private const int LongestText = 1024 * 1024;

    private Routine? _loader;

    /// <summary>Whose map was loaded last.</summary>
    private string _owner = "";

    /// <summary>An island whose new map doesn't come after so many seconds can be touched again.</summary>
    private const float LongestAbsence = 10;

    /// <summary>Has something been given to the player that is in no map from the server yet?</summary>
    private bool _missedGift;

    /// <summary>The player's own map has been asked for. It takes the place of this one, so nothing may be moved or used here until then.</summary>
    internal bool IsAwaited { get; private set; }

    /// <summary>Is this the island of that player?</summary>
    public static bool IsAt(string player) => GetInstanceWithoutCreate()?._owner == player;

    /// <summary>How many maps have come from the server.</summary>
    public int Loads { get; private set; }

    /// <summary>Called when a map from the server takes the place of the one before: whether this is a visit, and whose map it is.</summary>
    public Listeners<Action<bool, string>> MapShown { get; } = new();

    private static RoomGameRule Rule =>
        m_MapMode == eMapMode.eBMD_Commander ? RoomGameRule.enRoomGameRule_Commander : RoomGameRule.enRoomGameRule_DIYChampionship;

    private static string MyUUID => Preferences.GetString(LocalConstKey.UserUUID);

    /// <summary>Asks for the player's own map.</summary>
    public static void QueryMyDiyMap(eMapMode mode)
    {
        GetInstanceWithoutCreate()?.Await();
        Query(MyUUID, mode);
    }

    /// <summary>Asks for somebody's base.</summary>
    public static void QueryPlayerMap(string uuid)
    {
        // The player's own map goes when the other one comes.
        GetInstanceWithoutCreate()?.SaveNow();
        Query(uuid, eMapMode.eBMD_Commander);
    }

    /// <summary>Takes off the map what stands on no tile, and forgets what may be built.</summary>
    public void ClearCurrentMap()
    {
        OriginAvailableTiles?.Clear();
        AvailableTiles.Clear();
        m_freeLayer.Clear();
        m_Uneditables.Clear();
        (CurBlock, m_bDragBlock, m_UpgradingBlock) = (null, false, null);
    }

    /// <summary>Somebody else's map is only looked at.</summary>
    public void SetGuestState(bool isGuest, int unlockBlockLV)
    {
        (IsGuest, m_GuestUnlockBlockLV) = (isGuest, Math.Max(unlockBlockLV, 1));
        StopChecks();
        SetTouchAction(!isGuest);
        m_freeLayer.SetEditorEventResponse(!isGuest);
        if (!isGuest)
        {
            StartChecks();
        }
    }

    private void Await()
    {
        SaveNow();
        StopAwaiting();
        Cancel(AskAgain);
        IsAwaited = true;
        After(LongestAbsence, StopAwaiting, realTime: true);
    }

    private void StopAwaiting()
    {
        IsAwaited = false;
        Cancel(StopAwaiting);
    }

    private void AskAgain()
    {
        if (!IsOpen && !IsGuest)
        {
            QueryMyDiyMap(m_MapMode);
        }
    }

    private void StopChecks()
    {
        Cancel(CheckUICombine);
        Cancel(CheckShowNoEmeptyBlockTips);
        Cancel(CheckUpgradeHints);
        Cancel(KeepLives);
        Cancel(CheckBubbleInBag);
    }

    private void StartChecks()
    {
        StopChecks();
        Every(3, 3, CheckUICombine);
        Every(5, 10, CheckShowNoEmeptyBlockTips);
        Every(2, 2, CheckUpgradeHints);
        Every(SecondsBetweenNotes, SecondsBetweenNotes, KeepLives);
    }

    private static void Query(string uuid, eMapMode mode) => PBNetworkWrapper.SendData2Server(new()
    {
        iCmd = GAMECMD.CMD_QUERY_PLAYER_DIY_MAP,
        csQueryPlayerDIYMap = new()
        {
            iGameRule = mode == eMapMode.eBMD_Commander ? RoomGameRule.enRoomGameRule_Commander : RoomGameRule.enRoomGameRule_DIYChampionship,
            strQueryUUID = uuid,
        },
    });

    private void OnReceivePlayerDiyMapMsg(SCMessage msg)
    {
        switch (msg)
        {
            case { iCmd: GAMECMD.CMD_SAVE_PLAYER_DIY_MAP, scSavePlayerDIYMap: { } saved } when saved.iGameRule is 0 || saved.iGameRule == Rule:
                OnSaved((SaveMapFlags)(1 << saved.iIndex), saved.iResult);
                break;

            case { iCmd: GAMECMD.CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO, scSavePlayerdiymapExterninfo: { } saved }:
                OnSaved(FlagOf(saved.eSaveType), saved.iResult);
                break;

            case { iCmd: GAMECMD.CMD_QUERY_PLAYER_DIY_MAP, scQueryPlayerDIYMap: { } map }:
                Accept(map);
                break;

            case { iCmd: GAMECMD.CMD_QUERY_PLAYER_DIY_MAP, scQueryPlayerDIYMap: null }:
                // A full disk can have room again at any time, and whoever has just come home has no island yet.
                After(LongestAbsence, AskAgain, realTime: true);
                break;

            case { iCmd: GAMECMD.CMD_NOTIFY_UNGRADINGITEM_PLAYER_DIY_MAP }:
                _isFinishing = false;
                OnUpgradeFinished(msg.scNotifyUngradingitemPlayerDiyMap);
                break;

            case { iCmd: GAMECMD.CMD_UPGRADE_PLAYER_DIY_MAP, scUpgradePlayerDiyMap: { } upgrade }:
                OnUpgrade(upgrade);
                break;

            case { iCmd: GAMECMD.CMD_SAVE_UNLOCKBLOCK, scSaveUnlockblock: { } opened }:
                OnUnlocked(opened);
                break;

            case { iCmd: GAMECMD.CMD_USEBLOCKID, scUseblockid: { } used }:
                OnBlockUsed(used);
                break;

            case { iCmd: GAMECMD.CMD_ITEMBAG, scItemBag: { iAction: enITEMBAGType.enITEMBAGType_Sell_Element } sale }:
                OnSold(sale);
                break;

            case { iCmd: GAMECMD.CMD_ITEMBAG, scItemBag: { } bag }:
                OnBagSystemRecvPackage(bag);
                break;

            case { iCmd: GAMECMD.CMD_GETAWARD_TANK, scGetawardTank: null } or { iCmd: GAMECMD.CMD_USEBLOCKID, scUseblockid: null }
                or { iCmd: GAMECMD.CMD_ITEMBAG, scItemBag: null }:
                // The server couldn't keep it, perhaps on a full disk. The next save would tell it that the blocks are gone.
                OnClosed();
                break;

            case { iCmd: GAMECMD.CMD_RS_AUTH, scAuth: { iResult: 0 } login } when login.strUUID == MyUUID:
                OnLoginAgain();
                break;
        }
    }

    private static SaveMapFlags FlagOf(enSaveMapExternInfoType type) => type switch
    {
        enSaveMapExternInfoType.enSaveMapExternInfoType_Bubble => SaveMapFlags.Bubble,
        enSaveMapExternInfoType.enSaveMapExternInfoType_Pimm => SaveMapFlags.Pimm,
        _ => SaveMapFlags.ElementFlag,
    };

    /// <summary>Looks at all of a map before the old one goes: it may be another player's, or broken.</summary>
    private void Accept(CMD_QUERY_PLAYER_DIY_MAP_SC map)
    {
        if (map.iGameRule != Rule)
        {
            return;
        }

        var isGuest = map.strQueryUUID != MyUUID;
        int[][][] layers;
        stExternInfo extra;
        try
        {
            layers = [.. map.lstPlayerMap.Select(static layer => Unpack(layer.strMap))];
            extra = ExternInfo.Unpack(map.byCompressedExternInfo);
            if (layers is not [{ Length: > 0 }, { Length: > 0 }, ..] || !Array.TrueForAll(layers, m_tileMapEdit.CanHold))
            {
                throw new InvalidDataException("It isn't whole");
            }
        }
        catch (InvalidDataException exception)
        {
            Log.Error($"The map of {map.strQueryUUID} can't be shown: {exception.Message}");
            UINetTipsSgl.Hidden();
            StopAwaiting();
            return;
        }

        if (isGuest)
        {
            // The player's own island goes on until then, and comes back from the server.
            SaveNow();
        }

        // The layers before that of the blocks take some frames.
        var blocks = layers[KnownNumbers.BlockLayer].SelectMany(static row => row).Where(static block => block >= TileMapEdit.FirstBlock);
        foreach (var kind in blocks.Concat(extra.lstPimm.Select(static creature => creature.iBlockID)).Select(TileMap.KindOf).Distinct())
        {
            TileMap.m_BlockSet.ReadSoon(kind);
        }

        KeepLives();
        (IsOpen, _missedGift, _owner) = (false, false, map.strQueryUUID);
        Loads++;
        _loader?.Stop();
        ClearCurrentMap();
        if (!isGuest)
        {
            // The map tells what has become of them.
            _taps.Clear();
            _sales.Clear();
            _gifts = new() { iLoadID = Random.Shared.Next(1, int.MaxValue) };
            _gifts.lstGift.AddRange(map.lstGift);
            ForgetOthersElements();
            ReadLives();
        }

        SetGuestState(isGuest, isGuest ? map.iUnlockBlockValue : 0);
        foreach (var listener in MapShown)
        {
            listener(isGuest, _owner);
        }

        _loader = Run(InitUserMap(isGuest, map, layers, extra));
    }

    /// <summary>The rows of a layer; none when it is missing.</summary>
    private static int[][] Unpack(byte[]? layer) =>
        layer is null or [] ? [] : TileMap.DecodeStringToMapInfo(Encoding.UTF8.GetString(ZipHelper.Decompress(layer, LongestText)));

    /// <summary>A layer a frame, so that no picture is late.</summary>
    private IEnumerator<Wait> InitUserMap(bool isGuest, CMD_QUERY_PLAYER_DIY_MAP_SC map, int[][][] layers, stExternInfo extra)
    {
        m_tileHealth.initBlockHealthData(layers.ElementAtOrDefault(KnownNumbers.GivenHealthLayer) ?? []);
        yield return Wait.Frame;

        m_tileClouds.setMapInfo(layers.ElementAtOrDefault(KnownNumbers.CloudLayer) ?? []);
        yield return Wait.Frame;

        m_tileHealth.setMapInfo(layers[KnownNumbers.HealthLayer]);
        yield return Wait.Frame;

        m_tileMapEdit.setMapInfo(layers[KnownNumbers.BlockLayer]);
        ShowBaseLevel(isGuest);
        ShowUpgrade(map.upgradingItem);
        yield return Wait.Frame;

        UINetTipsSgl.Hidden();
        InitUnlockBlockState();
        if (!isGuest)
        {
            GuideManager.GetInstance().CheckGuide();
        }
        else if (FindHome() is { } home)
        {
            // Guests come to the house first.
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, home);
        }

        yield return Wait.Frame;

        m_freeLayer.KeepUnknown(extra);
        foreach (var bubble in extra.lstBubble.Where(bubble => Has(bubble.iBlockID, bubble.fPosX, bubble.fPosZ)))
        {
            AddBubble(bubble.iBlockID, FreeUid(bubble.iUID), PlaceOf(bubble.fPosX, bubble.fPosZ));
        }

        yield return Wait.Frame;
        foreach (var creature in extra.lstPimm.Where(creature => Has(creature.iBlockID, creature.fPosX, creature.fPosZ)))
        {
            CreateElementPimm(creature, isGuest);
        }

        if (isGuest)
        {
            yield break;
        }

        // The clocks of both times are the server's, and yet one may have been set back. 0 is none.
        m_freeLayer.TickTimeLapses(map.ilastExterninfotypePIMMSavetime == 0 ? 0 : Math.Max((long)map.iNowTime - map.ilastExterninfotypePIMMSavetime, 0));
        yield return Wait.Frame;

        if (_missedGift)
        {
            // It came after this map had been sent. The next one has it, as long as nothing is saved before.
            QueryMyDiyMap(m_MapMode);
            yield break;
        }

        InitElementFlag(extra.lstElementFlag);
        StopAwaiting();
        IsOpen = true;
        World.Find("ArenaRole")?.Get<ArenaRole>().IfExists()?.SetArenaRole();

        // A building may have been finished while the player was away. What stood on islands that were visited isn't there any more.
        Array.ForEach([.. UsedAvailableTiles.Where(static tile => tile.Value.m_num > 0).Select(static tile => tile.Key)], CheckFindNewElement);
        map.lstGift.ForEach(gift => TellRisen(gift.iBlockID));

        // Something may have gone from one part to another since the server sent them, so all are saved as they are here.
        SaveMap(All);
        GiveBackRefused();
        CheckBubbleInBag();
        After(0.1f, CheckUnlockBlocks);
    }

    /// <summary>Can a gift be put onto the player's own map? If not, the server keeps it until the map is fetched again.</summary>
    private bool TakesGifts()
    {
        _missedGift |= !IsOpen;
        return IsOpen;
    }

    private static bool Has(int element, float x, float z)
    {
        if (ElementFactory.GetInstance().ElementItem(TileMap.KindOf(element)) is not null && float.IsFinite(x) && float.IsFinite(z))
        {
            return true;
        }

        Log.Warning($"There is no element {element} to put onto the base");
        return false;
    }

    /// <summary>Whoever was where no land is any more comes to the middle.</summary>
    private Vector3 PlaceOf(float x, float z)
    {
        var place = new Vector3(x, 0, z);
        m_tileMapEdit.getTileByPos(place, out var tx, out var ty);
        return Ground.IsUnusabeTile(tx, ty) ? m_BubbleBornPoint : place;
    }

    private int FreeUid(int uid) => uid == 0 || m_freeLayer.m_Bubbles.ContainsKey(uid) || m_freeLayer.m_Pimms.ContainsKey(uid) ? GenerateBubbleUID() : uid;
}
