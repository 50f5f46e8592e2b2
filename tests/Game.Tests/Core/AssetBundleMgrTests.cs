using System.Collections.Concurrent;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Pimm.Core.Bundles;

namespace Pimm.Game.Tests.Core;

public sealed class AssetBundleMgrTests : GameTest
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("bundles");
    private HttpListener _server = new();
    private readonly ConcurrentDictionary<string, byte[]> _served = new();
    private readonly ConcurrentQueue<string> _asked = new();
    private readonly List<DownLoadProgress> _progress = [];
    private readonly List<(bool, string)> _answers = [];

    public AssetBundleMgrTests()
    {
        Folders.Package = Path.Combine(_folder.FullName, "package");
        Folders.Data = Path.Combine(_folder.FullName, "data");
        Directory.CreateDirectory(Path.Combine(Folders.Package, "Android"));
        Directory.CreateDirectory(Cache);
    }

    private static string Cache => Path.Combine(Folders.Data!, "bundles");

    public override void Dispose()
    {
        base.Dispose();
        ((IDisposable)_server).Dispose();
        _folder.Delete(recursive: true);
    }

    [Fact]
    public void Bundles_of_the_program_are_opened_in_place()
    {
        Package("assetBundleManifest", Manifest("one", "two", "unlisted"));
        Open();
        Open();
        Assert.Equal([false, false], _answers.Select(answer => answer.Item1));
        Assert.StartsWith("Get Resource Depend Object Fail:", _answers[0].Item2);

        _answers.Clear();
        _progress.Clear();
        Package("assetBundleDepend", Depend(("one", "one_1", null), ("two", "two_1", null)));
        Package("one_1", Zip("tables/one"));
        Package("two_1", Zip("tables/two"));
        AssetBundleMgr.InitlizeAssetBundle((_, _) => throw new FormatException("a listener"), _ => throw new FormatException("a bar"));
        Open();
        Open();
        Assert.Equal([(true, ""), (true, "")], _answers);
        Assert.Equal([100, 100, 100], _progress.Select(progress => progress.fProgress));
        Assert.NotNull(Assets.Data("tables", "one"));
        Assert.NotNull(Assets.Data("tables", "two"));
    }

    [Fact]
    public void A_server_brings_what_is_missing()
    {
        var address = Serve();
        var (packed, kept, cut, fresh) = (Zip("tables/packed"), Zip("tables/kept"), Zip("tables/cut"), Zip("tables/fresh"));
        _served["/Android//assetBundleManifest.bytes"] = Manifest("packed", "kept", "cut", "fresh", "bad");
        _served["/Android//assetBundleDepend.bytes"] = Depend(
            ("packed", "packed_1", packed.Length), ("kept", "kept_1", kept.Length),
            ("cut", "cut_1", cut.Length), ("fresh", "fresh_1", null), ("bad", "../bad", 3));
        _served["/Android//cut_1.bytes"] = cut;
        _served["/Android//fresh_1.bytes"] = fresh;
        Package("packed_1", packed);
        File.WriteAllBytes(Path.Combine(Cache, "kept_1.bytes"), kept);
        File.WriteAllBytes(Path.Combine(Cache, "cut_1.bytes"), cut[..9]);
        File.WriteAllBytes(Path.Combine(Cache, "old_1.bytes"), kept);
        File.WriteAllBytes(Path.Combine(Folders.Data!, "others.bytes"), kept);

        Open(address);

        Assert.Equal([(true, "")], _answers);
        Assert.All(["packed", "kept", "cut", "fresh"], name => Assert.NotNull(Assets.Data("tables", name)));
        Assert.Equal(["cut_1", "fresh_1", "kept_1", "packed_1"], Directory.GetFiles(Cache).Select(Path.GetFileNameWithoutExtension).Order());
        Assert.True(File.Exists(Path.Combine(Folders.Data!, "others.bytes")));
        Assert.Equal(4, _asked.Count);
    }

    [Fact]
    public void What_is_damaged_on_the_disk_comes_anew_with_the_next_attempt()
    {
        var (address, whole) = (Serve(), Zip("tables/whole"));
        _served["/Android//assetBundleManifest.bytes"] = Manifest("whole");
        _served["/Android//assetBundleDepend.bytes"] = Depend(("whole", "whole_1", whole.Length));
        _served["/Android//whole_1.bytes"] = whole;
        File.WriteAllBytes(Path.Combine(Cache, "whole_1.bytes"), new byte[whole.Length]);
        Open(address);
        Open(address);
        Assert.Equal([false, true], _answers.Select(answer => answer.Item1));
    }

    [Fact]
    public void A_server_without_a_bundle_ends_in_a_failure_and_not_in_a_wait()
    {
        var address = Serve();
        _served["/Android//assetBundleManifest.bytes"] = Manifest("gone");
        _served["/Android//assetBundleDepend.bytes"] = Depend(("gone", "gone_1", 5));
        Open(address);
        Assert.False(Assert.Single(_answers).Item1);

        _served["/Android//assetBundleDepend.bytes"] = Depend(("gone", "gone_1", 5), ("gone", "gone_2", 5));
        Open(address);
        Assert.Contains("twice", _answers[1].Item2);
    }

    private static byte[] Zip(string name, string text = "x")
    {
        var data = new MemoryStream();
        using (var archive = new ZipArchive(data, ZipArchiveMode.Create))
        {
            using var entry = archive.CreateEntry(name).Open();
            entry.Write(Encoding.UTF8.GetBytes(text));
        }

        return data.ToArray();
    }

    private static byte[] Manifest(params string[] names) => Zip("manifest/assetBundleManifest", string.Join('\n', names));

    private static byte[] Depend(params (string Name, string File, int? Size)[] bundles) => Encoding.UTF8.GetBytes(
        "<AssetBundleDepend>"
        + string.Concat(bundles.Select(bundle => $"<B NAME='{bundle.Name}'><VALUE>{bundle.File}</VALUE><SIZE>{bundle.Size}</SIZE></B>"))
        + "</AssetBundleDepend>");

    private static void Package(string name, byte[] data) => File.WriteAllBytes(Path.Combine(Folders.Package, "Android", name + ".bytes"), data);

    private void Open(string? address = null)
    {
        var before = _answers.Count;
        if (address is null)
        {
            AssetBundleMgr.InitlizeAssetBundle(Finish, _progress.Add);
        }
        else
        {
            AssetBundleMgr.InitlizeAssetBundle(address, address, Finish, _progress.Add);
        }

        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                Host.Frame();
                return _answers.Count > before;
            },
            LongWait.Time));

        void Finish(bool ok, string message) => _answers.Add((ok, message));
    }

    private string Serve()
    {
        while (!_server.IsListening)
        {
            using var free = new TcpListener(IPAddress.Loopback, 0);
            free.Start();
            _server = new() { Prefixes = { $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}/" } };
            free.Stop();
            try
            {
                _server.Start();
            }
            catch (HttpListenerException)
            {
                // Another program was faster.
            }
        }

        _ = Task.Run(async () =>
        {
            while (_server.IsListening)
            {
                var context = await _server.GetContextAsync();
                _asked.Enqueue(context.Request.RawUrl!);
                var data = _served.GetValueOrDefault(context.Request.RawUrl!.Split('?')[0]);
                context.Response.StatusCode = data is null ? 404 : 200;
                context.Response.Close(data ?? [], willBlock: false);
            }
        });
        return _server.Prefixes.Single().TrimEnd('/');
    }
}
