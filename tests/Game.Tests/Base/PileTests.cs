using Pimm.Engine.Input;
using Pimm.Game.Base;
using Pimm.Game.Maps;

namespace Pimm.Game.Tests.Base;

/// <summary>Wood that lies about: a tap takes one pile, and the button that it brings takes all.</summary>
public sealed class PileTests : IslandJourney
{
    private const int Twigs = 301, Branches = 302, Trunk = 304, Pot = 313;

    [Fact]
    public void After_one_pile_all_others_can_be_collected_at_once()
    {
        var clock = new ServerClock();
        StartServer(options => options with { Time = clock });
        Arrive();
        clock.Ahead = TimeSpan.FromHours(8);
        int[] piles = [Branches, Twigs, Twigs, Branches, Branches, Trunk];
        var (first, gold) = (Put(Branches), Put(Pot));
        Array.ForEach(piles, pile => Put(pile));
        var wood = TileMapEditorManager.GetWood();
        Tap(first);
        Until(() => TileMapEditorManager.GetWood() == wood + 70);
        Assert.Equal(Branches, TileMapEdit.GetBlockId(Island.CurBlock!));

        Play("click BtnCollect");
        Until(() => TileMapEditorManager.GetWood() == wood + 70 + (2 * 20) + (3 * 70) + 800);
        Host.Frames(30);
        Assert.DoesNotContain(Island.AllBlocks.Values, block => Array.IndexOf(piles, block.BlockId) >= 0);
        Assert.True(gold.Exists());

        // The server agrees.
        Until(IsSaved);
        wood = TileMapEditorManager.GetWood();
        FetchAgain();
        Assert.Equal((wood, 0), (TileMapEditorManager.GetWood(), Island.AllBlocks.Values.Count(block => Array.IndexOf(piles, block.BlockId) >= 0)));
    }

    [Fact]
    public void Nobody_offers_to_collect_all_who_speaks_of_a_creature()
    {
        Arrive();
        var first = Put(Branches);
        for (var i = 0; i < 6; i++)
        {
            Put(Branches);
        }

        Tap(first);
        Play("wait BtnCollect");
        var creature = Island.m_freeLayer.m_Pimms.Values.First();
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        var ray = Island.EditCamera!.ScreenToRay(middle);
        creature.Object.LocalPosition = ray.At(-ray.Start.Y / ray.Direction.Y);
        Host.Frames(1);
        Devices.Press(middle);
        Devices.Release(middle);
        Play("wait no BtnCollect");
        Assert.Equal(creature, Island.m_freeLayer.CurActor);
    }

    private static SceneObject Put(int element)
    {
        var (x, y) = (16, 12);
        Assert.True(Island.m_tileMapEdit.FindEmptyBlockPredistribution(ref x, ref y, 1, 1));
        return Island.m_tileMapEdit.CreateBlockAt(x, y, element)!;
    }
}
