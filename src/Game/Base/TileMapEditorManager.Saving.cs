using System.Text;
using Pimm.Core.Net;
using Pimm.Game.Maps;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;

namespace Pimm.Game.Base;

/// <summary>
/// Tells the server what has become of the map. Things go from one part of it to another, from a bubble onto a tile or from
/// a tile into a creature's hands, so all parts that have changed are sent together. Nothing is ever sent of a map that
/// hasn't been loaded as a whole: it would replace the real one.
/// </summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>An answer that takes so many frames won't come.</summary>
    private const int LongestWait = 300;

    private const int MostTries = 3;

    /// <summary>The parts of a map in the order in which they are sent.</summary>
    private static readonly SaveMapFlags[] Parts =
        [SaveMapFlags.TileLayer1, SaveMapFlags.TileLayer3, SaveMapFlags.Bubble, SaveMapFlags.Pimm, SaveMapFlags.ElementFlag];

    /// <summary>What a map consists of. Battle maps have blocks alone: their empty lists would replace those of the base.</summary>
    private static SaveMapFlags All => m_MapMode == eMapMode.eBMD_Commander
        ? SaveMapFlags.TileLayer1 | SaveMapFlags.TileLayer3 | SaveMapFlags.Bubble | SaveMapFlags.Pimm | SaveMapFlags.ElementFlag
        : SaveMapFlags.TileLayer1;

    private readonly Dictionary<SaveMapFlags, int> _tries = [];

    /// <summary>What the server has given to the player and is on this map.</summary>
    private stMapGifts _gifts = new();

    /// <summary>
    /// There is no line or a new one, and the server hasn't said yet that it knows the player there. It may miss a request for an
    /// award and hear the save that comes after it.
    /// </summary>
    private bool _isLoggingIn;

    /// <summary>Is all of the player's own map here, so that it may be saved?</summary>
    [NotAValue]
    public bool IsOpen { get; private set; }

    /// <summary>What was sent and hasn't been answered.</summary>
    [NotAValue]
    public SaveMapFlags m_CurSaveMapStat { get; private set; }

    /// <summary>How many frames it has been on its way.</summary>
    [NotAValue]
    public int m_SaveMapStatNZeroFrameCount { get; private set; }

    /// <summary>Sends what has changed, unless an answer is still awaited or a block is in the player's hand.</summary>
    public void SaveMapImplement()
    {
        if (m_CurSaveMapStat != 0)
        {
            if (++m_SaveMapStatNZeroFrameCount < LongestWait)
            {
                return;
            }

            // A full disk can have room again at any time, and what was done meanwhile is only here.
            SaveMap(m_CurSaveMapStat);
            m_CurSaveMapStat = 0;
        }

        if (m_SaveMapFlag != 0 && IsOpen && !_isLoggingIn && !m_bDragBlock && m_tileMapEdit.IsSettled)
        {
            m_SaveMapStatNZeroFrameCount = 0;
            m_CurSaveMapStat = m_SaveMapFlag & All;
            m_SaveMapFlag = 0;
            SendSaves(m_CurSaveMapStat);
        }
    }

    /// <summary>Sends all that isn't saved yet, before the map goes or the game does something else.</summary>
    public void SaveNow()
    {
        if (!IsOpen || IsGuest)
        {
            return;
        }

        if (_isLoggingIn)
        {
            // The server may have missed anything.
            OnClosed();
            SaveMap(All);
        }

        EndDrag();
        m_tileMapEdit.Settle();
        SendSaves((m_SaveMapFlag | m_CurSaveMapStat) & All);
        (m_SaveMapFlag, m_CurSaveMapStat) = (0, 0);
    }

    /// <summary>Something from the server has been put onto the map. Until it hears so, it brings it again with each new map.</summary>
    private void NoteGift(int element, int count = 1)
    {
        var kind = TileMap.KindOf(element);
        if (_gifts.lstGift.Find(gift => gift.iBlockID == kind) is not { } known)
        {
            _gifts.lstGift.Add(known = new() { iBlockID = kind });
        }

        known.iCount += count;
        SaveMap(SaveMapFlags.TileLayer1);
    }

    private void SendSaves(SaveMapFlags flags)
    {
        var parts = Array.FindAll(Parts, part => flags.HasFlag(part));
        foreach (var part in parts)
        {
            // A gift can be in any part, so it has arrived when all have.
            var gifts = part == parts[^1] ? _gifts : null;
            switch (part)
            {
                case SaveMapFlags.TileLayer1:
                    SendLayer(KnownNumbers.BlockLayer, m_tileMapEdit.m_mapInfo, gifts);
                    break;

                case SaveMapFlags.TileLayer3:
                    SendLayer(KnownNumbers.GivenHealthLayer, Ground.m_CurHealthInfo, gifts);
                    break;

                case SaveMapFlags.Bubble:
                    SendRecord(enSaveMapExternInfoType.enSaveMapExternInfoType_Bubble, m_freeLayer.RecordBubbles(), gifts);
                    break;

                case SaveMapFlags.Pimm:
                    SendRecord(enSaveMapExternInfoType.enSaveMapExternInfoType_Pimm, m_freeLayer.RecordPimms(), gifts);
                    break;

                case SaveMapFlags.ElementFlag:
                    var found = new stExternInfo();
                    found.lstElementFlag.AddRange(s_ElementFlag);
                    SendRecord(enSaveMapExternInfoType.enSaveMapExternInfoType_ElementFlag, found, gifts);
                    break;
            }
        }
    }

    private static void SendLayer(int index, int[][] tiles, stMapGifts? gifts) => PBNetworkWrapper.SendData2Server(new()
    {
        iCmd = GAMECMD.CMD_SAVE_PLAYER_DIY_MAP,
        csSavePlayerDIYMap = new()
        {
            iIndex = index,
            stPlayerMap = new()
            {
                strMap = ZipHelper.Compress(Encoding.UTF8.GetBytes(TileMap.EncodeMapInfoToString(tiles))),
                iGameRule = Rule,
            },
            gifts = gifts,
        },
    });

    /// <summary>Sends a part of what stands on no tile.</summary>
    private static void SendRecord(enSaveMapExternInfoType type, stExternInfo info, stMapGifts? gifts) => PBNetworkWrapper.SendData2Server(new()
    {
        iCmd = GAMECMD.CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO,
        csSsavePlayerdiymapExterninfo = new() { eSaveType = type, byExternBuf = ExternInfo.Pack(info), gifts = gifts },
    });

    private void OnSaved(SaveMapFlags flag, int result)
    {
        if (!m_CurSaveMapStat.HasFlag(flag))
        {
            return;
        }

        m_CurSaveMapStat &= ~flag;
        if (result == 0)
        {
            _tries.Remove(flag);
            return;
        }

        Log.Warning($"The server didn't save {flag}: {result}");
        var tries = _tries[flag] = _tries.GetValueOrDefault(flag) + 1;
        if (tries < MostTries)
        {
            SaveMap(flag);
        }
        else
        {
            _tries.Remove(flag);
            Log.Error($"{flag} can't be saved");
        }
    }

    /// <summary>The connection is back. The server may have something that got lost.</summary>
    private void OnLoginAgain()
    {
        (m_CurSaveMapStat, _isFinishing) = (0, false);
        if (_owner != MyUUID)
        {
            // Somebody else has logged in, whose map this one must not replace.
            IsOpen = false;
        }

        SaveNow();
        _isLoggingIn = false;
        QueryMyDiyMap(m_MapMode);
    }

    private void SaveBeforeSleep(bool hasFocus)
    {
        if (!hasFocus)
        {
            EndDrag();
        }
    }

    private void SaveAfterSleep(double seconds) => SaveNow();

    /// <summary>What is in the player's hand or merging can only be put down while it exists.</summary>
    private void SaveBeforeLeaving(string next)
    {
        SaveNow();
        m_freeLayer.KeepWork();
        KeepLives();
    }

    private void ListenToEnds()
    {
        Scenes.Leaving.Add(SaveBeforeLeaving);
        Device.FocusChanged.Add(SaveBeforeSleep);
        Device.Paused.Add(SaveAfterSleep);
    }
}
