using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.LocalServer.Features;

/// <summary>The letters that players get from the game. Who writes one calls <see cref="Services.SendLetter"/>.</summary>
internal sealed class Letters(Services services)
{
    /// <summary>Whether something is unread, or still holds a gift.</summary>
    [Answers(GAMECMD.CMD_MAIL_RED_NOTICE)]
    public SCMessage? QueryDot(Connection connection, CSMessage request)
    {
        var isNews = BoxOf(connection).Letters.Any(letter => !letter.bHaveRead || letter.szAttachment.Count > 0);
        return new() { scMailNotice = new() { bNeedNotice = isNews } };
    }

    [Answers(GAMECMD.CMD_MAIL_LIST)]
    public SCMessage? List(Connection connection, CSMessage request)
    {
        var box = BoxOf(connection);
        var reply = new CMD_MAIL_LIST_SC();
        foreach (var letter in box.Letters)
        {
            var sent = Serializer.DeepClone(letter);
            sent.iRemaindSec = box.SecondsLeft(letter);
            reply.mailList.Add(sent);
        }

        return new() { scMailList = reply };
    }

    [Answers(GAMECMD.CMD_MAIL_READ)]
    public SCMessage? Read(Connection connection, CSMessage request)
    {
        var done = services.Accounts.Try(connection.AccountId, holding =>
        {
            if (Find(holding, request.csReadMail?.strMailUUID) is not { } letter)
            {
                return false;
            }

            letter.bHaveRead = true;
            return true;
        });
        return new() { scMailRead = new() { iResult = done ? 0 : 1 } };
    }

    /// <summary>Who asks again for what has come already hears that it is done, and gets nothing.</summary>
    [Answers(GAMECMD.CMD_MAIL_GET_ATTACHMENT)]
    public SCMessage? TakeGifts(Connection connection, CSMessage request)
    {
        var id = request.csMailGetAttachment?.strMailUUID ?? "";
        var reply = new CMD_MAIL_GET_ATTACHMENT_SC { strMailUUID = id };
        if (Find(BoxOf(connection), id) is not { szAttachment.Count: > 0 })
        {
            return new() { scMailGetAttachment = reply };
        }

        var done = services.Accounts.Try(connection.AccountId, holding =>
        {
            var letter = Find(holding, id)!;
            var gifts = letter.szAttachment.ConvertAll(gift => new Award((int)gift.iType, gift.iId, gift.iVal));
            if (!gifts.TrueForAll(holding.CanHold))
            {
                return false;
            }

            holding.Give(gifts);
            holding.Account.Letters.Remove(letter);
            reply.szAwardList.AddRange(letter.szAttachment);
            return true;
        });
        reply.iResult = done ? 0 : 1;
        if (done)
        {
            connection.Send(services.NewAssets(connection));
        }

        return new() { scMailGetAttachment = reply };
    }

    [Answers(GAMECMD.CMD_MAIL_DELETE)]
    public SCMessage? Delete(Connection connection, CSMessage request)
    {
        var reply = new CMD_MAIL_DELETE_SC();
        if (request.csMailDelete?.mailList is { Count: > 0 } asked)
        {
            services.Accounts.Change(connection.AccountId, account => account.Letters.RemoveAll(letter => asked.Contains(letter.strMailUUID)));
            reply.mailList.AddRange(asked.Distinct());
        }

        return new() { scMailDelete = reply };
    }

    private Holding BoxOf(Connection connection) => new(services.AccountOf(connection), services.Tables, services.Now);

    private static MailUnit? Find(Holding holding, string? id) => holding.Letters.FirstOrDefault(letter => letter.strMailUUID == id);
}
