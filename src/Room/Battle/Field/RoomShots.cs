using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>Fires the shells of tanks: one, or a spread. How they fly is for <see cref="RoomBullets"/>.</summary>
internal sealed class RoomShots(TankGame game)
{
    private const int Spread = 1;
    private const float DegreesApart = 5.5f;
    private const float m_gunLength = 1.2f;

    private static readonly int Bricks = Layers.Mask(Layers.ColBrick);

    private readonly ShellData _shells = new();
    private readonly List<Collider> _walls = [];

    /// <summary>An ordinary shot, if the tank can fire.</summary>
    public void shootBullet(HEntity? hMaster, FastPropset2 effectContext)
    {
        if (Global.getEntityFromHandle(hMaster) is not { } shooter
            || shooter.getProperty(PROP_ENTITY_BAN_ATTACK, 0) != 0 || shooter.getProperty(PROP_ENTITY_BULLETCOUNT, 0) < 0)
        {
            return;
        }

        var fired = shooter.getProperty(PROP_ENTITY_BULLET_TYPE, 0) switch
        {
            0 => createBullet(shooter, 0, effectContext),
            Spread => shootShotGun(hMaster, effectContext),
            _ => false,
        };
        if (fired)
        {
            shooter.SetEvent<EventArgs_Shoot>(EntityEventDef.EVENT_ENTITY_SHOOT);
            game.EnterOrLeaveFightingState(hMaster, true);
        }
    }

    /// <summary>Fires several shells in a fan; or, where the context names a skill, casts that.</summary>
    /// <returns>Whether anything was fired.</returns>
    public bool shootShotGun(HEntity? hMaster, FastPropset2 effectContext)
    {
        if (Global.getEntityFromHandle(hMaster) is not { } shooter)
        {
            return false;
        }

        if (effectContext.getInt(PROP_EFFECT_SKILLID, -1) is > 0 and var skill)
        {
            return Cast(skill, effectContext);
        }

        var fired = createBullet(shooter, 0, effectContext);
        for (var pair = 1; pair <= (effectContext.getInt(PROP_EFFECT_SHOOT_BULLET_COUNT, 3) - 1) / 2; pair++)
        {
            fired |= createBullet(shooter, pair * DegreesApart, effectContext);
            fired |= createBullet(shooter, -pair * DegreesApart, effectContext);
        }

        game.EnterOrLeaveFightingState(hMaster, true);
        return fired;
    }

