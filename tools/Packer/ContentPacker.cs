using System.Collections.Concurrent;
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using System.Xml.Linq;
using Pimm.Engine;

namespace Pimm.Packer;

/// <summary>
/// Turns <c>content/</c> into the bundles that the program opens. A bundle's file name holds a hash of all that went
/// into it, so an existing file is a current one, and a second run finds nothing to do.
/// </summary>
public sealed class ContentPacker(Repository repository)
{
    // The names and places under which the game looks for its lists and bundles.
    private const string BundleFolder = "Android";
    private const string ManifestName = "assetBundleManifest";
    private const string ListName = "assetBundleDepend";

    private const int Many = 20;

    /// <summary>Some disks note times in steps of two seconds.</summary>
    private static readonly TimeSpan CoarsestTime = TimeSpan.FromSeconds(3);

    // What the systems call a file that another program holds: Linux, macOS, Windows.
    private static readonly int[] Held = [11, 35, unchecked((int)0x80070020)];

    private readonly string _bundles = Path.Combine(repository.Packed, BundleFolder);
    private readonly string _steps = Path.Combine(repository.Packed, "steps");
    private readonly ConcurrentDictionary<string, string> _hashes = new();

    /// <summary>Hashes of files by their name, size and time. To read thousands of files for them takes a slow disk twenty seconds.</summary>
    private readonly string _notes = Path.Combine(repository.Packed, "hashes");
    private readonly ConcurrentDictionary<string, string> _noted = new();
    private readonly Dictionary<string, string> _notedBefore = [];

    /// <summary>Brings the bundles up to date. What can't be packed is left out and reported as "file:line: what".</summary>
    public IReadOnlyList<string> Pack()
    {
        Directory.CreateDirectory(_bundles);
        Directory.CreateDirectory(_steps);
        _hashes.Clear();
        using var alone = WaitForOthers();
        ReadNotes();
        ProgramIcon.Draw(repository);

        var jobs = ContentKinds.Plan(repository).AsParallel().AsOrdered().Select(job => (Job: job, Key: KeyOf(job))).ToList();
        WriteNotes();
        var bundles = jobs.GroupBy(step => step.Job.Bundle)
            .Select(steps => (
                Name: steps.Key,
                File: $"{steps.Key}_{HashOf(steps.Select(step => step.Key))}",
                Steps: steps.ToList()))
            .ToList();
        var outdated = bundles.Where(bundle => !File.Exists(PathOf(bundle.File))).ToList();

        var steps = outdated.SelectMany(bundle => bundle.Steps).Where(step => !File.Exists(StepPath(step.Key))).ToList();
        if (steps.Count > Many)
        {
            Log.Info("Packing the content; this takes a moment the first time");
        }

        Parallel.ForEach(Partitioner.Create(steps, true), step => Run(step.Job, step.Key));
        foreach (var bundle in outdated)
        {
            WriteBundle(bundle.File, bundle.Steps.Select(step => step.Key));
        }

        if (outdated.Count > 0 || !File.Exists(PathOf(ManifestName)))
        {
            WriteLists(bundles.Select(bundle => (bundle.Name, bundle.File)).ToList());
            DeleteOthers(_bundles, [.. bundles.Select(bundle => bundle.File), ManifestName, ListName]);
            DeleteOthers(_steps, [.. jobs.Select(step => step.Key)]);
        }

        return [.. jobs.Select(step => FaultPath(step.Key)).Where(File.Exists).SelectMany(File.ReadAllLines)];
    }

    /// <summary>Opens everything that is packed, for tests and tools that don't run the game's own start-up.</summary>
    public void OpenAll() => Bundle.OpenAll(repository.Packed);

    private static string HashOf(IEnumerable<string> texts) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', texts))))[..16];

    private string PathOf(string bundleFile) => Path.Combine(_bundles, bundleFile + Bundle.Extension);

    private string StepPath(string key) => Path.Combine(_steps, key + ".zip");

    private string FaultPath(string key) => Path.Combine(_steps, key + ".faults");

