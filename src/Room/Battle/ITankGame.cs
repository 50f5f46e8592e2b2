using Pimm.Core.Net;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle;

/// <summary>A battle room as everything in it sees it.</summary>
public interface ITankGame : ILocalRoom
{
    string getGameUUID();

    void setRuleFromCSV(csvGameRule rule);

    /// <summary>Sets up the whole room with all its players.</summary>
    void createRoomGame(IReadOnlyList<GamePlayerRecord> playerList, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam);

    /// <summary>Sets up a room for one player; others may join.</summary>
    void createGame(GamePlayerRecord creator, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam);

    /// <summary>What the first player of a side owns.</summary>
    AccountAssets? getTankAssets(int iSide);

    bool isRobotPlayer(int iSide);

    /// <summary>The level that harmony lifts a hero to; 0 for none.</summary>
    int getTankResonateLevel(int iSide, int iBaseQuality, int iQuality);

    void SaveReplayMsg(SCMessage msg);

    void SaveCustomReplayMsg(byte[] pBuff, int iLen);
}
