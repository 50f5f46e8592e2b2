using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>The card of a rune, what it gains and how many there are of it.</summary>
public sealed class RuneTipScript : Component
{
    public UITextureInfo? mTxture;
    public Label? mLblName;
    public Label? mLblCount;
    public SceneObject? mGrid;
    public Template? mLsItemPfb;

    /// <summary>Returns the size of the card.</summary>
    public Vector2 SetDisplay(AwardUnit award) =>
        SetDisplay(new OpenChestResult { iRuneItemID = award.iId, iRuneItemCount = award.iVal });

    /// <inheritdoc cref="SetDisplay(AwardUnit)"/>
    public Vector2 SetDisplay(OpenChestResult data)
    {
        if (RuneFactory.GetInstance().GetRuneItemByID(data.iRuneItemID) is { } rune)
        {
            mTxture.IfExists()?.SetDisplay(rune.mArtID);
            mLblName.IfExists()?.Text = LocManager.GetInstance().GetText(rune.mName);
            mGrid.IfExists()?.DestroyChildren();
            foreach (var property in RuneFactory.CSVStringToPropDataList(rune.mProperty))
            {
                mLsItemPfb?.Create(mGrid).Get<RuneZonePropTextScript>()?.SetDisplay(property);
            }
        }

        mLblCount.IfExists()?.Text = LocManager.GetInstance().Format(enLanguage.KEY_RUNETIPS_COUNT, data.iRuneItemCount);
        return Object.Get<Widget>() is { } card ? new Vector2(card.Width, card.Height) : default;
    }
}
