using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>What becomes of the damage of a hit: it may miss or knock, and armour and grades count.</summary>
internal sealed class DamageRules
{
    /// <summary>Chances are parts of this.</summary>
    private const int Certain = 10000;

    /// <summary>What a level more than the other is worth, for dodging and knocking.</summary>
    private const int ChanceOfLevel = 100;

    private const int Physical = 1;
    private const int Magic = 2;
    private const float LeastShare = 0.05f;
    private const float KnockGain = 0.5f;

    /// <summary>Percent of the damage by the attacker's grade and the defender's.</summary>
    private readonly List<int[]> m_vecTableAttackandDefense = [];

    public void ReadGrades(csvGameRule rule)
    {
        m_vecTableAttackandDefense.Clear();
        if (rule.m_strTableAttackDefensive.Length > 0 && Global.getCompomentObjectManager().findTable(rule.m_strTableAttackDefensive) is { } table)
        {
            var columns = Enumerable.Range(1, Math.Max(table.getFieldCount(), 1)).Select(static grade => $"防御类型{grade}").ToArray();
            for (var row = 0; row < table.getRecordCount(); row++)
            {
                m_vecTableAttackandDefense.Add([.. columns.Select(column => table.getInt(row, column, 0)).Where(static percent => percent > 0)]);
            }
        }
    }

    /// <param name="iDamageType">0 plain, 1 physical, 2 magic.</param>
    /// <returns>What the grades of both add to the damage.</returns>
    public int getCritDamage(HEntity? hTarget, HEntity? hGiver, int iDamageType, ref int iDamage, out enDamageType reason)
    {
        reason = enDamageType.enDamageType_Normal;
        if (Global.getEntityFromHandle(hTarget) is not { } target || Global.getTopMasterIEntity(hGiver) is not { } giver)
        {
            return 0;
        }

        var levels = target.getProperty(PROP_ENTITY_TANKPROPLEVEL, 0) - giver.getProperty(PROP_ENTITY_TANKPROPLEVEL, 0);
        if (Happens(target.getProperty(PROP_ENTITY_DODGE, 0), levels))
        {
            (reason, iDamage) = (enDamageType.enDamageType_Dodge, 0);
            return 0;
        }

        iDamage = iDamageType switch
        {
            Physical => Weigh(
                iDamage,
                giver.getProperty(PROP_ENTITY_ATTACK_PHYSICAL, 0),
                giver.getProperty(PROP_ENTITY_PENETRATE_PHYSICAL, 0),
                target.getProperty(PROP_ENTITY_DEFENSE_PHYSICAL, 0)),
            Magic => Weigh(
                iDamage,
                giver.getProperty(PROP_ENTITY_ATTACK_MAGIC, 0),
                giver.getProperty(PROP_ENTITY_PENETRATE_MAGIC, 0),
                target.getProperty(PROP_ENTITY_DEFENSE_MAGIC, 0)),
            _ => iDamage,
        };

        // Of what the hit does: the damage that most cells name is a percentage.
        var extra = BonusOfGrades(giver.getProperty(PROP_ENTITY_TANK_ATTACK, 0), target.getProperty(PROP_ENTITY_TANK_DEFENSE, 0), iDamage);
        if (Happens(giver.getProperty(PROP_ENTITY_KNOCK, 0), -levels))
        {
            reason = enDamageType.enDamageType_Knock;
            iDamage = (int)(iDamage + iDamage * KnockGain);
        }

        iDamage = Math.Max(iDamage, 0);
        return extra;
    }

    private static bool Happens(int chance, int levelsAbove) =>
        chance > 0 && Global.Chance.Range(0, Certain) + 1 < levelsAbove * ChanceOfLevel + chance;

    /// <summary>The damage is a percentage of the attack, from which armour takes off; a little always gets through.</summary>
    private static int Weigh(int damage, int attack, int penetration, int defense) =>
        (int)(attack * LeastShare + Math.Max((float)attack * damage / 100 + penetration - defense, 0));

    private int BonusOfGrades(int attack, int defense, int damage) =>
        attack > 0 && attack <= m_vecTableAttackandDefense.Count && m_vecTableAttackandDefense[attack - 1] is var row && defense > 0 && defense <= row.Length
            ? Math.Max((int)((long)damage * row[defense - 1] / 100) - damage, 0)
            : 0;
}
