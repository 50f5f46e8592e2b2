using System.Runtime.InteropServices;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using Pimm.Shared.Wire;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle.Field;

/// <summary>
/// Tells players who moves. The field is cut into cells: moves in the player's own cell and the eight around it are told each
/// tick, others once a second.
/// </summary>
internal sealed class RoomSight(TankGame game)
{
    private const int KeysInColumn = 1000;
    private const int FirstCell = 100;

    /// <summary>Milliseconds between two records of far moves.</summary>
    private const int m_lodMoveTime = 1000;

    /// <summary>Seconds that say: it stands there now.</summary>
    private const float AtOnce = 0.001f;

    private readonly Dictionary<int, HashSet<HEntity>> m_sceneGridList = [];
    private readonly Dictionary<HEntity, float> m_moveReplicateMap = [];
    private readonly Dictionary<HEntity, HashSet<HEntity>> m_lodMoveList = [];

    /// <summary>Size of the cells.</summary>
    public float m_fGridWidth { get; set; } = 20;

    public float m_fGridHeight { get; set; } = 14;

    /// <summary>Notes that an entity has moved for some seconds; 0 says only that it stands elsewhere.</summary>
    public void replicateMove(IEntity entity, float seconds) =>
        CollectionsMarshal.GetValueRefOrAddDefault(m_moveReplicateMap, entity.getHandle(), out _) += seconds;

    /// <summary>Tells all players what has moved since the last tick.</summary>
    public void sendReplicateMove()
    {
        foreach (var player in game.Players.m_playerList.Values)
        {
            if (Global.getEntityFromHandle(player) is { } viewer && viewer.HasClient)
            {
                sendEntityReplicateMove(viewer, seesAll: false);
            }
        }

        foreach (var onlooker in game.Players.Onlookers.Values)
        {
            if (Global.getEntityFromHandle(onlooker) is { HasClient: true } viewer)
            {
                sendEntityReplicateMove(viewer, seesAll: true);
            }
        }

        m_moveReplicateMap.Clear();
        foreach (var (player, far) in m_lodMoveList)
        {
            if (far.Count > 0 && Global.getEntityFromHandle(player) is { } viewer)
            {
                replocateLodMove(viewer, far);
            }
        }
    }

