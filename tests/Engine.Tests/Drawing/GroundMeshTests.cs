using Pimm.Engine.Desktop;
using Pimm.Engine.Drawing;
using Area = Pimm.Engine.Desktop.Area;

namespace Pimm.Engine.Tests.Drawing;

public sealed class GroundMeshTests
{
    /// <summary>A lawn of 10 x 10 units in two triangles, seen from above.</summary>
    [Fact]
    public void Ground_is_all_there_and_looks_for_shadows_only_near_them()
    {
        var builder = new MeshBuilder();
        var (a, b, c, d) = (new Vector3(0, 0, 0), new Vector3(0, 0, 10), new Vector3(10, 0, 10), new Vector3(10, 0, 0));
        builder.Ground(a, b, c, Color.White, Color.White, Color.White);
        builder.Ground(a, c, d, Color.White, Color.White, Color.White);
        var ground = new GroundMesh(builder.Build());

        var place = Matrix4x4.CreateTranslation(100, 0, 0);
        var everything = new View(Matrix4x4.CreateScale(0.001f));
        var (sunny, shady) = (new List<ushort>(), new List<ushort>());
        ground.Choose(place, [everything], [new Area(new Vector2(102, 7), new Vector2(102.4f, 7.2f))], Vector2.Zero, sunny, shady);
        Assert.Equal(100, SizeOf(sunny) + SizeOf(shady), 0.01f);
        Assert.InRange(SizeOf(shady), 0.5f, 16);
        Assert.All(shady, corner => Assert.InRange(Vector3.Distance(ground.Mesh.Vertices[corner].Position, new Vector3(2.2f, 0, 7.1f)), 0, 6));

        float SizeOf(List<ushort> corners) => corners.Chunk(3).Sum(triangle =>
        {
            var (first, second, third) = (At(triangle[0]), At(triangle[1]), At(triangle[2]));
            return Vector3.Cross(second - first, third - first).Length() / 2;
        });

        Vector3 At(ushort corner) => ground.Mesh.Vertices[corner].Position;
    }
}
