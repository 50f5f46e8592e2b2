/*
 * Finds the effect that a property set or a table cell asks for and hands the work to it. After
 * initlize has registered the effects, parseEffect picks one by the word that opens a cell, and
 * the other calls pick by the type number in the property set.
 */
using Pimm.Room.Skills.Effects;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Framework;

/// <inheritdoc cref="IEffectFactory"/>
public sealed class EffectFactory : ComponentBase, IEffectFactory
{
    private readonly Dictionary<int, ISkillEffect> m_EffectMap = [];
    private readonly Dictionary<string, ISkillEffect> m_name2EffectMap = [];

    /// <summary>
    /// Until this has run both maps are empty, so every lookup misses.
    /// </summary>
    public override bool initlize(FastPropset2 propSet)
    {
        Array.ForEach(SkillEffect.CreateAll(), registerEffect);
        return true;
    }

    /// <summary>Of two effects with the same type or word the later one counts.</summary>
    public void registerEffect(ISkillEffect pEffect)
    {
        m_EffectMap[pEffect.getEffectType()] = pEffect;
        foreach (var word in pEffect.getTypeString())
        {
            m_name2EffectMap[word] = pEffect;
        }
    }

    /// <summary>
    /// False means only that no effect has the type; one that throws still gives true.
    /// </summary>
    public bool doEffect(FastPropset2 ctx)
    {
        if (EffectOf(ctx) is not { } effect)
        {
            return false;
        }

        try
        {
            effect.doEffect(ctx);
        }
        catch (Exception exception)
        {
            // Whoever casts goes on, and so does the battle.
            Log.Error($"{effect.GetType().Name} failed", exception);
        }

        return true;
    }

    /// <summary>
    /// The word ends at the first '#', so "a#b#c" looks up "a"; without '#' the whole cell is the
    /// word. The effect itself gets the full cell.
    /// </summary>
    public bool parseEffect(string strEffect, FastPropset2 ctx)
    {
        var word = strEffect.IndexOf('#') is >= 0 and var end ? strEffect[..end] : strEffect;
        return m_name2EffectMap.TryGetValue(word, out var effect) && effect.parseEffect(strEffect, ctx);
    }

    public bool isImMunityBuff(int iBuffID, FastPropset2 ctx) => EffectOf(ctx)?.isImMunityBuff(iBuffID, ctx) == true;

    public bool IsOfLayers(FastPropset2 ctx) => EffectOf(ctx)?.IsOfLayers == true;

    /// <summary>
    /// A set without a type is looked up as type 0.
    /// </summary>
    private ISkillEffect? EffectOf(FastPropset2 ctx) => m_EffectMap.GetValueOrDefault(ctx.getInt(PROP_EFFECT_TYPE, 0));
}
