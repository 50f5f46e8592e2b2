using Pimm.Core;
using Pimm.Game.Actors;
using Pimm.Game.Audio;

namespace Pimm.Game.Tests.Core;

public sealed class ZqAudioSglTests : GameTest
{
    private const float Level = 0.25f;

    private readonly AudioClip _clip = new("second", 1, [.. Enumerable.Repeat((short)(Level * 32768), AudioClip.Rate)]);

    [Fact]
    public void Mutes_count_from_the_next_sound_on()
    {
        var audio = ZqAudioSgl.GetInstance();
        Preferences.Set(LocalConstKey.BattleMute, 1);
        audio.PlayVoice(_clip);
        Sounds.Play(_clip);
        Assert.Equal((false, false), (Sounds.IsVoiceSpeaking, audio.isSoundEffectOpen));
        Assert.False(IsHeard());

        Preferences.Set(LocalConstKey.BattleMute, 0);
        audio.PlayVoice(_clip);
        Assert.Equal((true, true), (Sounds.IsVoiceSpeaking, audio.isSoundEffectOpen));
    }

    [Fact]
    public void Many_who_count_at_once_are_as_loud_as_one()
    {
        for (var i = 0; i < 4; i++)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(_clip);
        }

        Assert.Equal(Level, Loudest(), 0.001f);
        Host.Frames(3);
        ZqAudioSgl.GetInstance().PlayUISoundEffect(_clip);
        Assert.InRange(Loudest(), 1.5f * Level, 1);
    }

    [Fact]
    public void A_sound_with_a_place_is_gone_once_it_was_heard()
    {
        var tank = new SceneObject("tank");
        Audio3D.Play3DSoundEffect(_clip, tank);
        Host.Frames(25);
        Assert.Single(tank.Children.ToArray());
        Host.Frames(10);
        Assert.Empty(tank.Children.ToArray());
    }

    [Fact]
    public void Clips_sound_at_their_moments()
    {
        var clips = ClipSet.Read("test.clips", "clip jump\n  1 linear  Body up 1");
        for (var i = 0; i < 2; i++)
        {
            var model = new SceneObject($"model {i}");
            _ = new SceneObject("Body", model);
            var skeleton = model.Add<Skeleton>();
            skeleton.Clips = clips;
            model.Add<ZqAudioAttachedScript>().mAudioAttachList =
            [
                new AttachAudioItem { mAnimatorState = "Base.jump", mKeyEventIndex = 1, mEventTime = 0.8f },
                new AttachAudioItem { mAnimatorState = "jump", mKeyEventIndex = 2, mEventTime = 0.4f, mAudioClip = _clip },
                new AttachAudioItem { mAnimatorState = "fly", mAudioClip = _clip },
            ];
            Host.Frame();
            skeleton.Play("jump");
        }

        Assert.Equal([0.4f, 0.8f], clips.Clips["jump"].Events.Select(moment => moment.Time));
        Host.Frames(10);
        Assert.False(IsHeard());
        Host.Frames(5);
        Assert.True(IsHeard());
    }

    private static bool IsHeard() => Loudest() > 0;

    private static float Loudest()
    {
        var samples = new float[2000];
        Mixer.Fill(samples);
        return samples.Max(MathF.Abs);
    }
}