    /// <param name="externRot">Degrees beside the gun's direction.</param>
    /// <returns>False when the muzzle is in a wall that the shell can't break.</returns>
    private bool createBullet(IEntity shooter, float externRot, FastPropset2 effectContext)
    {
        if (_shells.OfTank(shooter.getProperty(PROP_ENTITY_BASEID, 0)) is not { Radius: > 0 } tank || shooter.Body() is not { } tankBody || !tankBody.Exists()
            || Global.getComponent<IEntityFactory>(ComponentConstDef.COMPNAME_EntityFactory)
                ?.createObject(ComponentConstDef.CLASSNAME_Bullet) is not { } bullet)
        {
            return false;
        }

        bullet.createEntity(null);
        var isBigSkill = effectContext.getInt(PROP_EFFECT_BIGSKILL, 0);
        bullet.setObjectProperty(PROP_ENTITY_MASTER, shooter.getHandle());
        bullet.setProperty(PROP_ENTITY_MAXSPEED, shooter.getProperty(PROP_ENTITY_BULLET_SPEED, 0f));
        bullet.setProperty(PROP_ENTITY_BULLET_EFFECT, effectContext.getString(PROP_EFFECT_SHOOT_EFFECT, ""));
        bullet.setProperty(PROP_ENTITY_BIGSKILL, isBigSkill);
        bullet.setProperty(
            PROP_ENTITY_BULLET_DISLIMIT, shooter.getProperty(isBigSkill != 0 ? PROP_ENTITY_BIGSKILL_BULLET_DISLIMIT : PROP_ENTITY_BULLET_DISLIMIT, 0f));
        bullet.setProperty(PROP_ENTITY_DAMAGEADDPROPID, effectContext.getInt(PROP_EFFECT_SHOOT_DAMAGEADDPOPID, 0));
        bullet.setProperty(PROP_ENTITY_MUST_KNOCK, shooter.getProperty(PROP_ENTITY_MUST_KNOCK, 0));
        bullet.setProperty(PROP_ENTITY_TYPE, (int)EntityType.enEntityType_Bullet);
        bullet.setProperty(PROP_ENTITY_BULLET_BEATBACK, tank.BeatBack);
        bullet.setProperty(PROP_ENTITY_ANGER_SKILL_BULLET_ADD, tank.Anger);
        bullet.setProperty(PROP_ENTITY_BULLET_DECELERATION_BEGIN_DISTANCE, tank.SlowsFrom);
        bullet.setProperty(PROP_ENTITY_BULLET_DECELERATION, tank.SlowsBy);
        SetShell(bullet, game.Kind is { ShellsStopShells: true }
            ? tank.DefaultShell
            : effectContext.getInt(PROP_EFFECT_SHOOT_BULLET_ID, 0));

        var yaw = shooter.getProperty(PROP_ENTITY_GUN_ROTATION, 0f) + externRot;
        var body = bullet.Object;
        body.Layer = Layers.ColBullet;
        body.JumpTo(tankBody.Position + Geometry.Ahead(yaw) * shooter.getProperty(PROP_ENTITY_GUN_X, m_gunLength), Geometry.FromYaw(yaw));
        var capsule = body.Ensure<CapsuleCollider>();
        (capsule.Radius, capsule.Height) = (tank.Radius, tank.Height);
        RoomBodies.Link(bullet, body);
        bullet.setProperty(PROP_ENTITY_BULLET_POSX, (int)body.Position.X);
        bullet.setProperty(PROP_ENTITY_BULLET_POSZ, (int)body.Position.Z);
        if (IsStuck(shooter, bullet, capsule))
        {
            bullet.Release();
            return false;
        }

        game.Records.Begin((int)GAMECMD.CMD_BULLET_APPEAR, null);
        game.Bullets.fillBulletBaseInfo(bullet);
        game.Records.End();
        game.Bullets.m_bulletEntityList.Add(bullet.getHandle());
        return true;
    }

    private void SetShell(IEntity bullet, int id)
    {
        if (id != 0)
        {
            bullet.setProperty(PROP_ENTITY_BULLET_BASEID, id);
            var shell = _shells.Shell(id);
            bullet.setProperty(PROP_ENTITY_IS_DESTROY_TILE, shell.BreaksTiles);
            bullet.setProperty(PROP_ENTITY_REFLECT_COUNT, shell.Bounces);
        }
    }

    /// <summary>Whether a shell begins in a wall. Some break it instead.</summary>
    private bool IsStuck(IEntity shooter, IEntity bullet, Collider shape)
    {
        RoomQueries.OverlapAnyMultiple(shape, shape.Object.Position, Bricks, _walls);
        if (_walls.Count == 0)
        {
            return false;
        }

        if (bullet.getProperty(PROP_ENTITY_IS_DESTROY_TILE, 0) != 1)
        {
            return true;
        }

        if (RoomQueries.EntityOf(_walls[0]) is { } tile)
        {
            game.destroyTileObj(shooter.getHandle(), tile.getHandle(), 0, Vector3.Zero);
        }

        return false;
    }

    private static bool Cast(int skill, FastPropset2 context)
    {
        if (context.getObject(PROP_EFFECT_ENTITY) switch
        {
            HEntity handle => Global.getEntityFromHandle(handle),
            IEntity direct => direct,
            _ => null,
        } is not { } caster || !caster.HasBody() || caster.querySubsystem(ComponentIdDef.IID_ISkillSystem) is not ISkillSystem skills)
        {
            return false;
        }

        var centre = caster.Centre();
        if (context.getInt(PROP_EFFECT_HASPOS, 0) == 0)
        {
            context.setInt(PROP_EFFECT_HASPOS, 1);
            context.setFloat(PROP_EFFECT_XPOS, centre.X);
            context.setFloat(PROP_EFFECT_ZPOS, centre.Z);
        }
        else
        {
            caster.setProperty(
                PROP_ENTITY_GUN_ROTATION,
                Geometry.YawOf(new Vector3(context.getFloat(PROP_EFFECT_XPOS, 0), 0, context.getFloat(PROP_EFFECT_ZPOS, 0)) - centre));
        }

        // A skill that takes effect later keeps its context.
        skills.createSkill(skill);
        return skills.useSkill(skill, new FastPropset2(context));
    }
}
