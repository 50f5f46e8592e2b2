using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>Points at a block where the creature in the player's hand could work, and says what it would do.</summary>
public sealed class ArrowObj : Component
{
    private const int CollectText = 2593, BuildText = 2594;

    public Label? mText;

    public void SetDisplay(eBlockActionType type)
    {
        if (type is eBlockActionType.Collect or eBlockActionType.Build)
        {
            mText.IfExists()?.Text = LocManager.GetInstance().GetText(type == eBlockActionType.Build ? BuildText : CollectText) ?? "";
        }
    }
}
