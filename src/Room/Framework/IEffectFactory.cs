namespace Pimm.Room.Framework;

/// <summary>The effects of skills, buffs and bullets, by their type and by the words that begin a cell.</summary>
public interface IEffectFactory : IComponent
{
    /// <summary>Runs an effect. False when its type is unknown, whatever the effect itself answers.</summary>
    bool doEffect(FastPropset2 ctx);

    /// <summary>Reads a cell into a context with which it can be run any number of times. False when it says nothing known.</summary>
    bool parseEffect(string strEffect, FastPropset2 ctx);

    /// <summary>Whether the effect keeps a buff off its bearer.</summary>
    bool isImMunityBuff(int iBuffID, FastPropset2 ctx);

    /// <inheritdoc cref="ISkillEffect.IsOfLayers"/>
    bool IsOfLayers(FastPropset2 ctx);
}
