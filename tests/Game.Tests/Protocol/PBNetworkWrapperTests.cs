using System.Net;
using System.Net.Sockets;
using Pimm.Core.Net;
using Pimm.Shared.Wire;

namespace Pimm.Game.Tests.Protocol;

public sealed class PBNetworkWrapperTests : GameTest
{
    // One bullet that hit, as the local room sends it and as the server does.
    private static readonly byte[] HitRecord = [0x19, 0x27, 0, 0, 1, 0, 0, 0, 7, 0, 0, 0, 8, 0, 0, 0, 1];
    private static readonly byte[] HitFrame = [0, 23, 0xFF, 0xFF, 0xFF, 0xFF, .. HitRecord];

    private readonly TcpListener _server = new(IPAddress.Loopback, 0);
    private readonly List<string> _heard = [];
    private readonly Socket _peer;

    public PBNetworkWrapperTests()
    {
        _server.Start();
        PBNetworkWrapper.Init();

        // As after a restart of the game.
        PBNetworkWrapper.Init();
        new SceneObject("Network").Add<NetworkRunner>();
        _peer = Connect();
        PBNetworkWrapper.mConnectEvent += success => _heard.Add(success ? "connected" : "disconnected");
        PBNetworkWrapper.mRecvEvent += message => _heard.Add($"{(int)message.iCmd}");
        PBNetworkWrapper.mBulletDisappearEvent += message => _heard.Add($"{message.dataList[0].entityHandle} hit {message.dataList[0].targetHandle}");
    }

    public override void Dispose()
    {
        ZqNetworkManager.Close();
        _peer.Dispose();
        _server.Dispose();
        base.Dispose();
    }

