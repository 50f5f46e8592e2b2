using System.Diagnostics;
using System.Net;

namespace Pimm.LocalServer.Tests;

/// <summary>A server in a process of its own, which ends without any warning.</summary>
internal sealed class ServerProcess : IDisposable
{
    private readonly Process mProcess;

    public ServerProcess(string dataFolder, string tablesFolder)
    {
        mProcess = Process.Start(new ProcessStartInfo(
            Path.Combine(AppContext.BaseDirectory, "Pimm.LocalServer.Tests"), ["serve", dataFolder, tablesFolder])
        {
            RedirectStandardInput = true,
            RedirectStandardOutput = true,
        })!;
        Address = new IPEndPoint(IPAddress.Loopback, int.Parse(mProcess.StandardOutput.ReadLine()!));
    }

    public IPEndPoint Address { get; }

    public void Kill()
    {
        mProcess.Kill();
        mProcess.WaitForExit();
    }

    public void Dispose()
    {
        Kill();
        mProcess.Dispose();
    }
}
