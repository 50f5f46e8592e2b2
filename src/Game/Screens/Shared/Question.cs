using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>Asks before something is done that can't be taken back.</summary>
internal static class Question
{
    private const int OneMoment = 366;

    /// <param name="onYes">Acts on what was asked about: the screen may show something else by then.</param>
    /// <param name="frame">Questions about a map have one of their own.</param>
    /// <param name="cost">What a yes costs, as in a cell of a table, to be shown as a price.</param>
    /// <param name="onNo">Somebody waits for the answer, so there is no other way out of the box.</param>
    /// <param name="isVoid">Whether something has happened meanwhile that answers it with no.</param>
    public static void Ask(
        string? question, Action onYes, bool isLoss = false, int title = OneMoment, int no = (int)enLanguage.KEY_NO, int yes = (int)enLanguage.KEY_YES,
        enMessageBoxShowType frame = enMessageBoxShowType.enType_Common, string cost = "", Action? onNo = null, Func<bool>? isVoid = null) =>
        UIMessageBoxSgl.GetInstance().Open(
            new MessageBoxData
            {
                mMessageBoxType = enMessageBoxType.enType_YES_NO,
                mMessageBoxShowType = cost.Length > 0 ? enMessageBoxShowType.enType_Cost : frame,
                strCostXml = cost,
                mTitle = LocManager.GetInstance().GetText(title),
                mContent = question,
                mLeftBtnDes = LocManager.GetInstance().GetText(no),
                mRightBtnDes = LocManager.GetInstance().GetText(yes),
                mIsLoss = isLoss,
                mShowClose = onNo is null,
                mIsVoid = isVoid,
            },
            answer =>
            {
                UIMessageBoxSgl.PopHidden();
                if (answer == enClickType.enType_YES)
                {
                    onYes();
                }
                else
                {
                    onNo?.Invoke();
                }
            });
}
