using System.Diagnostics;
using System.Net;

namespace Pimm.LocalServer.Tests;

/// <summary>A server in a process of its own, which ends without any warning.</summary>
internal sealed class ServerProcess : IDisposable
{
    private readonly Process _process;

    public ServerProcess(string dataFolder, string tablesFolder)
    {
        var program = Path.Combine(AppContext.BaseDirectory, OperatingSystem.IsWindows() ? "Pimm.LocalServer.Tests.exe" : "Pimm.LocalServer.Tests");
        _process = Process.Start(new ProcessStartInfo(program, ["serve", dataFolder, tablesFolder])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        Address = new IPEndPoint(IPAddress.Loopback, int.Parse(_process.StandardOutput.ReadLine()!));
    }

    public IPEndPoint Address { get; }

    public void Kill()
    {
        _process.Kill();
        _process.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        _process.Dispose();
    }
}
