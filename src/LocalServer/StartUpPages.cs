using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;

namespace Pimm.LocalServer;

/// <summary>
/// What clients ask for over HTTP: the start-up configuration, the news and the live list; and where they leave feedback. .NET's own listener
/// keeps what is broken off for ever, and waits for what comes slowly before it lets others in.
/// </summary>
internal sealed class StartUpPages : IDisposable
{
    /// <summary>The number of a text: clients have it in all their languages.</summary>
    private const string NameOfZone = "90043";

    private const int LongestFeedback = 16 * 1024, MostFeedback = 1024 * 1024, LongestRequest = LongestFeedback + 4 * 1024;

    /// <summary>Further ones take the place of those who have been there for longest.</summary>
    private const int MostConnections = 500;

    /// <summary>A request is a few hundred bytes, so nobody needs longer.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly ServerOptions _options;
    private readonly int _gamePort;
    private readonly string _name;
    private readonly TcpListener _listener;
    private readonly CancellationTokenSource _stopping = new();
    private readonly Lock _feedback = new();

    public StartUpPages(ServerOptions options, int gamePort, TcpListener listener)
    {
        _options = options;
        _gamePort = gamePort;
        _name = LastingName.Of(options);
        _listener = listener;
        var host = IsAny(options.Address) ? Dns.GetHostName() : options.Address.ToString();
        Address = new Uri($"http://{host}:{((IPEndPoint)listener.LocalEndpoint).Port}/pimm.json");
        _ = Task.Run(Accept);
    }

    public Uri Address { get; }

    public void Dispose()
    {
        _stopping.Cancel();
        _listener.Stop();
    }

    private static bool IsAny(IPAddress address) => address.Equals(IPAddress.Any) || address.Equals(IPAddress.IPv6Any);

    private async Task Accept()
    {
        var latest = new Queue<TcpClient>();
        while (!_stopping.IsCancellationRequested)
        {
            try
            {
                var client = await _listener.AcceptTcpClientAsync(_stopping.Token);
                latest.Enqueue(client);
                if (latest.Count > MostConnections)
                {
                    latest.Dequeue().Dispose();
                }

                _ = Task.Run(() => Serve(client));
            }
            catch (SocketException)
            {
                // A client that gave up, or no handles left.
                await Task.Delay(100);
            }
            catch (OperationCanceledException)
            {
                return;
            }
        }
    }

    /// <summary>Answers one request for one of four pages, and ends the connection; whatever else comes isn't worth an answer.</summary>
    private async Task Serve(TcpClient client)
    {
        using var ending = client;
        using var patience = CancellationTokenSource.CreateLinkedTokenSource(_stopping.Token);
        patience.CancelAfter(Patience);
        try
        {
            var stream = client.GetStream();
            if (await Read(stream, patience.Token) is not var (head, body) || head[0].Split(' ', '?') is not ["GET" or "POST", var page, ..])
            {
                return;
            }

            string? text;
            switch (page)
            {
                case "/pimm.json":
                    text = Configuration(ValueOf("Host", head), (IPEndPoint)client.Client.LocalEndPoint!);
                    break;

                case "/news":
                    text = _options.TextOf("news.txt") ?? "";
                    break;

                case "/live":
                    text = _options.TextOf("live.json") ?? """{"groups":[]}""";
                    break;

                case "/feedback":
                    text = body is null ? null : TakeFeedback(body);
                    break;

                default:
                    return;
            }

            var answer = Encoding.UTF8.GetBytes(text ?? "");
            var status = text is null ? "413 Content Too Large" : "200 OK";
            await stream.WriteAsync(Encoding.ASCII.GetBytes(
                $"HTTP/1.1 {status}\r\nContent-Type: text/plain; charset=utf-8\r\n"
                + $"Content-Length: {answer.Length}\r\nConnection: close\r\n\r\n"), patience.Token);
            await stream.WriteAsync(answer, patience.Token);
            // Whoever is still sending would lose the answer if the connection ended now.
            client.Client.Shutdown(SocketShutdown.Send);
            await stream.CopyToAsync(Stream.Null, bufferSize: 4096, patience.Token);
        }
        catch (Exception error) when (error is IOException or SocketException or ObjectDisposedException or OperationCanceledException)
        {
            // That client is gone, or takes too long.
        }
    }

    /// <returns>
    /// The lines of its head, and its body: null when that is too long, or nobody says how long it is. Nothing for whoever breaks off, or says
    /// more than a request has to.
    /// </returns>
    private static async Task<(string[] Head, string? Body)?> Read(NetworkStream stream, CancellationToken patience)
    {
        var request = new byte[LongestRequest];
        var (length, end) = (0, -1);
        while (end < 0)
        {
            var count = await stream.ReadAsync(request.AsMemory(length), patience);
            if (count == 0)
            {
                return null;
            }

            length += count;
            end = request.AsSpan(0, length).IndexOf("\r\n\r\n"u8);
        }

        var head = Encoding.Latin1.GetString(request, 0, end).Split("\r\n");
        var start = end + 4;
        if (!int.TryParse(ValueOf("Content-Length", head), out var size) || size is < 0 or > LongestFeedback || start + size > request.Length)
        {
            return (head, null);
        }

        if (length < start + size)
        {
            await stream.ReadExactlyAsync(request.AsMemory(length, start + size - length), patience);
        }

        return (head, Encoding.UTF8.GetString(request, start, size));
    }

    private static string ValueOf(string name, string[] head) =>
        head.FirstOrDefault(line => line.StartsWith(name + ":", StringComparison.OrdinalIgnoreCase))?[(name.Length + 1)..].Trim() ?? "";

    /// <summary>Clients expect every value as text.</summary>
    private string Configuration(string host, IPEndPoint here)
    {
        var site = $"http://{(host.Length > 0 ? host : Address.Authority)}";
        var game = IsAny(_options.Address) ? here.Address.MapToIPv4() : _options.Address;
        return JsonSerializer.Serialize(new
        {
            version = _options.Version,
            min_version = _options.MinVersion,
            server_id = _name,
            maintenance = _options.Maintenance ? "1" : "0",
            news_url = site + "/news",
            tv_url = site + "/live",
            user_feedback_url = site + "/feedback",
            // The same zone for released clients and for newer ones.
            ip_data = new[] { "0", "1" }.Select(arraignment => new
            {
                ip = game.ToString(),
                port = $"{_gamePort}",
                arraignment,
                zoneId = "1",
                locId = NameOfZone,
            }),
        });
    }

    /// <summary>Adds what a player thinks of the game to a file, a line each, until there is too much of it.</summary>
    /// <returns>Null when it isn't kept.</returns>
    private string? TakeFeedback(string text)
    {
        // A form has no line ends of its own.
        var line = text.ReplaceLineEndings(" ") + "\n";
        var file = new FileInfo(Path.Combine(_options.DataFolder, "feedback.txt"));
        lock (_feedback)
        {
            if (file.Exists && file.Length + Encoding.UTF8.GetByteCount(line) > MostFeedback)
            {
                return null;
            }

            try
            {
                File.AppendAllText(file.FullName, line);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException)
            {
                _options.Log($"What a player thinks can't be kept: {error.Message}");
                return null;
            }
        }

        return "OK";
    }
}
