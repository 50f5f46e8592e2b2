using System.Globalization;
using Pimm.Core;
using Pimm.Game.Player;

namespace Pimm.Game.Startup;

/// <summary>Lets the player share a text or a picture of the game with others.</summary>
public sealed class ShareManager : ZqSingleton<ShareManager>
{
    private const string Chooser = "Select sharing app";
    private const int NotKept = 97701;
    private const float LongestWait = 10;
    private const float CheckPeriod = 0.05f;

    public string ScreenshotName = "screenshot.png";

    [NotAValue]
    public IShareSheet Sheet { get; set; } = new ShareToClipboard();

    public int width => (int)Screen.Width;

    public int height => (int)Screen.Height;

    private static string Folder => Path.Combine(Folders.Data ?? Path.GetTempPath(), "screenshots");

    public void ShareScreenshotWithText(string text) => Sheet.Share(text, null, Chooser);

    /// <summary>Shares a picture of what is to be seen in a moment.</summary>
    /// <param name="onTaken">Brings back what shouldn't be in it.</param>
    public void Screenshot(Action onTaken) => Run(TakePicture(onTaken));

    /// <summary>Keeps a picture, a PNG, and shares it.</summary>
    public void Save_Screenshot(byte[] screenshot)
    {
        // A colon can't be in a file name everywhere.
        var time = DateTime.Now.ToString("dd-MM-yyyy_HH-mm-ss", CultureInfo.InvariantCulture);
        var path = Path.Combine(Folder, $"{time}_{ScreenshotName}");
        try
        {
            Directory.CreateDirectory(Folder);
            File.WriteAllBytes(path, screenshot);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The picture can't be kept: {exception.Message}");
            Feedback.Warn(NotKept);
            return;
        }

        delayedShare(path, "");
    }

    /// <summary>Shares a picture as soon as its file is there.</summary>
    public void delayedShare(string screenShotPath, string text) => Run(ShareWhenThere(screenShotPath, text));

    public void Clear_SavedScreenShots()
    {
        if (Directory.Exists(Folder))
        {
            Directory.Delete(Folder, recursive: true);
        }
    }

    private IEnumerator<Wait> TakePicture(Action onTaken)
    {
        // What has come to light finds its place at the end of a frame, and is to be seen after the next one.
        yield return Wait.Frame;
        yield return Wait.Frame;
        var picture = Device.Desktop?.TakePicture();
        onTaken();
        if (picture is not null)
        {
            Save_Screenshot(picture);
        }
    }

    private IEnumerator<Wait> ShareWhenThere(string path, string text)
    {
        var end = Clock.RealNow + LongestWait;
        while (!File.Exists(path))
        {
            if (Clock.RealNow > end)
            {
                Log.Warning($"There is no picture to share at {path}");
                yield break;
            }

            yield return Wait.RealSeconds(CheckPeriod);
        }

        Sheet.Share(text, path, Chooser);
    }
}

/// <summary>The system's way to hand something to other programs.</summary>
public interface IShareSheet
{
    /// <param name="file">A picture, or null.</param>
    void Share(string text, string? file, string title);
}

/// <summary>Puts the text, or the place of the picture, where the player can paste it from.</summary>
internal sealed class ShareToClipboard : IShareSheet
{
    private const int Copied = 93103, PictureKept = 97700;

    public void Share(string text, string? file, string title)
    {
        Device.Clipboard = file is null ? text : $"{text} {file}".Trim();
        Feedback.GoodNews(file is null ? Copied : PictureKept);
    }
}
