namespace Pimm.Engine;

/// <summary>The bones of one model: where the template has put them, and where the clips want them.</summary>
internal sealed class SkeletonBones
{
    private readonly List<Bone> _bones = [];
    private readonly Dictionary<SkeletonClip, BoundRow[]> _bound = [];
    private long _clips;

    public SkeletonBones(SceneObject body) => AddBelow(body);

    public SceneObject? Find(string name) => _bones.Find(bone => bone.Object.Name == name)?.Object;

    /// <summary>Notes the present pose, from which the next one begins. False when nothing has been shown yet.</summary>
    public bool KeepPose()
    {
        var any = false;
        foreach (var bone in _bones)
        {
            // Who has turned round once doesn't turn back for the next clip.
            var turn = bone.Shown.Turn / 360;
            bone.Kept = bone.Shown with { Turn = (turn - Vector3.Round(turn)) * 360 };
            any |= bone.IsMoved;
        }

        return any;
    }

    public void Rest()
    {
        foreach (var bone in _bones)
        {
            bone.Wanted = BonePose.Rest;
        }
    }

    /// <summary>Takes over what a clip wants at its present time.</summary>
    public void Take(ClipRun run, ClipSet clips)
    {
        if (!_bound.TryGetValue(run.Clip, out var rows))
        {
            rows = Bind(run.Clip, clips);
            _bound.Add(run.Clip, rows);
        }

        _clips++;
        foreach (var row in rows)
        {
            foreach (var (bone, keys, mirrored, lag) in row.Bones)
            {
                // What lags in the first moments of a loop still does what the round before ended with.
                var time = run.Time - lag;
                time = !run.Loops ? Math.Clamp(time, 0, row.Length)
                    : row.Length > 0 ? (time % row.Length + row.Length) % row.Length : 0;
                // Movements of one clip add up, those of another track are replaced.
                var pose = At(keys, time, mirrored);
                bone.Wanted = bone.TakenFrom == _clips ? bone.Wanted.And(pose) : pose;
                (bone.TakenFrom, bone.IsMoved) = (_clips, true);
            }
        }
    }

    /// <param name="part">0 for the pose that was kept, 1 for the one that the clips want.</param>
    public void Show(float part)
    {
        foreach (var bone in _bones)
        {
            if (bone.IsMoved)
            {
                bone.Show(part < 1 ? BonePose.Between(bone.Kept, bone.Wanted, part) : bone.Wanted);
            }
        }
    }

    private static BonePose At(BoneKeys keys, float time, bool mirrored)
    {
        var (move, turn) = (keys.Move.At(time), keys.Turn.At(time));
        return mirrored
            ? new BonePose(move * new Vector3(1, 1, -1), turn * new Vector3(-1, -1, 1), keys.Scale.At(time), keys.Hidden.At(time))
            : new BonePose(move, turn, keys.Scale.At(time), keys.Hidden.At(time));
    }

    private void AddBelow(SceneObject item)
    {
        foreach (var child in item.Children)
        {
            _bones.Add(new Bone(child));
            AddBelow(child);
        }
    }

    private BoundRow[] Bind(SkeletonClip clip, ClipSet clips) =>
        [.. clip.Rows.Select(row => new BoundRow(row.Length, [.. row.Bones.SelectMany(keys => Bind(keys, clips))]))];

    private List<BoundBone> Bind(BoneKeys keys, ClipSet clips) => _bones.FindAll(bone => keys.Moves(bone.Object.Name)).ConvertAll(bone =>
    {
        var name = bone.Object.Name;
        var lag = clips.Lags.LastOrDefault(lag => BoneKeys.IsCalled(name, lag.Bones)).Seconds;
        return new BoundBone(bone, keys, keys.Bones.EndsWith('*') && name.EndsWith("Right", StringComparison.Ordinal), lag);
    });

    private sealed record BoundRow(float Length, BoundBone[] Bones);

    /// <param name="Mirrored">A pose for several bones spreads to both sides.</param>
    private readonly record struct BoundBone(Bone Bone, BoneKeys Keys, bool Mirrored, float Lag);

    private sealed class Bone(SceneObject item)
    {
        private readonly Vector3 _position = item.LocalPosition;
        private readonly Quaternion _rotation = item.LocalRotation;
        private readonly Vector3 _scale = item.LocalScale;

        public SceneObject Object { get; } = item;

        /// <summary>Some clip moves it. All other objects are left alone: they belong to the game.</summary>
        public bool IsMoved { get; set; }

        public BonePose Wanted { get; set; } = BonePose.Rest;

        /// <summary>Counts the clips that were asked, to tell whether this one has moved the bone already.</summary>
        public long TakenFrom { get; set; }

        public BonePose Shown { get; private set; } = BonePose.Rest;

        public BonePose Kept { get; set; } = BonePose.Rest;

        public void Show(in BonePose pose)
        {
            if (pose == Shown)
            {
                return;
            }

            if (pose.IsHidden != Shown.IsHidden)
            {
                Object.Active = !pose.IsHidden;
            }

            Shown = pose;
            Object.LocalPosition = _position + pose.Move;
            Object.LocalRotation = pose.Turn == Vector3.Zero ? _rotation : Angles3.ToRotation(pose.Turn) * _rotation;
            Object.LocalScale = _scale * pose.Scale;
        }
    }
}
