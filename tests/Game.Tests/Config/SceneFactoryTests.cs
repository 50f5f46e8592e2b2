using Pimm.Core;
using Pimm.Game.Config;

namespace Pimm.Game.Tests.Config;

public sealed class SceneFactoryTests : TableTest
{
    [Fact]
    public void Banned_maps_are_not_played()
    {
        Load(("Scene", "mID,mRule,mIsBan\n1,1,1\n2,1,1\n3,1,0\n4,2,0"));
        Assert.Equal([3], SceneFactory.GetInstance().GetSceneItemListByType(1).Select(scene => scene.mID));
    }

    [Fact]
    public void A_brick_breaks_in_the_way_of_its_map()
    {
        Load(
            ("Scene", "mID,mBrickDisappearEffect\n5,modelDust"),
            ("SceneElement", "mID,mAppearEffects\n1,modelFlash\n2,"));
        var root = new SceneObject("SceneRoot") { Position = new Vector3(9, 0, 0) };
        CurrentGame.Now.mMapID = 5;
        var factory = SceneFactory.GetInstance();
        factory.PlaySceneElementDisAppearEffect(1, Vector3.UnitX);
        factory.PlaySceneElementAppearEffect(2, Vector3.UnitX);
        Assert.Equal(0, root.Children.Count);

        factory.PlaySceneElementDisAppearEffect(2, Vector3.UnitX);
        factory.PlaySceneElementAppearEffect(1, Vector3.UnitZ);
        Assert.Equal(
            [("modelDust", Vector3.UnitX), ("modelFlash", Vector3.UnitZ)],
            root.Children.ToArray().Select(effect => (effect.Name, effect.Position)));
        Host.Frames(89);
        Assert.Equal(2, root.Children.Count);
        Host.Frames(2);
        Assert.Equal(0, root.Children.Count);
    }
}
