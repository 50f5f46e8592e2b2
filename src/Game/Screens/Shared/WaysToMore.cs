using Pimm.Game.Config;

namespace Pimm.Game.Screens.Shared;

/// <summary>Leads to the places where more of something comes from.</summary>
public sealed class WaysToMore : Component
{
    public Template? mFunctionOpenItemPrefab;

    public void SetDisplay(int item)
    {
        Object.DestroyChildren();
        foreach (var function in Cells.Ints(ItemFactory.GetInstance().GetItem(item)?.mSource ?? ""))
        {
            mFunctionOpenItemPrefab?.Create(Object)?.Get<FunctionItemScript>()?.SetDisplay(function, CoinInfoPanel.JumpToFunction);
        }
    }
}
