namespace Pimm.Game.Startup;

/// <summary>A service that has adverts to show.</summary>
public interface IAdNetwork
{
    /// <summary>Told on the main thread, and never from inside one of the calls below.</summary>
    Notice<(AdEvent Event, AdManager.AdType Type)> Happened { get; }

    void Load(AdManager.AdType type);

    bool IsLoaded(AdManager.AdType type);

    void Show(AdManager.AdType type);
}

public enum AdEvent
{
    Loaded,
    LoadFailed,
    Opened,

    /// <summary>To the end: the player has earned the reward.</summary>
    Watched,

    Clicked,
    Closed,
}

/// <summary>Computers have no adverts: none is ever ready.</summary>
internal sealed class NoAds : IAdNetwork
{
    public Notice<(AdEvent Event, AdManager.AdType Type)> Happened { get; } = new();

    public void Load(AdManager.AdType type)
    {
    }

    public bool IsLoaded(AdManager.AdType type) => false;

    public void Show(AdManager.AdType type)
    {
    }
}
