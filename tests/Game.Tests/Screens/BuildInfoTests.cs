using System.Numerics;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Gallery;
using Pimm.Game.Screens.Island;
using Pimm.Game.Tests.Ui;

namespace Pimm.Game.Tests.Screens;

public sealed class BuildInfoTests : ContentTest
{
    [Theory]
    [InlineData(1014)]
    [InlineData(1304)]
    public void Towers_and_wings_of_late_levels_stay_within_the_frame(int building)
    {
        GalleryList.Open(Host, "screens/Island/BuildInfoPanel");
        var window = World.First<DraskBuildInfoScript>()!;
        window.SetDisplay(building, isUpgrade: false);
        window.SetDisplay(building, isUpgrade: true);
        Host.Frame();

        var frame = World.Find("Building")!;
        var room = new Vector2(frame.Get<Sprite>()!.Width, frame.Get<Sprite>()!.Height) / 2;
        var points = frame.GetAllBelow<Model>()
            .SelectMany(part => part.Mesh!.Vertices.Select(vertex => frame.ToLocal(part.Object.ToWorld(vertex.Position)))).ToList();
        Assert.InRange(points.Min(point => point.X), -room.X, 0);
        Assert.InRange(points.Max(point => point.X), 0, room.X);
        Assert.InRange(points.Max(point => point.Y), 0, room.Y);
    }
}
