using Pimm.Gallery;
using Pimm.Game.Player;

namespace Pimm.Benchmarks;

/// <summary>Fights one battle after the other to its end, and tells what memory is in use after each tenth.</summary>
internal static class BattleMemory
{
    private const int Longest = 400 * Clock.FramesPerSecond;

    public static void Run(int battles)
    {
        using var host = OwnContent.Open();
        for (var battle = 1; battle <= battles; battle++)
        {
            GalleryList.Open(host, "Battle");

            // The gallery opens these with each entry, and they stay and write down every fault.
            World.Find("FaultBoard")?.Destroy();
            World.Find("ActivityBoard")?.Destroy();
            for (var frame = 0; frame < Longest && !GameManager.GetInstance().mGameOver; frame++)
            {
                host.Frame();
            }

            if (battle == 3 || battle % 10 == 0)
            {
                Console.WriteLine($"battle {battle}: {GC.GetTotalMemory(forceFullCollection: true) / 1048576f:F1} MB");
            }
        }
    }
}
