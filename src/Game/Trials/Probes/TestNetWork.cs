using System.Text;
using Pimm.Core.Net;
using Pimm.Game.Player;

namespace Pimm.Game.Trials;

/// <summary>
/// Talks to a server without any protocol, over the game's own connection. That would break a player's session, so it listens and speaks
/// only where nobody is logged in.
/// </summary>
public sealed class TestNetWork : Component
{
    private bool _listens;

    public void OnConnected(bool bResult)
    {
        Log.Info($"{bResult}");
        var greeting = "/GET\r\n"u8.ToArray();
        ZqNetworkManager.SendData(greeting, 0, greeting.Length, forceTcp: true);
    }

    public void OnRecv(byte[] buffer, int iBeginAddress, int iLen) => Log.Info(Encoding.UTF8.GetString(buffer, iBeginAddress, iLen));

    protected override void FirstFrame()
    {
        if (GameManager.GetInstance().GetActor() is not null)
        {
            Log.Warning("Somebody is logged in, so nothing is tried with the connection");
            return;
        }

        _listens = true;
        ZqNetworkManager.mConnectedEvent += OnConnected;
        ZqNetworkManager.mReceiveEvent += OnRecv;
    }

    protected override void EachFrame()
    {
        if (_listens)
        {
            ZqNetworkManager.RunNetwork();
        }
    }

    protected override void Destroyed()
    {
        if (_listens)
        {
            ZqNetworkManager.mConnectedEvent -= OnConnected;
            ZqNetworkManager.mReceiveEvent -= OnRecv;
        }
    }
}
