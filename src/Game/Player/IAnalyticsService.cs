namespace Pimm.Game.Player;

/// <summary>A service that takes reports of usage.</summary>
public interface IAnalyticsService
{
    void Report(string eventId, IReadOnlyList<(string Name, string Value)> values);

    /// <summary>Takes a property of the player.</summary>
    void Describe(string property, string value);
}

/// <summary>Nothing leaves this computer: reports are lines of the log.</summary>
internal sealed class AnalyticsLog : IAnalyticsService
{
    public void Report(string eventId, IReadOnlyList<(string Name, string Value)> values) =>
        Log.Info($"Event {eventId} {string.Join(", ", values.Select(value => $"{value.Name}={value.Value}"))}".TrimEnd());

    public void Describe(string property, string value) => Log.Info($"Player's {property}: {value}");
}
