using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>Lets shells fly, a step each tick, and finds what they hit.</summary>
internal sealed class RoomBullets(TankGame game)
{
    private const float m_gunHeight = 0.5f;

    /// <summary>How far a shell flies at least whose tank has gone.</summary>
    private const float ShortestRange = 2;

    private static readonly int Targets = Layers.Mask(Layers.ColBrick, Layers.ColPlayer, Layers.ColFaceShield);
    private static readonly int Grass = Layers.Mask(Layers.ColGrass);

    private readonly BulletDamage _damage = new(game);
    private readonly List<Hit> _grass = [];

    /// <summary>All shells in flight.</summary>
    public List<HEntity> m_bulletEntityList { get; } = [];

    /// <summary>Layers that stop a shell that can bounce.</summary>
    public int m_iBulletMoveFilter => game.Kind is { ShellsStopShells: true } ? Targets | Layers.Mask(Layers.ColBullet) : Targets;

    /// <summary>Moves all shells by a step, then lets them hit.</summary>
    public void performBulletMove2()
    {
        if (m_bulletEntityList.Count == 0 || Clock.Scale == 0)
        {
            return;
        }

        // Whoever hears of a hit may fire or end others. New shells start with the next tick.
        var flying = Spare<List<Flight>>.Take();
        foreach (var handle in m_bulletEntityList)
        {
            if (Global.getEntityFromHandle(handle) is { } bullet && bullet.Body() is { } body && body.Exists())
            {
                flying.Add(new Flight(handle, bullet, body, body.Position));
                performBulletPreMove(bullet, body);
            }
        }

        var ends = Spare<List<End>>.Take();
        foreach (var flight in flying)
        {
            if (flight.Handle.getHandle() == flight.Bullet && performBulletPostMove(flight) is { } end)
            {
                ends.Add(end);
            }
        }

        if (ends.Count > 0)
        {
            processBulletHit(ends);
        }

        flying.Clear();
        ends.Clear();
        Spare<List<Flight>>.Return(flying);
        Spare<List<End>>.Return(ends);
        syncBulletMove();
    }

    /// <summary>Adds a shell to a record.</summary>
    public void fillBulletBaseInfo(IEntity bullet)
    {
        if (Describe(bullet) is { } info)
        {
            game.Records.Add(info);
        }
    }

    /// <summary>Describes a shell to whoever joins.</summary>
    public void fillBulletBaseInfo(HEntity hBullet, Shared.Protocol.BulletBaseInfo info)
    {
        if (Global.getEntityFromHandle(hBullet) is { } bullet)
        {
            info.bulletHandle = Global.HEntityToInt(hBullet);
            (info.pos, info.rotation, info.speed) = (Muzzle(bullet).ToProtocol(), Heading(bullet), bullet.getProperty(PROP_ENTITY_MAXSPEED, 0f));
            if (MasterOf(bullet) is { } master)
            {
                (info.masterHandle, info.iSide, info.iBulletId) =
                    (Global.HEntityToInt(master.getHandle()), (RoomSide)SideOf(master), master.getProperty(PROP_ENTITY_BULLET_BASEID, 0));
            }
        }
    }

    public void deleteBullet(HEntity? hBullet)
    {
        if (Global.getEntityFromHandle(hBullet) is { } bullet)
        {
            bullet.triggerEntityReleaseEvent();
            m_bulletEntityList.Remove(hBullet!);
            bullet.Release();
        }
    }

    private static IEntity? MasterOf(IEntity bullet) => Global.getEntityFromHandle(bullet.getObjectProperty(PROP_ENTITY_MASTER) as HEntity);

    private static Vector3 Muzzle(IEntity bullet) => bullet.BodyPosition() + new Vector3(0, m_gunHeight, 0);

    private static float Heading(IEntity bullet) => float.DegreesToRadians(Geometry.quaternion2ClientAngle(bullet.Body()!.Rotation));

    private static void performBulletPreMove(IEntity bullet, SceneObject body)
    {
        var step = bullet.getProperty(PROP_ENTITY_MAXSPEED, 0f) * RoomMoves.StepTime;
        body.Position += body.Front() * step;
        bullet.setProperty(PROP_ENTITY_BULLET_DISTANCE, bullet.getProperty(PROP_ENTITY_BULLET_DISTANCE, 0f) + step);
        bullet.setProperty(PROP_ENTITY_AlreadyProcBulletOverLap, 0);
    }

