using System.Diagnostics;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Pimm.LocalServer;
using Pimm.Packer;
using Pimm.Room.Framework;
using Pimm.Room.Hosting;
using Pimm.Room.Team;
using Pimm.Shared.Rules;

namespace Pimm.Benchmarks;

/// <summary>
/// Plays the battles that the server wants played, one after the other in the same process. A new process for each, as players have it, would
/// take longer to start than the battle.
/// </summary>
internal static class BattleServant
{
    private static readonly int[] Sides = [0, 1];
    private static readonly TcpListener Door = new(IPAddress.Loopback, 0);
    private static Process? _process;

    /// <summary>The server's end of the next battle.</summary>
    public static BattleHost Start()
    {
        if (_process is null)
        {
            Door.Start();
            var port = ((IPEndPoint)Door.LocalEndpoint).Port.ToString(CultureInfo.InvariantCulture);
            _process = Process.Start(Environment.ProcessPath!, ["servant", port]);
        }

        var line = Door.AcceptTcpClient();
        line.NoDelay = true;
        return new(line.GetStream(), line.GetStream(), line.Close);
    }

    public static void Dismiss()
    {
        _process?.Kill();
        Door.Stop();
    }

    /// <summary>The other end. Each battle has a line of its own.</summary>
    public static void Serve(int port)
    {
        using var host = new Host();
        Log.ConsoleLevel = LogLevel.Error;
        Folders.Package = Repository.Find()!.Packed;
        Bundle.OpenAll(Folders.Package);
        while (true)
        {
            using var line = new TcpClient();
            line.Connect(IPAddress.Loopback, port);
            line.NoDelay = true;
            MainThread.Post(() => PlayCards(line));
            try
            {
                new HostedBattle(host, line.GetStream(), line.GetStream(), isPaced: false).Play();
            }
            catch (IOException)
            {
                // The server has called the battle off.
            }
        }
    }

    /// <summary>Nobody sits in front of these battles, so the players' cards fly out by themselves as soon as everybody is on the field.</summary>
    /// <param name="line">That of the battle, which is over when it is closed.</param>
    private static void PlayCards(TcpClient line)
    {
        if (!line.Connected)
        {
            return;
        }

        if (World.First<TeamTankGame>() is not { } game
            || !Sides.All(side => game.getPlayerEntityBySide(side)?.getProperty(EntityPropDef.PROP_ENTITY_LOADFINISH, 0) == 1))
        {
            MainThread.Post(() => PlayCards(line));
        }
        else if (BattleKinds.Of((RoomGameRule)game.m_iGameRule, game.m_iSceneID) is { PlaysCards: true })
        {
            game.SetPlayerAutoFight(true);
        }
    }
}
