using Pimm.Shared.Protocol;

namespace Pimm.Core.Net;

/// <summary>
/// How a battle has ended that ran in this program. It is kept until the server says that it knows, whatever happens to the line or to
/// this program, and told again after each login, on the way home and before the next battle. The server books it once.
/// </summary>
public static class BattleReport
{
    private static string Key => LocalConstKey.BattleReport + Preferences.GetString(LocalConstKey.UserUUID);

    public static void Send(CMD_FINISH_GAME_CS result)
    {
        result.strGameUUID = CurrentGame.Now.mGameUUID;
        if (result.strGameUUID.Length > 0)
        {
            Preferences.Set(Key, Convert.ToBase64String(MessageCodec.ToBytes(result)));
        }

        Tell(result);
    }

    /// <summary>To be called before the player's things are asked for: they are to hold what the battle has brought.</summary>
    public static void SendAgain()
    {
        if (Read() is { } result)
        {
            Tell(result);
        }
    }

    /// <summary>The server knows how that battle has ended.</summary>
    public static void OnAnswer(CMD_GAME_FINISH_SC answer)
    {
        if (answer.strGameUUID.Length > 0 && Read()?.strGameUUID == answer.strGameUUID)
        {
            Preferences.Delete(Key);
        }
    }

    private static void Tell(CMD_FINISH_GAME_CS result) =>
        PBNetworkWrapper.SendData2Server(new CSMessage { iCmd = GAMECMD.CMD_FINISH_GAME, csFinishGame = result }, true);

    private static CMD_FINISH_GAME_CS? Read()
    {
        try
        {
            return Preferences.GetString(Key) is { Length: > 0 } text ? MessageCodec.Read<CMD_FINISH_GAME_CS>(Convert.FromBase64String(text)) : null;
        }
        catch (Exception exception)
        {
            // The serializer throws whatever the bytes lead it to.
            Log.Warning($"The end of the last battle can't be read: {exception.Message}");
            Preferences.Delete(Key);
            return null;
        }
    }
}
