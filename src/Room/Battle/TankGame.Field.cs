using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <content>The field: what lies where, and how it changes.</content>
public partial class TankGame
{
    /// <summary>An entity has left the field: nobody meets it or hears of it any more.</summary>
    internal void LeaveField(IEntity entity)
    {
        Sight.Forget(entity);
        Crowds.Forget(entity);
        Overlaps.Forget(entity.getHandle());
    }

    public void initPhysics(string strPhysicScene, GameRuleContext ruleCtx) => Ground.initPhysics(strPhysicScene, ruleCtx);

    public static IReadOnlyDictionary<int, SceneItem> getTileBlcoks() => BattleMaps.getTileBlcoks();

    /// <summary>Files an item of the scene.</summary>
    public virtual void createScenItem(SceneItem item) => Ground.createScenItem(item);

    public virtual void createScenItemTile(SceneItem item, int iColumn, int iRow) => createScenItem(item);

    public virtual void createFixNPC(GameRuleContext ruleCtx)
    {
    }

    /// <summary>Turrets, crystals and the buildings that stay where they are.</summary>
    public virtual bool IsFixBuilding(int iNpcType) => (enNPCType)iNpcType
        is enNPCType.emNPCTypeTurret or enNPCType.emNPCTypeCrystal
        or enNPCType.emNPCResourceBuilding or enNPCType.emNPCSupportBuilding or enNPCType.emNPCDecorationBuilding;

    /// <summary>Moves a tank that was just placed, when somebody else stands there.</summary>
    public virtual void selectEmptyPos(HEntity hEntity, SceneObject transform) => Ground.selectEmptyPos(hEntity, transform);

    // What lies where. Only the room's own space is asked.

    /// <summary>Whether an upright capsule has room there, on the map.</summary>
    public virtual bool isPositionValid(Vector3 pos, float radius, float halfHeight, int iMask) => Queries.isPositionValid(pos, radius, halfHeight, iMask);

    /// <inheritdoc cref="isPositionValid"/>
    public virtual bool isPositionValidEx(Vector3 pos, float radius, float halfHeight, int iMask) =>
        RoomQueries.isPositionValidEx(pos, radius, halfHeight, iMask);

    /// <summary>The entities in a sphere. The list is emptied first; keep it, so that asking leaves no garbage.</summary>
    /// <returns>True when there is anything, also scenery alone.</returns>
    public virtual bool selectRegionEntity(Vector3 pos, float radius, int iMask, List<HEntity> entityList) =>
        Queries.selectRegionEntity(pos, radius, iMask, entityList);

    /// <summary>The entities along a line. The list is emptied first.</summary>
    /// <param name="dir">Of length 1.</param>
    public virtual bool selectRaycastEntity(Vector3 pos, Vector3 dir, float width, float length, int iMask, List<HEntity> entityList) =>
        Queries.selectRaycastEntity(pos, dir, width, length, iMask, entityList);

    /// <summary>Whether a shot would pass between all bricks.</summary>
    public bool checkRaycastReach(HEntity? hEntity, HEntity? hTarget) => RoomQueries.checkRaycastReach(hEntity, hTarget);

    public bool isInGrass(HEntity? hEntity) => Global.getEntityFromHandle(hEntity) is { } entity && RoomQueries.isInGrass(entity);

    // Shapes.

    /// <summary>The radius of a body's capsule; 1 without one.</summary>
    public float getShapeRadius(SceneObject? body) => body?.Get<CapsuleCollider>() is { } capsule ? capsule.Radius : 1;

    public virtual void attachBoxShape(HEntity? hEntity, BoxShape box, Vector3 offset, int iLayer) => Bodies.attachBoxShape(hEntity, box, offset, iLayer);

    public virtual void attachCapsuleShape(HEntity? hEntity, float radius, int iLayer) => Bodies.attachCapsuleShape(hEntity, radius, iLayer);

    public virtual void detachShape(HEntity? hEntity, int iMask) => Bodies.detachShape(hEntity, iMask);

    /// <summary>Mounts a shield on the gun.</summary>
    public virtual void attachBoxShapeToGun(HEntity? hEntity, BoxShape box, Vector3 offset, int iLayer) =>
        Bodies.attachBoxShapeToGun(hEntity, box, offset, iLayer);

    public virtual void detachGunShape(HEntity? hEntity, int iLayer) => Bodies.detachGunShape(hEntity, iLayer);

