using System.Globalization;
using Pimm.Engine.Drawing;
using SkiaSharp;

namespace Pimm.Engine.Audio;

/// <summary>Shows a sound to the eye: its waveform, below it which frequencies sound when, and beside that their mean.</summary>
public static class SoundPicture
{
    private const float LowestHertz = 40f;
    private const float HighestHertz = 16000f;
    private const float Range = 75f; // decibels from the brightest to black
    private const float Margin = 34f;
    private const int MeanWidth = 110;

    private static readonly SKColor Background = new(0x1B, 0x20, 0x38);
    private static readonly SKColor Panel = new(0x11, 0x14, 0x26);
    private static readonly SKColor Wave = new(0x5F, 0xB4, 0xFF);
    private static readonly SKColor Text = new(0xC8, 0xD2, 0xF0);
    private static readonly SKColor Grid = new(0xFF, 0xFF, 0xFF, 0x24);

    private static readonly SKColor[] Heat =
    [
        Panel, new(0x2B, 0x2A, 0x6E), new(0x7A, 0x3A, 0xB0), new(0xF0, 0x5A, 0x6A), new(0xFF, 0xB0, 0x3A), new(0xFF, 0xF6, 0xD0),
    ];

    /// <param name="density">Pixels for each unit of the size.</param>
    public static Bitmap Draw(AudioClip clip, int width, int height, int density = 1)
    {
        var bitmap = new Bitmap(width * density, height * density);
        using var picture = new SKBitmap(bitmap.Info);
        using var canvas = new SKCanvas(picture);
        canvas.Scale(density);
        Draw(canvas, SKRect.Create(width, height), clip);
        canvas.Flush();
        picture.GetPixelSpan().CopyTo(bitmap.GetPixels());
        return bitmap;
    }

