using Pimm.Core;

namespace Pimm.Game.Audio;

/// <summary>
/// Keeps a battle of many tanks pleasant to hear: a sound isn't played again while it has just begun, and in a moment in
/// which much happens, not everything is heard. Where line-ups fight the whole field is heard alike, in all other battles each
/// sound comes from its place.
/// </summary>
public static class BattleSounds
{
    private const double Apart = 0.1;
    private const double Moment = 0.3;
    private const int InAMoment = 5;

    /// <summary>No sound of a battle takes longer.</summary>
    private const float Longest = 5;

    private static readonly Static<State> Heard = new(() => new State());

    /// <param name="place">From where it comes; without one it is the same everywhere.</param>
    /// <param name="matters">Is heard however much happens: a big skill, a tank that bursts.</param>
    public static void Play(string name, SceneObject? place = null, bool matters = false)
    {
        Vector3? from = place.Exists() && CurrentGame.Now.Kind is not { BringsLineUp: true } ? place.Position : null;
        if (from is { } far && AudioListener.Current.IfExists()?.Hears(far) == false)
        {
            return;
        }

        if (Heard.Value.Takes(name, Clock.RealNow, matters))
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(name, from is { } near ? Spot(near) : null);
        }
    }

    /// <summary>What makes a sound may go back to its pool at once, and would take the sound along.</summary>
    private static SceneObject Spot(Vector3 place)
    {
        var spot = new SceneObject("Sound") { Position = place };
        spot.DestroyAfter(Longest);
        return spot;
    }

    private sealed class State
    {
        private readonly Dictionary<string, double> _begun = [];
        private readonly Queue<double> _latest = [];

        public bool Takes(string name, double now, bool matters)
        {
            while (_latest.TryPeek(out var oldest) && now - oldest > Moment)
            {
                _latest.Dequeue();
            }

            if ((!matters && _latest.Count >= InAMoment) || (_begun.TryGetValue(name, out var begun) && now - begun < Apart))
            {
                return false;
            }

            _latest.Enqueue(now);
            _begun[name] = now;
            return true;
        }
    }
}
