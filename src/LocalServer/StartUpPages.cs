using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Text.Json;

namespace Pimm.LocalServer;

/// <summary>What clients ask for over HTTP: the start-up configuration, the news and the live list.</summary>
internal sealed class StartUpPages : IDisposable
{
    /// <summary>The number of a text: clients have it in all their languages.</summary>
    private const string NameOfZone = "90043";

    private const int LongestFeedback = 16 * 1024, MostFeedback = 1024 * 1024;

    private readonly ServerOptions _options;
    private readonly int _gamePort;
    private readonly string _name;
    private readonly HttpListener _listener;
    private readonly Lock _feedback = new();

    public StartUpPages(ServerOptions options, int gamePort, int lastPort)
    {
        _options = options;
        _gamePort = gamePort;
        _name = LastingName.Of(options);
        (_listener, var port) = Listen(options, lastPort);
        var host = IPAddress.IsLoopback(options.Address) ? "localhost" : IsAny(options.Address) ? Dns.GetHostName() : options.Address.ToString();
        Address = new Uri($"http://{host}:{port}/pimm.json");
        _ = Task.Run(Serve);
    }

    public Uri Address { get; }

    public void Dispose()
    {
        _listener.Close();
    }

    private static bool IsAny(IPAddress address) => address.Equals(IPAddress.Any) || address.Equals(IPAddress.IPv6Any);

    private static (HttpListener Listener, int Port) Listen(ServerOptions options, int lastPort)
    {
        // Without extra rights, Windows lets a program listen on this name only.
        var host = IPAddress.IsLoopback(options.Address) ? "localhost" : IsAny(options.Address) ? "+" : options.Address.ToString();
        for (var tries = 10; ; tries--)
        {
            var port = options.WebPort != 0 ? options.WebPort : lastPort != 0 ? lastPort : FreePort();
            var listener = new HttpListener { Prefixes = { $"http://{host}:{port}/" } };
            try
            {
                listener.Start();
                return (listener, port);
            }
            catch (HttpListenerException) when (options.WebPort == 0 && tries > 0)
            {
                // Somebody else has it.
                lastPort = 0;
            }
            catch (ArgumentNullException) when (tries > 0)
            {
                // A client that was waiting for this server came before the listener was ready for anybody, which .NET doesn't expect. What it
                // leaves behind keeps the port until it is collected.
                GC.Collect();
                GC.WaitForPendingFinalizers();
            }
        }
    }

    private static int FreePort()
    {
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private async Task Serve()
    {
        while (_listener.IsListening)
        {
            try
            {
                var context = await _listener.GetContextAsync();
                // Apart from the others: the listener waits for the rest of a request that somebody sends slowly or never.
                _ = Task.Run(() => Answer(context));
            }
            catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
            {
                // The server ends.
            }
        }
    }

    private void Answer(HttpListenerContext context)
    {
        try
        {
            var text = context.Request.Url?.AbsolutePath switch
            {
                "/pimm.json" => Configuration(context.Request),
                "/news" => _options.TextOf("news.txt") ?? "",
                "/live" => _options.TextOf("live.json") ?? """{"groups":[]}""",
                "/feedback" when context.Request.HttpMethod == "POST" => TakeFeedback(context.Request),
                _ => null,
            };
            context.Response.StatusCode = text == null ? 404 : 200;
            context.Response.ContentType = "text/plain; charset=utf-8";
            context.Response.Close(Encoding.UTF8.GetBytes(text ?? ""), willBlock: false);
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException or IOException)
        {
            // That client is gone.
        }
    }

    /// <summary>Clients expect every value as text.</summary>
    private string Configuration(HttpListenerRequest request)
    {
        var site = request.Url!.GetLeftPart(UriPartial.Authority);
        var game = IsAny(_options.Address) ? request.LocalEndPoint.Address.MapToIPv4() : _options.Address;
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
    private string? TakeFeedback(HttpListenerRequest request)
    {
        var body = new byte[LongestFeedback + 1];
        var length = request.InputStream.ReadAtLeast(body, body.Length, throwOnEndOfStream: false);
        // A form has no line ends of its own.
        var line = Encoding.UTF8.GetString(body, 0, length).ReplaceLineEndings(" ") + "\n";
        var file = new FileInfo(Path.Combine(_options.DataFolder, "feedback.txt"));
        lock (_feedback)
        {
            if (length > LongestFeedback || (file.Exists && file.Length + Encoding.UTF8.GetByteCount(line) > MostFeedback))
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
