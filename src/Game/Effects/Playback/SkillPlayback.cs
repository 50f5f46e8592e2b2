namespace Pimm.Game.Effects;

/// <summary>Plays the actions of a skill, each when the one before it has finished.</summary>
public sealed class SkillPlayback
{
    private IReadOnlyList<CAction> _actions = [];
    private CActionData _data;
    private int _next;
    private bool _isInside;
    private bool _mayGoOn;
    private bool _isLent;

    /// <summary>Plays a skill of which nobody needs to know how far it is.</summary>
    public static void Start(IReadOnlyList<CAction> actions, in CActionData data)
    {
        var playback = SkillStage.GetInstance().TakePlayback();
        playback._isLent = true;
        playback.Play(actions, data);
    }

    public void Play(IReadOnlyList<CAction> actions, in CActionData data)
    {
        (_actions, _data, _next) = (actions, data, 0);
        GoOn();
    }

    /// <summary>What has begun comes to its end, nothing new begins.</summary>
    public void Stop() => _actions = [];

    /// <summary>An action has finished. It may do so while it is being started.</summary>
    internal void GoOn()
    {
        _mayGoOn = true;
        if (_isInside)
        {
            return;
        }

        _isInside = true;
        while (_mayGoOn && _next < _actions.Count)
        {
            _mayGoOn = false;
            ActionRun.Start(this, _actions[_next++], _data);
        }

        _isInside = false;
        if (_mayGoOn && _isLent)
        {
            (_actions, _data, _isLent) = ([], default, false);
            SkillStage.GetInstanceWithoutCreate()?.GiveBack(this);
        }
    }
}
