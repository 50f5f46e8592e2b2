using System.Text;
using Pimm.Engine.Drawing;

namespace Pimm.Engine.Tests.Drawing;

public sealed class ShapeTests : HostTest
{
    /// <summary>A solid whose triangles all face outwards encloses its volume; one wrong face spoils the sum.</summary>
    [Theory]
    [InlineData("<Box size=\"2 1 1\" bevel=\"0.01\"/>", 2)]
    [InlineData("<Box bevel=\"0\" taper=\"1 0\"/>", 0.5)]
    [InlineData("<Ball size=\"1 2 1\" sides=\"40\"/>", 1.03)]
    [InlineData("<Cylinder radius=\"1 0\" height=\"3\" sides=\"60\"/>", 3.13)]
    [InlineData("<Cylinder at=\"1 1 0\" to=\"-2 1 0\" radius=\"0.5\" sides=\"60\"/>", 2.35)]
    [InlineData("<Extrude outline=\"0 0, 0 2, 1 2, 1 1, 2 1, 2 0\" depth=\"2\" bevel=\"0\"/>", 6)]
    [InlineData("<Tube points=\"0 0 0, 0 1 0, 0 2 0\" radius=\"0.5\" sides=\"60\"/>", 1.57)]
    [InlineData("<Group repeat=\"3\" step=\"2 0 0\" angles=\"10 20 30\"><Box size=\"0.5\" bevel=\"0\" at=\"0 0 1\" mirror=\"xz\"/></Group>", 1.5)]
    [InlineData("<Box ring=\"5\" at=\"3 0 0\" bevel=\"0\" mirror=\"z\"/>", 10)]
    public void Solids_are_closed_and_face_outwards(string shape, float volume)
    {
        var mesh = Read($"<Object>{shape}</Object>").Get<Model>()!.Mesh!;
        NoFaults();
        Assert.Equal(volume, VolumeOf(mesh), 0.03f * volume);

        // Shadows are plainer, but reach nowhere out of their things: they would fall on them.
        Assert.InRange(VolumeOf(mesh.Shadow!), 0.9f * volume, 1.03f * volume);
    }

    [Fact]
    public void Ground_leaves_out_what_something_else_covers()
    {
        var mesh = Read("""<Object><Patch outline="0 0, 6 0, 6 4, 0 4" corners="true" covered="1 1 3 3, 2 2 5 3"/></Object>""").Get<Model>()!.Mesh!;
        NoFaults();

        Assert.Equal(
            24 - 6,
            mesh.Indices.Chunk(3).Sum(corners => Vector3.Cross(At(corners[1]) - At(corners[0]), At(corners[2]) - At(corners[0])).Length() / 2),
            0.001f);

        Vector3 At(int corner) => mesh.Vertices[corner].Position;
    }

    [Fact]
    public void Each_link_of_a_chain_moves_to_the_place_of_the_next_one_and_the_upper_ones_go_ahead()
    {
        var mesh = Read("""<Object><Chain outline="-2 0, 2 0, 2 1, -2 1" links="20" at="0 0 1" mirror="z"/></Object>""").Get<Model>()!.Mesh!;
        NoFaults();
        var places = mesh.Vertices.Select(corner => Rounded(corner.Position)).ToHashSet();
        Assert.All(mesh.Vertices, corner =>
        {
            Assert.Contains(Rounded(corner.Position + new Vector3(corner.Texel, 0)), places);
            Assert.True(corner.Position is not { X: > -1.5f and < 1.5f, Y: > 0.9f } || corner.Texel.X > 0);
        });

        static (int, int, int) Rounded(Vector3 place) => ((int)MathF.Round(place.X * 500), (int)MathF.Round(place.Y * 500), (int)MathF.Round(place.Z * 500));
    }

    [Fact]
    public void A_model_is_one_mesh_for_all_copies_and_moving_parts_have_their_own()
    {
        const string Tank = """
            <Object tint="1">
              <Box size="2 1 1"/>
              <Group color="FF0000"><Ball/><Box color="00FF00" at="0 3 0"/></Group>
              <Object name="Turret" at="0 1 0"><Box/></Object>
            </Object>
            """;
        var tank = Read(Tank.Replace(" tint=\"1\"", "", StringComparison.Ordinal));
        NoFaults();
        var other = tank.Clone();
        Assert.Same(tank.Get<Model>()!.Mesh, other.Get<Model>()!.Mesh);
        Assert.NotSame(tank.Get<Model>()!.Material, other.Get<Model>()!.Material);
        Assert.NotSame(tank.Get<Model>()!.Mesh, tank.Child("Turret")!.Get<Model>()!.Mesh);
        Assert.Equal(2, tank.GetAllBelow<Model>().Count);

        // A turret of its own is not standing on the ground, so it has no dark feet.
        Assert.All(tank.Child("Turret")!.Get<Model>()!.Mesh!.Vertices, vertex => Assert.Equal(0xFFFFFFFF, vertex.Color));

        Read(Tank);
        Assert.Contains(Faults, fault => fault.Contains("no tint", StringComparison.Ordinal));
    }

    private static float VolumeOf(Mesh mesh)
    {
        var sum = 0f;
        for (var i = 0; i < mesh.Indices.Length; i += 3)
        {
            sum += Vector3.Dot(At(i), Vector3.Cross(At(i + 1), At(i + 2))) / 6;
        }

        return sum;

        Vector3 At(int index) => mesh.Vertices[mesh.Indices[index]].Position;
    }

    private SceneObject Read(string text)
    {
        var kit = new TemplateKit(_ => null);
        var root = Template.Parse("test", Encoding.UTF8.GetBytes(text));
        return Template.Read("test", root, kit, (where, fault) => Faults.Add($"{Template.Place(where)}: {fault}")).Create();
    }
}
