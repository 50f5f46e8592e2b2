using System.Globalization;

namespace Pimm.Engine;

public enum LogLevel
{
    Info,
    Warning,
    Error,

    /// <summary>No line has this level: it keeps the console silent.</summary>
    None,
}

/// <summary>The program's log. Lines go to the console and, for players, into a <see cref="LogFile"/>; a host can add other readers.</summary>
public static class Log
{
    [OutlivesGame]
    private static readonly Lock Gate = new();

    [OutlivesGame]
    private static readonly HashSet<string> Once = [];

    private static readonly Static<List<Action<LogLevel, string>>> Readers = new(() => []);

    private static readonly Static<LogLevel> ConsoleFrom = new(() => LogLevel.Info);

    private static readonly Static<(string Text, int Repeats)> Last = new(() => ("", 0));

    private static readonly Static<LogFile?> Kept = new(() => null);

    /// <summary>Lines below this level stay out of the console.</summary>
    public static LogLevel ConsoleLevel
    {
        get => ConsoleFrom.Value;
        set => ConsoleFrom.Value = value;
    }

    /// <summary>From here on all lines are kept, too. Null when that is over.</summary>
    public static LogFile? File
    {
        get => Kept.Value;
        set
        {
            lock (Gate)
            {
                Kept.Value = value;
            }
        }
    }

    public static void AddReader(Action<LogLevel, string> reader)
    {
        lock (Gate)
        {
            Readers.Value.Add(reader);
        }
    }

    public static void Info(string text) => Write(LogLevel.Info, text);

    public static void Warning(string text) => Write(LogLevel.Warning, text);

    public static void Error(string text) => Write(LogLevel.Error, text);

    /// <summary>An exception that ended one call, routine or handler and nothing else.</summary>
    public static void Error(string where, Exception exception) => Write(LogLevel.Error, $"{where}: {exception}");

    /// <summary>For faults in content that every frame would repeat.</summary>
    public static void WarnOnce(string text)
    {
        lock (Gate)
        {
            if (!Once.Add(text))
            {
                return;
            }
        }

        Warning(text);
    }

    /// <summary>Writes a line for whoever started the program. On a full disk nobody reads it, and the program goes on.</summary>
    public static void Print(TextWriter output, string line)
    {
        try
        {
            output.WriteLine(line);
        }
        catch (IOException)
        {
            // There is no better place to tell of it.
        }
    }

    internal static void ForgetOnce()
    {
        lock (Gate)
        {
            Once.Clear();
        }
    }

    private static void Write(LogLevel level, string text)
    {
        lock (Gate)
        {
            // What fails in every frame must not fill the log.
            var (last, repeats) = Last.Value;
            if (text == last)
            {
                Last.Value = (last, repeats + 1);
                return;
            }

            Last.Value = (text, 0);
            if (repeats > 0)
            {
                Tell(Console.Error, $"                        The last line came {repeats} more times");
            }

            // With the day: a server runs for months, and some leave a game open for days.
            var time = DateTime.Now.ToString("yyyy-MM-dd HH:mm:ss.fff", CultureInfo.InvariantCulture);
            Tell(level == LogLevel.Info ? Console.Out : Console.Error, $"{time} {level,-7} {text}");

            foreach (var reader in Readers.Value)
            {
                reader(level, text);
            }
        }

        void Tell(TextWriter console, string line)
        {
            if (level >= ConsoleFrom.Value)
            {
                Print(console, line);
            }

            Kept.Value?.Add(line);
        }
    }
}
