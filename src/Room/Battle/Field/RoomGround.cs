using Pimm.Room.Ai;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle.Field;

/// <summary>Builds the field: what the scene holds, then the tiles of its map. It knows where players can begin.</summary>
internal sealed class RoomGround(TankGame game)
{
    private const int PlacesToTry = 10;
    private const float WayToTry = 4;

    /// <summary>How near to its goal a way has to end.</summary>
    private const float Near = 0.1f;

    /// <summary>The starts of those who are still to come.</summary>
    private readonly Queue<SceneItem> _dealt = [];

    private readonly List<float> _way = [];

    /// <summary>The tiles of the field.</summary>
    public BlockMapInfo? m_pblockMap { get; set; }

    /// <summary>Rows of each side's home.</summary>
    public int m_nRowBlue { get; set; }

    public Vector3 m_MapCenterPos { get; set; }

    /// <summary>Barriers that stand until the game begins.</summary>
    public List<SceneObject> m_beginBlockingList { get; } = [];

    public List<SceneItem> m_bulletList { get; } = [];

    public List<Vector3> m_refreshPointList { get; } = [];

    public List<SceneItem> m_playerStartList { get; } = [];

    public SceneItem? m_guidePlayerBorn { get; private set; }

    public SceneItem? m_guideRobotBorn { get; private set; }

    /// <summary>The map as text, where players have built it.</summary>
    public string m_strDIYMap { get; private set; } = "";

    /// <summary>
    /// Draws the starts of so many players, as far from each other as the field allows: whoever begins among others is soon beaten.
    /// Who gets which is chance.
    /// </summary>
    public void DealStarts(int players)
    {
        var (free, dealt) = (m_playerStartList.ToList(), new List<SceneItem>());
        while (free.Count > 0 && dealt.Count < players)
        {
            var next = dealt.Count == 0
                ? Draw(free)
                : free.MaxBy(start => dealt.Min(other => Vector3.DistanceSquared(start.pos.ToVector3(), other.pos.ToVector3())))!;
            free.Remove(next);
            dealt.Add(next);
        }

        while (dealt.Count > 0)
        {
            var next = Draw(dealt);
            dealt.Remove(next);
            _dealt.Enqueue(next);
        }
    }

    /// <summary>A start for a player, or any where none is left; null when the field has none.</summary>
    /// <param name="ownPlace">One that nobody else gets.</param>
    public SceneItem? TakeStart(bool ownPlace) =>
        ownPlace && _dealt.TryDequeue(out var own) ? own : m_playerStartList.Count == 0 ? null : Draw(m_playerStartList);

    public void initPhysics(string strPhysicScene, GameRuleContext ruleCtx)
    {
        foreach (var start in Global.g_PhysicRoot!.GetAllBelow<ScenePlayerStart>())
        {
            game.createScenItem(start.ToItem());
        }

        var name = Path.GetFileNameWithoutExtension(strPhysicScene);
        m_strDIYMap = ruleCtx.bPlayerDIYMap ? BattleMaps.MergeBlockMap(name, game.Kind is { IsDrawn: true } ? ruleCtx.blueSideMap : "") : "";
        m_pblockMap = ruleCtx.bPlayerDIYMap ? BattleMaps.initDIYBlockMap(m_strDIYMap) : BattleMaps.initBlickMap(name);
        game.CardField.Open();
        if (game.Kind is { HasCrystals: true })
        {
            game.createFixNPC(ruleCtx);
        }

        if (m_pblockMap is not { } map)
        {
            TankGame.Ways.loadNavMesh(game.m_strGameUUID, strPhysicScene);
            return;
        }

        for (var row = 0; row < map.m_MapHeight; row++)
        {
            for (var column = 0; column < map.m_MapWith; column++)
            {
                if (BattleMaps.getTileBlcoks().TryGetValue(map.m_MapTiles[row][column], out var tile)
                    && tile.iSceneItemType != enSceneItemType.enSceneItem_Crystal)
                {
                    game.createScenItemTile(BattleMaps.CopyAt(tile, map.getTilePos(column, row)), column, row);
                }
            }
        }

        TankGame.Ways.loadTileNavMesh(game.m_strGameUUID, strPhysicScene, map);
        m_MapCenterPos = map.getTileMapCenterPos();
    }

    /// <summary>Files an item, or gives it a body.</summary>
    public void createScenItem(SceneItem item)
    {
        switch (item.iSceneItemType)
        {
            case enSceneItemType.enSceneItem_PlayerStart:
                m_playerStartList.Add(item);
                break;

            case enSceneItemType.enSceneItem_GuideActorBorn:
                m_guidePlayerBorn = item;
                break;

            case enSceneItemType.enSceneItem_GuideRobotBorn:
                m_guideRobotBorn = item;
                break;

            case enSceneItemType.enSceneItem_Bullet:
                m_bulletList.Add(item);
                break;

            case enSceneItemType.enSceneItem_RefreshPoint:
                m_refreshPointList.Add(item.pos.ToVector3());
                break;

            case enSceneItemType.enSceneItem_Brick:
                game.Tiles.createSceneEntityForTile(game.Bodies.createRigidBody(item, null, -1), EntityType.enEntityType_Tile_Brick);
                break;

            case enSceneItemType.enSceneItem_Grass:
                game.Tiles.createSceneEntityForTile(game.Bodies.createRigidBody(item, null, -1), EntityType.enEntityType_Tile_Grass);
                break;

            case enSceneItemType.enSceneItem_Fortress or enSceneItemType.enSceneItem_Blocking or enSceneItemType.enSceneItem_RiverBrick
                or enSceneItemType.enSceneItem_Turret or enSceneItemType.enSceneItem_Crystal or enSceneItemType.enSceneItem_Building:
                game.Bodies.createRigidBody(item, null, -1);
                break;
        }
    }

    /// <summary>Moves a tank to a free place nearby when somebody else stands where it is. Without one it stays.</summary>
    public void selectEmptyPos(HEntity hEntity, SceneObject transform)
    {
        if (Global.getEntityFromHandle(hEntity)?.Body() is not { } body || !body.Exists())
        {
            return;
        }

        var start = transform.Position;
        for (var i = 0; i <= PlacesToTry; i++)
        {
            // Behind the outer walls there is room, too.
            var place = i == 0 ? start : start + new Vector3(Global.Chance.Range(-WayToTry, WayToTry), 0, Global.Chance.Range(-WayToTry, WayToTry));
            if (game.Queries.HasRoom(body, place, RoomQueries.Obstacles) && IsWayTo(place, start))
            {
                body.JumpTo(place);
                return;
            }
        }
    }

    /// <summary>Whether a tank could drive to a place.</summary>
    public bool IsWayTo(Vector3 place, Vector3 from)
    {
        _way.Clear();
        return TankGame.Ways.findPath(game.m_strGameUUID, from, place, _way)
            && Vector3.Distance(new Vector3(_way[^3], place.Y, _way[^1]), place) < Near;
    }

    private static SceneItem Draw(List<SceneItem> starts) => starts[Global.Chance.Range(0, starts.Count)];
}
