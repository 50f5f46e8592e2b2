using Pimm.Game.Tests.Startup;

namespace Pimm.Game.Tests.Restless;

/// <summary>A short run. tests/Benchmarks plays long ones.</summary>
public sealed class RestlessTests : JourneyTest
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Whatever_is_touched_the_game_goes_on(int seed)
    {
        StartRich(new GameTime());
        Play("wait BtnBattle");
        new RestlessPlayer(Host, seed).Play(touches: 1000);
    }
}
