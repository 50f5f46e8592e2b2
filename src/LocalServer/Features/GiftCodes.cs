using System.Globalization;
using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Codes that somebody has told the player. Each brings what the row of <c>CDkeyAward</c> with its number says.</summary>
internal sealed class GiftCodes(Services services)
{
    [Answers(GAMECMD.CMD_CDKEY_COVERT)]
    public SCMessage? Redeem(Connection connection, CSMessage request)
    {
        var typed = (request.csConvertCDKey?.strCDKey ?? "").Trim();
        var row = services.Tables.Rows<Rows.CDKeyItem>().Values.FirstOrDefault(row =>
            row.mCDKey.Length > 0 && row.mCDKey.Equals(typed, StringComparison.OrdinalIgnoreCase));
        if (Refusal(row, connection.AccountId) is not 0 and var refusal)
        {
            connection.Refuse(refusal);
            return null;
        }

        var reply = new CMD_CDKEY_COVERT_SC();
        var isGiven = services.Accounts.Try(connection.AccountId, holding =>
        {
            var awards = Cells.Awards(services.Tables.Find<Rows.CDkeyAwardItem>(row!.mID)!.mReward);
            holding.Give(awards);
            holding.Account.GiftCodes.Add(row.mID);
            reply.szAwardList.AddRange(Goods.Show(awards));
            return true;
        });
        if (!isGiven)
        {
            connection.Refuse(ErrorCode.en_ErrorCode_SYSERROR);
            return null;
        }

        connection.Send(services.NewAssets(connection));
        return new() { scConvertCDKey = reply };
    }

    private ErrorCode Refusal(Rows.CDKeyItem? row, string player)
    {
        if (row == null || services.Tables.Find<Rows.CDkeyAwardItem>(row.mID) is not { } award || IsToCome(row))
        {
            return ErrorCode.en_ErrorCode_CDKEY;
        }

        if (row.mPlayerID.Length > 0 && services.FindTyped(row.mPlayerID)?.Id != player)
        {
            return ErrorCode.en_ErrorCode_Permission;
        }

        if (DayIn(row.mValidityEnd) < Today)
        {
            return ErrorCode.en_ErrorCode_OverTime;
        }

        var isUsed = award.mIsRepeatable == 0 && services.Accounts.Find(player)!.GiftCodes.Contains(row.mID);
        return isUsed || (row.mUseNum > 0 && services.Accounts.All().Sum(account => account.GiftCodes.Count(code => code == row.mID)) >= row.mUseNum)
            ? ErrorCode.en_ErrorCode_CDKEY_HAVEUSED
            : 0;
    }

    private DateTime Today => services.DayOf(services.Now);

    /// <summary>Nobody is to know of a code before its time.</summary>
    private bool IsToCome(Rows.CDKeyItem row) => DayIn(row.mValidityStart) > Today;

    private static DateTime? DayIn(string cell) => DateTime.TryParse(cell, CultureInfo.InvariantCulture, out var day) ? day : null;
}
