using Pimm.Core;

namespace Pimm.Game.Effects;

/// <summary>Lets parts of skills happen later. Nothing here is made anew for a shot, since a battle has many of them.</summary>
internal sealed class SkillStage : ZqSingleton<SkillStage>
{
    private readonly List<Planned> _planned = [];
    private readonly List<Planned> _due = [];
    private readonly Stack<ActionRun> _idleRuns = [];
    private readonly Stack<SkillPlayback> _idlePlaybacks = [];

    /// <summary>Carries what flies. Not the tank does, as what it has fired flies on when it has gone.</summary>
    public static T Flights<T>()
        where T : FlightScript => GetInstance().Object.Get<T>()!;

    public ActionRun TakeRun() => _idleRuns.TryPop(out var run) ? run : new ActionRun();

    public void GiveBack(ActionRun run) => _idleRuns.Push(run);

    public SkillPlayback TakePlayback() => _idlePlaybacks.TryPop(out var playback) ? playback : new SkillPlayback();

    public void GiveBack(SkillPlayback playback) => _idlePlaybacks.Push(playback);

    public void Plan(float seconds, ActionRun run, RunStep step, int number)
    {
        run.Hold();
        _planned.Add(new Planned(Clock.Now + seconds, Clock.Frame, run, step, number));
    }

    /// <summary>They come first in each frame, so that what lands has arrived.</summary>
    protected override void Created()
    {
        Object.Add<SkillCurveEffect>();
        Object.Add<SkillMissileEffect>();
    }

    protected override void EachFrame()
    {
        // Steps plan others, which come in a later frame.
        var left = 0;
        for (var i = 0; i < _planned.Count; i++)
        {
            var planned = _planned[i];
            if (planned.Frame < Clock.Frame && planned.Time <= Clock.Now + Clock.FrameTime / 2)
            {
                _due.Add(planned);
            }
            else
            {
                _planned[left++] = planned;
            }
        }

        _planned.RemoveRange(left, _planned.Count - left);
        for (var i = 0; i < _due.Count; i++)
        {
            var (run, step, number) = (_due[i].Run, _due[i].Step, _due[i].Number);
            try
            {
                step(run, number);
            }
            catch (Exception exception)
            {
                Log.Error($"A part of skill {run.Data.mSKillID} failed", exception);
            }

            run.Let();
        }

        _due.Clear();
    }

    private readonly record struct Planned(double Time, long Frame, ActionRun Run, RunStep Step, int Number);
}
