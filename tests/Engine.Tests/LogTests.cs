using System.Text;

namespace Pimm.Engine.Tests;

public sealed class LogTests
{
    [Fact]
    public void A_full_disk_ends_no_program()
    {
        Log.Print(new FullDisk(), "Nobody reads this");
    }

    private sealed class FullDisk : TextWriter
    {
        public override Encoding Encoding => Encoding.UTF8;

        public override void Write(char value) => throw new IOException("No space left on device");
    }
}
