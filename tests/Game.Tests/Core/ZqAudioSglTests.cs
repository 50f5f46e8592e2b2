using Pimm.Engine;
using Pimm.Game.Core;

namespace Pimm.Game.Tests.Core;

public sealed class ZqAudioSglTests : GameTest
{
    private readonly AudioClip _clip = new("second", 1, new short[AudioClip.Rate]);

    [Fact]
    public void Mutes_count_from_the_next_sound_on()
    {
        var audio = ZqAudioSgl.GetInstance();
        Preferences.Set(LocalConstKey.BattleMute, 1);
        audio.PlayVoice(_clip);
        Assert.Equal((false, false), (Sounds.IsVoiceSpeaking, audio.isSoundEffectOpen));

        Preferences.Set(LocalConstKey.BattleMute, 0);
        audio.PlayVoice(_clip);
        Assert.Equal((true, true), (Sounds.IsVoiceSpeaking, audio.isSoundEffectOpen));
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
}
