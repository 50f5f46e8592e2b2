using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>What something costs, in red if the player has less. Without a price it isn't there.</summary>
public sealed class PriceTag : Component
{
    public Sprite? mSpriteIcon;
    public Label? mLabelCost;

    [NotAValue]
    public (Rows.ItemItem Currency, int Count)? Price { get; private set; }

    public void SetDisplay((Rows.ItemItem Currency, int Count)? price)
    {
        Price = price;
        Object.Active = price is not null;
        if (price is { } cost)
        {
            mSpriteIcon.IfExists()?.Image = cost.Currency.mSmallArtID;
            mLabelCost.IfExists()?.Text = GameTool.Grouped(cost.Count);
            ShowWhetherEnough();
        }
    }

    /// <summary>Whoever pays for one thing may have too little for the next.</summary>
    protected override void Created() => this.Listen(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, (_, _) => ShowWhetherEnough());

    private void ShowWhetherEnough()
    {
        if (Price is { } cost)
        {
            mLabelCost.IfExists()?.Color = Holdings.Of(cost.Currency.mID) < cost.Count ? GameTool.Missing : Color.White;
        }
    }
}
