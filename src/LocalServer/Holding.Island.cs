using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

internal sealed partial class Holding
{
    private Ledger? _island;

    /// <summary>The player's island, which begins when it is first asked for.</summary>
    public Ledger Island => _island ??= OpenIsland();

    /// <summary>How much of a currency the player's stores still take.</summary>
    public int RoomFor(enPropId currency)
    {
        return currency switch
        {
            enPropId.enPropId_Gold => Math.Max(_assets.iMaxGold - _assets.iGold, 0),
            enPropId.enPropId_CostIron => Math.Max(_assets.iMaxIron - _assets.iCostIron, 0),
            _ => int.MaxValue,
        };
    }

    /// <summary>The home of the player, who may have several levels of it for a moment.</summary>
    public IEnumerable<int> Homes => Standing(IslandRules.Home).Select(home => home.mBuildingId);

    /// <summary>The highest level of a kind of building that stands on the island; 0 when there is none.</summary>
    public int LevelOf(int kind) => Standing(kind).Select(building => building.mBuildingLevel).DefaultIfEmpty().Max();

    /// <summary>The home's level says how much can be stored.</summary>
    public void MeasureStores()
    {
        var least = Cells.Int(tables.Global(enGlobal.KEY_GOLD_MAX));
        var homes = Homes.Select(tables.Find<Rows.ElementItem>).OfType<Rows.ElementItem>().ToList();
        _assets.iMaxGold = homes.Select(home => home.mAddGoldLimit).DefaultIfEmpty(least).Max();
        _assets.iMaxIron = homes.Select(home => home.mAddWoodLimit).DefaultIfEmpty(least).Max();
    }

    /// <summary>Wakes creatures for which the player has paid.</summary>
    public void Wake(IEnumerable<int> creatures)
    {
        var island = Island.Stored;
        island.Woken.AddRange(creatures.Intersect(island.Creatures.Select(creature => creature.iUID)).Except(island.Woken).ToList());
        WakeAgain();
    }

    /// <summary>The client has saved its creatures. If some still sleep there, it hasn't heard that they were woken.</summary>
    public void KeepAwake()
    {
        var island = Island.Stored;
        island.Woken.RemoveAll(uid => !island.Creatures.Exists(creature => creature.iUID == uid && creature.fSleepingLeftTime > 0));
        WakeAgain();
    }

    /// <summary>Creatures that merged or hatched into others accompany nobody any more.</summary>
    /// <returns>Whether a hero has lost one.</returns>
    public bool LeaveLostCreatures()
    {
        var here = Island.Stored.Creatures.Select(creature => creature.iUID).ToHashSet();
        return _assets.szTankList.Sum(hero => hero.lstSpriteProp.RemoveAll(creature => !here.Contains(creature.iSpriteUUID))) > 0;
    }

    /// <summary>What was just bought counts too, before the client has saved where it stands.</summary>
    private IEnumerable<Rows.BuildingLvUpItem> Standing(int kind) => Island.Stored.Blocks.Concat(Island.Stored.Due.Select(gift => gift.Element))
        .Select(tables.Find<Rows.BuildingLvUpItem>).OfType<Rows.BuildingLvUpItem>()
        .Where(building => building.mBuildingType == kind && Island.Has(building.mBuildingId));

    private void WakeAgain()
    {
        foreach (var creature in Island.Stored.Creatures.Where(creature => Island.Stored.Woken.Contains(creature.iUID)))
        {
            (creature.fSleepingLeftTime, creature.iCurEnergy) = (0, tables.Find<Rows.ElementItem>(creature.iBlockID)?.mPimmEnergy ?? 0);
        }
    }

    private Ledger OpenIsland()
    {
        var isNew = account.Island == null;
        var ledger = new Ledger(account.Island ??= Ledger.Begin(tables, now), tables, now);
        if (isNew)
        {
            account.Blocks.ForEach(block => ledger.Give(block.iBlockID, block.iMaxCount));
            account.Blocks.Clear();
        }

        return ledger;
    }

    private bool AddBlock(int id, int count)
    {
        if (!Elements.Of(tables).Exists(id))
        {
            throw new InvalidDataException($"There is no block {id} to give or take");
        }

        if (count < 0)
        {
            return Island.Take(id, -count);
        }

        Island.Give(id, count);
        return true;
    }
}
