using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Social;

/// <summary>What a letter says. Its row in the table Mail has the texts, and the letter the values for their places.</summary>
public static class MailText
{
    private const string Unknown = "Need To Update Data";

    /// <summary>Says everything itself.</summary>
    private const int Free = 1000;

    /// <summary>A gift of another member: the giver and the thing.</summary>
    private const int ClanGift = 99;

    private static LocManager Texts => LocManager.GetInstance();

    public static string Title(MailUnit mail) => mail.iMailId switch
    {
        Free => ValueOf(mail, 0),
        ClanGift => Texts.GetText(1902) ?? "",
        _ => MailFactory.GetInstance().GetItem(mail.iMailId) is { } row ? Texts.GetText(row.mTitle) ?? "" : Unknown,
    };

    public static string Body(MailUnit mail)
    {
        if (mail.iMailId is Free)
        {
            return ValueOf(mail, 1);
        }

        if (mail.iMailId is ClanGift)
        {
            return Texts.Format(1903, [.. ValueOf(mail, 0).Split('#')]);
        }

        return MailFactory.GetInstance().GetItem(mail.iMailId) is { } row ? Texts.Format(row.mDes, [.. ValuesFor(mail, row)]) : Unknown;
    }

    private static IEnumerable<object> ValuesFor(MailUnit mail, Rows.MailItem row) => mail.iMailId switch
    {
        >= 101 and <= 299 => [mail.iMailId % 100],
        >= 301 and <= 3999 => new[] { row.mLocParam, row.mLocParam2 }.TakeWhile(value => value > 0).Cast<object>(),
        _ => mail.paramList.Select(static value => GameTool.Grouped(value.strVal)),
    };

    private static string ValueOf(MailUnit mail, int place) => mail.paramList.ElementAtOrDefault(place)?.strVal ?? "";
}
