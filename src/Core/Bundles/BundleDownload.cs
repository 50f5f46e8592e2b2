using System.Globalization;

namespace Pimm.Core.Bundles;

/// <summary>Opens what a server lists: bundles that an earlier run has kept, those of the program, and the rest fetched anew.</summary>
internal static class BundleDownload
{
    private const int Attempts = 6;

    /// <param name="lists">The address of the folder that has the lists.</param>
    /// <param name="bundles">The address of the folder that has the bundles.</param>
    public static IEnumerator<Wait> Open(string lists, string bundles, Action<DownLoadProgress> report)
    {
        var time = (Clock.Wall / 1000m).ToString(CultureInfo.InvariantCulture);
        var depend = HttpRequest.Get($"{lists}/{BundleList.Depend}{Bundle.Extension}?time={time}");
        yield return depend;
        var list = BundleList.ReadDepend(() => DataOf(depend));
        var manifest = HttpRequest.Get($"{lists}/{BundleList.Manifest}{Bundle.Extension}?time={time}");
        yield return manifest;
        var files = BundleList.FilesOf(BundleList.ReadManifest(() => DataOf(manifest)), list);

        var cache = Path.Combine(Folders.Data ?? throw new IOException("There is no folder for bundles"), "bundles");
        DeleteOthers(Directory.CreateDirectory(cache).FullName, files);
        foreach (var (index, file) in files.Index())
        {
            var path = file.PathIn(cache);
            if (!file.IsIn(cache))
            {
                byte[] content = [];
                var isPackaged = file.IsIn(BundleList.Package);
                var steps = isPackaged
                    ? Copy(file, () => report(DownLoadProgress.InPlace(index, files.Count)), data => content = data)
                    : Fetch($"{bundles}/{file.Name}{Bundle.Extension}", file, ReportPart, data => content = data);
                while (steps.MoveNext())
                {
                    yield return steps.Current;
                }

                var writing = Task.Run(() => Write(path, content));
                yield return Wait.For(writing);
                writing.GetAwaiter().GetResult();
                if (!isPackaged || index == files.Count - 1)
                {
                    report(DownLoadProgress.InPlace(index + 1, files.Count));
                }
            }

            Open(path);

            void ReportPart(float part) => report(new DownLoadProgress
            {
                bDownload = true,
                iFileIndex = index,
                iTotalFileCount = files.Count,
                fDownLoadBytes = (long)((file.Size ?? 0) * part),
                fTotalBytes = file.Size ?? 0,
                fProgress = (decimal)part * 100,
            });
        }
    }

    private static IEnumerator<Wait> Copy(BundleFile file, Action report, Action<byte[]> take)
    {
        report();
        var reading = File.ReadAllBytesAsync(file.PathIn(BundleList.Package));
        yield return Wait.For(reading);
        take(reading.GetAwaiter().GetResult());
    }

    private static IEnumerator<Wait> Fetch(string address, BundleFile file, Action<float> report, Action<byte[]> take)
    {
        for (var attempt = 1; ; attempt++)
        {
            var request = HttpRequest.Get(address);
            while (!request.IsOver)
            {
                report(request.Progress);
                yield return Wait.Frame;
            }

            var error = request.Error ?? (request.Data.Length == (file.Size ?? request.Data.Length) ? null : "The file has another length than listed");
            if (error is null)
            {
                take(request.Data);
                yield break;
            }

            if (attempt == Attempts)
            {
                throw new IOException($"{file.Name}: {error}");
            }

            // Seven seconds in all, so that a short gap in the network isn't noticed.
            yield return Wait.RealSeconds(0.1f * (1 << attempt));
        }
    }

    private static byte[] DataOf(HttpRequest request) => request.Error is { } error ? throw new IOException(error) : request.Data;

    private static void Open(string path)
    {
        try
        {
            AssetBundleMgr.Open(path);
        }
        catch (IOException)
        {
            // The next attempt shall fetch it anew.
            File.Delete(path);
            throw;
        }
    }

    /// <summary>Leaves only whole files of the current list.</summary>
    private static void DeleteOthers(string cache, List<BundleFile> files)
    {
        var current = files.Where(file => file.IsIn(cache)).Select(file => file.PathIn(cache)).ToHashSet();
        foreach (var path in Directory.GetFiles(cache).Where(path => !current.Contains(path)))
        {
            try
            {
                File.Delete(path);
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                // An attempt that failed may have opened it already. Until the next start it only takes room.
                Log.Info($"{Path.GetFileName(path)} stays: {exception.Message}");
            }
        }
    }

    /// <summary>A file that exists is whole, whenever the program ends.</summary>
    private static void Write(string path, byte[] content)
    {
        var unfinished = path + ".new";
        File.WriteAllBytes(unfinished, content);
        File.Move(unfinished, path, overwrite: true);
    }
}
