using Pimm.Engine.Desktop;
using Pimm.Engine.Drawing;
using Area = Pimm.Engine.Desktop.Area;

namespace Pimm.Engine.Tests.Drawing;

/// <summary>What isn't found here stays in the window: things that are gone, and shadows of what was moved.</summary>
public sealed class WorldChangesTests : HostTest
{
    private static readonly Vector2 Pixels = new(1000, 500);

    private readonly WorldChanges _changes = new();
    private readonly Camera _camera;
    private readonly Model _crate;

    public WorldChangesTests()
    {
        _camera = new SceneObject("Camera") { Position = new Vector3(0, 20, 0), Angles = new Vector3(90, 0, 0) }.Add<Camera>();
        _crate = Crate(new Vector3(-4, 0, 0));
        Crate(new Vector3(4, 0, 0));
        Host.Frames(2);
        Assert.False(Follow(), "the first picture is new everywhere");
        Assert.True(Follow());
        Assert.Null(_changes.Areas);
        _changes.Drawn();
        Assert.True(Follow());
        Assert.Empty(_changes.Areas!);
    }

    [Fact]
    public void What_moved_is_drawn_where_it_was_and_where_it_is()
    {
        _crate.Object.JumpTo(new Vector3(-1, 0, 0));
        Host.Frame();
        Assert.True(Follow());
        Assert.True(IsChangedAt(new Vector3(-4, 0, 0)) && IsChangedAt(new Vector3(-1, 0, 0)));
        Assert.False(IsChangedAt(new Vector3(4, 0, 0)));

        // The sun stands at the upper right, and shadows fall to the lower left.
        Assert.True(IsChangedAt(new Vector3(-4.8f, 0, -0.6f)));
        Assert.Equal(2, _changes.MovedShadows.Count);
        Assert.Equal(
            [false, true],
            Stage.Renderers.OfType<Model>().OrderBy(static crate => crate.Object.Position.X).Select(crate => _changes.HasRested(crate, round: 1)));
    }

    [Fact]
    public void What_is_painted_gone_or_new_is_drawn()
    {
        _crate.Material.Grey = 1;
        Assert.True(Follow());
        Assert.True(IsChangedAt(new Vector3(-4, 0, 0)));
        _changes.Drawn();

        _crate.Object.Active = false;
        Assert.True(Follow());
        Assert.True(IsChangedAt(new Vector3(-4, 0, 0)));
        Assert.Single(_changes.MovedShadows);
        _changes.Drawn();

        Crate(new Vector3(0, 0, 1));
        Host.Frame();
        Assert.True(Follow());
        Assert.True(IsChangedAt(new Vector3(0, 0, 1)));
        Assert.False(IsChangedAt(new Vector3(-4, 0, 0)));
    }

    [Fact]
    public void What_creeps_is_drawn_sooner_or_later()
    {
        for (var step = 0; step < 60 && _changes.Areas!.Count == 0; step++)
        {
            _crate.Object.Position += new Vector3(0.0005f, 0, 0);
            Host.Frame();
            Assert.True(Follow());
        }

        Assert.True(IsChangedAt(new Vector3(-4, 0, 0)));
    }

    [Fact]
    public void A_moving_camera_changes_everything()
    {
        _camera.Object.JumpTo(new Vector3(1, 20, 0));
        Host.Frame();
        Assert.False(Follow());
        Assert.True(Follow());
        Assert.Null(_changes.Areas);
    }

    private static Model Crate(Vector3 place)
    {
        var mesh = new MeshBuilder();
        mesh.Box(Vector3.Zero, Vector3.One, Color.White, bevel: 0, taper: Vector2.One);
        var model = new SceneObject("Crate") { Position = place }.Add<Model>();
        model.Mesh = mesh.Build();
        return model;
    }

    private bool Follow() =>
        _changes.Follow(Sight.Of(_camera, 1, Pixels.X / Pixels.Y), _camera.Background, Stage.Renderers, 1, Settings.Of(Quality.Low), Pixels);

    private bool IsChangedAt(Vector3 place)
    {
        var clip = Vector3.Transform(place, Sight.Of(_camera, 1, Pixels.X / Pixels.Y).View.Matrix);
        var pixel = (new Vector2(clip.X, clip.Y) + Vector2.One) / 2 * Pixels;
        return _changes.Areas!.Exists(area => area.Touches(new Area(pixel, pixel + new Vector2(0.1f))));
    }
}
