using Pimm.Engine.Drawing;

namespace Pimm.Engine;

/// <summary>
/// Moves objects by clips. The objects below it are its bones, and the template has put them into their set-up pose.
/// Clips play on tracks: a higher one wins where both move a bone, and frees it when it ends.
/// </summary>
public sealed class Skeleton : Component
{
    /// <summary>Seconds in which one clip gives way to the next.</summary>
    private const float MixTime = 0.1f;

    private readonly List<ClipTrack> _tracks = [];
    private readonly List<(SceneObject Follower, SceneObject Bone, bool Turns)> _followers = [];
    private SkeletonBones? _bones;
    private string _clip = "";
    private float _mix;
    private bool _stands = true;

    /// <summary>The clips of all models of its kind.</summary>
    public ClipSet? Clips { get; set; }

    /// <summary>The clip of the first track. Setting it plays that clip in a loop.</summary>
    public string Clip
    {
        get => Current()?.Clip.Name ?? _clip;
        set
        {
            _clip = value;
            if (IsOn)
            {
                Play(value, loop: true);
            }
        }
    }

    /// <summary>The bones are below this object. Left out, below the skeleton's own.</summary>
    public SceneObject? Body { get; set; }

    public float Speed { get; set; } = 1;

    /// <summary>Moves on in a skill pause: who casts.</summary>
    public bool IgnoresTimeScale { get; set; }

    /// <summary>-1 shows the model mirrored.</summary>
    [NotAValue]
    public int ScaleX
    {
        get => Object.LocalScale.X < 0 ? -1 : 1;
        set => Object.LocalScale = Object.LocalScale with { X = MathF.CopySign(Object.LocalScale.X, value) };
    }

    /// <summary>That of all its parts.</summary>
    [NotAValue]
    public int SortingOrder
    {
        get => (Body ?? Object).GetBelow<Renderer>(hidden: true)?.SortingOrder ?? 0;
        set => (Body ?? Object).GetAllBelow<Renderer>(hidden: true).ForEach(part => part.SortingOrder = value);
    }

    /// <summary>Told when a clip has come to its end. A loop tells it in every round.</summary>
    public Notice<ClipRun> Completed { get; } = new();

    /// <summary>Told when a clip reaches one of its events.</summary>
    public Notice<ClipCue> Reached { get; } = new();

    /// <summary>What plays on a track, or has come to its end there.</summary>
    public ClipRun? Current(int track = 0) => track < _tracks.Count ? _tracks[track].Run : null;

    /// <summary>Plays a clip from its start, in place of what the track played and had waiting. An unknown one does nothing.</summary>
    public void Play(string clip, bool loop = false, int track = 0)
    {
        if (Clips?.Clips.TryGetValue(clip, out var found) != true || found is null)
        {
            return;
        }

        while (_tracks.Count <= track)
        {
            _tracks.Add(new ClipTrack());
        }

        _tracks[track].Waiting.Clear();
        Begin(_tracks[track], new ClipRun(found, loop, track));
    }

    /// <summary>Plays a clip when the one before has come to its end; at once if there is none.</summary>
    public void Queue(string clip, bool loop = false, int track = 0)
    {
        if (Current(track) is not { } current || (current.IsOver && _tracks[track].Waiting.Count == 0))
        {
            Play(clip, loop, track);
        }
        else if (Clips?.Clips.TryGetValue(clip, out var found) == true)
        {
            _tracks[track].Waiting.Enqueue(new ClipRun(found, loop, track));
        }
    }

    /// <summary>Ends all clips. The model stays as it is.</summary>
    public void ClearTracks()
    {
        _tracks.Clear();
        _stands = true;
    }

    /// <summary>Lets go of the pose in which a clip has left the model.</summary>
    public void ToSetUpPose()
    {
        _stands = false;
        Mix();
    }

