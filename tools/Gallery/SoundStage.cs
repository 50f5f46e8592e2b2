using System.Numerics;
using Pimm.Engine.Audio;
using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Gallery;

/// <summary>Plays a sound again and again and shows its waveform and spectrum.</summary>
internal static class SoundStage
{
    private const int Width = 1136;
    private const int Height = 640;
    private const float Pause = 0.8f;

    public static void Show(AudioClip clip)
    {
        var source = new SceneObject(clip.Name).Add<AudioSource>();
        source.Clip = clip;
        source.Loop = !EndsInSilence(clip);
        if (source.Loop)
        {
            source.Play();
        }
        else
        {
            source.Every(0, (float)clip.Seconds + Pause, source.Play);
        }

        var root = new SceneObject("UIRootCache").Add<UIRoot>().Object;
        var picture = new SceneObject("Picture", root).Add<Picture>();
        picture.SetSize(new Vector2(Width, Height));
        picture.Bitmap = SoundPicture.Draw(clip, Width, Height, Texture.Density);
    }

    // Only loops stop in the middle of something.
    private static bool EndsInSilence(AudioClip clip) => Array.TrueForAll(clip.Samples[^8..], sample => Math.Abs((int)sample) < 20);

    private sealed class Picture : Widget
    {
        public Bitmap? Bitmap { get; set; }

        protected override void Draw(Figure figure, float pixels)
        {
            figure.Use(Bitmap);
            figure.Rectangle(Corner, Corner + Extent, Vector2.UnitY, Vector2.UnitX, uint.MaxValue, uint.MaxValue);
        }
    }
}
