using Pimm.Room.Framework;

namespace Pimm.Room.Tests.Framework;

public sealed class GameFactoryTests : RoomTest
{
    [Fact]
    public void Scenes_say_what_stands_in_them()
    {
        Load(("Scene", """
            mID,mRule,mGUideMap,mAdvanceCreateObj,mAdvanceCreateNPC,mMapSize,mUpdateNum,mDropItem,mUpdatePos1,mUpdateCycle1,mUpdateItem1,mUpdatePos2,mUpdateItem2
            1,4,0,1001#2.5#3#1002#4#5,9#1#2#idle,7#1#2#patrol#1.5|8#3#4#idle|1#2,1#3,5#1#5#2#6,3#4,10#20,10,5#6,0
            2,4,1,1001#2.5,,,nonsense,,,,,,
            3,4,0,,,,,,,,,,
            """));
        var factory = Global.getComponent<IGameFactory>("GameFactory")!;

        var scene = factory.getSceneConfig(1)!;
        Assert.Equal([new PreSceneEntity(1001, 2.5f, 3), new PreSceneEntity(1002, 4, 5)], scene.preSceneEntityList);
        Assert.Equal(
            [new PreCreateNpc(9, 1, 2, "idle", 0), new PreCreateNpc(7, 1, 2, "patrol", 1.5f), new PreCreateNpc(8, 3, 4, "idle", 0)],
            scene.preCreateNpcList);
        Assert.Equal((1, 3, 2), (scene.iRefreshMin, scene.iRefreshMax, scene.mustRefreshList[5]));
        var place = Assert.Single(scene.mapFixedRefreshItem);
        Assert.Equal((1, 3f, 4f, 10), (place.Key, place.Value.fFixedPosX, place.Value.fFixedPosZ, place.Value.iFixedRefreshId));
        Assert.Equal([10, 20], place.Value.vecFixRefreshTime);

        Assert.Empty(factory.getSceneConfig(2)!.preSceneEntityList);
        Assert.Equal([1, 3], factory.getSceneList(4));
        Assert.Empty(factory.getSceneList(77));
        Assert.Null(factory.getSceneConfig(4));
    }

    [Fact]
    public void Things_and_drops_are_found_by_their_numbers()
    {
        Load(
            ("SceneEntity", "mID,mType,mRolePerform,mInitEffect1,mInitEffect3\n1,1,1#2#3,7,9\n2,3,0.5#2,,\n3,4,1,,\n4,2,,,"),
            ("FightNpcExp", "mNpcID,mLevel,mKillExp,mDropExp,mDropBag\n5,2,30,,1#50#2#60\n5,3,45,,"),
            ("EntityDropDetail", "mID,mSceneObj,mWeight\n1,8#3#1,10\n2,,5\n1,9#1#1,20"));
        var factory = Global.getComponent<IGameFactory>("GameFactory")!;

        Assert.Equal((3f, 2f), (factory.getSceneEntityDesc(1)!.boxShape!.z, factory.getSceneEntityDesc(2)!.capusleShape!.height));
        Assert.Equal([7, 9], factory.getSceneEntityDesc(1)!.buffList);
        Assert.Null(factory.getSceneEntityDesc(3) ?? factory.getSceneEntityDesc(4));

        Assert.Equal((30, 2, 45), (factory.getMixNpcDrop(5, 2).iKillExp, factory.getMixNpcDrop(5, 2).dropBagList.Count, factory.getMixNpcDrop(5, 3).iKillExp));
        Assert.Equal([new DropDetail(8, 3, 1, 10), new DropDetail(9, 1, 1, 20)], factory.getDropListByDropId(1));
    }

    [Fact]
    public void A_rule_that_doesnt_exist_has_no_room()
    {
        var context = new GameRuleContext { iRuleID = 987 };
        Assert.Null(Global.getComponent<IGameFactory>("GameFactory")!.createRoomGame([], context, new Dictionary<string, string>()));
        Assert.Contains("987", Assert.Single(Faults));
    }
}