    /// <summary>An object that follows a bone, with or without its turns: effects hang there. Null when there is no such bone.</summary>
    public SceneObject? Follow(string bone, bool turns = true)
    {
        if (_followers.Find(known => known.Follower.Exists() && known.Bone.Name == bone && known.Turns == turns).Follower is { } follower)
        {
            return follower;
        }

        if (Bones.Find(bone) is not { } followed)
        {
            return null;
        }

        follower = new SceneObject(bone, Object);
        _followers.Add((follower, followed, turns));
        FollowBones();
        return follower;
    }

    protected internal override void SwitchedOn()
    {
        if (_tracks.Count == 0 && _clip.Length > 0)
        {
            Play(_clip, loop: true);
            if (Current() is { } idle)
            {
                // Neighbours shouldn't breathe in step.
                idle.Time = idle.Clip.Length * (Serial * 0.618034f % 1);
            }
        }
    }

    internal override void Animate()
    {
        if (!_stands)
        {
            Move((IgnoresTimeScale ? Clock.RealFrameTime : Clock.FrameTime) * Speed);
        }

        FollowBones();
    }

    private SkeletonBones Bones => _bones ??= new SkeletonBones(Body.Exists() ? Body : Object);

    private void Begin(ClipTrack track, ClipRun run)
    {
        (track.Run, track.BegunInFrame, _stands) = (run, Clock.Frame, false);
        Mix();
    }

    /// <summary>From now on the present pose gives way to what the clips say.</summary>
    private void Mix()
    {
        _mix = Bones.KeepPose() ? MixTime : 0;
    }

    private void Move(float time)
    {
        for (var i = 0; i < _tracks.Count; i++)
        {
            var track = _tracks[i];
            GoOn(track, track.BegunInFrame == Clock.Frame ? 0 : time);
        }

        _mix = Math.Max(_mix - Clock.RealFrameTime, 0);
        Bones.Rest();
        foreach (var track in _tracks)
        {
            if (track.Run is { } run)
            {
                Bones.Take(run, Clips!);
            }
        }

        Bones.Show(1 - _mix / MixTime);
        _stands = _mix == 0 && _tracks.TrueForAll(static track => track.Run?.IsOver != false);
    }

    private void GoOn(ClipTrack track, float time)
    {
        if (track.Run is not { IsOver: false } run)
        {
            return;
        }

        run.Time += time;
        while (TellEvents(track, run) && run.InRound >= run.Clip.Length - (float)Scheduler.Rounding)
        {
            var left = run.InRound - run.Clip.Length;
            run.IsOver = !run.Loops || run.Clip.Length == 0;
            run.Rounds++;
            run.ToldUntil = -1;
            Completed.Tell(run);
            if (track.Run != run)
            {
                return;
            }

            if (track.Waiting.TryDequeue(out var next))
            {
                Begin(track, next);
                (run, run.Time) = (next, left);
            }
            else if (run.IsOver)
            {
                if (run.Track > 0)
                {
                    track.Run = null;
                    Mix();
                }

                return;
            }
        }
    }

    /// <summary>False when a handler has begun another clip.</summary>
    private bool TellEvents(ClipTrack track, ClipRun run)
    {
        var (from, until) = (run.ToldUntil, run.InRound + (float)Scheduler.Rounding);
        run.ToldUntil = until;
        for (var i = 0; i < run.Clip.Events.Count && track.Run == run; i++)
        {
            if (run.Clip.Events[i] is var reached && reached.Time > from && reached.Time <= until)
            {
                Reached.Tell(new ClipCue(run, reached));
            }
        }

        return track.Run == run;
    }

    private void FollowBones()
    {
        foreach (var (follower, bone, turns) in _followers)
        {
            if (follower.Exists())
            {
                follower.Position = bone.Position;
                follower.Rotation = turns ? bone.Rotation : Quaternion.Identity;
            }
        }
    }

    private sealed class ClipTrack
    {
        public readonly Queue<ClipRun> Waiting = new();
        public ClipRun? Run;
        public long BegunInFrame;
    }
}
