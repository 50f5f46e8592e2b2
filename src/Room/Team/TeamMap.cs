using Pimm.Room.Battle.Field;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>What the map holds for two sides: starts, hold points, buildings and the crystals.</summary>
internal sealed class TeamMap(TeamTankGame game)
{
    private const string BuildingMind = "FortressPlay";

    /// <summary>An item of the scene.</summary>
    public void createScenItem(SceneItem item)
    {
        if (File(item, -1) is { } body && game.Ground.m_pblockMap is not null)
        {
            MakeEntity(item, body, NearerCrystal(item), BuildingMind);
        }
    }

    /// <summary>An item that stands on a tile; the row says whose home that is.</summary>
    public void createScenItemTile(SceneItem item, int iRow)
    {
        var isBlue = iRow < game.Ground.m_nRowBlue;
        if (File(item, isBlue ? 1 : 0) is { } body && game.Ground.m_pblockMap is not null)
        {
            MakeEntity(item, body, HomeOf(iRow), item.iSceneItemType == enSceneItemType.enSceneItem_Turret ? BuildingMind : "");
        }
    }

    /// <summary>The two crystals. They stand far away, unseen and unbeatable; what counts is that each side has one.</summary>
    public void createFixNPC(GameRuleContext ruleCtx)
    {
        var (red, blue) = FindCrystals();
        if (ruleCtx.bPlayerDIYMap)
        {
            ruleCtx.iRedCrystalID = ruleCtx.iRedCrystalID < 1 ? Global.D_HCB_1 : ruleCtx.iRedCrystalID;
            ruleCtx.iBlueCrystalID = ruleCtx.iBlueCrystalID < 1 ? Global.D_HCB_2 : ruleCtx.iBlueCrystalID;
        }

        (ruleCtx.iRedCrystalID, ruleCtx.iBlueCrystalID) = (red?.Id ?? ruleCtx.iRedCrystalID, blue?.Id ?? ruleCtx.iBlueCrystalID);
        game.Npcs.m_hEntiryCrystalRed = CreateCrystal(ruleCtx.iRedCrystalID, 0, red?.Place);
        game.Npcs.m_hEntiryCrystalBlue = CreateCrystal(ruleCtx.iBlueCrystalID, 1, blue?.Place);
    }

    /// <summary>What the scene's row puts on the map.</summary>
    public void createPreSceneEntity(SceneConfig scene)
    {
        foreach (var thing in scene.preSceneEntityList)
        {
            var handle = game.createSceneEntity(thing.iBaseID, At(thing.xPos, thing.zPos));
            if (thing.iBaseID is RoomOverlaps.Goal65 or RoomOverlaps.Goal66 && handle is not null)
            {
                game.Pitch.Open(handle);
            }
        }
    }

    /// <summary>Who guards the hold points, and what else the scene's row lets live there.</summary>
    public void createPreCreateNpc(SceneConfig scene)
    {
        if (!game.m_csvGameRule.m_csvbCreateFortress)
        {
            return;
        }

        foreach (var npc in scene.preCreateNpcList)
        {
            Create(npc);
        }
    }

    /// <summary>Puts an NPC where the scene's row wants it. Whoever stands on a hold point guards it.</summary>
    public void Create(PreCreateNpc npc)
    {
        var (place, point) = (At(npc.xPos, npc.zPos), game.Points.NumberAt(new Vector3(npc.xPos, 0, npc.zPos)));
        place.setInt(PROP_EFFECT_FORTRESSID, point);
        if (game.createNpc(npc.iBaseID, place, null) is { } handle)
        {
            game.doUseAI(handle, npc.strBehavior);
            if (point >= 0)
            {
                game.Points.Post(point, handle, npc);
            }
        }
    }

    private static FastPropset2 At(float x, float z)
    {
        var ctx = new FastPropset2();
        ctx.setFloat(PROP_EFFECT_XPOS, x);
        ctx.setFloat(PROP_EFFECT_ZPOS, z);
        return ctx;
    }

