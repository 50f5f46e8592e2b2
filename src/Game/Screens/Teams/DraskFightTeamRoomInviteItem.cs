using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>A room that somebody of the clan has opened, in the clan's chat.</summary>
public sealed class DraskFightTeamRoomInviteItem : ZqBaseCellScript, IShowsTeamRoom
{
    private const int Two = 2, Three = 3, Six = 6, Ten = 10;
    private const int Football = 93288, IslandTooSmall = 1386;
    private const int ThreeTogether = 1956, ClanBattle = 1957, ThreeAgainstThree = 1958, BossBattle = 1959, TeamBattle = 1960;
    private const int FreeForAll = 1961, StarHunt = 1962, OneOnOne = 433, FootballRoom = 1995;

    public Label? mLabelMode;
    public Label? mLabelOwner;
    public Label? mLabelCount;

    private TeamRoomList? mData;

    public void SetDisPlay(TeamRoomList data)
    {
        mData = data;
        var (name, most) = Describe((RoomType)data.iRoomType, data.iRule);
        mLabelMode.IfExists()?.Text = LocManager.GetInstance().GetText(name);
        mLabelOwner.IfExists()?.Text = data.strRoomOwnerName;
        mLabelCount.IfExists()?.Text = $"{data.iNowMember}/{most}";
    }

    public void OnAnswerInviteClick()
    {
        if (mData is not { } room)
        {
            return;
        }

        var needsIsland = room.iRule == RoomGameRule.enRoomGameRule_DIYChampionship;
        if (needsIsland && MyClan.Profile?.mPlayerLevel < PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_EDITMAP_UNLOCKLEVEL))
        {
            Feedback.Warn(IslandTooSmall);
            return;
        }

        Own.Profile?.SendAnswerInvitationRequest(room.iRoomID, room.strSendUserUUID, room.strRoomOwnerUUID);
    }

    /// <summary>What is played in a room, and how many have room there.</summary>
    private static (int Name, int Most) Describe(RoomType type, RoomGameRule rule) => (type, rule) switch
    {
        (RoomType.RoomType_MatchRoom, RoomGameRule.enRoomGameRule_Defense or RoomGameRule.enRoomGameRule_DIYChampionship) => (ThreeTogether, Three),
        (RoomType.RoomType_MatchRoom, RoomGameRule.enRoomGameRule_Commander) => (ThreeTogether, 1),
        (RoomType.RoomType_MatchRoom, RoomGameRule.enRoomGameRule_Team) => (ClanBattle, Three),
        (RoomType.RoomType_MatchRoom, RoomGameRule.enRoomGameRule_Soccer) => (Football, Three),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_Defense or RoomGameRule.enRoomGameRule_DIYChampionship) => (ThreeAgainstThree, Six),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_BossFight) => (BossBattle, Six),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_Team) => (TeamBattle, Six),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_Commander) => (OneOnOne, Two),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_Survive) => (FreeForAll, Ten),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_StarFight) => (StarHunt, Ten),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_Soccer) => (FootballRoom, Six),
        _ => (0, Three),
    };
}
