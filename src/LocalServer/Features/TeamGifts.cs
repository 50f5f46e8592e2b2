using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Gifts within a clan: the same for everybody, from nobody's pocket.</summary>
internal sealed class TeamGifts(Services services)
{
    [Answers(GAMECMD.CMD_GET_PLAYERRECORD)]
    public SCMessage? Records(Connection connection, CSMessage request)
    {
        var gifts = services.AccountOf(connection).Gifts;
        var reply = new CMD_GET_PLAYERRECORD_SC();
        reply.lstPlayerRecordInfoSend.AddRange(gifts.lstPlayerRecordInfoSend);
        reply.lstPlayerRecordInfoRecv.AddRange(gifts.lstPlayerRecordInfoRecv);
        return new() { scGetPlayerrecord = reply };
    }

    /// <summary>Of more gifts than a day allows, the first ones are sent.</summary>
    [Answers(GAMECMD.CMD_SEND_MAGICGIFT)]
    public SCMessage? Send(Connection connection, CSMessage request)
    {
        var reply = new CMD_SEND_MAGICGIFT_SC { iResult = (int)ErrorCode.en_ErrorCode_SYSERROR };
        var award = services.Tables.Global(enGlobal.KEY_GUILDGIFT_ITEM);
        var clan = services.Clans.Of(connection.AccountId);
        if (clan is not null && !services.IsNewDaySince(clan.Member(connection.AccountId)!.iJoinTeamTime))
        {
            // New accounts would come, give and go.
            return new() { scSendMagicgift = new() { iResult = (int)ErrorCode.en_ErrorCode_CameToday } };
        }

        var receivers = (request.csSendMagicgift?.lstPlayerGift ?? []).Select(gift => gift.strUUID).Distinct()
            .Where(player => player != connection.AccountId && clan?.Has(player) == true)
            .Select(services.Find).OfType<Account>().ToList();
        services.Accounts.Try(connection.AccountId, holding =>
        {
            receivers.RemoveAll(receiver => !Gifts.Send(holding.Account, receiver, award));
            return receivers.Count > 0;
        });
        foreach (var receiver in receivers)
        {
            if (services.Neighbours.NumberOf(receiver.Id) == 0)
            {
                services.Accounts.Change(receiver.Id, account => Gifts.Receive(account, services.AccountOf(connection), award));
            }

            reply.lstPlayerGift.Add(new() { header = Gifts.HeadOf(receiver), strUUID = receiver.Id, strAward = award });
            reply.iResult = 0;
        }

        return new() { scSendMagicgift = reply };
    }

    [Answers(GAMECMD.CMD_RECV_MAGICGIFT)]
    public SCMessage? Take(Connection connection, CSMessage request)
    {
        var giver = request.csRecvMagicgift?.strUUID ?? "";
        var award = "";
        var done = services.Accounts.Try(connection.AccountId, holding => (award = Gifts.Take(holding, giver)).Length > 0);
        return new() { scRecvMagicgift = new() { iResult = done ? 0 : (int)ErrorCode.en_ErrorCode_SYSERROR, strUUID = giver, strAward = done ? award : "" } };
    }
}
