using Pimm.Core;

namespace Pimm.Game.Tests.Core;

public sealed class SingletonTests : GameTest
{
    [Fact]
    public void One_is_made_on_request_and_survives_scenes()
    {
        Assert.False(TimeManager.HasInstance());
        Assert.Null(TimeManager.GetInstanceWithoutCreate());
        var root = new SceneObject("MonoSingletonRoot") { Keep = true };
        var made = TimeManager.GetInstance();
        Assert.Same(made, TimeManager.GetInstance());
        Assert.Same(root, made.Object.Parent);

        TimeManager.DestroyInstance();
        Assert.False(TimeManager.HasInstance());
        Assert.NotSame(made, TimeManager.GetInstance());
    }

    [Fact]
    public void One_in_a_scene_is_adopted_and_forgotten_with_it()
    {
        var placed = new SceneObject("placed").Add<Self>();
        Assert.Same(placed, placed.FoundWhileCreated);
        Assert.Same(placed, Self.GetInstance());
        placed.Object.Destroy();
        Assert.NotSame(placed, Self.GetInstance());
    }

    public sealed class Self : ZqSingleton<Self>
    {
        [NotAValue]
        public Self? FoundWhileCreated;

        protected override void Created() => FoundWhileCreated = GetInstance();
    }
}
