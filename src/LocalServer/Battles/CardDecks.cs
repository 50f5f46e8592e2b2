using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>
/// Makes the cards with which players fight for crystals: up to five heroes, and the same helpers for both sides. A card is as strong for
/// everybody, whatever its hero has become, so a newcomer can beat somebody who has played for a month.
/// </summary>
internal sealed class CardDecks(GameTables tables)
{
    private const int HelperCards = 3;
    private const int CheapestHero = 2;

    /// <summary>The levels of heroes, by what they cost, from the cheapest on.</summary>
    private static readonly int[] Levels = [30, 33, 36, 33];

    /// <summary>Spells and buildings.</summary>
    public static IReadOnlyList<int> Helpers { get; } = [81, 82, 83, 84, 85];

    /// <summary>Those that take part in the lesson, and in practice.</summary>
    public static IReadOnlyList<int> HelpersOfLesson { get; } = [.. Helpers.Take(HelperCards)];

    public static IReadOnlyList<int> DrawHelpers() => [.. Helpers.Shuffle().Take(HelperCards)];

    /// <summary>Gives a player cards in place of a line-up.</summary>
    /// <param name="owner">Whose heroes they are: first those of the line-up, then the best others. Null for borrowed ones alone.</param>
    /// <param name="lower">By so many levels the cards are weaker.</param>
    public stGamePlayer Deal(stGamePlayer player, Account? owner, IEnumerable<int> helpers, int lower = 0)
    {
        var assets = new AccountAssets { iCurrentTank = player.gameTank?.iTankID ?? 0 };
        foreach (var card in HeroesOf(owner).Concat(helpers.Select(helper => new TankInfo { iTankID = helper })))
        {
            assets.lstTankListCommander.Add(new() { iTankID = card.iTankID, iTankUUID = EntryId.Of(assets.szTankList.Count, card.iTankID) });
            assets.szTankList.Add(ForEverybody(card, lower));
        }

        player.AssetsData = assets;
        player.lstRuneList.Clear();
        player.iCommanderListIndex = 0;
        return player;
    }

    private static IEnumerable<TankInfo> HeroesOf(Account? owner)
    {
        var heroes = (owner?.Assets.szTankList ?? []).FindAll(hero => hero is { bisLock: false, iTankID: > 0 });
        var lineUp = owner is null ? [] : OpenRooms.HeroesOf(owner).ConvertAll(hero => hero.iTankID);
        return CardRules.Choose(lineUp, heroes.Select(hero => (hero.iTankID, hero.iQuality, hero.iCommonAttackLv)))
            .Select(card => heroes.Find(hero => hero.iTankID == card) ?? new() { iTankID = card });
    }

    /// <summary>Only the looks are the player's own.</summary>
    public TankInfo ForEverybody(TankInfo card, int lower = 0)
    {
        var row = tables.Find<Rows.TankItem>(card.iTankID)!;
        var level = Levels[Math.Clamp(row.mEnergyPoint - CheapestHero, 0, Levels.Length - 1)] - lower;
        return new()
        {
            iTankID = card.iTankID,
            iQuality = row.mQuilty,
            iLevel = level,
            iHealthLv = level,
            iCommonAttackLv = level,
            iSuperSkillLv = level,
            iCurSkin = card.iCurSkin,
            iCurShell = card.iCurShell,
        };
    }
}
