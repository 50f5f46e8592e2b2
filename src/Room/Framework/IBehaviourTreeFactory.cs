using Pimm.Room.Ai;

namespace Pimm.Room.Framework;

/// <summary>
/// The host of the minds of a battle, and their ways over the ground. It stands on the object "NavMeshLayer" of the scene.
/// Each room has a ground of its own, named by the room's id.
/// </summary>
public abstract class IBehaviourTreeFactory : ComponentBase
{
    public virtual void registerAgent(BehaviourAgent agent)
    {
    }

    public virtual void unRegisterAgent(BehaviourAgent agent)
    {
    }

    /// <summary>Lets the registered minds think.</summary>
    public virtual void tick()
    {
    }

    public virtual void clear()
    {
    }

    /// <summary>Finds a way and adds its points to the list, three numbers each, the goal last. Adds none when there is no way.</summary>
    public virtual bool findPath(string strKey, Vector3 begin, Vector3 end, List<float> pathList) => false;

    /// <summary>Takes the ground from the scene, for rooms without a map of tiles.</summary>
    public virtual void loadNavMesh(string strKey, string strScene)
    {
    }

    /// <summary>Takes the ground from a map, once all its tiles stand.</summary>
    public virtual void loadTileNavMesh(string strKey, string strScene, BlockMapInfo blkMap)
    {
    }

    /// <summary>A place near another one that can be reached.</summary>
    public virtual bool randomPoint(string strKey, Vector3 center, float maxRadius, out Vector3 outPoint)
    {
        outPoint = Vector3.Zero;
        return false;
    }

    public virtual void destroyNavResource(string strKey)
    {
    }

    /// <summary>A tile has been broken.</summary>
    public virtual void removeObstacle(string strKey, int tx, int ty)
    {
    }

    /// <summary>A broken tile has come back.</summary>
    public virtual void addObstacle(string strKey, int tx, int ty)
    {
    }
}
