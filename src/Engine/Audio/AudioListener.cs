namespace Pimm.Engine;

/// <summary>The ear of the game: sources with a place are heard from here. Like a camera it looks along its own +z.</summary>
public sealed class AudioListener : Component
{
    private static readonly Static<List<AudioListener>> Listening = new(() => []);

    /// <summary>The one that hears, if any is switched on.</summary>
    public static AudioListener? Current => Listening.Value.FirstOrDefault();

    /// <summary>Would it hear something that sounds there?</summary>
    public bool Hears(Vector3 place) => Vector3.DistanceSquared(place, Object.Position) < AudioSource.SilentFrom * AudioSource.SilentFrom;

    protected internal override void SwitchedOn() => Listening.Value.Add(this);

    protected internal override void SwitchedOff() => Listening.Value.Remove(this);
}
