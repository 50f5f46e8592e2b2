using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>What those in a room say to each other, and the call to the clan to come into it. Nothing of it is kept.</summary>
internal sealed class RoomTalk(Services services)
{
    private const int LongestLine = 100;

    /// <summary>One line a second; a slow network may bring some together.</summary>
    private const int MostTogether = 3;

    private readonly Pace _lines = new(services.Time, MostTogether, TimeSpan.FromSeconds(1));
    private readonly Pace _calls = new(services.Time, 1, TimeSpan.FromSeconds(10));

    /// <summary>The writer hears his line, too.</summary>
    [Answers(GAMECMD.CMD_ROOM_CHAT_SEND)]
    public SCMessage? Say(Connection connection, CSMessage request)
    {
        var text = GameMark.TakeOut(request.csRoomChatSend?.strChatSend ?? "").Trim();
        if (services.Rooms.Of(connection.AccountId) is { } room && text.Length is > 0 and <= LongestLine && TypedText.IsVisible(text)
            && _lines.Take(connection.AccountId))
        {
            var writer = services.AccountOf(connection);
            services.Rooms.Tell(room, new()
            {
                iCmd = GAMECMD.CMD_ROOM_CHAT_NOTICE,
                scRoomChatNotice = new()
                {
                    iChatChannel = ChatChannelType.en_ChatChannel_Room,
                    strChatSend = text,
                    strSendUserUUID = writer.Id,
                    iSendHeadID = writer.Head,
                    iSendName = writer.Name,
                },
            });
        }

        return null;
    }

    /// <summary>Those of the clan who are here and not in the room already hear of it, and the caller how many that are.</summary>
    [Answers(GAMECMD.CMD_TEAM_FIGHTTEAM_INVITE)]
    public SCMessage? CallClan(Connection connection, CSMessage request)
    {
        var caller = services.AccountOf(connection);
        if (services.Rooms.Of(caller.Id) is { Password: 0 } room && services.Clans.Of(caller.Id) is { } clan)
        {
            if (room.IsFull)
            {
                return new() { scTeamFightTeamInvite = new() { iResult = (int)ErrorCode.en_ErrorCode_RoomFull } };
            }

            if (!_calls.Take(caller.Id))
            {
                return null;
            }

            var call = new CMD_TEAM_FIGHTTEAM_INVITE_NOTICE_SC
            {
                iChatChannel = ChatChannelType.en_ChatChannel_FightTeam,
                strSendUserUUID = caller.Id,
                iSendHeadID = caller.Head,
                iSendName = caller.Name,
                iNowMember = room.Members.Count,
                iRoomID = room.Id,
                strRoomOwnerUUID = room.Maker.Account,
                strRoomOwnerName = room.Name,
                iRoomTypeText = request.csTeamFightTeamInvite?.iRoomTypeText ?? 0,
                iRoomType = (int)RoomType.RoomType_PlayerRoom,
                iRule = room.Rule,
            };
            var heard = services.Clans.Tell(
                clan,
                new() { iCmd = GAMECMD.CMD_TEAM_FIGHTTEAM_INVITE_NOTICE, scTeamFightTeamInviteNotice = call },
                member => room.Find(member.strUUID) is null);
            return new() { scTeamFightTeamInvite = new() { iHeard = heard } };
        }

        return null;
    }
}
