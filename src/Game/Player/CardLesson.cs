using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>A battle with cards against somebody who gives way. It is fought in this program, and nothing is won in it.</summary>
public static class CardLesson
{
    private const string Offered = "CardLessonOffered";

    private static readonly Static<bool> Explains = new(() => false);

    private static string Owner => Own.Info?.mUUID ?? "";

    /// <summary>Words lead through it; otherwise it is for practice.</summary>
    public static bool HasWords => Explains.Value;

    /// <summary>Whether the player is to be asked; only once. Several may play on one computer.</summary>
    public static bool TakeOffer()
    {
        var key = Owner + Offered;
        var isNew = Preferences.GetInt(key) == 0;
        Preferences.Set(key, 1);
        return isNew;
    }

    public static void Begin(bool hasWords)
    {
        Explains.Value = hasWords;
        (CurrentGame.Now.mPVELevelID, CurrentGame.Now.m_bClientGame) = (0, true);
        Feedback.Wait();
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() { bGuideBattle = true } });
    }
}
