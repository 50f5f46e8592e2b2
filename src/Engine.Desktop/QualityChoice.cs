namespace Pimm.Engine.Desktop;

/// <summary>
/// Finds the best setting that this computer draws fast enough. The first pictures decide; later ones can still lower it
/// when a heavier scene comes.
/// </summary>
/// <param name="wanted">Null to choose by measuring.</param>
/// <param name="first">What is measured first.</param>
internal sealed class QualityChoice(Quality? wanted, Quality first)
{
    /// <summary>In milliseconds. What is slower than this can't keep up 30 pictures a second beside the game itself.</summary>
    private const double TooSlow = 25;

    /// <summary>The next better setting costs up to five times as much and should still do for 60 pictures a second.</summary>
    private const double FastEnoughForMore = 2.5;

    /// <summary>The first pictures of a setting also build programs and buffers.</summary>
    private const int WarmUp = 3;
    private const int Needed = 9;
    private const int PicturesBetween = 15;

    private readonly List<double> _times = [];
    private int _pictures;
    private bool _wasTooSlow;

    public Quality Current { get; private set; } = wanted ?? first;

    public bool IsGiven => wanted is not null;

    /// <summary>The first pictures of a setting have yet to tell whether it suits.</summary>
    public bool IsSearching => wanted is null && _pictures < WarmUp + Needed;

    /// <summary>Asks for the time of the picture that is drawn now. Waiting for the graphics card costs a little, so not for every one.</summary>
    public bool WantsTime()
    {
        _pictures++;
        return wanted is null && (_pictures <= WarmUp + Needed || _pictures % PicturesBetween == 0);
    }

    public void Add(double milliseconds)
    {
        if (_pictures <= WarmUp)
        {
            return;
        }

        _times.Add(milliseconds);
        if (_times.Count < Needed)
        {
            return;
        }

        // The middle one: other programs disturb single pictures.
        _times.Sort();
        var usual = _times[Needed / 2];
        _times.Clear();
        if (usual > TooSlow && Current > Quality.Low)
        {
            _wasTooSlow = true;
            Change(Current - 1, usual);
        }
        else if (usual < FastEnoughForMore && Current < Quality.High && !_wasTooSlow)
        {
            Change(Current + 1, usual);
        }
    }

    private void Change(Quality next, double milliseconds)
    {
        Log.Info($"Pictures take {milliseconds:0.0} ms: quality {next}");
        Current = next;
        _pictures = 0;
    }
}