    /// <returns>The body of what has one.</returns>
    private SceneObject? File(SceneItem item, int side)
    {
        switch (item.iSceneItemType)
        {
            case enSceneItemType.enSceneItem_PlayerStart:
                game.Starts.Add(item);
                return null;

            case enSceneItemType.enSceneItem_Bullet:
                game.Ground.m_bulletList.Add(item);
                return null;

            case enSceneItemType.enSceneItem_RefreshPoint:
                game.Ground.m_refreshPointList.Add(item.pos.ToVector3());
                return null;

            case enSceneItemType.enSceneItem_Brick or enSceneItemType.enSceneItem_RiverBrick or enSceneItemType.enSceneItem_Grass
                or enSceneItemType.enSceneItem_Fortress or enSceneItemType.enSceneItem_Blocking or enSceneItemType.enSceneItem_Turret
                or enSceneItemType.enSceneItem_Crystal or enSceneItemType.enSceneItem_Building:
                break;

            default:
                return null;
        }

        var body = game.Bodies.createRigidBody(item, null, side);
        if (item.iSceneItemType == enSceneItemType.enSceneItem_Fortress)
        {
            game.Points.m_fortressMap[item.iScneID] = body;
        }
        else if (item.iSceneItemType == enSceneItemType.enSceneItem_Blocking)
        {
            game.Ground.m_beginBlockingList.Add(body);
        }

        return body;
    }

    private void MakeEntity(SceneItem item, SceneObject body, int side, string mind)
    {
        switch (item.iSceneItemType)
        {
            case enSceneItemType.enSceneItem_Brick:
                game.Tiles.createSceneEntityForTile(body, EntityType.enEntityType_Tile_Brick);
                break;

            case enSceneItemType.enSceneItem_Grass:
                game.Tiles.createSceneEntityForTile(body, EntityType.enEntityType_Tile_Grass);
                break;

            case enSceneItemType.enSceneItem_Turret or enSceneItemType.enSceneItem_Building
                when game.Kind is { HasCrystals: true } && item.iScneID > 0 && side >= 0:
                var place = item.pos.ToVector3();
                game.createNPC(item.iScneID, place.X, place.Z, side, "", mind, body);
                break;
        }
    }

    private int NearerCrystal(SceneItem item)
    {
        var place = item.pos.ToVector3() with { Y = 0 };
        var (red, blue) = (DistanceTo(game.Npcs.m_hEntiryCrystalRed), DistanceTo(game.Npcs.m_hEntiryCrystalBlue));
        return MathF.Abs(red - blue) < TankGame.EPSILON ? -1 : red < blue ? 0 : 1;

        float DistanceTo(HEntity? crystal) => Vector3.Distance(Global.getEntityFromHandle(crystal)?.BodyPosition() ?? Vector3.Zero, place);
    }

    private int HomeOf(int row) =>
        row < game.Ground.m_nRowBlue ? 1 : row >= game.Ground.m_pblockMap!.m_MapHeight - game.Ground.m_nRowBlue ? 0 : -1;

    /// <summary>The tiles of the two homes that are crystals, by their numbers in the table of tiles.</summary>
    private ((int Id, Vector3 Place)? Red, (int Id, Vector3 Place)? Blue) FindCrystals()
    {
        var (map, tiles) = (game.Ground.m_pblockMap, TankGame.getTileBlcoks());
        ((int, Vector3)? red, (int, Vector3)? blue) = (null, null);
        for (var (row, found) = (0, 0); map is not null && row < map.m_MapHeight && found < 2; row++)
        {
            for (var column = 0; column < map.m_MapWith; column++)
            {
                var id = map.m_MapTiles[row][column];
                if (found < 2 && HomeOf(row) is var home and >= 0
                    && tiles.TryGetValue(id, out var tile) && tile.iSceneItemType == enSceneItemType.enSceneItem_Crystal)
                {
                    (int, Vector3)? crystal = (id, map.getTilePos(column, row));
                    (red, blue) = home == 0 ? (crystal, blue) : (red, crystal);
                    found++;
                }
            }
        }

        return (red, blue);
    }

    private HEntity? CreateCrystal(int id, int side, Vector3? place)
    {
        var where = place ?? new Vector3(TankGame.D_TILE_DESTROY_POX_X, 0, TankGame.D_TILE_DESTROY_POX_Z);
        var handle = game.createNPC(id, where.X, where.Z, side, "", "", null);
        if (Global.getEntityFromHandle(handle) is { } crystal)
        {
            crystal.setProperty(PROP_ENTITY_INVINCIBLE, place is null ? 1 : 0);
            crystal.setProperty(PROP_ENTITY_INVISIBLE, place is null ? 1 : 0);
            if (TankGame.getTileBlcoks().TryGetValue(id, out var tile) && tile.iSceneItemType == enSceneItemType.enSceneItem_Crystal)
            {
                game.Bodies.changeEntityShape(handle, tile);
            }
        }

        return handle;
    }
}
