using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Teams;

/// <summary>A room that somebody of the clan has opened, in the clan's chat.</summary>
public sealed class DraskFightTeamRoomInviteItem : ZqBaseCellScript, IShowsTeamRoom
{
    public Label? mLabelMode;
    public Label? mLabelOwner;
    public Label? mLabelCount;

    private TeamRoomList? mData;

    public void SetDisPlay(TeamRoomList data)
    {
        mData = data;
        var (name, most) = Describe((RoomType)data.iRoomType, BattleKinds.Of(data.iRule, data.iMapID));
        mLabelMode.IfExists()?.Text = LocManager.GetInstance().GetText(name);
        mLabelOwner.IfExists()?.Text = data.strRoomOwnerName;
        mLabelCount.IfExists()?.Text = $"{data.iNowMember}/{most}";
    }

    /// <summary>Whoever is invited may come, also onto a field that he couldn't draw himself yet.</summary>
    public void OnAnswerInviteClick()
    {
        if (mData is { } room)
        {
            GoingAway.AskAboutUnsaved(() => Own.Profile?.SendAnswerInvitationRequest(room.iRoomID, room.strSendUserUUID, room.strRoomOwnerUUID));
        }
    }

    /// <summary>What is played in a room, and how many have room there. Friends who wait together for opponents are one side.</summary>
    private static (int Name, int Most) Describe(RoomType type, BattleKind? kind) => (type, kind) switch
    {
        (RoomType.RoomType_PlayerRoom, { } open) => (open.Name, open.Seats),
        (_, { } open) => (open.NameForFriends, open.Seats / 2),
        _ => default,
    };
}
