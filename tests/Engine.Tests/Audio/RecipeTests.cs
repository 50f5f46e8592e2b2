using Pimm.Engine.Audio.Synthesis;

namespace Pimm.Engine.Tests.Audio;

public sealed class RecipeTests : IDisposable
{
    private const string Band = "instrument pure\nsine attack=0.01 decay=1 sustain=1";

    private readonly string _folder = Directory.CreateTempSubdirectory("pimm-sound").FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Theory]
    [InlineData("sine pitch=440", 1, "sound NAME")]
    [InlineData("sound a\nsine pitch=440\nsound A\nsine pitch=440", 3, "already")]
    [InlineData("sound a", 1, "no layers")]
    [InlineData("sound a\nsinus pitch=440", 2, "sine")]
    [InlineData("sound a\n# why\n\nsine pitch=440 lowpas=900", 4, "lowpass")]
    [InlineData("sound a\nsine", 2, "needs a pitch")]
    [InlineData("sound a\nsine pitch=H4", 2, "'H4'")]
    [InlineData("sound a\nsine pitch = 440", 2, "without spaces")]
    [InlineData("sound a\nsine pitch=440>880@0.2>220@0.1", 2, "must grow")]
    [InlineData("sound a\nsine pitch=440 attack=-1", 2, "between 0 and 10")]
    [InlineData("sound a\nsine pitch=440 repeat=3", 2, "every")]
    public void A_mistake_in_an_effect_names_its_line(string text, int line, string hint)
    {
        var mistake = Assert.Throws<RecipeException>(() => Read("a.sounds", text));
        Assert.StartsWith($"{Path.Combine(_folder, "a.sounds")}:{line}: ", mistake.Message);
        Assert.Contains(hint, mistake.Message);
    }

    [Theory]
    [InlineData("loop A", 1, "piece")]
    [InlineData("piece\npart p pure\nsection A\nchords | I |\np | 1 |", 5, "last line")]
    [InlineData("piece\npart p flute\nloop A", 2, "pure")]
    [InlineData("piece\npart p pure\nsection A\nchords | I | H |\nloop A", 4, "'H' is no chord")]
    [InlineData("piece\npart p pure\nsection A\nchords | I |\np | 123 |\nloop A", 5, "3 signs")]
    [InlineData("piece\npart p pure\nsection A\nchords | I |\np | -123 |\nloop A", 5, "none sounds there")]
    [InlineData("piece\npart p pure\nsection A\nchords | I | I | I |\np | 1 | 2 |\nloop A", 3, "3 bars")]
    [InlineData("piece\npart p pure\nsection A\nchords | I |\nq | 1 |\nloop A", 5, "no part 'q'")]
    [InlineData("piece\npart p pure\nsection A\nchords | I |\nloop A B", 5, "no section 'B'")]
    public void A_mistake_in_a_score_names_its_line(string text, int line, string hint)
    {
        var mistake = Assert.Throws<RecipeException>(() => Read("a.music", text));
        Assert.StartsWith($"{Path.Combine(_folder, "a.music")}:{line}: ", mistake.Message);
        Assert.Contains(hint, mistake.Message);
    }

    [Fact]
    public void A_score_plays_what_its_signs_say()
    {
        var clip = Read("a.music", """
            piece tempo=60 key=F human=0
            part tune pure octave=4
            section A
            chords | V7 | vi |
            tune | 1 #4 5, 2' | r t s - |
            once A
            """).Render();

        // F major: F4, B4, C4, G5; then of D minor its root, its third, and for want of a seventh the octave.
        float[] expected = [349.2f, 493.9f, 261.6f, 784.0f, 293.7f, 349.2f, 587.3f, 587.3f];
        Assert.Equal(expected, expected.Select((_, beat) => MathF.Round(PitchAt(clip, beat + 0.4f), 1)), (a, b) => Math.Abs(a - b) < 1.5f);
    }

    [Fact]
    public void A_loop_has_no_seam_and_sounds_the_same_every_time()
    {
        const string text = "sound a loop=0.5 reverb=-6 loudness=-20\nsine pitch=441.7>300>441.7 vibrato=1\nnoise lowpass=900\nwood pitch=700 decay=0.3 at=0.4";
        var recipe = Read("a.sounds", text);
        var clip = recipe.Render();
        Assert.Equal(AudioClip.Rate / 2, clip.Length);
        Assert.Empty(SoundCheck.FindFaults(recipe, clip));
        Assert.Equal(clip.Samples, Read("a.sounds", text).Render().Samples);

        var cut = new AudioClip("a", 1, clip.Samples[..^37]);
        Assert.Contains("begins anew", Assert.Single(SoundCheck.FindFaults(recipe, cut)));
    }

    [Theory]
    [InlineData("is silent")]
    [InlineData("peaks at")]
    [InlineData("loudness")]
    [InlineData("off centre")]
    [InlineData("late")]
    [InlineData("clicks")]
    public void The_check_hears(string fault)
    {
        var recipe = Read("a.sounds", "sound a loudness=-12\nsine pitch=400 attack=0.01 hold=0.3 decay=0.1");
        var samples = recipe.Render().Samples;
        samples = fault switch
        {
            "is silent" => new short[samples.Length],
            "peaks at" => Changed((s, i) => i == 9000 ? 32767 : s),
            "loudness" => Changed((s, _) => s / 3),
            "off centre" => Changed((s, i) => s + (int)(400 * MathF.Min(1, MathF.Min(i, samples.Length - i) / 2000f))),
            "late" => [.. new short[2000], .. samples],
            _ => samples[..9030],
        };
        Assert.Contains(SoundCheck.FindFaults(recipe, new AudioClip("a", 1, samples)), found => found.Contains(fault));

        short[] Changed(Func<short, int, int> change) => [.. samples.Select((sample, i) => (short)change(sample, i))];
    }

    private static float PitchAt(AudioClip clip, float seconds)
    {
        var samples = clip.Channel(0).AsSpan((int)(seconds * AudioClip.Rate), AudioClip.Rate / 5);
        int first = 0, last = 0, count = -1;
        for (var i = 1; i < samples.Length; i++)
        {
            if (samples[i - 1] < 0 && samples[i] >= 0)
            {
                first = count++ < 0 ? i : first;
                last = i;
            }
        }

        return count * (float)AudioClip.Rate / (last - first);
    }

    private Recipe Read(string name, string text)
    {
        File.WriteAllText(Path.Combine(_folder, "band.instruments"), Band);
        File.WriteAllText(Path.Combine(_folder, name), text);
        return Recipe.ReadFile(Path.Combine(_folder, name))[0];
    }
}
