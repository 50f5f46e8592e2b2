using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Ai;

/// <summary>
/// Knows the ways of the battle field for the minds that drive on it: which tiles are closed to tanks, and which to shots.
/// Tiles open when their bricks are shot away.
/// </summary>
public sealed class BehaviourTreeFactory : IBehaviourTreeFactory
{
    // A shot needs this much room to pass by a wall.
    private const float ShotRadius = 0.2f;

    private readonly List<BehaviourAgent> m_agentList = [];
    private readonly List<Vector3> _corners = [];
    private BlockMapInfo? m_pBlockMapInfo;
    private TileGrid? _drives;
    private TileGrid? _shots;

    public override void registerAgent(BehaviourAgent agent) => m_agentList.Add(agent);

    public override void unRegisterAgent(BehaviourAgent agent) => m_agentList.Remove(agent);

    /// <summary>Ticks the registered agents. Whoever has come to the end of its tree leaves. Tanks are ticked by their room.</summary>
    public override void tick()
    {
        var done = m_agentList.FindAll(static agent => !agent.Exists() || (agent.Enabled && agent.Object.IsShown && agent.Tick() != BehaviourStatus.Running));
        done.ForEach(agent => m_agentList.Remove(agent));
    }

    public override void clear() => m_agentList.Clear();

    public override void loadTileNavMesh(string strKey, string strScene, BlockMapInfo blkMap)
    {
        m_pBlockMapInfo = blkMap;
        _drives = new TileGrid(blkMap.m_MapWith, blkMap.m_MapHeight, blkMap.m_MapOffset);
        _shots = new TileGrid(blkMap.m_MapWith, blkMap.m_MapHeight, blkMap.m_MapOffset);
        for (var ty = 0; ty < blkMap.m_MapHeight; ty++)
        {
            for (var tx = 0; tx < blkMap.m_MapWith; tx++)
            {
                addObstacle(strKey, tx, ty);
            }
        }
    }

    /// <summary>Closes a tile again whose brick has come back.</summary>
    public override void addObstacle(string strKey, int tx, int ty)
    {
        if (m_pBlockMapInfo?.isInTile(tx, ty) == true
            && TankGame.getTileBlcoks().TryGetValue(m_pBlockMapInfo.m_MapTiles[ty][tx], out var block))
        {
            var type = block.iSceneItemType;
            var isWall = type is enSceneItemType.enSceneItem_Brick or enSceneItemType.enSceneItem_Blocking;
            _drives!.Block(tx, ty, isWall || type == enSceneItemType.enSceneItem_RiverBrick);
            _shots!.Block(tx, ty, isWall);
        }
    }

    public override void removeObstacle(string strKey, int tx, int ty)
    {
        _drives?.Block(tx, ty, false);
        _shots?.Block(tx, ty, false);
    }

    /// <summary>Adds the corners of a way, three numbers each. If the end can't be reached, it ends nearby.</summary>
    public override bool findPath(string strKey, Vector3 begin, Vector3 end, List<float> pathList)
    {
        _corners.Clear();
        var found = FindPath(begin, end, 0.5f, _corners);
        foreach (var corner in _corners)
        {
            pathList.AddRange([corner.X, corner.Y, corner.Z]);
        }

        return found;
    }

    /// <summary>Adds the corners of a way for a tank of some width. Without a map all ways are straight.</summary>
    public bool FindPath(Vector3 from, Vector3 to, float radius, List<Vector3> corners)
    {
        if (_drives is null)
        {
            corners.Add(from);
            corners.Add(to);
            return true;
        }

        _drives.Radius = radius;
        return _drives.FindPath(from, to, corners);
    }

    /// <summary>Whether a tank of some width can stand there, on the map.</summary>
    public bool HasRoom(Vector3 place, float radius)
    {
        var half = new Vector3(radius, 0, radius);
        return _drives is null || (IsOnMap(place - half) && IsOnMap(place + half) && _drives.IsFree(place, place, radius));
    }

    /// <summary>Whether a tank of some width can drive straight from one place to another.</summary>
    public bool IsOpenToTanks(Vector3 from, Vector3 to, float radius) => _drives?.IsFree(from, to, radius) != false;

    /// <summary>Whether no wall stands between two places. Water stops tanks, not shots.</summary>
    public bool IsOpenToShots(Vector3 from, Vector3 to) => _shots?.IsFree(from, to, ShotRadius) != false;

    private bool IsOnMap(Vector3 place) => _drives!.TileAt(place) is var (tx, ty) && _drives.Contains(tx, ty);
}
