using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;
using static Pimm.Room.Skills.SkillCells;

namespace Pimm.Room.Skills.Effects;

/// <summary>Puts things and NPCs into the battle: mines, walls, missiles, guards. They belong to the target.</summary>
internal sealed class SkillEffect_CreateEntity() : SkillEffect(
    EffectDef.en_SkillEffect_CreateEntity, "创建实体", "创建限量实体", "CD创建实体", "创建动态实体", "创建限量NPC", "创建子弹实体", "创建限量随机位置实体", "创建限量随机位置NPC")
{
    private const string Guard = "守卫";

    // Where to put it. Other numbers stand for the place that the context has.
    private const int AtOwner = 0;
    private const int AtAim = 1;
    private const int AtGun = 2;
    private const int NearOwner = 3;
    private const int BeforeGun = 4;

    protected override bool Parse(string[] cell, FastPropset2 ctx)
    {
        if (cell.Length < 2)
        {
            return false;
        }

        ctx.setInt(PROP_EFFECT_ENTITY_COUNT, 1);
        ctx.setInt(PROP_EFFECT_ENTITY_BASEID, Int(cell[1]));
        switch (cell)
        {
            case ["创建实体", _]:
                return true;

            case ["创建实体", _, var flag]:
                ctx.setInt(PROP_EFFECT_ENTITY_FLAG, Int(flag));
                return true;

            case ["创建限量实体", _, var limit, .. var rest]:
                ctx.setInt(PROP_EFFECT_LIMITCNT, Int(limit));
                SetMore(rest);
                return true;

            case ["创建限量随机位置实体", _, var limit, var count, .. var rest]:
                ctx.setInt(PROP_EFFECT_ENTITY_FLAG, AtAim);
                ctx.setInt(PROP_EFFECT_LIMITCNT, Int(limit));
                ctx.setInt(PROP_EFFECT_ENTITY_COUNT, Int(count));
                SetMore(rest);
                return true;

            case ["CD创建实体", _, var cooldown, var frames]:
                ctx.setInt(PROP_EFFECT_CDPROP, KnownProperty(cooldown));
                ctx.setInt(PROP_EFFECT_CDFRAME, Int(frames));
                return true;

            case ["创建动态实体" or "创建子弹实体", _, var speed, var distance]:
                ctx.setInt(PROP_EFFECT_ENTITY_FLAG, cell[0] == "创建子弹实体" ? AtGun : BeforeGun);
                ctx.setFloat(PROP_EFFECT_SPEED, Float(speed));
                ctx.setFloat(PROP_EFFECT_MAXDISTANCE, Float(distance));
                return true;

            case ["创建限量NPC", _, var limit, var guard]:
                SetNpc(limit, "1", guard == Guard ? NearOwner : AtAim, guard);
                return true;

            case ["创建限量NPC", _, var limit, var count, .. var rest] when rest.Length > 0:
                SetNpc(limit, rest.Length <= 2 ? count : "1", rest.Length == 2 ? Int(rest[0]) : AtAim, rest.Length <= 2 ? rest[^1] : "");
                return true;

            case ["创建限量随机位置NPC", _, var count, var limit, .. var rest] when rest.Length > 0:
                SetNpc(limit, count, rest.Length switch { 1 => NearOwner, 2 => Int(rest[0]), _ => AtAim }, rest.Length <= 2 ? rest[^1] : "");
                return true;

            default:
                return false;
        }

        void SetMore(string[] rest)
        {
            if (rest is [var more])
            {
                ctx.setInt(PROP_EFFECT_ADD_PROP, KnownProperty(more));
            }
        }

        void SetNpc(string limit, string count, int flag, string guard)
        {
            ctx.setInt(PROP_EFFECT_CREATENPC, 1);
            ctx.setInt(PROP_EFFECT_LIMITCNT, Int(limit));
            ctx.setInt(PROP_EFFECT_ENTITY_COUNT, Int(count));
            ctx.setInt(PROP_EFFECT_ENTITY_FLAG, flag);
            ctx.setInt(PROP_EFFECT_IS_SHOUWEI_NPC, guard == Guard ? 1 : 0);
        }
    }

    protected override bool Run(FastPropset2 ctx)
    {
        if (Target(ctx) is not { } owner || owner.Battle() is not { } game || !owner.HasBody())
        {
            return false;
        }

        var made = new FastPropset2(ctx);
        made.setInt(PROP_EFFECT_TANK_ATTACK, owner.getProperty(PROP_ENTITY_TANK_ATTACK, 0));
        made.setInt(PROP_EFFECT_TANK_DEFENSE, owner.getProperty(PROP_ENTITY_TANK_DEFENSE, 0));
        made.setInt(PROP_EFFECT_SIDE, owner.getProperty(PROP_ENTITY_SIDE, 0));
        made.setInt(PROP_EFFECT_HAS_SIDE, 1);
        Place(ctx, made, owner);

        var (id, count) = (ctx.getInt(PROP_EFFECT_ENTITY_BASEID, 0), ctx.getInt(PROP_EFFECT_ENTITY_COUNT, 0));
        return (ctx.getInt(PROP_EFFECT_CREATENPC, 0) == 1, count) switch
        {
            (true, >= 2) => game.createNpcMultiple(id, made, count, owner.getHandle()),
            (true, _) => game.createNpc(id, made, null) is not null,
            (false, >= 1) => game.createSceneEntity(id, made, count, owner.getHandle()) is not null,
            (false, _) => game.createSceneEntity(id, made) is not null,
        };
    }

    private static void Place(FastPropset2 ctx, FastPropset2 made, IEntity owner)
    {
        var place = owner.BodyPosition();
        if (ctx.getInt(PROP_EFFECT_ENTITY_FLAG, 0) switch { AtOwner => 0f, AtGun => 1.5f, BeforeGun => 1.8f, _ => -1 } is >= 0 and var ahead)
        {
            var start = place + Geometry.Ahead(owner.getProperty(PROP_ENTITY_GUN_ROTATION, 0f)) * ahead;
            made.setFloat(PROP_EFFECT_XPOS, start.X);
            made.setFloat(PROP_EFFECT_YPOS, start.Y);
            made.setFloat(PROP_EFFECT_ZPOS, start.Z);
        }

        if (ctx.getFloat(PROP_EFFECT_SPEED, 0) <= 0)
        {
            return;
        }

        made.setInt(PROP_EFFECT_MOVEABLE, 1);
        var way = new Vector3(ctx.getFloat(PROP_EFFECT_XPOS, 0) - place.X, 0, ctx.getFloat(PROP_EFFECT_ZPOS, 0) - place.Z);
        if (way.Length() > 0.1f)
        {
            made.setFloat(PROP_EFFECT_ROTATION, Geometry.YawOf(way));
        }
    }
}
