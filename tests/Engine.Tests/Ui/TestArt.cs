using Pimm.Engine.Drawing;
using SkiaSharp;

namespace Pimm.Engine.Tests.Ui;

/// <summary>Small pictures for tests, packed like the game's own.</summary>
internal sealed class TestArt : IAssetStore
{
    private const int Cell = 64;
    private const int Room = 4;

    private readonly Dictionary<string, byte[]> _files = new(StringComparer.OrdinalIgnoreCase);

    public IReadOnlyCollection<string> Names => _files.Keys;

    public ReadOnlyMemory<byte>? Read(string folder, string name) => _files.TryGetValue($"{folder}/{name}", out var file) ? file : null;

    public void Add(string folder, string name, byte[] file) => _files[$"{folder}/{name}"] = file;

    /// <summary>Packs sprites of at most 56 units into one row, at one, two and three times their size.</summary>
    public void AddAtlas(string name, params (string Name, AtlasSprite Look, Action<SKCanvas> Draw)[] sprites)
    {
        var width = Cell * sprites.Length;
        var packed = sprites.Select((sprite, i) =>
        {
            var whole = sprite.Look.Size + sprite.Look.Outset.Size;
            var corner = new Vector2(i * Cell + Room, Room);
            return KeyValuePair.Create(sprite.Name, sprite.Look with
            {
                UpperLeft = corner / new Vector2(width, Cell),
                LowerRight = (corner + whole) / new Vector2(width, Cell),
            });
        });
        var images = Enumerable.Range(1, 3).Select(IReadOnlyList<byte[]> (size) =>
        {
            using var picture = new SKBitmap(width * size, Cell * size);
            using var canvas = new SKCanvas(picture);
            canvas.Scale(size);
            canvas.Translate(Room, Room);
            foreach (var sprite in sprites)
            {
                sprite.Draw(canvas);
                canvas.Translate(Cell, 0);
            }

            return [picture.Encode(SKEncodedImageFormat.Png, 100).ToArray()];
        });
        Add(Atlas.Folder, name, Atlas.Pack([.. packed], [.. images]));
    }
}
