using Pimm.Shared.Tables;

namespace Pimm.Shared.Tests.Tables;

public class CellsTests
{
    [Fact]
    public void Unreadable_cells_count_as_0()
    {
        Assert.Equal([1, 0, 0, -4], Cells.Ints("1##x#-4"));
        Assert.Empty(Cells.Ints(""));
        Assert.Equal(7, Cells.Int("99999999999", 7));
        Assert.Equal(0.05f, Cells.Float("0.05"));
        Assert.Equal(2, Cells.Float("NaN", 2));
    }

    [Theory]
    [InlineData("2#1001#5#2#1001#3#1#3#10", "2:1001:8 1:3:10")]
    [InlineData("1#1#50#9", "1:1:50")]
    [InlineData("1##50#x#1#1#1#2#3", "1:2:3")]
    [InlineData("", "")]
    public void Awards_are_triples_added_up_by_type_and_id(string cell, string expected)
    {
        Assert.Equal(expected, string.Join(' ', Cells.Awards(cell).Select(award => $"{award.Type}:{award.Id}:{award.Count}")));
    }
}
