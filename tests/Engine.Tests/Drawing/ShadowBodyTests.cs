using Pimm.Engine.Desktop;
using Pimm.Engine.Drawing;

namespace Pimm.Engine.Tests.Drawing;

/// <summary>Where flat shadows fall.</summary>
public sealed class ShadowBodyTests
{
    /// <summary>The sun stands at the left: each unit of height moves a shadow one unit to the right.</summary>
    private static readonly Vector2 Fall = new(1, 0);

    [Fact]
    public void A_box_throws_its_outline_and_that_of_its_top()
    {
        var corners = ShadowOf(mesh => Box(mesh, new Vector3(0, 1, 0), size: 2));
        Assert.Equal((-1f, 3f), (corners.Min(static corner => corner.X), corners.Max(static corner => corner.X)));
        Assert.Equal(4 * 2, AreaOf(corners), 3);
    }

    [Fact]
    public void What_is_buried_or_stands_inside_throws_nothing()
    {
        Assert.Empty(ShadowOf(mesh => Box(mesh, new Vector3(0, -1, 0), size: 2)));
        var alone = ShadowOf(mesh => Box(mesh, new Vector3(0, 1, 0), size: 2));
        Assert.Equal(alone.Count, ShadowOf(mesh =>
        {
            Box(mesh, new Vector3(0, 1, 0), size: 1);
            Box(mesh, new Vector3(0, 1, 0), size: 2);
        }).Count);
    }

    [Fact]
    public void Dents_let_the_light_through()
    {
        // A frame that lies on the ground.
        Vector2[] outline = [new(0, 0), new(3, 0), new(3, 3), new(2, 3), new(2, 1), new(1, 1), new(1, 3), new(0, 3)];
        var corners = ShadowOf(mesh =>
        {
            mesh.Place = Matrix4x4.CreateRotationX(MathF.PI / 2) * Matrix4x4.CreateTranslation(0, 0.1f, 0);
            mesh.Extrude(outline, depth: 0.02f, Color.White, bevel: 0);
        });
        var inside = new Vector2(1.6f, corners.Average(static corner => corner.Y) > 0 ? 2 : -2);
        Assert.NotEmpty(corners);
        Assert.DoesNotContain(corners.Chunk(3), triangle => Holds(triangle, inside));
    }

    private static List<Vector2> ShadowOf(Action<MeshBuilder> build)
    {
        var (mesh, triangles) = (new MeshBuilder(), new List<Vector2>());
        build(mesh);
        ShadowBody.Of(mesh.Build().Shadow!).Fall(Matrix4x4.Identity, Fall, height: 0, triangles);
        return triangles;
    }

    private static void Box(MeshBuilder mesh, Vector3 middle, float size) => mesh.Box(middle, new Vector3(size), Color.White, bevel: 0, taper: Vector2.One);

    private static bool Holds(Vector2[] triangle, Vector2 point)
    {
        var sides = Enumerable.Range(0, 3).Select(i => (triangle[(i + 1) % 3] - triangle[i], point - triangle[i]))
            .Select(static pair => pair.Item1.X * pair.Item2.Y - pair.Item1.Y * pair.Item2.X).ToArray();
        return sides.All(static side => side > 0) || sides.All(static side => side < 0);
    }

    private static float AreaOf(List<Vector2> corners) => corners.Chunk(3).Sum(static of =>
        MathF.Abs((of[1].X - of[0].X) * (of[2].Y - of[0].Y) - (of[1].Y - of[0].Y) * (of[2].X - of[0].X)) / 2);
}
