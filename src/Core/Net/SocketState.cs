namespace Pimm.Core.Net;

public enum SocketState
{
    /// <summary>Never connected.</summary>
    Idle = 0,

    Connecting = 1,
    Connected = 2,

    /// <summary>The attempt failed or the connection was lost.</summary>
    Lost = 3,
}
