using Pimm.Room.Battle;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Skills.Effects;

/// <summary>What all kinds of effects have in common.</summary>
internal abstract class SkillEffect(EffectDef type, params string[] words) : ISkillEffect
{
    /// <summary>All kinds, ready to be registered.</summary>
    public static ISkillEffect[] CreateAll() =>
    [
        new SkillEffect_AddBuff(), new SkillEffect_AddProperty(), new SkillEffect_CreateEntity(), new SkillEffect_Damage(),
        new SkillEffect_RemoveGiver(), new SkillEffect_RemoveTarget(), new SkillEffect_DelBuff(), new SkillEffect_RemoveItem(),
        new SkillEffect_RecordLoot(), new SkillEffect_SetProperty(), new SkillEffect_CreateShield(), new SkillEffect_ShotGun(),
        new SkillEffect_Cure(), new SkillEffect_UseAI(), new SkillEffect_AddLootExp(), new SkillEffect_AddArchive(),
        new SkillEffect_AddTmpSkill(), new SkillEffect_ChgCommonSkill(), new SkillEffect_Beatback(), new SkillEffect_Anger(),
        new SkillEffect_DestroyTitleObj(), new SkillEffect_Energy(), new SkillEffect_Tanslocation(), new SkillEffect_PauseExceptMe(),
    ];

    public virtual bool IsOfLayers => false;

    public int getEffectType() => (int)type;

    public IReadOnlyList<string> getTypeString() => words;

    public bool isImMunityBuff(int iBuffID, FastPropset2 ctx) => false;

    public bool parseEffect(string strEffectCmd, FastPropset2 ctx)
    {
        ctx.setInt(PROP_EFFECT_TYPE, (int)type);
        try
        {
            return Parse(strEffectCmd.Split('#'), ctx);
        }
        catch (FormatException)
        {
            return false;
        }
    }

    public bool doEffect(FastPropset2 ctx) => ctx.getInt(PROP_EFFECY_NEGTIVE, 0) == 1 ? Undo(ctx) : Run(ctx);

    /// <summary>Writes what a cell says into the context. False for a cell that it doesn't know.</summary>
    /// <param name="cell">The keyword, then its values.</param>
    /// <exception cref="FormatException">A value is no number, or no property.</exception>
    protected abstract bool Parse(string[] cell, FastPropset2 ctx);

    protected abstract bool Run(FastPropset2 ctx);

    /// <summary>When a buff ends or a passive skill goes. Most effects stay.</summary>
    protected virtual bool Undo(FastPropset2 ctx) => false;

    protected static IEntity? Target(FastPropset2 ctx) => Global.getEntityFromHandle(ctx.getObject(PROP_EFFECT_ENTITY) as HEntity);

    protected static IEntity? Giver(FastPropset2 ctx) => Global.getEntityFromHandle(ctx.getObject(PROP_EFFECT_GIVER) as HEntity);

    /// <summary>Whoever stands behind the giver.</summary>
    protected static IEntity? Master(FastPropset2 ctx) => Global.getTopMasterIEntity(ctx.getObject(PROP_EFFECT_GIVER) as HEntity);

    /// <summary>Whether a target has felt this, or something that shares its property, too few ticks ago.</summary>
    /// <param name="property">That of the target which holds the tick; 0 for none.</param>
    protected static bool IsCoolingDown(IEntity target, int property, int frames, TankGame game) =>
        property >= 1 && target.getProperty(property, 0) is >= 1 and var last && last + frames >= game.getCurrentFrame();

    /// <summary>Begins the time in which <see cref="IsCoolingDown"/> holds.</summary>
    protected static void StartCoolingDown(IEntity target, int property, TankGame game)
    {
        if (property >= 1)
        {
            target.setProperty(property, game.getCurrentFrame());
        }
    }
}
