namespace Pimm.Engine.Tests.Audio;

public sealed class MixerTests : HostTest
{
    [Theory]
    [InlineData(0.5f, 1f)]
    [InlineData(1f, 1f)]
    [InlineData(5.5f, 0.5f)]
    [InlineData(10f, 0f)]
    [InlineData(25f, 0f)]
    public void A_source_with_a_place_fades_with_the_distance(float distance, float expected)
    {
        new SceneObject("ear") { LocalPosition = new Vector3(3, 0, 0) }.Add<AudioListener>();
        var source = new SceneObject("bell") { LocalPosition = new Vector3(3, 0, 9) }.Add<AudioSource>();
        (source.Clip, source.HasPlace) = (Steady(0.5f), true);
        source.Play();
        source.Object.LocalPosition = new Vector3(3, 0, distance);
        Host.Frame();
        Assert.Equal((0.5f * expected, 0.5f * expected), Hear());
    }

    [Fact]
    public void A_source_plays_until_all_its_clips_are_over_or_it_is_hidden()
    {
        var source = new SceneObject("bell").Add<AudioSource>();
        source.Play();
        Assert.False(source.IsPlaying);

        source.Clip = Steady(0.1f, seconds: 0.2f);
        source.Play();
        source.PlayOnce(Steady(0.2f, seconds: 0.5f));
        Host.Frames(8);
        Assert.True(source.IsPlaying);
        Host.Frames(8);
        Assert.False(source.IsPlaying);

        source.Loop = true;
        source.Play();
        source.Pause();
        Assert.False(source.IsPlaying);
        Assert.Equal(0, Hear().Left);
        source.Play();
        Host.Frames(30);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.1f, Hear().Left, 0.001f);

        source.Object.Active = false;
        Assert.False(source.IsPlaying);
        Assert.Equal(0, Hear().Left);
        NoFaults();
    }

    [Fact]
    public void Channels_leave_each_other_alone()
    {
        Sounds.PlayMusic(Steady(0.01f));
        Sounds.PlayLoop(Steady(0.02f));
        Sounds.PlayVoice(Steady(0.04f));
        Sounds.PlayVoice(Steady(0.08f));
        Sounds.Play(Steady(0.16f));
        Sounds.Play(Steady(0.16f));
        Assert.Equal(0.39f, Hear().Left, 0.001f);

        Sounds.PlayVoice(Steady(0.08f), force: true);
        Assert.Equal(0.43f, Hear().Left, 0.001f);
        Sounds.StopLoop();
        Assert.Equal(0.41f, Hear().Left, 0.001f);
        Sounds.StopVoice();
        Sounds.PauseMusic();
        Assert.Equal(0.32f, Hear().Left, 0.001f);
        Sounds.ResumeMusic();
        Assert.Equal(0.33f, Hear().Left, 0.001f);
    }

    [Fact]
    public void A_new_track_takes_over_without_a_jump()
    {
        Sounds.PlayMusic(Steady(0.3f));
        var samples = new float[2 * AudioClip.Rate];
        Mixer.Fill(samples.AsSpan(0, 2000));
        Sounds.PlayMusic(Steady(-0.3f));
        Mixer.Fill(samples.AsSpan(2000));
        Assert.Equal(-0.3f, samples[^1], 0.001f);
        Assert.All(Enumerable.Range(1, samples.Length / 2 - 1), i => Assert.InRange(samples[2 * i] - samples[2 * i - 2], -0.001f, 0.001f));
    }

    [Fact]
    public void Music_makes_room_for_a_fanfare_and_comes_back()
    {
        Sounds.PlayMusic(Steady(0.3f));
        Hear();
        Sounds.PlayFanfare(Steady(0.1f, seconds: 1.5f));
        Assert.Equal(0.1f, Hear().Left, 0.001f);
        Hear();
        Assert.Equal(0.3f, Hear().Left, 0.001f);

        Sounds.PlayFanfare(Steady(0.1f));
        Hear();
        Sounds.PlayMusic(Steady(0.2f));
        Assert.Equal(0.2f, Hear().Left, 0.001f);
    }

    [Fact]
    public void A_device_that_has_slept_does_not_play_what_it_has_missed()
    {
        Mixer.IsHeard = true;
        try
        {
            Hear();
            Sounds.Play(Steady(0.1f, seconds: 0.1f));
            Host.Frames(10);
            Assert.Equal(0.1f, First(), 0.001f);

            Host.Frames(Clock.FramesPerSecond);
            Sounds.Play(Steady(0.1f, seconds: 0.1f));
            Host.Frames(10);
            Assert.Equal(0, First());
        }
        finally
        {
            Mixer.IsHeard = false;
        }
    }

    [Fact]
    public void Packed_music_sounds_the_same_and_goes_round_without_a_seam()
    {
        // Whole waves, 131 on the left and 98 on the right: whoever hears the end knows the beginning.
        const int Length = 14291;
        var wave = Enumerable.Range(0, 2 * Length).Select(i => (short)(12000 * Math.Sin(i / 2 * 2 * Math.PI * (i % 2 == 0 ? 131 : 98) / Length))).ToArray();
        var data = new AudioClip("round", 2, wave).ToPackedMusic(isLoop: true);
        Assert.InRange(data.Length, 1, wave.Length);
        var clip = AudioClip.Read("round", data);
        Assert.Equal((2, Length), (clip.Channels, clip.Length));
        Assert.All(clip.Samples.Zip(wave), pair => Assert.InRange(pair.First - pair.Second, -600, 600));
        Sounds.PlayMusic(clip);
        Assert.NotEqual((0, 0), Hear());
        Assert.Throws<InvalidDataException>(() => AudioClip.Read("round", data.AsMemory(0, data.Length - 1)));
        Assert.Throws<InvalidDataException>(() => AudioClip.Read("round", data.AsMemory(0, data.Length / 2)));
    }

    private static float First()
    {
        var samples = new float[2];
        Mixer.Fill(samples);
        return samples[0];
    }

    /// <summary>What both ears hear after a second, when all fades are over.</summary>
    private static (float Left, float Right) Hear()
    {
        var samples = new float[2 * AudioClip.Rate];
        Mixer.Fill(samples);
        return (samples[^2], samples[^1]);
    }

    private static AudioClip Steady(float level, float seconds = 30)
    {
        var samples = new short[(int)(seconds * AudioClip.Rate)];
        Array.Fill(samples, (short)MathF.Round(level * 32768));
        return new AudioClip("steady", 1, samples);
    }
}
