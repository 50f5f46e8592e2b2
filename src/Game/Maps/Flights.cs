namespace Pimm.Game.Maps;

/// <summary>The tiles on which blocks in flight will land. Others keep off them until then.</summary>
public sealed class Flights
{
    /// <summary>Times are sums of thirtieths, and whoever lands now has landed.</summary>
    private const double Rounding = 1e-3;

    private readonly Dictionary<SceneObject, (UneditableZone Zone, double End)> _flights = [];

    /// <summary>Promises a block its tiles for some seconds, in place of those of an earlier flight.</summary>
    public void Add(SceneObject block, UneditableZone zone, float seconds) => _flights[block] = (zone, Clock.Now + seconds - Rounding);

    public void Remove(SceneObject block) => _flights.Remove(block);

    public void Clear() => _flights.Clear();

    /// <summary>Is the block on its way?</summary>
    public bool Has(SceneObject block) => _flights.TryGetValue(block, out var flight) && IsOn(block, flight.End);

    /// <summary>Will a block land on some of these tiles?</summary>
    public bool Intersect(UneditableZone zone, SceneObject? but = null) => ZonesBut(but).Any(taken => taken.Intersect(zone));

    /// <summary>The tiles that are promised to others than one.</summary>
    public IEnumerable<UneditableZone> ZonesBut(SceneObject? block) =>
        _flights.Where(flight => flight.Key != block && IsOn(flight.Key, flight.Value.End)).Select(flight => flight.Value.Zone);

    private static bool IsOn(SceneObject block, double end) => Clock.Now < end && block.Exists();
}
