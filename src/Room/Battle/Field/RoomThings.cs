using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle.Field;

/// <summary>What lies on the field: things to pick up, mines, balls, and the tiles that can be destroyed.</summary>
internal sealed class RoomThings(TankGame game)
{
    public void tickMoveSceneEntity()
    {
    }

    public void tickOptmizeOverlap()
    {
        updateCommOverlap();
        tickMoveableOverlap();
    }

    public void updateCommOverlap()
    {
    }

    public void tickMoveableOverlap()
    {
    }

    public void createSceneEntityForTile(SceneObject body, EntityType type) => _ = game;

    public HEntity? createSceneEntity(int iBaseID, FastPropset2 ctx) => null;

    public void removeSceneEntity(HEntity hEntity, HEntity? hOwner)
    {
    }

    public bool destroyTileObj(HEntity? hGiver, HEntity? hEntity, float fRadius, Vector3 pos) => true;
}
