using System.Net;
using System.Net.Sockets;
using Pimm.Shared.Wire;

namespace Pimm.LocalServer.Tests;

/// <summary>A client of the game's protocol with nothing behind it.</summary>
public sealed class TestClient : IDisposable
{
    private readonly byte[] _body = new byte[Frame.MaxBodySize];

    /// <param name="newcomer">What a new player is called who logs in at once.</param>
    public TestClient(IPEndPoint server, string? newcomer = null)
    {
        Socket.Connect(server);
        if (newcomer is not null)
        {
            Login();
            Rename(newcomer);
        }
    }

    public Socket Socket { get; } = new(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, ReceiveTimeout = LongWait.Milliseconds };

    /// <summary>The account, once <see cref="Login"/> was answered.</summary>
    public string Account { get; private set; } = "";

    public string Token { get; private set; } = "";

    /// <summary>Heroes that the server has announced. The news of them come between the replies.</summary>
    public List<int> NewHeroes { get; } = [];

    /// <summary>Who of the last battle wants another one, or no longer does. It comes between the replies as well.</summary>
    public List<(string Name, bool IsOver)> Friends { get; } = [];

    /// <summary>The neighbours who have liked the player after a battle. He hears of them some seconds later, whatever he does then.</summary>
    public List<string> Fans { get; } = [];

    /// <summary>For whom places are kept in the player's room. That comes between the replies, too.</summary>
    public List<string> Asked { get; private set; } = [];

    /// <summary>How far the player is on the track of the season, which comes between the replies as well.</summary>
    public CMD_QUERY_TOKENCHEST_SC Track { get; private set; } = new();

    /// <summary>How many bytes have come.</summary>
    public long Received { get; private set; }

    public void Dispose()
    {
        Socket.Dispose();
    }

    /// <summary>Logs in: as a new player, or as the one of an earlier login.</summary>
    public CMD_RS_AUTH_SC Login(string account = "", string token = "")
    {
        var reply = Authenticate(account, token).scAuth!;
        Account = reply.strUUID;
        Token = reply.strToken.Length > 0 ? reply.strToken : token;
        return reply;
    }

    public SCMessage Authenticate(string account = "", string token = "", int version = 12934)
    {
        return Ask(new CSMessage
        {
            iCmd = GAMECMD.CMD_RS_AUTH,
            reqAuth = new() { accountInfo = new() { strUUID = account }, strToken = token, iVersion = version },
        });
    }

    public SCMessage Rename(string name) => Ask(Naming(name));

    public static CSMessage Naming(string name)
    {
        return new()
        {
            iCmd = GAMECMD.CM_SET_ACCOUNT_PROFILE,
            csSetProfile = new() { profile = new() { strName = name, iHeadId = 1, iSex = 1 }, bCreate = true },
        };
    }

    /// <remarks>Whoever has missed a day hears of a letter first.</remarks>
    public AccountAssets Assets() => (Ask(GAMECMD.CMD_QUERY_ASSETS).scQueryAssets ?? Receive().scQueryAssets)!.assets!;

    public SCMessage Ask(GAMECMD command) => Ask(new CSMessage { iCmd = command });

    public SCMessage Ask(CSMessage request)
    {
        Send(request);
        return Receive();
    }

    /// <summary>Passes over what comes before the answer.</summary>
    public T Ask<T>(CSMessage request, Func<SCMessage, T?> what)
        where T : class
    {
        Send(request);
        return Hear(what);
    }

    public void Send(CSMessage request) => SendAll([request]);

    /// <summary>All leave at once, and arrive even if the client is gone right afterwards.</summary>
    public void SendAll(IEnumerable<CSMessage> requests)
    {
        Socket.Send([.. requests.SelectMany(MessageCodec.ToFrame)]);
    }

    /// <summary>Waits for a message, and passes over what comes before.</summary>
    public T Hear<T>(Func<SCMessage, T?> what)
        where T : class
    {
        while (true)
        {
            if (what(Receive()) is { } heard)
            {
                return heard;
            }
        }
    }

    public SCMessage Hear(GAMECMD command) => Hear(message => message.iCmd == command ? message : null);

    public SCMessage Receive()
    {
        ReadExactly(Frame.HeaderSize);
        var size = (_body[0] << 8 | _body[1]) - Frame.HeaderSize;
        ReadExactly(size);
        if (Frame.IsRecord(_body.AsSpan(0, size)))
        {
            // Moves and shots are no messages.
            return Receive();
        }

        var message = MessageCodec.Read<SCMessage>(new(_body, 0, size));
        if (message.scNotifyTankunlock is { } notice)
        {
            NewHeroes.Add(notice.iTankID);
            return Receive();
        }

        if (message.scNotifyFriendInvate is { iRoomID: 0 } wish)
        {
            Friends.Add((wish.strInviteFriendName, wish.bIsOver));
            return Receive();
        }

        if (message.scSystemMessage is { SystemMessageType: SystemMessageType.en_SystemMessageType_ThumbUp, strUserUUID: var fan }
            && fan.EndsWith(Neighbours.Ids[1..], StringComparison.Ordinal))
        {
            Fans.Add(fan);
            return Receive();
        }

        if (message.scRoomOtherJoin is { newMember: null } places)
        {
            Asked = places.szAsked;
            return Receive();
        }

        if (message.scQueryTokenchest is { } track)
        {
            Track = track;
            return Receive();
        }

        return message;
    }

    private void ReadExactly(int size)
    {
        for (var read = 0; read < size;)
        {
            var count = Socket.Receive(_body.AsSpan(read, size - read));
            read += count > 0 ? count : throw new EndOfStreamException("The server ended the connection");
            Received += count;
        }
    }
}
