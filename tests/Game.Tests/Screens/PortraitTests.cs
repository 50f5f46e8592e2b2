using Pimm.Game.Screens.Social;
using Pimm.Game.Tests.Ui;

namespace Pimm.Game.Tests.Screens;

public sealed class PortraitTests : ContentTest
{
    [Fact]
    public void Whoever_asks_for_a_portrait_gets_the_one_that_is_marked_last()
    {
        var chosen = new List<int>();
        UIPlayerInfoHeadPoratoitSgl.GetInstance().Open(chosen.Add);
        World.First<UIPlayerInfoHeadPoratoit>()!.OnCloseClick();
        Host.Frame();

        UIPlayerInfoHeadPoratoitSgl.GetInstance().Open(chosen.Add);
        var faces = World.FindAll<UIPlayerInfoHeadPoratoitItem>();
        faces[4].OnCellOnClick();
        faces[2].OnCellOnClick();
        Assert.Equal(
            "duiqi_0",
            Assert.Single(faces, face => face.mHeadPortraitBorder!.Image != faces[0].mHeadPortraitBorder!.Image).mHeadPortraitBorder!.Image);
        World.First<UIPlayerInfoHeadPoratoit>()!.OnCloseClick();
        Assert.Equal([1, 3], chosen);
    }
}
