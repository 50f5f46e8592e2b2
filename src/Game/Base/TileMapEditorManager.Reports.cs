using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>What the server is told of merges, and what becomes of blocks that were sold, used or merged into something it gives.</summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>Requests for awards that haven't been answered: the blocks are gone from the map, but not from the player.</summary>
    private static readonly OfPlayer<List<CMD_GETAWARD_TANK_CS>> Awards = new(() => []);

    /// <summary>Those that came to nothing, until the player's own map is there to take the blocks back.</summary>
    private static readonly OfPlayer<List<CMD_GETAWARD_TANK_CS>> Refused = new(() => []);

    /// <summary>What the player has done and the server hasn't been told.</summary>
    private static readonly Static<List<CMD_IMESSAGELAYER_CS>> Untold = new(() => []);

    /// <summary>The server believes that somebody does the same five times a second, and no more.</summary>
    private const float SecondsBetweenReports = 0.25f;

    /// <summary>What was sold and isn't paid.</summary>
    private readonly List<int> _sales = [];

    /// <summary>Counts for the player's daily tasks.</summary>
    public static void playerArchiveAdd(int iArchiveType, int iAddCount) =>
        Report(enIMessageLayerMethodID.enIMessageLayerMethodID_playerDayTaskAdd, iArchiveType, iAddCount);

    /// <summary>Tells how far the player has got in something that achievements count.</summary>
    public static void playerArchiveGet(int iArchiveType, int iLevel) =>
        Report(enIMessageLayerMethodID.enIMessageLayerMethodID_playerArchiveUpdate, iArchiveType, iLevel);

    void ITileMapEditor.CountForTask(int type) => playerArchiveAdd(type, 1);

    void ITileMapEditor.TellReached(int type, int level) => playerArchiveGet(type, level);

    public void SendGetAward(int blockId, int iBlockNum, int iGetAwardNum)
    {
        var request = new CMD_GETAWARD_TANK_CS { iElementID = blockId, iElementCount = iBlockNum, iGetAwardCount = iGetAwardNum };
        Awards.Value.Add(request);
        UINetTipsSgl.Show();

        // A battle may be about to begin, whose room knows nothing of it.
        PBNetworkWrapper.SendData2Server(new CSMessage { iCmd = GAMECMD.CMD_GETAWARD_TANK, csGetawardTank = request });
    }

    /// <summary>Sells what is selected, if it still is what the player was asked about. The server hears of it before the map is saved.</summary>
    public void SellSelected(int element)
    {
        var selected = CurBlock.Exists() ? TileMap.KindOf(TileMapEdit.GetBlockId(CurBlock)) : m_freeLayer.CurActor.IfExists()?.m_BlockId;
        var (x, y) = CurBlock.Exists() && TileMap.TryGetTile(CurBlock, out var tileX, out var tileY) ? (tileX, tileY) : (-1, -1);
        if (selected == element && TryRemoveSelected())
        {
            _sales.Add(element);
            Own.Bag?.SendSellElement(element, x, y);
        }
    }

    /// <summary>Brings back in bubbles what was merged for nothing, except for the one that was left over and is on the map.</summary>
    public void GiveBackRefused()
    {
        if (!IsOpen || IsGuest)
        {
            return;
        }

        foreach (var request in Refused.Value)
        {
            for (var i = request.iElementCount % 3 == 1 ? 1 : 0; i < request.iElementCount; i++)
            {
                CreateElementBubble(request.iElementID);
            }
        }

        Refused.Value.Clear();
    }

    protected override void Destroyed() => PBNetworkWrapper.mConnectEvent -= OnConnection;

    private void ListenToAwards()
    {
        this.Listen(OnAward);
        PBNetworkWrapper.mConnectEvent += OnConnection;
        TellReports();
    }

    private void OnAward(SCMessage msg)
    {
        // Replies come in the order of the requests.
        if (msg is { iCmd: GAMECMD.CMD_GETAWARD_TANK, scGetawardTank: { } reply }
            && Awards.Value.Find(request => request.iElementID == reply.iElementID && request.iElementCount == reply.iElementCount) is { } asked)
        {
            Awards.Value.Remove(asked);
            if (reply.iResult != 0)
            {
                Refused.Value.Add(asked);
                GiveBackRefused();
            }
        }
    }

    private void OnConnection(bool isThere)
    {
        // Without a line, too: a new one may stand for a moment before anybody hears of it, and what is said then is lost.
        _isLoggingIn = true;
        if (!isThere)
        {
            StopAwaiting();
            OnClosed();
        }
    }

    /// <summary>Nobody will answer any more. What has been asked for without a connection counts, too.</summary>
    private void OnClosed()
    {
        Refused.Value.AddRange(Awards.Value);
        Awards.Value.Clear();
        GiveBackRefused();
        if (IsOpen && !IsGuest)
        {
            foreach (var tap in _taps)
            {
                CreateElementBubble(tap.iBlockID + tap.iBlockIDValue);
                tap.lstMore.ForEach(more => CreateElementBubble(more.iBlockID + more.iBlockIDValue));
            }

            _taps.Clear();
            _sales.ForEach(TakeBack);
            _sales.Clear();
        }
    }

    /// <summary>Replies come in the order of the sales.</summary>
    private void OnSold(CMD_ITEMBAG_SC reply)
    {
        if (_sales is [var sold, ..])
        {
            _sales.RemoveAt(0);
            if (reply.iResult != 0 && IsOpen)
            {
                TakeBack(sold);
            }
        }
    }

    private void TakeBack(int sold)
    {
        if (!IslandRules.IsCreature(sold) || CreateElementPimm(sold, m_BubbleBornPoint) is null)
        {
            CreateElementBubble(sold);
        }
    }

    private static void Report(enIMessageLayerMethodID method, int type, int value) => Untold.Value.Add(new()
    {
        iIMessageLayerMethodID = method,
        strParamUUID = MyUUID,
        iParamType = type,
        iParamValue = value,
    });

    /// <summary>Tells one of each kind. What is done while the line is gone counts, too, once the player is known again.</summary>
    private void TellReports()
    {
        // Not at fixed times: after a frame that took long, many would go at once.
        After(SecondsBetweenReports, TellReports, realTime: true);
        if (_isLoggingIn || PBNetworkWrapper.GetSocketState() != SocketState.Connected)
        {
            return;
        }

        foreach (var report in Untold.Value.DistinctBy(static report => (report.iIMessageLayerMethodID, report.iParamType)).ToArray())
        {
            Untold.Value.Remove(report);
            if (report.strParamUUID == MyUUID)
            {
                PBNetworkWrapper.SendData2Server(new CSMessage { iCmd = GAMECMD.CMD_IMESSAGELAYER, csImessageLayer = report });
            }
        }
    }
}