    [Fact]
    public void A_reply_never_comes_in_the_frame_of_its_request()
    {
        // Stands between two that run the network, as in the game, and answers before the second one's turn.
        new SceneObject("Server").Add<Work>().Act = () =>
        {
            Assert.Equal([0, 5, 0x08, 0x9C, 0x4E], _peer.Take(5));
            _peer.Send(Envelope(GAMECMD.CMD_PING));
            Assert.True(SpinWait.SpinUntil(() => ZqNetworkManager.getTotalRcvLen() > 0, LongWait.Time));
        };
        new SceneObject("Login").Add<NetworkRunner>();

        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_PING }, true);
        Host.Frame();
        Assert.Empty(_heard);
        Host.Frame();
        Assert.Equal(["10012"], _heard);
    }

    [Fact]
    public void What_fails_holds_back_nothing_behind_it()
    {
        PBNetworkWrapper.mRecvEvent += _ => throw new InvalidOperationException("screen");
        PBNetworkWrapper.mBulletDisappearEvent += _ => throw new InvalidOperationException("effect");
        PBNetworkWrapper.mRecvEvent += message => _heard.Add($"{(int)message.iCmd} too");
        byte[] tooManyHits = [.. HitFrame];
        tooManyHits[10] = 2;

        _peer.Send(
        [
            0, 4, 0x0A, 0x7F, .. Envelope(GAMECMD.CMD_PING), .. HitFrame, .. tooManyHits,
            0, 6, 0xFF, 0xFF, 0xFF, 0xFF, .. Envelope(GAMECMD.CMD_NOTIFY),
        ]);
        FramesUntil(() => _heard.Count == 5);

        Assert.Equal(["10012", "10012 too", "7 hit 8", "10017", "10017 too"], _heard);
        Assert.Collection(
            Faults,
            fault => Assert.StartsWith("Deserialize fail e ---", fault),
            fault => Assert.Contains("screen", fault),
            fault => Assert.Equal("unPackMessage Cmd : 10012", fault),
            fault => Assert.Contains("effect", fault),
            fault => Assert.Contains("2 entries", fault),
            fault => Assert.StartsWith("Deserialize fail e ---", fault),
            fault => Assert.Contains("screen", fault),
            fault => Assert.Equal("unPackMessage Cmd : 10017", fault));
    }

    [Fact]
    public void A_stream_that_lost_its_frames_ends_the_connection_and_the_next_begins_clean()
    {
        // The second frame can't be: lengths count their own two bytes.
        _peer.Send([.. Envelope(GAMECMD.CMD_PING), 0, 1, .. Envelope(GAMECMD.CMD_PING)]);
        FramesUntil(() => _heard.Count == 2);
        Assert.Equal(["10012", "disconnected"], _heard);
        Assert.Contains("Invalid Parse Pkg|-1|1", Faults);

        using var half = Connect();
        half.Send([0, 9, 1]);
        FramesUntil(() => ZqNetworkManager.getTotalRcvLen() == 3);
        Host.Frame();
        using var whole = Connect();
        whole.Send(Envelope(GAMECMD.CMD_NOTIFY));
        FramesUntil(() => _heard.Count == 5);
        Assert.Equal(["connected", "connected", "10017"], _heard[2..]);
    }

    [Fact]
    public void A_request_too_long_for_a_frame_is_not_sent()
    {
        var request = new CSMessage { iCmd = GAMECMD.CMD_FAST_JOINGAME, fastJoinGame = new() { strName = new string('x', Frame.MaxBodySize) } };
        PBNetworkWrapper.SendData(request);
        Assert.Contains(Faults, fault => fault.StartsWith("Send Fail|", StringComparison.Ordinal));
    }

    [Fact]
    public void The_room_inside_the_client_takes_the_place_of_the_server()
    {
        var room = new Room();
        Preferences.Set("UserUUID", "me");
        PBNetworkWrapper.FindLocalRoom = () => room;
        var useSkill = new CSMessage { iCmd = GAMECMD.CMD_USE_SKILL };

        PBNetworkWrapper.SendData(useSkill, true);

        // Its replies are there when the send returns.
        Assert.Equal(["10051", "7 hit 8"], _heard);
        Assert.Same(useSkill, room.Last.pMsgDataBuff);
        Assert.Equal(("me", 10051), (room.Last.strAccount, room.Last.dwMsgID));
    }

    [Fact]
    public void Some_requests_go_past_the_room()
    {
        var room = new Room();
        PBNetworkWrapper.FindLocalRoom = () => room;
        GAMECMD[] past =
        [
            GAMECMD.CMD_PING, GAMECMD.CMD_KEEP_ALIVE, GAMECMD.CMD_GET_RSLIST, GAMECMD.CMD_QUERY_ASSETS, GAMECMD.CMD_QUERY_SEGMENT,
            GAMECMD.CMD_RS_AUTH, GAMECMD.CM_QUERY_ACCOUNT_PROFILE, GAMECMD.CMD_UPDATE_GUIDESTEP,
        ];

        foreach (var command in Enum.GetValues<GAMECMD>())
        {
            PBNetworkWrapper.SendData(new CSMessage { iCmd = command });
        }

        PBNetworkWrapper.SendData2Server(new CSMessage { iCmd = GAMECMD.CMD_IMESSAGELAYER });
        Host.Frame();
        var sent = Enumerable.Range(0, past.Length + 1).Select(_ => _peer.Take(5)).Select(frame => MessageCodec.Read<CSMessage>(frame[2..]).iCmd);
        Assert.Equal(past.Order().Append(GAMECMD.CMD_IMESSAGELAYER), sent);
        Assert.Equal(0, _peer.Available);
    }

    private Socket Connect()
    {
        PBNetworkWrapper.Connect("127.0.0.1", ((IPEndPoint)_server.LocalEndpoint).Port);
        var peer = _server.AcceptSocket();
        FramesUntil(() => PBNetworkWrapper.GetSocketState() == SocketState.Connected);
        Host.Frame();
        return peer;
    }

    private void FramesUntil(Func<bool> done) => Assert.True(SpinWait.SpinUntil(
        () =>
        {
            Host.Frame();
            return done();
        },
        LongWait.Time));

    private static byte[] Envelope(GAMECMD command) => MessageCodec.ToFrame(new SCMessage { iCmd = command });

    private sealed class Work : Component
    {
        private Action? _act;

        public Action Act
        {
            set => _act = value;
        }

        protected override void EachFrame()
        {
            _act?.Invoke();
            _act = null;
        }
    }

    private sealed class Room : ILocalRoom
    {
        public OrvMessage Last { get; private set; }

        public void onMessage(OrvMessage pMessage)
        {
            Last = pMessage;
            PBNetworkWrapper.OnRecvLocalPackage(new SCMessage { iCmd = (GAMECMD)pMessage.dwMsgID });
            PBNetworkWrapper.ProcessLocalCustomMsg(HitRecord, HitRecord.Length);
        }
    }
}
