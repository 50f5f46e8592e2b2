using System.Text;

namespace Pimm.Engine;

/// <summary>
/// Keeps the log of this run and of the one before beside the player's things. Whoever has started the program with a double click has no other,
/// and often reports a fault only after he has started it once more.
/// </summary>
public sealed class LogFile : IDisposable
{
    /// <summary>Characters after which the file counts as that of an earlier run, so that both stay small however long one lasts.</summary>
    private const int Largest = 5_000_000;

    private StreamWriter? _file;
    private int _size;

    public LogFile(string folder)
    {
        Place = Path.Combine(folder, "log.txt");
        Begin();
    }

    public string Place { get; }

    /// <summary>Each line is in the file at once: the program may end with the next one.</summary>
    internal void Add(string line)
    {
        if ((_size += line.Length) > Largest)
        {
            Begin();
        }

        Log.Print(_file ?? TextWriter.Null, line);
    }

    public void Dispose()
    {
        _file?.Dispose();
        _file = null;
    }

    /// <summary>Where nothing can be kept, there is no log either. Nobody has to be told: the preferences say so already.</summary>
    private void Begin()
    {
        Dispose();
        _size = 0;
        try
        {
            if (File.Exists(Place))
            {
                File.Move(Place, Path.ChangeExtension(Place, "earlier.txt"), overwrite: true);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            // Somebody reads one of the two. Then the new lines come behind the old ones.
        }

        try
        {
            var stream = new FileStream(Place, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
            _file = new StreamWriter(stream, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false)) { AutoFlush = true };
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            _file = null;
        }
    }
}
