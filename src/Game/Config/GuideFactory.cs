using Pimm.Core;

namespace Pimm.Game.Config;

/// <summary>What the characters of the guide say.</summary>
public sealed class GuideFactory : ZqSingleton<GuideFactory>
{
    private readonly Table<Rows.GuideDialogItem> mGuideDialogItemDic = new();
    private readonly Table<Rows.GuideDialogSentenceItem> mGuideDialogSentenceDic = new();

    public void Initlize()
    {
        mGuideDialogItemDic.Load();
        mGuideDialogSentenceDic.Load();
    }

    public Rows.GuideDialogItem? GetGuideDialogItem(int id) => mGuideDialogItemDic[id];

    public Rows.GuideDialogSentenceItem? GetGuideDialogSentenceItem(int id) => mGuideDialogSentenceDic[id];

    /// <summary>What is said in a dialog, in order. Sentences that aren't there are left out.</summary>
    public List<DialogData> GetGuideDialogSentenceList(int id) =>
    [
        .. Cells.Ints(GetGuideDialogItem(id)?.mDialogSentenceID ?? "").Select(GetGuideDialogSentenceItem)
            .OfType<Rows.GuideDialogSentenceItem>().Select(static sentence => new DialogData(sentence)),
    ];
}
