using Pimm.Shared.Wire;

namespace Pimm.Shared.Tests.Wire;

public sealed class ZipHelperTests
{
    [Fact]
    public void Texts_come_back_whole_or_not_at_all()
    {
        var text = string.Concat(Enumerable.Repeat("坦克 4_7,", 4096));
        Assert.Equal(text, ZipHelper.UnzipString(ZipHelper.ZipString(text)));
        Assert.Equal(text, ZipHelper.GZipDecompressString(ZipHelper.GZipCompressString(text)));
        Assert.Null(ZipHelper.ZipString(""));
        Assert.Equal("", ZipHelper.GZipCompressString(""));

        var bomb = ZipHelper.Compress(new byte[65 * 1024 * 1024]);
        Assert.Throws<InvalidDataException>(() => ZipHelper.Decompress(bomb));
        Assert.Throws<InvalidDataException>(() => ZipHelper.UnzipString(ZipHelper.ZipString(text)![..^20]));
        Assert.Empty(ZipHelper.Decompress(ZipHelper.Compress([])));
    }
}