    /// <summary>From now on an entity hears each tick whom its shapes on some layers touch.</summary>
    public virtual void setMoveableOverlap(HEntity hEntity, int iMask) => Overlaps.setMoveableOverlap(hEntity, iMask);

    public virtual void removeMoveableOverlap(HEntity hEntity) => Overlaps.removeMoveableOverlap(hEntity);

    // Moves and shots.

    public void updatePlayerGrid(HEntity? hEntity, bool bNotify) => Sight.updatePlayerGrid(hEntity, bNotify);

    /// <param name="maxFrameTime">Milliseconds.</param>
    public int performEntityMove(HEntity? hEntity, IReadOnlyList<MoveSave> moves, float maxFrameTime) => Moves.performEntityMove(hEntity, moves, maxFrameTime);

    /// <summary>Knocks an enemy back.</summary>
    public virtual void doPlayerBeatback(HEntity? hEntity, HEntity? hGiver, float distance) => Forced.doPlayerBeatback(hEntity, hGiver, distance);

    /// <summary>Begins a dash, or does a blink.</summary>
    public virtual void doTranslocation(HEntity? hEntity, FastPropset2 effectContext) => Forced.doTranslocation(hEntity, effectContext);

    public virtual void shootBullet(HEntity? hMaster, FastPropset2 effectContext) => Shots.shootBullet(hMaster, effectContext);

    public virtual bool shootShotGun(HEntity? hMaster, FastPropset2 effectContext) => Shots.shootShotGun(hMaster, effectContext);

    /// <summary>Tells clients where the circle is and will be.</summary>
    public virtual void broadcastMsgForShrinkCircle() =>
        broadcastMsg(new SCMessage { iCmd = GAMECMD.CMD_RECEIVE_SHRINK_CIRCLE, scReceiveShrinkCircle = Circle.Describe() });

    // Tiles and things.

    public virtual HEntity? createSceneEntity(int iBaseID, FastPropset2 ctx) => Things.createSceneEntity(iBaseID, ctx);

    /// <summary>Several at once: one, three in a fan, or ten, which makes a ring.</summary>
    public virtual HEntity? createSceneEntity(int iBaseID, FastPropset2 ctx, int iCount, HEntity? hOwner) =>
        Things.createSceneEntity(iBaseID, ctx, iCount, hOwner);

    public virtual void removeSceneEntity(HEntity? hEntity, HEntity? hOwner) => Things.removeSceneEntity(hEntity, hOwner);

    /// <summary>Breaks a tile, or with a radius of at least 1 all around a place.</summary>
    public virtual bool destroyTileObj(HEntity? hGiver, HEntity? hEntity, float fRadius, Vector3 pos) => Tiles.destroyTileObj(hEntity, fRadius, pos);

    /// <summary>Somebody has taken a thing. Berries make tanks larger that eat each other; elsewhere they are counted.</summary>
    public virtual void pickItem(HEntity hEntity, int iBaseID)
    {
        const int Berry = 3;
        if (iBaseID != Berry || m_iGameSecondType == (int)GameSecondType.GameSecondType_Training || Global.getEntityFromHandle(hEntity) is not { } entity)
        {
            return;
        }

        var counter = (RoomGameRule)m_iGameRule switch
        {
            RoomGameRule.enRoomGameRule_Survive => PROP_ENTITY_NUMBERICALRANK_ENGETDIAMONDCOUNTINSURVIVE,
            RoomGameRule.enRoomGameRule_Defense => PROP_ENTITY_NUMBERICALRANK_ENGETDIAMONDCOUNTINDEFENSE,
            RoomGameRule.enRoomGameRule_DIYChampionship => PROP_ENTITY_NUMBERICALRANK_ENGETDIAMONDCOUNTINDIYCHAMPIONSHIP,
            RoomGameRule.enRoomGameRule_Commander => PROP_ENTITY_NUMBERICALRANK_ENGETDIAMONDCOUNTINCOMMANDER,
            _ => 0,
        };
        if (counter > 0)
        {
            entity.setProperty(counter, entity.getProperty(counter, 0) + 1);
        }
        else if (Bites.IsOn)
        {
            Bites.Feed(entity);
        }
    }

    public virtual void SoccerGoal(HEntity hEntityDoor, HEntity? hEntitySoccer, int iSoccerBaseID, HEntity? hEntityPlayerGoal)
    {
    }
}
