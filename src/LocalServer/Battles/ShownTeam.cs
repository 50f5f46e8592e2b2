using Pimm.Shared.Protocol;

namespace Pimm.LocalServer;

/// <summary>The heroes who defend somebody, as other players get them: nobody else comes along, so they have places of their own.</summary>
/// <param name="LineUp">All places, seen from behind: the line-up screen turns the rows of other players.</param>
internal sealed record ShownTeam(List<TankInfo> Heroes, List<TankInfoCommander> LineUp)
{
    private const int Row = 3;

    public static ShownTeam Of(GameTables tables, Account account)
    {
        var team = new ShownTeam([], []);
        var rows = Fighters.Line(account.Assets.lstDefenseTankListCommander).Chunk(Row).Reverse();
        foreach (var position in rows.SelectMany(row => row))
        {
            var place = EntryId.Place(position.iTankUUID);
            if (position.iTankID <= 0 || account.Assets.szTankList.ElementAtOrDefault(place) is not { } hero)
            {
                team.LineUp.Add(new());
                continue;
            }

            team.LineUp.Add(new() { iTankID = hero.iTankID, iTankUUID = EntryId.Of(team.Heroes.Count, hero.iTankID) });
            var shown = Fighters.ForBattle(hero);
            // Who gets its level from others couldn't get it from these few.
            shown.iHealthLv = HeroState.Of(tables, account.Assets, place).Level;
            team.Heroes.Add(shown);
        }

        return team;
    }
}
