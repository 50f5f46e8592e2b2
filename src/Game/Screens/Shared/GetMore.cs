using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>What a message box says when the player has too little of something.</summary>
internal static class GetMore
{
    private const enLanguage MorePotionsNeeded = (enLanguage)1234, Potions = (enLanguage)1235, Pieces = (enLanguage)1871;

    public static MessageBoxData Describe(enMessageGetMoreType type, enLanguage noChips)
    {
        var (name, title) = type switch
        {
            enMessageGetMoreType.enType_Diamond => (default, enLanguage.KEY_MESSAGEBOX_NODIAMIND),
            enMessageGetMoreType.enType_Gold => (enLanguage.KEY_GOLD_NAME, enLanguage.KEY_NOGOLD_TIP),
            enMessageGetMoreType.enType_Piece => (Pieces, noChips),
            enMessageGetMoreType.enType_SkillPiece => (Potions, MorePotionsNeeded),
            _ => default,
        };
        var texts = LocManager.GetInstance();
        return new MessageBoxData
        {
            mMessageBoxType = enMessageBoxType.enType_OK_CANCEL,
            mLeftBtnDes = texts.GetText(enLanguage.KEY_FEEDBACK_CANCEL),
            mRightBtnDes = texts.GetText(enLanguage.KEY_MESSAGEBOX_NOGOLDBUTTON),
            mTitle = title == default ? null : texts.GetText(title),

            // The shop sells no diamonds. It only lists the ways to them.
            mContent = type == enMessageGetMoreType.enType_Diamond
                ? texts.GetText(enLanguage.KEY_MESSAGEBOX_GETMOREDIAMIND)
                : texts.Format(enLanguage.KEY_MESSAGEBOX_NOGOLDMES, name == default ? "" : texts.GetText(name)),
        };
    }
}
