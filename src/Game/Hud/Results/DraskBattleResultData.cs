using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Who has fought, in both teams.</summary>
/// <param name="mRanking">Where everybody fights for himself: all of them, the best first.</param>
/// <param name="enType">1 lets everybody cheer, 0 the player's team, anything else the others.</param>
public sealed record DraskBattleResultData(
    List<DraskBattleResultItemData> mMyTeamData, List<DraskBattleResultItemData> mEnemyTeamData, List<DraskBattleResultItemData> mRanking, int enType)
{
    private const int OwnTeamWon = 0, AllWon = 1, OthersWon = 2;

    /// <param name="ownID">The player's account.</param>
    public static DraskBattleResultData Of(CMD_GAME_FINISH_SC finish, string ownID)
    {
        if (CurrentGame.Now.Kind is { HasSides: false })
        {
            var ranking = finish.memberList.OrderBy(member => member.iRank).Select(member => DraskBattleResultItemData.Of(member, member.strUUID == ownID));
            return new DraskBattleResultData([], [], [.. ranking], OwnTeamWon);
        }

        var side = finish.memberList.Find(member => member.strUUID == ownID)?.iSide ?? RoomSide.enRoomSide_Blue;
        var rows = finish.memberList.ToLookup(member => member.iSide == side, member => DraskBattleResultItemData.Of(member, member.strUUID == ownID));
        var type = finish.result?.iGameResult switch
        {
            enGameResule.enGameResule_Win => OwnTeamWon,
            enGameResule.enGameResule_Draw => AllWon,
            _ => OthersWon,
        };
        return new DraskBattleResultData([.. rows[true]], [.. rows[false]], [], type);
    }
}

/// <summary>One of those who have fought.</summary>
public sealed record DraskBattleResultItemData
{
    public string mHeroName { get; init; } = "";

    public string mPlayerName { get; init; } = "";

    public string strUUID { get; init; } = "";

    public int iSkinID { get; init; }

    public bool bIsMvp { get; init; }

    /// <summary>Has taken the most posts.</summary>
    public bool bIsHoldKing { get; init; }

    public bool bIsPlayer { get; init; }

    public int iKill { get; init; }

    public int iDeath { get; init; }

    public int iGoals { get; init; }

    public int iRank { get; init; }

    public static DraskBattleResultItemData Of(GameMemberList member, bool isPlayer)
    {
        var tanks = TankFactory.GetInstance();
        var hero = tanks.GetKnownTank(member.iTankID);
        return new DraskBattleResultItemData
        {
            mHeroName = LocManager.GetInstance().GetText(hero?.mNameLocID ?? 0) ?? "",
            mPlayerName = member.strPlayerName,
            bIsHoldKing = member.bHoldKing,
            strUUID = member.strUUID,
            iSkinID = tanks.GetKnownSkin(member.iTankID, member.iTankSkinId)?.mID ?? 0,
            bIsMvp = member.bMVP,
            bIsPlayer = isPlayer,
            iKill = member.iKillCount,
            iDeath = member.iDeadCount,
            iGoals = member.iGoals,
            iRank = member.iRank,
        };
    }
}
