namespace Pimm.Room.Framework;

/// <summary>
/// A kind of effect: damage, healing, a new entity and so on. One object serves every skill and buff, so all that differs
/// travels in the context.
/// </summary>
public interface ISkillEffect
{
    int getEffectType();

    /// <summary>The words that begin the cells of this kind.</summary>
    IReadOnlyList<string> getTypeString();

    bool doEffect(FastPropset2 ctx);

    bool parseEffect(string strEffectCmd, FastPropset2 ctx);

    bool isImMunityBuff(int iBuffID, FastPropset2 ctx);

    /// <summary>Whether each layer of a buff adds to it, so that a part goes with each layer.</summary>
    bool IsOfLayers { get; }
}
