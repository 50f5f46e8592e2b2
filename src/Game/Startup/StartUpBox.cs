using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Startup;

/// <summary>Questions and notices of the game itself rather than of a screen. They close with the answer.</summary>
internal static class StartUpBox
{
    /// <summary>Answers that several questions share.</summary>
    public const enLanguage No = (enLanguage)368, AllRight = (enLanguage)369;

    private const enLanguage OneMoment = (enLanguage)366;

    public static void Ok(enLanguage content, Action? onAnswer = null, enLanguage ok = AllRight) => Open(
        new MessageBoxData
        {
            mMessageBoxType = enMessageBoxType.enType_OK,
            mContent = Text(content),
            mMidBtnDes = Text(ok),
        },
        _ => onAnswer?.Invoke());

    /// <param name="onAnswer">Told whether the player pressed the right button.</param>
    /// <param name="isLoss">Yes takes something away, or would be a pity.</param>
    public static void YesNo(enLanguage content, enLanguage no, enLanguage yes, Action<bool> onAnswer, bool isLoss = false) => Open(
        new MessageBoxData
        {
            mMessageBoxType = enMessageBoxType.enType_YES_NO,
            mContent = Text(content),
            mLeftBtnDes = Text(no),
            mRightBtnDes = Text(yes),
            mIsLoss = isLoss,
        },
        onAnswer);

    public static void Close() => UIMessageBoxSgl.PopHidden();

    private static void Open(MessageBoxData box, Action<bool> onAnswer)
    {
        box.mTitle = Text(OneMoment);
        box.mShowClose = false;
        // It would lie over the box.
        UINetTipsSgl.Hidden();
        UIMessageBoxSgl.GetInstance().Open(box, answer =>
        {
            Close();
            onAnswer(answer == enClickType.enType_YES);
        });
    }

    private static string Text(enLanguage id) => PreRunManager.GetInstance().GetText(id) ?? "";
}
