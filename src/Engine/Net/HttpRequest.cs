using System.Net;
using System.Net.Http.Headers;
using System.Text;

namespace Pimm.Engine;

/// <summary>
/// A request to a web server. Routines can wait for it, others look at <see cref="IsOver"/> once a frame; either way
/// no frame is held up.
/// </summary>
public sealed class HttpRequest : Wait, IDisposable
{
    // A server that says nothing for so long won't answer any more. Large downloads may take longer as a whole.
    private const float Patience = 20;

    // The longest answer that anybody waits for is a page of news. A server that never ends must not fill the memory.
    private const int MostBytes = 8 << 20;

    [OutlivesGame]
    private static readonly HttpClient Client = new(new SocketsHttpHandler { AutomaticDecompression = DecompressionMethods.All })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    private readonly CancellationTokenSource _cancelled = new();
    private readonly TimeSpan _patience;
    private volatile string? _error;
    private volatile byte[] _data = [];
    private volatile bool _over;
    private volatile float _progress;

    /// <param name="form">Null to fetch something.</param>
    private HttpRequest(string address, string? form, float patience = Patience)
    {
        _patience = TimeSpan.FromSeconds(patience);
        if (WebAddress.Parse(address) is { } uri)
        {
            _ = Task.Run(() => Run(form is null ? new(HttpMethod.Get, uri) : new(HttpMethod.Post, uri)
            {
                Content = new StringContent(form, MediaTypeHeaderValue.Parse("application/x-www-form-urlencoded; charset=utf-8")),
            }));
        }
        else
        {
            Finish($"{address} is no web address");
        }
    }

    public override bool IsOver => _over;

    /// <summary>From 0 to 1. Stays at 0 until the end when the server doesn't say how much there is.</summary>
    public float Progress => _progress;

    /// <summary>The server's answer code; 0 when there was no answer.</summary>
    public int Status { get; private set; }

    /// <summary>What went wrong, or null. An answer code of 400 and above is an error too.</summary>
    public string? Error => _error;

    public byte[] Data => _data;

    public string Text => Encoding.UTF8.GetString(_data).TrimStart('\uFEFF');

    /// <param name="patience">For how many seconds the server may say nothing.</param>
    public static HttpRequest Get(string address, float patience = Patience) => new(address, null, patience);

    /// <summary>Sends the fields of a form in their order.</summary>
    public static HttpRequest Post(string address, params IEnumerable<(string Name, string Value)> fields) =>
        new(address, string.Join('&', fields.Select(field => $"{WebUtility.UrlEncode(field.Name)}={WebUtility.UrlEncode(field.Value)}")));

    /// <summary>Gives the request up. It then ends with an error.</summary>
    public void Dispose() => _cancelled.Cancel();

    private async Task Run(HttpRequestMessage message)
    {
        try
        {
            using var impatience = CancellationTokenSource.CreateLinkedTokenSource(_cancelled.Token);
            impatience.CancelAfter(_patience);
            using var response = await Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, impatience.Token);
            Status = (int)response.StatusCode;
            using var content = await response.Content.ReadAsStreamAsync(impatience.Token);
            using var data = new MemoryStream();
            var piece = new byte[64 * 1024];
            while (await content.ReadAsync(piece, impatience.Token) is > 0 and var count)
            {
                impatience.CancelAfter(_patience);
                data.Write(piece, 0, count);
                if (data.Length > MostBytes)
                {
                    throw new InvalidDataException("The answer is too long");
                }

                _progress = response.Content.Headers.ContentLength is > 0 and var length ? Math.Min((float)data.Length / length, 1) : 0;
            }

            _data = data.ToArray();
            Finish(Status >= 400 ? $"The server answered {Status} {response.ReasonPhrase}" : null);
        }
        catch (OperationCanceledException)
        {
            Finish(_cancelled.IsCancellationRequested ? "The request was given up" : "The server doesn't answer");
        }
        catch (Exception exception)
        {
            // A damaged answer may lead to any exception, and whoever waits must hear of it.
            Finish(exception.Message);
        }
    }

    private void Finish(string? error)
    {
        _error = error;
        _progress = 1;
        _over = true;
    }
}
