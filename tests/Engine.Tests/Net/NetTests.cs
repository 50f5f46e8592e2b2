using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Pimm.Engine.Tests.Net;

public sealed class NetTests : HostTest
{
    private readonly TcpListener _server = new(IPAddress.Loopback, 0);

    public NetTests() => _server.Start();

    private int Port => ((IPEndPoint)_server.LocalEndpoint).Port;

    public override void Dispose()
    {
        _server.Dispose();
        base.Dispose();
    }

    [Theory]
    [InlineData("200 OK", null)]
    [InlineData("404 Not Found", "The server answered 404 Not Found")]
    public async Task A_form_goes_out_in_order_and_the_answer_comes_back(string status, string? error)
    {
        var received = Answer($"HTTP/1.1 {status}\r\nContent-Length: 6\r\nConnection: close\r\n\r\n你好");

        using var request = HttpRequest.Post($"http://127.0.0.1:{Port}/a//b?t=1", ("b", "1 & 2"), ("a", "ü"));
        Finish(request);

        Assert.Equal((error, "你好", 1f), (request.Error, request.Text, request.Progress));
        var text = await received;
        Assert.StartsWith("POST /a//b?t=1 HTTP/1.1\r\n", text);
        Assert.EndsWith("\r\n\r\nb=1+%26+2&a=%C3%BC", text);
    }

    [Theory]
    [InlineData("file:///etc/hostname")]
    [InlineData("nonsense")]
    [InlineData("http://127.0.0.1:1/")]
    public void A_request_that_cant_be_sent_ends_with_an_error(string address)
    {
        using var request = HttpRequest.Get(address);
        Finish(request);

        Assert.NotNull(request.Error);
        Assert.Equal(0, request.Status);
    }

    [Fact]
    public async Task A_damaged_answer_ends_the_request_too()
    {
        var received = Answer("HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: 6\r\nConnection: close\r\n\r\nno zip");

        using var request = HttpRequest.Post($"http://127.0.0.1:{Port}/", ("b", ""));
        Finish(request);

        Assert.NotNull(request.Error);
        await received;
    }

    [Fact]
    public void An_answer_without_end_is_given_up()
    {
        _ = Answer("HTTP/1.1 200 OK\r\nConnection: close\r\n\r\n" + new string('x', 9 << 20));

        using var request = HttpRequest.Post($"http://127.0.0.1:{Port}/", ("b", ""));
        Finish(request);

        Assert.Equal(("The answer is too long", 0), (request.Error, request.Data.Length));
    }

    [Fact]
    public void A_server_that_says_nothing_is_given_up()
    {
        using var request = HttpRequest.Get($"http://127.0.0.1:{Port}/", patience: 0.1f);
        Finish(request);

        Assert.Equal("The server doesn't answer", request.Error);
    }

    [Fact]
    public void Pings_give_a_time_or_none()
    {
        var (near, nobody) = (new Ping("127.0.0.1", Port, (float)LongWait.Time.TotalSeconds), new Ping("127.0.0.1", 1, 5));
        Finish(near);
        Finish(nobody);

        Assert.NotNull(near.Milliseconds);
        Assert.Null(nobody.Milliseconds);
    }

    [Theory]
    [InlineData("https://example.com/a", true)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("--help", false)]
    [InlineData(null, false)]
    public void Only_web_pages_are_opened(string? address, bool opens) => Assert.Equal(opens, Device.OpenWebPage(address));

    private static void Finish(Wait wait) => Assert.True(SpinWait.SpinUntil(() => wait.IsOver, LongWait.Time));

    private async Task<string> Answer(string answer)
    {
        using var client = await _server.AcceptTcpClientAsync();
        var stream = client.GetStream();
        var text = new StringBuilder();
        var piece = new byte[4096];
        while (!text.ToString().Contains("\r\n\r\nb="))
        {
            text.Append(Encoding.UTF8.GetString(piece, 0, await stream.ReadAsync(piece)));
        }

        await stream.WriteAsync(Encoding.UTF8.GetBytes(answer));
        return text.ToString();
    }
}
