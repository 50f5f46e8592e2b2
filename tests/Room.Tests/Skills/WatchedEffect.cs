using Pimm.Room.Framework;
using Pimm.Room.Skills.Effects;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Tests.Skills;

/// <summary>An effect that notes how it went.</summary>
internal sealed class WatchedEffect(ISkillEffect effect, List<(EffectDef Kind, bool Works)> log) : ISkillEffect
{
    /// <summary>From now on all effects are noted, but not when they are undone.</summary>
    public static List<(EffectDef Kind, bool Works)> WatchAll()
    {
        var log = new List<(EffectDef, bool)>();
        var factory = Global.getComponent<EffectFactory>(ComponentConstDef.COMPNAME_EffectFactory)!;
        foreach (var effect in SkillEffect.CreateAll())
        {
            factory.registerEffect(new WatchedEffect(effect, log));
        }

        return log;
    }

    public bool IsOfLayers => effect.IsOfLayers;

    public bool doEffect(FastPropset2 ctx)
    {
        var isUndone = ctx.getInt(PROP_EFFECY_NEGTIVE, 0) == 1;
        var works = effect.doEffect(ctx);
        if (!isUndone)
        {
            log.Add(((EffectDef)effect.getEffectType(), works));
        }

        return works;
    }

    public bool parseEffect(string strEffectCmd, FastPropset2 ctx) => effect.parseEffect(strEffectCmd, ctx);

    public int getEffectType() => effect.getEffectType();

    public IReadOnlyList<string> getTypeString() => effect.getTypeString();

    public bool isImMunityBuff(int iBuffID, FastPropset2 ctx) => effect.isImMunityBuff(iBuffID, ctx);
}
