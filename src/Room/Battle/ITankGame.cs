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
    /// <returns>False when there can be no battle; the log says why.</returns>
    bool createRoomGame(IReadOnlyList<GamePlayerRecord> playerList, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam);

    /// <summary>Sets up a room for one player; others may join.</summary>
    /// <inheritdoc cref="createRoomGame"/>
    bool createGame(GamePlayerRecord creator, GameRuleContext ruleCtx, IReadOnlyDictionary<string, string> clientParam);

    /// <summary>What the first player of a side owns.</summary>
    AccountAssets? getTankAssets(int iSide);

    bool isRobotPlayer(int iSide);

    /// <summary>The level that harmony lifts a hero to; -1 for none.</summary>
    int getTankResonateLevel(int iSide, int idefQuality, int iQuality);

    void SaveReplayMsg(SCMessage msg);

    void SaveCustomReplayMsg(byte[] pBuff, int iLen);
}
