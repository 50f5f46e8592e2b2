using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Arena;

/// <summary>Rewards beside each other. Cells that are there already are filled anew.</summary>
public sealed class RewardRow : Component
{
    public Template? mCell;

    private readonly List<DraskBagItemScript> _cells = [];

    /// <param name="rewards">As in the tables.</param>
    public void SetDisPlay(string rewards)
    {
        var shown = ItemFactory.GetInstance().CSVStringToAwardUnitList(rewards);
        while (_cells.Count < shown.Count && mCell?.Create(Object)?.Get<DraskBagItemScript>() is { } cell)
        {
            _cells.Add(cell);
        }

        foreach (var (place, cell) in _cells.Index())
        {
            cell.Object.Active = place < shown.Count;
            if (place < shown.Count)
            {
                var reward = shown[place];
                var item = ItemFactory.GetInstance().GetItem(reward.iId, reward.iType, 0)?.mID ?? 0;
                cell.SetDisPlay(GameTool.GetShopItemInfo(enShopItemType.enShopItemType_Item, item, reward.iVal, 0));
            }
        }
    }
}
