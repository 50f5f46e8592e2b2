using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Core;

public sealed class ZqFPSCounterTests : GameTest
{
    /// <summary>The game has its 30 frames a second however slow the pictures are.</summary>
    [Theory]
    [InlineData(60, "60/", 0, 255, 0)]
    [InlineData(20, "20/", 255, 235, 4)]
    [InlineData(8, "8/", 255, 0, 0)]
    public void Pictures_are_counted_and_not_frames(int pictures, string text, byte red, byte green, byte blue)
    {
        var label = new SceneObject("counter").Add<Label>();
        label.Object.Add<ZqFPSCounter>();
        for (var i = 0; i < pictures; i++)
        {
            Host.Advance(1.0 / pictures);
            Host.PictureDrawn();
        }

        Assert.StartsWith(text, label.Text);
        Assert.Equal(Color.FromBytes(red, green, blue), label.Color);
    }
}
