using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

internal sealed partial class Holding
{
    /// <summary>All of them go into one reply.</summary>
    private const int MostLetters = 50;

    private const int LetterLife = 30 * 24 * 3600;

    /// <summary>The letters that the player can still read, the newest last.</summary>
    public IEnumerable<MailUnit> Letters => account.Letters.Where(letter => SecondsLeft(letter) > 0);

    /// <summary>How long a letter is still kept. One with a gift waits for its player, however long he stays away.</summary>
    public int SecondsLeft(MailUnit letter) =>
        letter.szAttachment.Count > 0 ? LetterLife : (int)Math.Clamp(letter.iSendSec + LetterLife - now, 0, LetterLife);

    /// <summary>Puts a letter into the player's box. <see cref="Services.SendLetter(Holding, int, IEnumerable{Award}, string[])"/> tells of it, too.</summary>
    /// <param name="row">Its title and text, in the table Mail.</param>
    /// <param name="gifts">What it brings besides the gifts of its row.</param>
    /// <param name="values">What stands in the places of its text.</param>
    public void AddLetter(int row, IEnumerable<Award> gifts, params IEnumerable<string> values)
    {
        var letter = new MailUnit { strMailUUID = Guid.NewGuid().ToString("N"), iMailId = row, iSendSec = now };
        letter.paramList.AddRange(values.Select((value, place) => new mailParam { iKey = place, strVal = value }));
        letter.szAttachment.AddRange(Goods.Show(Cells.Awards(tables.Find<Rows.MailItem>(row)?.mAttachment ?? "").Concat(gifts)));
        var letters = account.Letters;
        letters.RemoveAll(old => SecondsLeft(old) == 0);
        letters.Add(letter);
        while (letters.Count > MostLetters)
        {
            // What holds a gift goes last, and never the one that has just come.
            letters.Remove(letters.Find(old => old.szAttachment.Count == 0 && old != letter) ?? letters[0]);
        }
    }
}
