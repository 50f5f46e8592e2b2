namespace Pimm.Engine.Drawing;

/// <summary>
/// Many sprites on a few large pages. Each page is there at one, two and three times the design size, all with the same
/// layout; only the size that the window needs is unpacked.
/// </summary>
public sealed class Atlas : Asset, IPackedAsset<Atlas>
{
    private const int Version = 1;

    private readonly Dictionary<string, AtlasSprite> _sprites = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Where the pages of each size lie in the packed file.</summary>
    private readonly List<List<Range>> _images = [];
    private readonly int _length;

    /// <summary>The packed file until a window has got its pages, which seldom needs others.</summary>
    private ReadOnlyMemory<byte>? _file;
    private Pages? _pages;

    private Atlas(string name, ReadOnlyMemory<byte> file) => (Name, _file, _length) = (name, file, file.Length);

    public static string Folder => "atlases";

    /// <summary>The sprites by name, whatever the case of its letters. One sprite may have several names.</summary>
    public IReadOnlyDictionary<string, AtlasSprite> Sprites => _sprites;

    /// <summary>Writes the packed file of an atlas.</summary>
    /// <param name="images">The pages as PNG or WebP: first all of them at the design size, then at twice that size, and so on.</param>
    public static byte[] Pack(IReadOnlyCollection<KeyValuePair<string, AtlasSprite>> sprites, IReadOnlyList<IReadOnlyList<byte[]>> images)
    {
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write(Version);
        writer.Write(sprites.Count);
        foreach (var (name, sprite) in sprites)
        {
            writer.Write(name);
            writer.Write(sprite.Page);
            WriteNumbers(sprite.UpperLeft.X, sprite.UpperLeft.Y, sprite.LowerRight.X, sprite.LowerRight.Y, sprite.Size.X, sprite.Size.Y);
            WriteEdges(sprite.Border);
            WriteEdges(sprite.Outset);
        }

        writer.Write(images.Count);
        foreach (var pages in images)
        {
            writer.Write(pages.Count);
            foreach (var page in pages)
            {
                writer.Write(page.Length);
                writer.Write(page);
            }
        }

        writer.Flush();
        return file.ToArray();

        void WriteEdges(Edges edges) => WriteNumbers(edges.Left, edges.Bottom, edges.Right, edges.Top);

        void WriteNumbers(params ReadOnlySpan<float> numbers)
        {
            foreach (var number in numbers)
            {
                writer.Write(number);
            }
        }
    }

    static Atlas IPackedAsset<Atlas>.Read(string name, ReadOnlyMemory<byte> data)
    {
        var atlas = new Atlas(name, data);
        using var file = new MemoryStream(data.ToArray(), writable: false);
        using var reader = new BinaryReader(file);
        if (reader.ReadInt32() is var version && version != Version)
        {
            throw new InvalidDataException($"this is version {version}, not {Version}");
        }

        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var spriteName = reader.ReadString();
            atlas._sprites[spriteName] = new AtlasSprite(reader.ReadInt32(), ReadVector(), ReadVector(), ReadVector())
            {
                Border = ReadEdges(),
                Outset = ReadEdges(),
            };
        }

        for (var sizes = reader.ReadInt32(); sizes > 0; sizes--)
        {
            var pages = new List<Range>();
            for (var left = reader.ReadInt32(); left > 0; left--)
            {
                var length = reader.ReadInt32();
                var first = (int)file.Position;
                if (length < 0 || length > data.Length - first)
                {
                    throw new InvalidDataException("a page is cut short");
                }

                pages.Add(first..(first + length));
                file.Position += length;
            }

            atlas._images.Add(pages);
        }

        if (atlas._images.Count == 0 || atlas._images.Exists(pages => atlas._sprites.Values.Any(sprite => (uint)sprite.Page >= pages.Count)))
        {
            throw new InvalidDataException("a page is missing");
        }

        return atlas;

        Vector2 ReadVector() => new(reader.ReadSingle(), reader.ReadSingle());

        Edges ReadEdges() => new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
    }

    /// <summary>A page at the size that the window needs, or the largest there is.</summary>
    /// <param name="pixelsPerUnit">Pixels of the window for one unit of the design.</param>
    public Bitmap Page(int page, float pixelsPerUnit) => PagesFor(pixelsPerUnit).Bitmaps[page].Value;

    /// <summary>Has all pages at hand before somebody needs them. Any thread may call this.</summary>
    internal void UnpackAhead(float pixelsPerUnit)
    {
        var pages = PagesFor(pixelsPerUnit);
        if (!Interlocked.Exchange(ref pages.AreAhead, true))
        {
            pages.Bitmaps.ForEach(page => BitmapsAhead.Add(page.Value, pages.Size / pixelsPerUnit, stays: true));
        }
    }

    private Pages PagesFor(float pixelsPerUnit)
    {
        // A hair above a size that is there isn't worth the next one.
        var size = Math.Clamp((int)MathF.Ceiling(pixelsPerUnit - 0.05f), 1, _images.Count);
        lock (_images)
        {
            if (_pages?.Size != size)
            {
                var file = _file ?? Assets.Data(Folder, Name) ?? default;
                _file = null;
                _pages = new Pages(size, _images[size - 1].ConvertAll(image =>
                {
                    // It may have been replaced or lost while the game runs.
                    var page = file.Length == _length ? file[image].ToArray() : [];
                    return new Lazy<Bitmap>(() => Unpack(page));
                }));
            }

            return _pages;
        }
    }

    private Bitmap Unpack(byte[] image)
    {
        try
        {
            var bitmap = Bitmap.Unpack(image);
            bitmap.IsDrawnSmaller = true;
            return bitmap;
        }
        catch (InvalidDataException exception)
        {
            Log.Error($"A page of {Folder}/{Name} can't be read: {exception.Message}");
            return new Bitmap(1, 1);
        }
    }

    private sealed record Pages(int Size, List<Lazy<Bitmap>> Bitmaps)
    {
        public bool AreAhead;
    }
}
