using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle.Field;

/// <summary>Builds the field: what the scene holds, then the tiles of its map.</summary>
internal sealed class RoomGround(TankGame game)
{
    public void initPhysics(string strPhysicScene, GameRuleContext ruleCtx)
    {
        foreach (var start in Global.g_PhysicRoot!.GetAllBelow<ScenePlayerStart>())
        {
            game.createScenItem(start.ToItem());
        }

        var name = Path.GetFileNameWithoutExtension(strPhysicScene);
        game.m_pblockMap = BattleMaps.initBlickMap(name);
        if (game.m_iGameRule is (int)RoomGameRule.enRoomGameRule_DIYChampionship or (int)RoomGameRule.enRoomGameRule_Commander)
        {
            game.createFixNPC(ruleCtx);
        }

        var minds = Global.getComponent<IBehaviourTreeFactory>(ComponentConstDef.COMPNAME_BehaviourTreeFactory);
        if (game.m_pblockMap is not { } map)
        {
            minds?.loadNavMesh(game.m_strGameUUID, strPhysicScene);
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

        minds?.loadTileNavMesh(game.m_strGameUUID, strPhysicScene, map);
        game.m_MapCenterPos = map.getTileMapCenterPos();
    }
}
