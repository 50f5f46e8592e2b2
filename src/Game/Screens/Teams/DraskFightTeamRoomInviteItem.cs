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
        (RoomType.RoomType_MatchRoom, RoomGameRule.enRoomGameRule_Defense or RoomGameRule.enRoomGameRule_DIYChampionship) => ((int)enLanguage.KEY_INVITE_FIGHT_TEXT1, Three),
        (RoomType.RoomType_MatchRoom, RoomGameRule.enRoomGameRule_Commander) => ((int)enLanguage.KEY_INVITE_FIGHT_TEXT1, 1),
        (RoomType.RoomType_MatchRoom, RoomGameRule.enRoomGameRule_Team) => ((int)enLanguage.KEY_INVITE_FIGHT_TEXT2, Three),
        (RoomType.RoomType_MatchRoom, RoomGameRule.enRoomGameRule_Soccer) => (Football, Three),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_Defense or RoomGameRule.enRoomGameRule_DIYChampionship) => ((int)enLanguage.KEY_INVITE_FIGHT_TEXT3, Six),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_BossFight) => ((int)enLanguage.KEY_INVITE_FIGHT_TEXT4, Six),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_Team) => ((int)enLanguage.KEY_INVITE_FIGHT_TEXT5, Six),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_Commander) => ((int)enLanguage.KEY_FUNC_CREATEGAME_TYPE_2, Two),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_Survive) => ((int)enLanguage.KEY_INVITE_FIGHT_TEXT6, Ten),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_StarFight) => ((int)enLanguage.KEY_INVITE_FIGHT_TEXT7, Ten),
        (RoomType.RoomType_PlayerRoom, RoomGameRule.enRoomGameRule_Soccer) => ((int)enLanguage.KEY_INVITE_FIGHT_TEXT9, Six),
        _ => (0, Three),
    };
}