    /// <summary>What ends a shell in this step; null while it flies on.</summary>
    private End? performBulletPostMove(in Flight flight)
    {
        var (bullet, body) = (flight.Bullet, flight.Body);
        var (way, master) = (body.Position - flight.Origin, bullet.getObjectProperty(PROP_ENTITY_MASTER) as HEntity);
        var (length, bounces) = (way.Length(), bullet.getProperty(PROP_ENTITY_REFLECT_COUNT, 0));
        var isHit = game.Queries.SweepTest(body, flight.Origin, master, way, out var hit, length, bounces < 1 ? Targets : m_iBulletMoveFilter);
        if (bullet.getProperty(PROP_ENTITY_IS_DESTROY_TILE, 0) == 1)
        {
            MowGrass(flight, way, isHit ? hit.Distance : length);
        }

        if (!isHit)
        {
            return IsSpent(bullet) ? new End(flight.Handle, null, null, IsBullet: false, IsOutOfRange: true) : null;
        }

        body.Position = flight.Origin;
        var struck = RoomQueries.EntityOf(hit.Collider);
        if (hit.Collider.Object.Layer == Layers.ColBrick)
        {
            if (bounces > 0)
            {
                body.Rotation = Geometry.Towards(Global.computeReflectionDirection(Vector3.Normalize(way), hit.Normal));
                bullet.setProperty(PROP_ENTITY_BULLET_FORCEREPLICATE, 1);
                bullet.setProperty(PROP_ENTITY_REFLECT_COUNT, bounces - 1);
                return IsSpent(bullet) ? new End(flight.Handle, null, null, IsBullet: false, IsOutOfRange: true) : null;
            }
        }
        else if (hit.Collider.Object.Layer == Layers.ColFaceShield)
        {
            HitShield(struck!, master);
            struck = null;
        }

        bullet.setProperty(PROP_ENTITY_AlreadyProcBulletOverLap, 1);
        var isBullet = struck is not null && TypeOf(struck) == EntityType.enEntityType_Bullet;
        if (isBullet)
        {
            struck!.setProperty(PROP_ENTITY_AlreadyProcBulletOverLap, 1);
        }

        return new End(flight.Handle, struck, hit.Collider.Object.Layer == Layers.ColBrick ? null : struck?.getHandle(), isBullet, IsOutOfRange: false);
    }

