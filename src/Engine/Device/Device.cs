using System.Diagnostics;
using System.Globalization;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Pimm.Engine;

public enum Reachability
{
    None,
    Mobile,
    LocalNetwork,
}

/// <summary>What the game may know of the computer and ask of it.</summary>
public static class Device
{
    /// <summary>Seconds after which it takes longer to catch up with all that was missed than to begin anew.</summary>
    private const double LongestHitch = 1800;

    private static readonly Static<State> Current = new(() => new State());

    /// <summary>Whoever has a window puts it here. Without one, nothing leaves the program.</summary>
    public static IDesktop? Desktop
    {
        get => Current.Value.Desktop;
        set => Current.Value.Desktop = value;
    }

    /// <summary>Told with the seconds that the system has slept, or has stopped the program, once it goes on.</summary>
    public static Notice<double> Paused => Current.Value.Paused;

    /// <summary>Told with true when the window gets the focus and false when it loses it. The game goes on either way.</summary>
    public static Notice<bool> FocusChanged => Current.Value.FocusChanged;

    /// <summary>The game wants to end; the program does so after this frame.</summary>
    public static bool IsQuitting => Current.Value.IsQuitting;

    /// <summary>The language of the system, such as "zh-CN" or "en". Whoever knows it better sets it: on a Mac the window system, and tests.</summary>
    [field: OutlivesGame]
    public static string Language { get; set; } = FindLanguage();

    public static string Model { get; } = FindModel();

    /// <summary>Two or three are busy with the game, above all where they also draw: what is done beside it has to wait.</summary>
    public static bool HasFewCores { get; } = Environment.ProcessorCount < 4;

    public static Reachability Reachability
    {
        get
        {
            var networks = NetworkInterface.GetAllNetworkInterfaces()
                .Where(network => network.OperationalStatus is OperationalStatus.Up or OperationalStatus.Unknown)
                .ToList();
            var ways = networks.Where(network => network.NetworkInterfaceType != NetworkInterfaceType.Loopback).ToList();

            // The local server is reached without any network.
            return ways.Count == 0 ? networks.Count == 0 ? Reachability.None : Reachability.LocalNetwork
                : ways.TrueForAll(network => network.NetworkInterfaceType is NetworkInterfaceType.Wwanpp or NetworkInterfaceType.Wwanpp2) ? Reachability.Mobile
                : Reachability.LocalNetwork;
        }
    }

    public static string Clipboard
    {
        get => Desktop?.Clipboard ?? Current.Value.Clipboard;
        set
        {
            Current.Value.Clipboard = value;
            if (Desktop is { } desktop)
            {
                desktop.Clipboard = value;
            }
        }
    }

    public static void Quit() => Current.Value.IsQuitting = true;

    /// <summary>Shows a page in the user's browser. False for addresses that aren't of the web.</summary>
    public static bool OpenWebPage(string? address)
    {
        if (WebAddress.Parse(address) is not { } page)
        {
            Log.Warning($"Only web pages are opened, not {address}");
            return false;
        }

        if (Desktop is null)
        {
            Log.Info($"Without a window {page} isn't opened");
            return true;
        }

        try
        {
            // The system's own opener; on Linux it gets the address as one argument, never through a shell.
            Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
            return true;
        }
        catch (Exception exception) when (exception is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Warning($"{page} can't be opened: {exception.Message}");
            return false;
        }
    }

    /// <summary>The calendar's clock may have been changed during a sleep as well, so it is read anew.</summary>
    /// <param name="sinceLast">Seconds since the last call. Some systems stop a program for hours while their clocks go on.</param>
    internal static void NoticeSleep(double sinceLast)
    {
        if (Math.Max(Current.Value.Sleep.TakeSeconds(), sinceLast > LongestHitch ? sinceLast : 0) is > 1 and var seconds)
        {
            Clock.ReadWall();
            Log.Info(string.Create(CultureInfo.InvariantCulture, $"The system slept for {seconds:0} s"));
            Paused.Tell(seconds);
        }
    }

    private static string FindLanguage()
    {
        // The program itself runs without cultures, so it asks the system.
        if (OperatingSystem.IsWindows())
        {
            var name = new char[85];
            var length = GetUserDefaultLocaleName(name, name.Length);
            return length > 1 ? new string(name, 0, length - 1) : "en";
        }

        var words = new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => !string.IsNullOrEmpty(value));
        var language = (words ?? "").Split('.', '@')[0].Replace('_', '-');
        return language is "" or "C" or "POSIX" ? "en" : language;
    }

    private static string FindModel()
    {
        const string LinuxModel = "/sys/devices/virtual/dmi/id/product_name";
        try
        {
            return File.Exists(LinuxModel) ? File.ReadAllText(LinuxModel).Trim() : RuntimeInformation.OSDescription;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return RuntimeInformation.OSDescription;
        }
    }

    [DllImport("kernel32", CharSet = CharSet.Unicode)]
    private static extern int GetUserDefaultLocaleName([Out] char[] name, int length);

    private sealed class State
    {
        public readonly Notice<double> Paused = new();
        public readonly Notice<bool> FocusChanged = new();
        public readonly SleepWatch Sleep = new();
        public IDesktop? Desktop;
        public string Clipboard = "";
        public bool IsQuitting;
    }
}

/// <summary>What only a program with a window can do.</summary>
public interface IDesktop
{
    string Clipboard { get; set; }

    /// <summary>What the last frame shows, as a PNG.</summary>
    byte[] TakePicture();
}
