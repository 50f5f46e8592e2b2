using Pimm.Game.Config;
using Pimm.Game.Player;

namespace Pimm.Game.Screens;

/// <summary>Who beats whom: each kind of attack does more to some kinds of armour than to others.</summary>
internal static class Matchup
{
    private const int Even = 100;

    /// <summary>How far the average may lie from even until it counts.</summary>
    private const float Margin = 4;

    /// <summary>1 when a hero is good against a team, -1 when it is bad, 0 when it makes no difference.</summary>
    public static int Against(TankItemInfo hero, IReadOnlyCollection<TankItemInfo> team)
    {
        var attack = KindsOf(hero).Attack;
        var shares = team.Select(other => Share(attack, KindsOf(other).Armour)).ToArray();
        var difference = shares.Length == 0 ? 0 : (float)shares.Average() - Even;
        return difference > Margin ? 1 : difference < -Margin ? -1 : 0;
    }

    /// <summary>Per cent of the damage that an attack does to a kind of armour.</summary>
    public static int Share(int attack, int armour) =>
        GameRes.Tables.Find<Rows.AttackDefensiveTableItem>(attack) is not { } row ? Even : armour switch
        {
            1 => row.mDefenseType1,
            2 => row.mDefenseType2,
            3 => row.mDefenseType3,
            4 => row.mDefenseType4,
            5 => row.mDefenseType5,
            6 => row.mDefenseType6,
            _ => Even,
        };

    private static (int Attack, int Armour) KindsOf(TankItemInfo hero) =>
        Cells.Ints(TankFactory.GetInstance().GetTankItem(hero.mTankID)?.mADType ?? "") is [var attack, var armour, ..] ? (attack, armour) : default;
}