    private static bool IsSpent(IEntity bullet) => bullet.getProperty(PROP_ENTITY_BULLET_DISTANCE, 0f) >= Math.Max(
        bullet.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f),
        MasterOf(bullet)?.getProperty(PROP_ENTITY_BULLET_DISLIMIT, 0f) ?? ShortestRange);

    /// <summary>Grass stops no shell, but some leave none behind.</summary>
    private void MowGrass(in Flight flight, Vector3 way, float length)
    {
        if (flight.Body.Get<Collider>() is not { } own)
        {
            return;
        }

        flight.Body.Space.CastAll(
            Solid.Capsule(flight.Origin, flight.Origin + new Vector3(0, 1, 0), own is CapsuleCollider capsule ? capsule.Radius : 0),
            way,
            _grass,
            length,
            Grass);
        foreach (var tile in _grass)
        {
            game.destroyTileObj(flight.Handle, RoomQueries.EntityOf(tile.Collider)?.getHandle(), 0, Vector3.Zero);
        }
    }

    private void HitShield(IEntity bearer, HEntity? hGiver)
    {
        var left = bearer.getProperty(PROP_ENTITY_SHIELD_DMGCNT, 0);
        bearer.setProperty(PROP_ENTITY_SHIELD_DMGCNT, Math.Max(left - 1, 0));
        if (left > 0 && game.m_iGameSecondType != (int)GameSecondType.GameSecondType_Training)
        {
            game.notifyBeKilled(bearer.getProperty(PROP_ENTITY_USERUUID, ""), ArchiveType.en_ArchiveType_UseShieldSkillDefendBullet);
        }

        if (left < 2)
        {
            var args = Spare<EventArgs_BrokeShield>.Take();
            args.hGiver = hGiver;
            bearer.SetEvent(EntityEventDef.EVENT_ENTITY_BROKE_SHIELD, args);
            Spare<EventArgs_BrokeShield>.Return(args);
        }
    }

    private void processBulletHit(List<End> ends)
    {
        for (var i = 0; i < ends.Count; i++)
        {
            // An earlier hit may have ended the shell.
            if (Global.getEntityFromHandle(ends[i].Handle) is { } bullet)
            {
                Hit(bullet, ends[i].Target);
                ends[i] = ends[i] with { HasHappened = true };
            }
        }

        game.Records.Begin((int)GAMECMD.CMD_BULLET_DISAPPEAR, null);
        foreach (var end in ends)
        {
            if (end.HasHappened)
            {
                AddHit(end.Handle, end.Struck, !end.IsOutOfRange);
            }

            if (end is { HasHappened: true, IsBullet: true })
            {
                AddHit(end.Struck!, end.Handle, true);
            }
        }

        game.Records.End();
    }

    private void Hit(IEntity bullet, IEntity? target)
    {
        switch (target.Exists() ? TypeOf(target) : EntityType.enEntityType_Begin)
        {
            case EntityType.enEntityType_Tank or EntityType.enEntityType_Npc:
                _damage.Apply(bullet, target!, MasterOf(bullet));
                break;

            case EntityType.enEntityType_Bullet when game.Kind is { ShellsStopShells: true }:
                deleteBullet(target!.getHandle());
                break;

            case EntityType.enEntityType_Tile_Brick when bullet.getProperty(PROP_ENTITY_IS_DESTROY_TILE, 0) == 1:
                game.destroyTileObj(bullet.getHandle(), target!.getHandle(), 0, Vector3.Zero);
                break;
        }

        deleteBullet(bullet.getHandle());
    }

    private static EntityType TypeOf(IEntity entity) => (EntityType)entity.getProperty(PROP_ENTITY_TYPE, 0);

    private readonly Shared.Wire.BulletHitInfo _hit = new();

    private void AddHit(HEntity bullet, HEntity? target, bool bHit)
    {
        (_hit.entityHandle, _hit.targetHandle, _hit.bHit) = (Global.HEntityToInt(bullet), Global.HEntityToInt(target), bHit);
        game.Records.Add(_hit);
    }

    /// <summary>Tells of shells whose way clients can't foresee.</summary>
    private void syncBulletMove()
    {
        game.Records.Begin((int)GAMECMD.CMD_BULLET_MOVE, null);
        foreach (var handle in m_bulletEntityList)
        {
            if (Global.getEntityFromHandle(handle) is not { } bullet)
            {
                continue;
            }

            var hasTurned = bullet.getProperty(PROP_ENTITY_BULLET_FORCEREPLICATE, 0) != 0;
            bullet.setProperty(PROP_ENTITY_BULLET_FORCEREPLICATE, 0);
            if ((hasTurned || bullet.getProperty(PROP_ENTITY_BULLET_DECELERATION, 0f) > 0) && MasterOf(bullet) is not null)
            {
                fillBulletBaseInfo(bullet);
            }
        }

        game.Records.End();
    }

    private readonly Shared.Wire.BulletBaseInfo _info = new();

    private Shared.Wire.BulletBaseInfo? Describe(IEntity bullet)
    {
        if (!bullet.HasBody())
        {
            return null;
        }

        var (place, master) = (Muzzle(bullet), MasterOf(bullet));
        _info.bulletHandle = Global.HEntityToInt(bullet.getHandle());
        (_info.pos.x, _info.pos.y, _info.pos.z) = (place.X, place.Y, place.Z);
        (_info.rotation, _info.speed) = (Heading(bullet), bullet.getProperty(PROP_ENTITY_MAXSPEED, 0f));
        (_info.masterHandle, _info.iSide) = (Global.HEntityToInt(master?.getHandle()), master is null ? 0 : SideOf(master));
        _info.iBulletId = bullet.getProperty(PROP_ENTITY_BULLET_BASEID, 0) is > 0 and var shell
            ? shell
            : master?.getProperty(PROP_ENTITY_BULLET_BASEID, 0) ?? 0;
        return _info;
    }

    private int SideOf(IEntity master) =>
        game.IsTeamRule ? Global.getTopMasterIEntity(master.getHandle())?.getProperty(PROP_ENTITY_SIDE, 0) ?? 0 : 0;

    private readonly record struct Flight(HEntity Handle, IEntity Bullet, SceneObject Body, Vector3 Origin);

    /// <param name="Target">Null for a shield, or nothing.</param>
    /// <param name="Struck">What was hit, as clients are told: nothing for a wall.</param>
    private readonly record struct End(HEntity Handle, IEntity? Target, HEntity? Struck, bool IsBullet, bool IsOutOfRange, bool HasHappened = false);
}
