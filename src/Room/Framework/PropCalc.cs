using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Framework;

/// <summary>How one fight value comes from others: a base, a flat and a percental bonus, limits and a bonus by level. 0 stands for none.</summary>
internal sealed record PropCalc(bool IsFloat, int Base, int AddV, int AddP, int Target)
{
    public int MinLimit { get; init; }

    public int MaxLimit { get; init; }

    public int LevelParam { get; init; }

    /// <summary>Only what is added to the base is stored.</summary>
    public bool SubtractsBase { get; init; }

    /// <summary>All fight values, in the order in which they are reckoned.</summary>
    public static PropCalc[] All { get; } =
    [
        new(true, PROP_ENTITY_BASESPEED, PROP_ENTITY_SPEED_ADDV, PROP_ENTITY_SPEED_ADDP, PROP_ENTITY_MAXSPEED)
        {
            MaxLimit = PROP_ENTITY_MAXSPEED_LIMIT,
        },
        new(true, PROP_ENTITY_BULLET_BASESPEED, PROP_ENTITY_BULLET_SPEEDADDV, PROP_ENTITY_BULLET_SPEEDADDP, PROP_ENTITY_BULLET_SPEED)
        {
            MaxLimit = PROP_ENTITY_BULLET_SPEED_LIMIT,
        },
        new(
            false,
            PROP_ENTITY_BULLET_BASE_RESUMESPEED,
            PROP_ENTITY_BULLET_RESUMESPEED_ADDV,
            PROP_ENTITY_BULLET_RESUMESPEED_ADDP,
            PROP_ENTITY_BULLET_RESUMESPEED)
        {
            MinLimit = PROP_ENTITY_BULLET_RESUMESPEED_LIMIT,
        },
        new(false, PROP_ENTITY_BASEMAXHP, PROP_ENTITY_MAXHPADDV, PROP_ENTITY_MAXHPADDP, PROP_ENTITY_MAXHP) { LevelParam = PROP_ENTITY_MAXHPPARAM },
        new(false, PROP_ENTITY_BULLET_BASEDAMAGE, PROP_ENTITY_BULLET_DAMAGEADDV, PROP_ENTITY_BULLET_DAMAGEADDP, PROP_ENTITY_BULLET_DAMAGE)
        {
            LevelParam = PROP_ENTITY_BULLET_DAMAGE_PARAM,
        },
        new(true, PROP_ENTITY_BULLET_DISTANCE_BASE, PROP_ENTITY_BULLET_DISTANCE_ADDV, PROP_ENTITY_BULLET_DISTANCE_ADDP, PROP_ENTITY_BULLET_DISLIMIT),
        new(false, PROP_ENTITY_COMMONATT_BASE, PROP_ENTITY_COMMONATT_ADV, PROP_ENTITY_COMMONATT_ADP, PROP_ENTITY_COMMONATT_ADD)
        {
            LevelParam = PROP_ENTITY_COMMONATT_PARAM,
            SubtractsBase = true,
        },
        new(false, PROP_ENTITY_SUPER_BASE, PROP_ENTITY_SUPER_ADV, PROP_ENTITY_SUPER_ADP, PROP_ENTITY_SUPER_ADD)
        {
            LevelParam = PROP_ENTITY_SUPER_PARAM,
            SubtractsBase = true,
        },
        Plain(PROP_ENTITY_ATTACK_PHYSICAL),
        Plain(PROP_ENTITY_ATTACK_MAGIC),
        Plain(PROP_ENTITY_DEFENSE_PHYSICAL),
        Plain(PROP_ENTITY_DEFENSE_MAGIC),
        Plain(PROP_ENTITY_PENETRATE_PHYSICAL),
        Plain(PROP_ENTITY_PENETRATE_MAGIC),
        Plain(PROP_ENTITY_RESUME_HP),
        Plain(PROP_ENTITY_KNOCK),
        Plain(PROP_ENTITY_DODGE),
    ];

    /// <summary>By property: what has to be reckoned anew when it changes.</summary>
    public static PropCalc[][] ByInput { get; } =
    [
        .. Enumerable.Range(0, PROP_ENTITY_MAX).Select(property => All.Where(calc => property > 0 && calc.DependsOn(property)).ToArray()),
    ];

    /// <summary>What to add to so that a value becomes higher, and stays so when it is reckoned anew: for most properties themselves.</summary>
    public static int FlatBonusOf(int property) => Array.Find(All, calc => calc.Target == property)?.AddV ?? property;

    public void Run(IEntity entity)
    {
        if (IsFloat)
        {
            RunFloat(entity);
        }
        else
        {
            RunInt(entity);
        }
    }

    /// <summary>The values of the later fights, whose inputs follow them.</summary>
    private static PropCalc Plain(int target) => new(false, target + 1, target + 2, target + 3, target);

    private bool DependsOn(int property) =>
        property == Base || property == AddV || property == AddP || (property == PROP_ENTITY_LEVEL && LevelParam != 0);

    private void RunFloat(IEntity entity)
    {
        var value = entity.getProperty(AddV, 0f) + entity.getProperty(Base, 0f) * (1 + entity.getProperty(AddP, 0) / 10000f);
        if (MaxLimit != 0)
        {
            value = Math.Min(value, entity.getProperty(MaxLimit, 0f));
        }

        // Whoever is slowed down by more than all doesn't drive backwards.
        entity.setProperty(Target, Math.Max(value, 0));
    }

    private void RunInt(IEntity entity)
    {
        var own = entity.getProperty(Base, 0);
        var value = (int)((own + entity.getProperty(AddV, 0)) * (1 + entity.getProperty(AddP, 0) / 10000f));
        if (MinLimit != 0)
        {
            value = Math.Max(value, entity.getProperty(MinLimit, 0));
        }

        value += LevelParam == 0 ? 0 : entity.getProperty(LevelParam, 0);
        value -= SubtractsBase ? own : 0;

        var old = entity.getProperty(Target, 0);
        entity.setProperty(Target, value);
        if (Target == PROP_ENTITY_MAXHP && value > old && entity.getProperty(PROP_ENTITY_ACTOR_CREATEFINISH, 0) != 0
            && entity.getProperty(PROP_ENTITY_HP, 0) is >= 1 and var hp)
        {
            entity.setProperty(PROP_ENTITY_HP, Math.Min(hp + value - old, value));
        }
    }
}
