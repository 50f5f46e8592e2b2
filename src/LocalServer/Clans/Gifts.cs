using System.Text;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// What members of a clan give to each other. A gift lies in the account of whoever got it until it is taken, midnight or not; who has sent
/// what counts for the day.
/// </summary>
internal static class Gifts
{
    /// <summary>From so many on they come by themselves: a list of more and more would one day be too long for an answer.</summary>
    private const int TooMany = 100;

    /// <summary>Members can be sent something again. What was taken is forgotten.</summary>
    public static void BeginDay(Holding holding)
    {
        var (account, received) = (holding.Account, holding.Account.Gifts.lstPlayerRecordInfoRecv);
        account.NeighbourGifts = 0;
        account.Gifts.lstPlayerRecordInfoSend.Clear();
        received.RemoveAll(record => record.lstMagicGiftInfo.TrueForAll(gift => gift.bAlreadyGet));
        if (received.Sum(record => record.lstMagicGiftInfo.Count) >= TooMany)
        {
            Bring(holding);
        }
    }

    /// <summary>Notes that a player gives something to somebody.</summary>
    /// <returns>False for whoever has got something today, or when it has been enough for today.</returns>
    public static bool Send(Account giver, Account receiver, string award)
    {
        var sent = giver.Gifts.lstPlayerRecordInfoSend;
        if (sent.Count >= ClanRules.GiftsOfDay || sent.Exists(record => record.strUUID == receiver.Id))
        {
            return false;
        }

        sent.Add(RecordOf(receiver, award));
        return true;
    }

    public static void Receive(Account receiver, Account giver, string award)
    {
        var received = receiver.Gifts.lstPlayerRecordInfoRecv;
        if (received.Find(record => record.strUUID == giver.Id) is not { } known)
        {
            received.Add(RecordOf(giver, award));
            return;
        }

        // Screens look at the first one only.
        known.lstMagicGiftInfo.RemoveAll(gift => gift.bAlreadyGet);
        known.lstMagicGiftInfo.Add(new() { strAward = award });
    }

    /// <summary>Takes all that lies there from one giver.</summary>
    /// <returns>What it was; "" when there was nothing.</returns>
    public static string Take(Holding holding, string giver)
    {
        var gifts = holding.Account.Gifts.lstPlayerRecordInfoRecv.Find(record => record.strUUID == giver)?.lstMagicGiftInfo
            .FindAll(gift => !gift.bAlreadyGet) ?? [];
        foreach (var gift in gifts)
        {
            holding.Give(Cells.Awards(gift.strAward));
            gift.bAlreadyGet = true;
        }

        return string.Join('#', gifts.Select(gift => gift.strAward));
    }

    /// <summary>Where giver and receiver don't meet any more, the gifts come by themselves.</summary>
    /// <param name="giver">Null for all givers.</param>
    public static bool Bring(Holding holding, string? giver = null)
    {
        var records = holding.Account.Gifts.lstPlayerRecordInfoRecv.FindAll(record => giver is null || record.strUUID == giver);
        records.ForEach(record => Take(holding, record.strUUID));
        holding.Account.Gifts.lstPlayerRecordInfoRecv.RemoveAll(records.Contains);
        return records.Count > 0;
    }

    public static stHeaderInfo HeadOf(Account account) => new()
    {
        iHeadId = account.Head,
        strActorName = Encoding.UTF8.GetBytes(account.Name),
        iSex = account.Sex,
    };

    private static stPlayerRecordInfo RecordOf(Account other, string award)
    {
        var record = new stPlayerRecordInfo { header = HeadOf(other), strUUID = other.Id };
        record.lstMagicGiftInfo.Add(new() { strAward = award });
        return record;
    }
}
