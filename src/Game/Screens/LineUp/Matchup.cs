using Pimm.Game.Config;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.LineUp;

/// <summary>Who beats whom: each people hits another one harder.</summary>
internal static class Matchup
{
    private const int Even = 100;

    /// <summary>Per cent that a hero must do more than it suffers, or less, until it counts.</summary>
    private const float Margin = 4;

    /// <summary>1 when a hero is good against a team, -1 when it is bad, 0 when it makes no difference.</summary>
    public static int Against(TankItemInfo hero, IReadOnlyCollection<TankItemInfo> team)
    {
        var own = KindsOf(hero);
        var difference = team.Select(KindsOf)
            .Select(other => (float)(Share(own.Attack, other.Armour) - Share(other.Attack, own.Armour))).DefaultIfEmpty().Average();
        return difference > Margin ? 1 : difference < -Margin ? -1 : 0;
    }

    /// <summary>Per cent of the damage that an attack does to a kind of armour.</summary>
    public static int Share(int attack, int armour) => GameRes.Tables.Find<Rows.AttackDefensiveTableItem>(attack)?.Against(armour) ?? Even;

    private static (int Attack, int Armour) KindsOf(TankItemInfo hero) =>
        Cells.Ints(TankFactory.GetInstance().GetTankItem(hero.mTankID)?.mADType ?? "") is [var attack, var armour, ..] ? (attack, armour) : default;
}
