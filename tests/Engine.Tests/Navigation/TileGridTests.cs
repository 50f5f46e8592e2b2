namespace Pimm.Engine.Tests.Navigation;

public sealed class TileGridTests
{
    [Fact]
    public void Tiles_count_against_the_axes()
    {
        var grid = new TileGrid(34, 24);
        Assert.Equal((0, 0), grid.TileAt(new Vector3(33.4f, 0, 22.6f)));
        Assert.Equal((33, 23), grid.TileAt(new Vector3(-0.4f, 0, 0.4f)));
        Assert.Equal((34, 23), grid.TileAt(new Vector3(-0.6f, 0, 0)));
        Assert.Equal(new Vector3(33 - 12, 0, 23 - 7), grid.MiddleOf(12, 7));
    }

    [Fact]
    public void Ways_go_straight_where_nothing_stands_and_round_what_does()
    {
        var (grid, corners) = (new TileGrid(9, 9), new List<Vector3>());
        var (start, end) = (new Vector3(0.3f, 0, 4.2f), new Vector3(8, 5, 4));
        Assert.True(grid.FindPath(start, end, corners));
        Assert.Equal([start with { Y = 0 }, end with { Y = 0 }], corners);

        // A wall with a gap at its end.
        for (var ty = 0; ty < 8; ty++)
        {
            grid.Block(4, ty);
        }

        corners.Clear();
        Assert.True(grid.FindPath(start, end, corners));
        Assert.Equal([start, new Vector3(3, 0, 0), new Vector3(5, 0, 0), end with { Y = 0 }], corners);

        // A shot opens the wall where it is in the way.
        grid.Block(4, 4, false);
        corners.Clear();
        Assert.True(grid.FindPath(start, end, corners));
        Assert.All(corners, corner => Assert.InRange(corner.Z, 4, 4.2f));
    }

    [Fact]
    public void Without_a_whole_way_it_goes_as_near_as_possible()
    {
        var (grid, corners) = (new TileGrid(9, 9), new List<Vector3>());
        for (var ty = 0; ty < 9; ty++)
        {
            grid.Block(4, ty);
        }

        Assert.True(grid.FindPath(new Vector3(0, 0, 0), new Vector3(8, 0, 4), corners));
        Assert.Equal(new Vector3(3, 0, 4), corners[^1]);

        corners.Clear();
        Assert.True(grid.FindPath(new Vector3(3.1f, 0, 4), new Vector3(4, 0, 4), corners));
        Assert.Equal([new Vector3(3.1f, 0, 4), new Vector3(3.1f, 0, 4)], corners);

        corners.Clear();
        Assert.False(grid.FindPath(new Vector3(-3, 0, 4), new Vector3(8, 0, 4), corners));
        Assert.Empty(corners);
    }

    [Theory]
    [InlineData(0.5f, 1)]
    [InlineData(0.8f, 2)]
    [InlineData(1, 2)]
    [InlineData(1.4f, 3)]
    public void Ways_lead_only_through_gaps_that_are_wide_enough(float radius, int gap)
    {
        // Three gaps in a wall; the narrow ones lie nearer.
        var (grid, corners) = (new TileGrid(15, 18) { Radius = radius }, new List<Vector3>());
        for (var ty = 0; ty < 18; ty++)
        {
            grid.Block(7, ty, ty is not (14 or 10 or 11 or 4 or 5 or 6));
        }

        Assert.True(grid.FindPath(new Vector3(2, 0, 2), new Vector3(12, 0, 2), corners));
        Assert.Equal(new Vector3(12, 0, 2), corners[^1]);
        var crossing = corners.Zip(corners.Skip(1)).Single(way => way.First.X < 7 && way.Second.X >= 7);
        var z = crossing.First.Z + (crossing.Second.Z - crossing.First.Z) * (7 - crossing.First.X) / (crossing.Second.X - crossing.First.X);
        Assert.InRange(z, gap switch { 1 => 2.9f, 2 => 6.4f, _ => 11.8f }, gap switch { 1 => 3.1f, 2 => 6.6f, _ => 12.2f });
    }

    [Fact]
    public void Random_ways_are_free()
    {
        var random = new Random(3);
        for (var round = 0; round < 200; round++)
        {
            var grid = new TileGrid(20, 14);
            for (var i = 0; i < 80; i++)
            {
                grid.Block(random.Next(20), random.Next(14));
            }

            var (start, end) = (new Vector3(random.Next(20), 0, random.Next(14)), new Vector3(random.Next(20), 0, random.Next(14)));
            var corners = new List<Vector3>();
            if (!grid.FindPath(start, end, corners))
            {
                continue;
            }

            Assert.Equal(start, corners[0]);
            foreach (var (a, b) in corners.Zip(corners.Skip(1)))
            {
                for (var part = 0.01f; part <= 1; part += 0.01f)
                {
                    var (tx, ty) = grid.TileAt(Vector3.Lerp(a, b, part));
                    Assert.True((tx, ty) == grid.TileAt(start) || !grid.IsBlocked(tx, ty));
                }
            }
        }
    }
}
