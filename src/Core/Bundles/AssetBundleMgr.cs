using System.Diagnostics;

namespace Pimm.Core.Bundles;

/// <summary>
/// Opens the bundles at the start, those of the program in place or newer ones from a server. From then on
/// <see cref="Assets"/> and <see cref="Templates"/> answer from them.
/// </summary>
public static class AssetBundleMgr
{
    /// <summary>For the first screen, and for the server that the game brings along.</summary>
    private static readonly string[] First = ["builtin", "level_uilogo", "sounds", "tables"];

    /// <summary>How long bundles are opened in one frame.</summary>
    private static readonly TimeSpan LongestStretch = TimeSpan.FromMilliseconds(15);

    private static readonly Static<State> Current = new(() => new State());

    /// <summary>Told once for each call, with a text for the log when it has failed.</summary>
    public delegate void AssetBundleInitFinish(bool bOK, string strErrMsg);

    public delegate void AssetBundleProgress(DownLoadProgress downLoadProgress);

    /// <summary>Opens the few bundles without which not even the first screen can be shown. False when they aren't there.</summary>
    public static bool OpenFirst()
    {
        try
        {
            foreach (var file in BundleList.FilesOf(First, BundleList.ReadDepend(() => InPackage(BundleList.Depend))))
            {
                Open(file.PathIn(BundleList.Package));
            }

            return true;
        }
        catch (Exception exception) when (IsFault(exception))
        {
            Log.Error($"The content of the program is incomplete: {exception.Message}");
            return false;
        }
    }

    /// <summary>Opens the bundles that came with the program. After a failure it can be called again.</summary>
    public static void InitlizeAssetBundle(AssetBundleInitFinish initCb, AssetBundleProgress progressCb) =>
        Begin(OpenPackaged, initCb, progressCb);

    /// <summary>Opens the bundles that a server lists, and fetches those that are missing here.</summary>
    /// <param name="strPreUrlDirectory">Where the lists are.</param>
    /// <param name="strRealUrlDirectory">Where the bundles are.</param>
    public static void InitlizeAssetBundle(
        string strPreUrlDirectory,
        string strRealUrlDirectory,
        AssetBundleInitFinish initCb,
        AssetBundleProgress progressCb) => Begin(
            report => BundleDownload.Open($"{strPreUrlDirectory}/{BundleList.Folder}/", $"{strRealUrlDirectory}/{BundleList.Folder}/", report),
            initCb,
            progressCb);

    internal static void Open(string path)
    {
        if (!Current.Value.Opened.Contains(path))
        {
            Assets.Open(Bundle.Open(path) ?? throw new IOException($"{Path.GetFileName(path)} can't be opened"));
            Current.Value.Opened.Add(path);
        }
    }

    private static void Begin(Func<Action<DownLoadProgress>, IEnumerator<Wait>> open, AssetBundleInitFinish initCb, AssetBundleProgress progressCb)
    {
        var state = Current.Value;
        if (state.s_bInitlized)
        {
            progressCb(new DownLoadProgress { bDownloadFinsih = true, fProgress = 100 });
            initCb(true, "");
            return;
        }

        // Who asks while the bundles are being opened gets the same answer.
        var isRunning = state.Finish is not null;
        state.Finish += initCb;
        state.Progress += progressCb;
        if (!isRunning)
        {
            Coroutiner.StartCoroutine(Run(open(progress => Tell(state.Progress, listener => listener(progress)))));
        }
    }

    /// <summary>Whatever ends the steps becomes the one answer.</summary>
    private static IEnumerator<Wait> Run(IEnumerator<Wait> steps)
    {
        string? error = null;
        while (GoOn(steps, ref error))
        {
            yield return steps.Current;
        }

        var state = Current.Value;
        var (finish, progress) = (state.Finish, state.Progress);
        (state.s_bInitlized, state.Finish, state.Progress) = (error is null, null, null);
        Tell(progress, listener => listener(new DownLoadProgress { bDownloadFinsih = true, fProgress = error is null ? 100 : 0 }));
        Tell(finish, listener => listener(error is null, error is null ? "" : "Get Resource Depend Object Fail:" + error));
    }

    /// <summary>A bar that fails to draw itself keeps no bundle from being opened, and nobody else from hearing of it.</summary>
    private static void Tell<T>(T? listeners, Action<T> call)
        where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try
            {
                call(listener);
            }
            catch (Exception exception)
            {
                Log.Error("Somebody who waits for the bundles failed", exception);
            }
        }
    }

    private static bool GoOn(IEnumerator<Wait> steps, ref string? error)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception exception) when (IsFault(exception))
        {
            error = exception.Message;
            return false;
        }
    }

    private static bool IsFault(Exception exception) => exception is InvalidDataException or IOException or UnauthorizedAccessException;

    private static IEnumerator<Wait> OpenPackaged(Action<DownLoadProgress> report)
    {
        var names = BundleList.ReadManifest(() => InPackage(BundleList.Manifest));
        var files = BundleList.FilesOf(names, BundleList.ReadDepend(() => InPackage(BundleList.Depend)));
        var begun = 0L;
        foreach (var (index, file) in files.Index())
        {
            Open(file.PathIn(BundleList.Package));
            report(DownLoadProgress.InPlace(index + 1, files.Count));

            // Most are small, and a frame for each would make a second. Only the first has one, in which the bar comes.
            if (index < files.Count - 1 && Stopwatch.GetElapsedTime(begun) > LongestStretch)
            {
                yield return Wait.Frame;
                begun = Stopwatch.GetTimestamp();
            }
        }
    }

    private static byte[] InPackage(string list) => File.ReadAllBytes(new BundleFile(list, null).PathIn(BundleList.Package));

    private sealed class State
    {
        public readonly HashSet<string> Opened = [];
        public bool s_bInitlized;
        public AssetBundleInitFinish? Finish;
        public AssetBundleProgress? Progress;
    }
}
