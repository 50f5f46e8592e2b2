using System.Text;

namespace Pimm.Engine.Tests;

public sealed class LogTests : HostTest
{
    [Fact]
    public void A_full_disk_ends_no_program()
    {
        Log.Print(new FullDisk(), "Nobody reads this");
    }

    [Fact]
    public void The_log_of_this_run_and_of_the_one_before_are_kept_and_stay_small()
    {
        var folder = Directory.CreateTempSubdirectory("log").FullName;
        Run("first");
        Run("second", "second", "second", "end");
        Run("third");
        var logs = Directory.GetFiles(folder).Order().ToList();
        Assert.Equal(["log.earlier.txt", "log.txt"], logs.Select(Path.GetFileName));
        Assert.Matches("Info    second\r?\n.* 2 more times\r?\n.* end", File.ReadAllText(logs[0]));
        Assert.EndsWith($" third{Environment.NewLine}", File.ReadAllText(logs[1]));

        Run([.. Enumerable.Range(0, 12).Select(static i => new string((char)('a' + i), 1_000_000))]);
        Assert.EndsWith($"l{Environment.NewLine}", File.ReadAllText(logs[1]));
        Assert.All(logs, static log => Assert.InRange(new FileInfo(log).Length, 1, 6_000_000));
        Directory.Delete(folder, recursive: true);

        void Run(params string[] lines)
        {
            using var file = Log.File = new LogFile(folder);
            lines.ToList().ForEach(Log.Info);
        }
    }

    private sealed class FullDisk : TextWriter
    {
        public override Encoding Encoding => Encoding.UTF8;

        public override void Write(char value) => throw new IOException("No space left on device");
    }
}