    private static void Draw(SKCanvas canvas, SKRect area, AudioClip clip)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Background };
        canvas.DrawRect(area, paint);
        var (left, right) = (clip.Channel(0), clip.Channel(1));
        var waveHeight = area.Height * 0.28f;
        var wave = new SKRect(area.Left + Margin, area.Top + 22f, area.Right - MeanWidth - 12f, area.Top + 22f + waveHeight);
        var spectrum = new SKRect(wave.Left, wave.Bottom + 6f, wave.Right, area.Bottom - 18f);
        var mean = new SKRect(spectrum.Right + 6f, spectrum.Top, area.Right - 6f, spectrum.Bottom);

        DrawTitle(canvas, area, clip);
        DrawWave(canvas, wave, left, right);
        DrawSpectrum(canvas, spectrum, mean, left, right);
        DrawTimes(canvas, wave, spectrum, clip.Seconds);
    }

    private static void DrawTitle(SKCanvas canvas, SKRect area, AudioClip clip)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Text };
        using var font = new SKFont(SKTypeface.Default, 13f);
        var title = string.Create(CultureInfo.InvariantCulture,
            $"{clip.Name}   {clip.Seconds:0.00} s   {(clip.Channels == 2 ? "stereo" : "mono")}   "
            + $"loudest moment {Loudness.OfLoudestMoment(clip):0.0} LUFS   whole {Loudness.OfPiece(clip):0.0} LUFS");
        canvas.DrawText(title, area.Left + Margin, area.Top + 16f, SKTextAlign.Left, font, paint);
    }

    private static void DrawWave(SKCanvas canvas, SKRect area, float[] left, float[] right)
    {
        using var paint = new SKPaint { Color = Panel };
        canvas.DrawRect(area, paint);
        paint.Color = Wave;
        var columns = (int)area.Width;
        for (var x = 0; x < columns; x++)
        {
            var from = (int)((long)x * left.Length / columns);
            var to = Math.Max((int)((long)(x + 1) * left.Length / columns), from + 1);
            var low = 1f;
            var high = -1f;
            for (var i = from; i < to && i < left.Length; i++)
            {
                low = Math.Min(low, Math.Min(left[i], right[i]));
                high = Math.Max(high, Math.Max(left[i], right[i]));
            }

            var half = area.Height / 2f;
            canvas.DrawRect(area.Left + x, area.MidY - high * half, 1f, Math.Max((high - low) * half, 1f), paint);
        }
    }

    private static void DrawSpectrum(SKCanvas canvas, SKRect area, SKRect meanArea, float[] left, float[] right)
    {
        var columns = (int)area.Width;
        var rows = (int)area.Height;
        var window = left.Length > 4 * AudioClip.Rate ? 8192 : left.Length > AudioClip.Rate / 2 ? 4096 : 2048;
        var mean = new double[rows];
        using var bitmap = new SKBitmap(columns, rows);
        var hann = new FftSharp.Windows.Hanning().Create(window);
        var levels = ParallelEnumerable.Range(0, columns).AsOrdered()
            .Select(x => RowEnergies(left, right, (int)((x + 0.5) * left.Length / columns) - window / 2, hann, rows))
            .ToArray();
        for (var x = 0; x < columns; x++)
        {
            for (var y = 0; y < rows; y++)
            {
                mean[y] += levels[x][y] / columns;
                bitmap.SetPixel(x, y, ColourOf((float)(10.0 * Math.Log10(levels[x][y] + 1e-12))));
            }
        }

        canvas.DrawBitmap(bitmap, area.Left, area.Top, SKSamplingOptions.Default);
        DrawMean(canvas, area, meanArea, mean);
    }

    /// <summary>The energy at each row's frequency, highest first. A full sine gives 1.</summary>
    private static double[] RowEnergies(float[] left, float[] right, int start, double[] window, int rows)
    {
        var samples = new Complex[window.Length];
        for (var i = 0; i < window.Length; i++)
        {
            var place = start + i;
            samples[i] = place >= 0 && place < left.Length ? window[i] * 0.5 * (left[place] + right[place]) : 0.0;
        }

        FftSharp.FFT.Forward(samples);
        var energies = new double[rows];
        var perBin = (double)AudioClip.Rate / window.Length;
        var scale = 4.0 / window.Sum();
        for (var y = 0; y < rows; y++)
        {
            var low = (int)Math.Floor(HertzOf(y + 1f, rows) / perBin);
            var high = Math.Max((int)Math.Floor(HertzOf(y, rows) / perBin), low + 1);
            for (var bin = low; bin < high; bin++)
            {
                energies[y] = Math.Max(energies[y], Math.Pow(samples[bin].Magnitude * scale / 2.0, 2));
            }
        }

        return energies;
    }

    private static float HertzOf(float row, int rows) => HighestHertz * MathF.Pow(LowestHertz / HighestHertz, row / rows);

    private static void DrawMean(SKCanvas canvas, SKRect area, SKRect meanArea, double[] mean)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = Panel };
        using var font = new SKFont(SKTypeface.Default, 10f);
        canvas.DrawRect(meanArea, paint);
        paint.Color = Wave;
        for (var y = 0; y < mean.Length; y++)
        {
            var share = Math.Clamp(1f + (float)(10.0 * Math.Log10(mean[y] + 1e-12)) / Range, 0f, 1f);
            canvas.DrawRect(meanArea.Left, meanArea.Top + y, share * meanArea.Width, 1f, paint);
        }

        foreach (var hertz in new[] { 50, 100, 200, 500, 1000, 2000, 5000, 10000 })
        {
            var y = area.Top + area.Height * MathF.Log(hertz / HighestHertz) / MathF.Log(LowestHertz / HighestHertz);
            paint.Color = Grid;
            canvas.DrawRect(area.Left, y, meanArea.Right - area.Left, 1f, paint);
            paint.Color = Text;
            canvas.DrawText(hertz < 1000 ? $"{hertz}" : $"{hertz / 1000}k", area.Left - 4f, y + 4f, SKTextAlign.Right, font, paint);
        }
    }

    private static void DrawTimes(SKCanvas canvas, SKRect wave, SKRect spectrum, double seconds)
    {
        using var paint = new SKPaint { IsAntialias = true };
        using var font = new SKFont(SKTypeface.Default, 10f);
        var step = new[] { 0.01, 0.02, 0.05, 0.1, 0.2, 0.5, 1, 2, 5, 10, 20, 60 }.First(s => s == 60 || seconds / s <= 12);
        for (var i = 0; i * step < seconds; i++)
        {
            var x = spectrum.Left + (float)(i * step / seconds * spectrum.Width);
            paint.Color = Grid;
            canvas.DrawRect(x, wave.Top, 1f, spectrum.Bottom - wave.Top, paint);
            paint.Color = Text;
            canvas.DrawText((i * step).ToString("0.##", CultureInfo.InvariantCulture), x, spectrum.Bottom + 13f, SKTextAlign.Center, font, paint);
        }
    }

    private static SKColor ColourOf(float decibels)
    {
        var place = Math.Clamp(1f + decibels / Range, 0f, 1f) * (Heat.Length - 1);
        var index = Math.Min((int)place, Heat.Length - 2);
        var share = place - index;
        var (from, to) = (Heat[index], Heat[index + 1]);
        return new SKColor(Mix(from.Red, to.Red), Mix(from.Green, to.Green), Mix(from.Blue, to.Blue));

        byte Mix(byte a, byte b) => (byte)(a + share * (b - a));
    }
}
