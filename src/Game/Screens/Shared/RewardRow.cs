using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>Rewards beside each other. Cells that are there already are filled anew.</summary>
public sealed class RewardRow : Component
{
    public Template? mCell;

    /// <summary>Too small for numbers.</summary>
    public bool mIsSmall;

    private readonly List<DraskBagItemScript> _cells = [];

    public void SetDisPlay(IEnumerable<AwardUnit> rewards) =>
        SetDisPlay(string.Join('#', rewards.Select(reward => $"{(int)reward.iType}#{reward.iId}#{reward.iVal}")));

    /// <param name="rewards">As in the tables.</param>
    public void SetDisPlay(string rewards)
    {
        var shown = ItemFactory.GetInstance().CSVStringToShopItemList(rewards);
        while (_cells.Count < shown.Count && mCell?.Create(Object)?.Get<DraskBagItemScript>() is { } cell)
        {
            _cells.Add(cell);
        }

        foreach (var (place, cell) in _cells.Index())
        {
            cell.Object.Active = place < shown.Count;
            if (place < shown.Count)
            {
                cell.SetDisPlay(shown[place]);
                if (mIsSmall)
                {
                    cell.mLabelName.IfExists()?.Object.Active = false;
                }
            }
        }
    }
}
