using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Ui;
using SkiaSharp;

namespace Pimm.Game.Tests.Ui;

public sealed class TextureInfoTests : UiTest, IAssetStore
{
    private readonly UITextureInfo _info;

    public TextureInfoTests()
    {
        Assets.Open(this);
        _info = Show("""<Picture texture="shape"><UITextureInfo/></Picture>""").Get<UITextureInfo>()!;
        _info.mTexture = _info.Object.Get<Picture>();
        _info.mTexture!.Mask = Assets.Get<Texture>("shape");
    }

    public IReadOnlyCollection<string> Names { get; } = ["textures/wide", "textures/shape", "textures/half_RGB", "textures/half_Alpha", "textures/lone_RGB"];

    /// <summary>Twice as many pixels as units: "wide" is 200 x 100.</summary>
    public ReadOnlyMemory<byte>? Read(string folder, string name)
    {
        using var picture = new SKBitmap(400, 200);
        return Names.Contains($"{folder}/{name}") ? picture.Encode(SKEncodedImageFormat.Png, 100).ToArray() : null;
    }

    [Theory]
    [InlineData("wide", null, false, "wide", null)]
    [InlineData("wide", null, true, "wide", "shape")]
    [InlineData("half", null, false, "half_RGB", "half_Alpha")]
    [InlineData("half", "shape", false, "half_RGB", "shape")]
    [InlineData("lone", null, false, "shape", "shape")]
    [InlineData(null, null, false, "shape", "shape")]
    public void Whole_and_halved_textures_are_shown_and_missing_ones_change_nothing(
        string? name, string? alpha, bool ownMask, string shown, string? mask)
    {
        _info.SetDisplay(name, true, alpha, ownMask);
        Assert.Equal((shown, mask), (_info.mTexture!.Texture!.Name, _info.mTexture.Mask?.Name));
    }

    [Fact]
    public void A_picture_is_fitted_into_its_box()
    {
        _info.SetDisplay("wide");
        _info.SetSizeByRatio(new Vector2(50, 50));
        Assert.Equal(new Vector2(50, 25), _info.mTexture!.Extent);
        _info.SetSize(new Vector2(100.7f, 50.2f));
        Assert.Equal(new Vector2(100, 50), _info.mTexture.Extent);
        _info.SetSize(Vector2.Zero);
        Assert.Equal(new Vector2(200, 100), _info.mTexture.Extent);
    }
}
