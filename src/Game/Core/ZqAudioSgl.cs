namespace Pimm.Game.Core;

/// <summary>Plays the sounds of the game, unless the player has muted them.</summary>
public sealed class ZqAudioSgl : ZqSingleton<ZqAudioSgl>
{
    /// <summary>Plays a sound once, the same everywhere in the scene.</summary>
    public void PlayUISoundEffect(string str)
    {
        if (str.Length > 0 && Preferences.GetInt("BattleMute") == 0)
        {
            Sounds.Play(Assets.Get<AudioClip>(str));
        }
    }
}