    /// <summary>Moves an entity to the cell where it stands now.</summary>
    /// <param name="bNotify">Tells it who is in the cells that come into its sight, and them of it.</param>
    public void updatePlayerGrid(HEntity? hEntity, bool bNotify)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } entity || game.Loading.m_waitLoadList.ContainsKey(hEntity!))
        {
            return;
        }

        var (old, now) = (entity.getProperty(PROP_ENTITY_CURGRID, 0), calcGrid(entity));
        if (old == now)
        {
            return;
        }

        m_sceneGridList.GetValueOrDefault(old)?.Remove(hEntity!);
        (CollectionsMarshal.GetValueRefOrAddDefault(m_sceneGridList, now, out _) ??= []).Add(hEntity!);
        entity.setProperty(PROP_ENTITY_CURGRID, now);
        if (bNotify)
        {
            changeGrid(entity, old, now);
        }
    }

    /// <summary>The key of the cell in which an entity stands; 0 without a body.</summary>
    public int calcGrid(IEntity entity)
    {
        if (entity.Body() is not { } body || !body.Exists())
        {
            return 0;
        }

        var place = body.Position;
        return (Nearest(place.X, m_fGridWidth) + FirstCell) * KeysInColumn + Nearest(place.Z, m_fGridHeight) + FirstCell;
    }

    /// <summary>An entity has gone: nobody is to hear of its moves.</summary>
    public void Forget(IEntity entity)
    {
        m_moveReplicateMap.Remove(entity.getHandle());
        m_sceneGridList.GetValueOrDefault(entity.getProperty(PROP_ENTITY_CURGRID, 0))?.Remove(entity.getHandle());
        foreach (var far in m_lodMoveList.Values)
        {
            far.Remove(entity.getHandle());
        }
    }

    /// <summary>Adds where an entity stands to a record.</summary>
    public void fillReceiveMove(IEntity? entity, float deltaTime)
    {
        if (entity?.Body() is { } body && body.Exists())
        {
            var place = body.Position;
            game.Records.Add(new ReplicateItem
            {
                entityHandle = Global.HEntityToInt(entity.getHandle()),
                deltaTime = deltaTime,
                posX = place.X,
                posZ = place.Z,
                rotation = (short)Geometry.quaternion2ClientAngle(body.Rotation),
                shootRotation = (short)entity.getProperty(PROP_ENTITY_GUN_ROTATION, 0f),
            });
        }
    }

    /// <summary>The cell whose middle is nearest; half-way is the one nearer to the origin.</summary>
    private static int Nearest(float place, float size)
    {
        var cell = (int)(place / size);
        return place > cell * size + size / 2 ? cell + 1 : place < cell * size - size / 2 ? cell - 1 : cell;
    }

    private static bool AreNeighbours(int cell, int other) =>
        Math.Abs(cell / KeysInColumn - other / KeysInColumn) <= 1 && Math.Abs(cell % KeysInColumn - other % KeysInColumn) <= 1;

    private void sendEntityReplicateMove(IEntity viewer, bool seesAll)
    {
        var cell = calcGrid(viewer);

        // Who drives himself knows where he is.
        var isDriven = viewer.getProperty(PROP_ENTITY_TRANSLOCATION_TYPE, 0) == ForcedMoves.Dash
            || (!game.IsCommander && game.Minds.m_tankAIMap.ContainsKey(viewer.getHandle()));
        game.Records.Begin((int)GAMECMD.CMD_REPLICATE_MOVE, viewer);
        foreach (var (handle, seconds) in m_moveReplicateMap)
        {
            if (Global.getEntityFromHandle(handle) is not { } mover || (mover == viewer && !isDriven))
            {
                continue;
            }

            if (seesAll || AreNeighbours(cell, calcGrid(mover)))
            {
                fillReceiveMove(mover, seconds);
            }
            else if (!game.IsCommander)
            {
                (CollectionsMarshal.GetValueRefOrAddDefault(m_lodMoveList, viewer.getHandle(), out _) ??= []).Add(handle);
            }
        }

        game.Records.End();
    }

    private void replocateLodMove(IEntity viewer, HashSet<HEntity> far)
    {
        var now = game.getMillonSecond();
        if (now < viewer.getInt64Property(PROP_ENTITY_LAST_LOAD_SYNMOVE) + m_lodMoveTime)
        {
            return;
        }

        viewer.setInt64Property(PROP_ENTITY_LAST_LOAD_SYNMOVE, now);
        game.Records.Begin((int)GAMECMD.CMD_REPLICATE_MOVE, viewer);
        foreach (var mover in far)
        {
            fillReceiveMove(Global.getEntityFromHandle(mover), AtOnce);
        }

        far.Clear();
        game.Records.End();
    }

    private void changeGrid(IEntity entity, int old, int now)
    {
        for (var column = -1; column <= 1; column++)
        {
            for (var row = -1; row <= 1; row++)
            {
                if (now + column * KeysInColumn + row is var cell && !AreNeighbours(cell, old) && m_sceneGridList.TryGetValue(cell, out var there))
                {
                    notifyEnterGrid(entity, there);
                }
            }
        }
    }

    private void notifyEnterGrid(IEntity entity, HashSet<HEntity> there)
    {
        foreach (var handle in there)
        {
            if (Global.getEntityFromHandle(handle) is { } other && other.HasClient)
            {
                game.Records.Begin((int)GAMECMD.CMD_REPLICATE_MOVE, other);
                fillReceiveMove(entity, AtOnce);
                game.Records.End();
            }
        }

        if (entity.HasClient)
        {
            game.Records.Begin((int)GAMECMD.CMD_REPLICATE_MOVE, entity);
            foreach (var other in there)
            {
                fillReceiveMove(Global.getEntityFromHandle(other), AtOnce);
            }

            game.Records.End();
        }
    }
}
