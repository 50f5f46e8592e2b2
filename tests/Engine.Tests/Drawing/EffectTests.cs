using Pimm.Engine.Drawing;

namespace Pimm.Engine.Tests.Drawing;

public sealed class EffectTests : HostTest
{
    [Fact]
    public void Particles_follow_game_time_and_end()
    {
        var sparks = Sparks(new SceneObject("sparks"));
        var smoke = Sparks(new SceneObject("smoke", sparks.Object));
        Host.Frames(10);
        Assert.False(sparks.IsPlaying);

        sparks.Play();
        Host.Frame();
        Assert.Equal((5, 5), (sparks.Count, smoke.Count));
        Host.Frames(15);
        Assert.Equal(10, sparks.Count); // Five at once, ten a second for a little over half a second.

        Clock.Scale = 0;
        Host.Frames(60);
        Assert.Equal(10, sparks.Count);

        Clock.Scale = 1;
        sparks.Advance(1);
        Assert.True(sparks.IsPlaying);
        sparks.Advance(1.1f);
        Assert.False(sparks.IsPlaying);
        Assert.True(smoke.IsPlaying);

        sparks.Play();
        Host.Frame();
        sparks.Stop();
        Host.Frames(20);
        Assert.Equal((5, 5), (sparks.Count, smoke.Count));

        static Particles Sparks(SceneObject item)
        {
            var particles = item.Add<Particles>();
            particles.Stop(); // They play as soon as they are shown.
            (particles.Burst, particles.Rate, particles.Duration, particles.Life) = (5, 10, 1, Vector2.One);
            return particles;
        }
    }

    [Fact]
    public void Wheels_throw_up_dust_for_their_way_but_not_for_jumps()
    {
        var wheel = new SceneObject("wheel");
        var dust = wheel.Add<Particles>();
        (dust.PerUnit, dust.Loop, dust.Life) = (4, true, new Vector2(9));
        Host.Frames(5);
        wheel.JumpTo(new Vector3(50, 0, 0));
        Host.Frame();
        Assert.Equal(0, dust.Count);

        for (var i = 0; i < 6; i++)
        {
            wheel.Position += new Vector3(0.5f, 0, 0);
            Host.Frame();
        }

        Assert.Equal(12, dust.Count);
    }

    [Fact]
    public void Trails_follow_their_object_but_not_its_jumps()
    {
        var shell = new SceneObject("shell");
        var trail = shell.Add<Trail>();
        for (var i = 0; i < 5; i++)
        {
            shell.Position += Vector3.UnitX;
            Host.Frame();
        }

        Assert.Equal(4, LengthOf(trail), 0.01f);
        shell.JumpTo(new Vector3(50, 0, 0));
        Host.Frame();
        Assert.Equal(0, LengthOf(trail));

        static float LengthOf(Trail trail)
        {
            var mesh = new EffectMesh(Vector3.UnitX, Vector3.UnitY);
            trail.Build(mesh, part: 1);
            return mesh.Vertices.Count == 0 ? 0 : mesh.Vertices.Max(vertex => vertex.Position.X) - mesh.Vertices.Min(vertex => vertex.Position.X);
        }
    }

    [Fact]
    public void Sorting_layers_are_inherited_downwards()
    {
        var island = new SceneObject("island");
        var lifted = new SceneObject("lifted", island).Add<SortingGroup>();
        (lifted.SortingLayer, lifted.SortingOrder) = ("FreeLayer", 2);
        var ground = Shown(island);
        var block = Shown(new SceneObject("block", lifted.Object));
        var mark = Shown(new SceneObject("mark", lifted.Object));
        mark.SortingOrder = 1;
        var cloud = Shown(new SceneObject("cloud", island));
        cloud.SortingLayer = "Cloud";
        Assert.Equal([ground, cloud, block, mark], new[] { mark, cloud, block, ground }.OrderBy(shown => shown.Turn));
        Assert.Equal(mark.Turn, Shown(mark.Object.Clone()).Turn);

        // A clone stays on its own layer, and takes a new parent's only if it has none.
        Assert.Equal(("Cloud", "Default"), (Moved(cloud), Moved(block)));
        NoFaults();
        cloud.SortingLayer = "Clowd";
        Assert.Equal((0, "There is no sorting layer \"Clowd\""), (cloud.Turn.Layer, Assert.Single(Faults)));

        static Renderer Shown(SceneObject item) => item.Ensure<Model>();

        static string Moved(Renderer shown) => shown.Object.Clone(parent: null).Get<Model>()!.SortingLayer;
    }

    [Fact]
    public void Materials_know_the_names_of_the_game()
    {
        var material = new Material();
        material.SetNumber("_FillPhase", 0.5f);
        material.SetColor("_TintColor", new Color(2, 1, 1));
        material.SetNumber("_Alpha", 0.25f);
        Assert.Equal(new Color(1, 1, 1, 0.5f), material.Flash);
        Assert.Equal(new Color(2, 1, 1, 0.25f), material.Color);
        NoFaults();

        material.SetNumber("_Unheard", 1);
        material.SetNumber("_Unheard", 1);
        Assert.Single(Faults);
    }
}
