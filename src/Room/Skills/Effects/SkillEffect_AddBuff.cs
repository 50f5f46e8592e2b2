using Pimm.Room.Battle;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Gives a buff to the target, or to whom the target is fighting. A buff that gives another takes it along when it ends.</summary>
internal sealed class SkillEffect_AddBuff() : SkillEffect(EffectDef.en_SkillEffect_AddBuff, "添加状态")
{
    /// <summary>What buffs keep of the skills that have given them, by skill. Nobody writes into it.</summary>
    private readonly Dictionary<int, FastPropset2> _origins = [];

    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell.Length is not (2 or 3))
        {
            return false;
        }

        ctx.setInt(PROP_EFFECT_BUFFID, Int(cell[1]));
        ctx.setInt(PROP_EFFECT_IS_TARGET, cell.Length == 3 ? Int(cell[2]) : 0);
        return true;
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target || Giver(ctx) is not { } giver)
        {
            return false;
        }

        var (receiver, game) = (target, target.Battle());
        if (ctx.getInt(PROP_EFFECT_IS_TARGET, 0) != 0)
        {
            var enemy = game?.getCurTarget(target.getHandle());
            if (Global.getEntityFromHandle(enemy) is not { } found)
            {
                return false;
            }

            ctx.setObject(PROP_EFFECT_TARGET, enemy);
            receiver = found;
        }

        var buff = ctx.getInt(PROP_EFFECT_BUFFID, 0);
        if (buff == RoomBuffs.HasTheBall)
        {
            game?.EnterOrLeaveHoldSoccerState(target.getHandle(), true);
        }

        var given = receiver.Buffs?.addBuff(buff, giver.getHandle(), OriginOf(ctx.getInt(PROP_EFFECT_SKILLID, 0)), 1);
        giver.setObjectProperty(PROP_ENTITY_HANDLE_SCENEENTITYOWNER, target.getHandle());
        return given is not null;
    }

    protected override bool Undo(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } target)
        {
            return false;
        }

        var receiver = ctx.getInt(PROP_EFFECT_IS_TARGET, 0) != 0 ? Global.getEntityFromHandle(ctx.getObject(PROP_EFFECT_TARGET) as HEntity) : target;
        var buff = ctx.getInt(PROP_EFFECT_BUFFID, 0);
        if (buff == RoomBuffs.HasTheBall && target.Battle() is { } game)
        {
            game.EnterOrLeaveHoldSoccerState(target.getHandle(), false);
            game.dropSoccer(target.getHandle());
        }

        receiver?.Buffs?.delBuffByID(buff);
        return receiver is not null;
    }

    private FastPropset2 OriginOf(int skill)
    {
        if (!_origins.TryGetValue(skill, out var origin))
        {
            _origins.Add(skill, origin = new FastPropset2());
            origin.setInt(PROP_EFFECT_SKILLID, skill);
        }

        return origin;
    }
}
