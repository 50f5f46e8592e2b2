using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Maps;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>What the server is told of merges, and what becomes of blocks that were merged into something it gives.</summary>
public sealed partial class TileMapEditorManager
{
    /// <summary>Requests for awards that haven't been answered: the blocks are gone from the map, but not from the player.</summary>
    private readonly List<CMD_GETAWARD_TANK_CS> _awards = [];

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
        _awards.Add(request);
        UINetTipsSgl.Show();
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_GETAWARD_TANK, csGetawardTank = request }, forceTcp: false);
    }

    private void ListenToAwards()
    {
        this.Listen(OnAward);
        PBNetworkWrapper.mCloseEvent += OnClosed;
    }

    private void OnAward(SCMessage msg)
    {
        if (msg is not { iCmd: GAMECMD.CMD_GETAWARD_TANK, scGetawardTank: { } reply })
        {
            return;
        }

        // Replies come in the order of the requests.
        var index = _awards.FindIndex(request => request.iElementID == reply.iElementID && request.iElementCount == reply.iElementCount);
        if (index >= 0)
        {
            var request = _awards[index];
            _awards.RemoveAt(index);
            if (reply.iResult != 0)
            {
                GiveBack(request);
            }
        }
    }

    private void OnClosed()
    {
        _awards.ForEach(GiveBack);
        _awards.Clear();
    }

    /// <summary>Brings the blocks back in bubbles, except for the one that was left over and is on the map.</summary>
    private void GiveBack(CMD_GETAWARD_TANK_CS request)
    {
        var count = request.iElementCount - (request.iElementCount % 3 == 1 ? 1 : 0);
        for (var i = 0; i < count; i++)
        {
            CreateElementBubble(request.iElementID);
        }
    }

    private static void Report(enIMessageLayerMethodID method, int type, int value) => PBNetworkWrapper.SendData(
        new CSMessage
        {
            iCmd = GAMECMD.CMD_IMESSAGELAYER,
            csImessageLayer = new CMD_IMESSAGELAYER_CS
            {
                iIMessageLayerMethodID = method,
                strParamUUID = Preferences.GetString(LocalConstKey.UserUUID),
                iParamType = type,
                iParamValue = value,
            },
        },
        forceTcp: false);
}