    /// <summary>A game and a test run may start at the same moment.</summary>
    private FileStream WaitForOthers()
    {
        while (true)
        {
            try
            {
                return new FileStream(Path.Combine(repository.Packed, "lock"), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException exception) when (Held.Contains(exception.HResult))
            {
                Thread.Sleep(50);
            }
        }
    }

    private string KeyOf(PackJob job)
    {
        var files = job.Sources.Concat(job.Code)
            .SelectMany(path => File.Exists(repository.FullPath(path)) ? [path] : repository.Files(path));
        return HashOf(files.Select(file => _hashes.GetOrAdd(
            file,
            static (file, packer) => file + packer.HashOf(file),
            this)));
    }

    private string HashOf(string file)
    {
        var info = new FileInfo(repository.FullPath(file));
        var name = $"{file}|{info.Length}|{info.LastWriteTimeUtc.Ticks}";
        var hash = _notedBefore.GetValueOrDefault(name) ?? Convert.ToHexString(SHA256.HashData(repository.Read(file)));

        // What has just changed may change again and keep its time.
        if (info.LastWriteTimeUtc < DateTime.UtcNow - CoarsestTime)
        {
            _noted[name] = hash;
        }

        return hash;
    }

    private void ReadNotes()
    {
        _noted.Clear();
        _notedBefore.Clear();
        foreach (var line in File.Exists(_notes) ? File.ReadLines(_notes) : [])
        {
            // A power cut may have left anything.
            if (line.LastIndexOf('|') is var end and > 0)
            {
                _notedBefore[line[..end]] = line[(end + 1)..];
            }
        }
    }

    private void WriteNotes()
    {
        if (_noted.Keys.Any(name => !_notedBefore.ContainsKey(name)))
        {
            WriteWhole(_notes, file =>
            {
                using var writer = new StreamWriter(file);
                foreach (var (name, hash) in _noted)
                {
                    writer.WriteLine($"{name}|{hash}");
                }
            });
        }
    }

    private void Run(PackJob job, string key)
    {
        var entries = new List<PackedEntry>();
        try
        {
            entries.AddRange(job.Run());
        }
        catch (Exception exception)
        {
            // Readers put the file's place before their message; other faults get at least the file.
            var faults = exception is AggregateException several ? several.Flatten().InnerExceptions.ToArray() : [exception];
            File.WriteAllLines(
                FaultPath(key),
                from fault in faults
                let message = fault.Message.ReplaceLineEndings(" ").Replace(repository.Root + Path.DirectorySeparatorChar, "")
                select message.StartsWith("content/", StringComparison.Ordinal) ? message : $"{job.Sources[0]}:1: {message}");
        }

        WriteWhole(StepPath(key), file =>
        {
            using var archive = new ZipArchive(file, ZipArchiveMode.Create);
            entries.ForEach(entry => Add(archive, entry.Name, entry.Data, entry.IsPacked));
        });
    }

    private void WriteBundle(string bundleFile, IEnumerable<string> steps) => WriteWhole(PathOf(bundleFile), file =>
    {
        using var bundle = new ZipArchive(file, ZipArchiveMode.Create);
        foreach (var step in steps)
        {
            using var archive = ZipFile.OpenRead(StepPath(step));
            foreach (var entry in archive.Entries)
            {
                using var from = entry.Open();
                using var to = bundle.CreateEntry(entry.FullName, LevelFor(entry.CompressedLength == entry.Length)).Open();
                from.CopyTo(to);
            }
        }
    });

    /// <summary>The list of bundles with their files and sizes, and the manifest with their names.</summary>
    private void WriteLists(List<(string Name, string File)> bundles)
    {
        var list = new XElement("AssetBundleDepend", bundles.Select(bundle => new XElement(
            "Bundle",
            new XAttribute("NAME", bundle.Name),
            new XElement("VALUE", bundle.File),
            new XElement("SIZE", new FileInfo(PathOf(bundle.File)).Length))));
        WriteWhole(PathOf(ListName), file => list.Save(file));
        WriteWhole(PathOf(ManifestName), file =>
        {
            using var archive = new ZipArchive(file, ZipArchiveMode.Create);
            Add(archive, $"manifest/{ManifestName}", Encoding.UTF8.GetBytes(string.Join('\n', bundles.Select(bundle => bundle.Name))), isPacked: false);
        });
    }

    private static void Add(ZipArchive archive, string name, byte[] data, bool isPacked)
    {
        using var entry = archive.CreateEntry(name, LevelFor(isPacked)).Open();
        entry.Write(data);
    }

    private static CompressionLevel LevelFor(bool isPacked) => isPacked ? CompressionLevel.NoCompression : CompressionLevel.Fastest;

    /// <summary>Others see the finished file or none. Two files with the same content can be written at the same time.</summary>
    private static void WriteWhole(string path, Action<Stream> write)
    {
        var unfinished = $"{path}.{Environment.CurrentManagedThreadId}.new";
        using (var file = File.Create(unfinished))
        {
            write(file);
        }

        HeldFile.Try(() => File.Move(unfinished, path, overwrite: true));
    }

    private static void DeleteOthers(string folder, HashSet<string> names)
    {
        foreach (var file in Directory.EnumerateFiles(folder).Where(file => !names.Contains(Path.GetFileNameWithoutExtension(file))))
        {
            File.Delete(file);
        }
    }
}
