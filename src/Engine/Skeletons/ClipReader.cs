/*
 * Turns the text of a clip file into a ClipSet, line by line. ReadLine sorts the lines; phases go
 * through ReadPhase and ReadPose into one BoneRow per bone, EndRow packs these into a ClipRow, and
 * EndClip packs the rows into a clip. Name, time, bones, rows and events belong to the clip that
 * is open, so the order of lines counts. A line that can't be read throws with file name and line
 * number, and no set comes out.
 */
using System.Collections.Frozen;
using System.Globalization;

namespace Pimm.Engine;

/// <summary>
/// Reads files of clips. A clip is a list of phases, each with its length and the poses that it leads to:
/// <code>
/// clip attack
///   windup 0.15  Barrel back 0.1, Body pitch 3
///   action 0.05  Barrel back 0.4
///   settle 0.5
/// </code>
/// docs/motion.md has the whole language.
/// </summary>
internal sealed class ClipReader(string fileName)
{
    /// <summary>
    /// The easing that a phase has unless its line names another after the seconds.
    /// </summary>
    private static readonly FrozenDictionary<string, Easing> Phases = new Dictionary<string, Easing>
    {
        ["windup"] = Easing.InOut,
        ["action"] = Easing.In,
        ["settle"] = Easing.Spring,
        ["hold"] = Easing.Linear,
    }.ToFrozenDictionary();

    private readonly Dictionary<string, SkeletonClip> _clips = [];
    private readonly List<(string Bones, float Seconds)> _lags = [];
    private readonly List<ClipRow> _rows = [];
    private readonly List<ClipEvent> _events = [];
    private readonly Dictionary<string, BoneRow> _bones = [];
    /// <summary>
    /// Null while no clip is open.
    /// </summary>
    private string? _name;
    private bool _loops;
    /// <summary>
    /// Where the last phase of the current row ended, in seconds; the next one begins there.
    /// </summary>
    private float _time;
    private int _line;

    public ClipSet Read(string text)
    {
        foreach (var line in text.Split('\n'))
        {
            // Counts empty lines and comments too, so that faults name the line an editor shows.
            _line++;
            // Commas become words of their own: "0.1,Body" gives "0.1", "," and "Body". Splitting
            // at all white space also removes the "\r" of Windows line ends.
            var words = line.Split('#')[0].Replace(",", " , ", StringComparison.Ordinal)
                .Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length > 0)
            {
                ReadLine(words);
            }
        }

        // No further "clip" line closes the last clip.
        EndClip();
        return new ClipSet(Path.GetFileNameWithoutExtension(fileName), _clips, _lags);
    }

    private void ReadLine(string[] words)
    {
        // The order matters: "lag" and "clip" may stand before the first clip, all below the check
        // of _name may not.
        switch (words)
        {
            case ["lag", var bones, var seconds]:
                _lags.Add((bones, Number(seconds)));
                break;
            case ["clip", var name]:
                BeginClip(name, loops: false);
                break;
            case ["clip", var name, "loop"]:
                BeginClip(name, loops: true);
                break;
            case var _ when _name is null:
                throw Fault($"\"{words[0]}\" stands before the first clip");
            case ["meanwhile"]:
                EndRow();
                break;
            case ["event", var name]:
                // An event happens at the end of the phase above it: after "windup 0.15" at the
                // start of a row, at 0.15.
                _events.Add(new ClipEvent(_time, name));
                break;
            case ["event", var name, var value]:
                _events.Add(new ClipEvent(_time, name, Number(value)));
                break;
            default:
                ReadPhase(words);
                break;
        }
    }

    private void ReadPhase(string[] words)
    {
        // The phase word can be left out; the line then begins with its seconds and eases InOut.
        var easing = Easing.InOut;
        var phase = words[0];
        if (Phases.TryGetValue(phase, out var own))
        {
            (easing, words) = (own, words[1..]);
        }

        if (words.Length == 0)
        {
            throw Fault($"{phase} needs its seconds");
        }

        // In the example above, windup lasts from 0 to 0.15, action to 0.2 and settle to 0.7.
        var end = _time + Number(words[0]);
        words = words[1..];
        // Only a word with a small first letter can be an easing, so bones with a capital one
        // aren't mistaken for it. Numbers, which TryParse would take, are kept out as well.
        if (words.Length > 0 && char.IsLower(words[0][0]) && Enum.TryParse(words[0], ignoreCase: true, out Easing said))
        {
            (easing, words) = (said, words[1..]);
        }

        // What settles comes to rest, all others stay where nothing is said.
        if (words is ["rest"] || (words.Length == 0 && phase == "settle"))
        {
            // Reaches the bones named so far in this row; the others have no keys to lead back.
            foreach (var bone in _bones.Values)
            {
                bone.Add(_time, end, BonePose.Rest, easing);
            }
        }
        else
        {
            // Each part between commas is one bone. Without any part, as in "hold 0.2", only the
            // time moves on.
            while (words.Length > 0)
            {
                var comma = Array.IndexOf(words, ",");
                ReadPose(comma < 0 ? words : words[..comma], end, easing);
                words = comma < 0 ? [] : words[(comma + 1)..];
            }
        }

        _time = end;
    }

    private void ReadPose(string[] words, float end, Easing easing)
    {
        if (words.Length == 0)
        {
            throw Fault("A bone is missing");
        }

        var bone = words[0];
        // Poses count from rest, not from the phase before: "back 0.1" and then "back 0.4" ends at
        // 0.4, not 0.5.
        var pose = BonePose.Rest;
        for (var i = 1; i < words.Length; i++)
        {
            if (words[i] == "hide")
            {
                pose = pose with { IsHidden = true };
            }
            else if (words[i] != "rest")
            {
                var word = words[i];
                // Steps on to the number, and the loop then steps past it. Movements in one pose
                // add up: "up 1 up 2" moves by 3.
                pose = Change(pose, word, ++i < words.Length ? Number(words[i]) : throw Fault($"{word} needs a number"));
            }
        }

        if (!_bones.TryGetValue(bone, out var row))
        {
            row = new BoneRow();
            _bones.Add(bone, row);
        }

        row.Add(_time, end, pose, easing);
    }

    /// <summary>
    /// X points forward, Y up and Z left; opposite words subtract. Moves and turns are added,
    /// scales multiplied: "grow 2 tall 1.5" gives 2, 3, 2.
    /// </summary>
    private BonePose Change(BonePose pose, string word, float number) => word switch
    {
        "forward" => pose with { Move = pose.Move + Vector3.UnitX * number },
        "back" => pose with { Move = pose.Move - Vector3.UnitX * number },
        "up" => pose with { Move = pose.Move + Vector3.UnitY * number },
        "down" => pose with { Move = pose.Move - Vector3.UnitY * number },
        "left" => pose with { Move = pose.Move + Vector3.UnitZ * number },
        "right" => pose with { Move = pose.Move - Vector3.UnitZ * number },
        "pitch" => pose with { Turn = pose.Turn + Vector3.UnitZ * number },
        "yaw" => pose with { Turn = pose.Turn + Vector3.UnitY * number },
        "roll" => pose with { Turn = pose.Turn - Vector3.UnitX * number },
        "grow" => pose with { Scale = pose.Scale * number },
        "long" => pose with { Scale = pose.Scale * new Vector3(number, 1, 1) },
        "tall" => pose with { Scale = pose.Scale * new Vector3(1, number, 1) },
        "wide" => pose with { Scale = pose.Scale * new Vector3(1, 1, number) },
        "squash" => Squash(pose, 1 - number),
        "stretch" => Squash(pose, 1 + number),
        _ => throw Fault($"\"{word}\" is no movement"),
    };

    /// <summary>Keeps the volume: what gets flatter gets wider.</summary>
    private static BonePose Squash(BonePose pose, float height)
    {
        // "squash 0.75" leaves a height of 0.25 and a width of 2, and 2 * 0.25 * 2 is 1 again. The
        // lower bound avoids dividing by zero and roots of negative numbers; it limits the width
        // to 10.
        var width = 1 / MathF.Sqrt(Math.Max(height, 0.01f));
        return pose with { Scale = pose.Scale * new Vector3(width, height, width) };
    }

    private void BeginClip(string name, bool loops)
    {
        // Must come first: it still needs the name and loop of the clip before, and adds that clip
        // to those the check below looks through.
        EndClip();
        (_name, _loops) = (name, loops);
        if (_clips.ContainsKey(name))
        {
            throw Fault($"There are two clips {name}");
        }
    }

    private void EndRow()
    {
        // The time is now the length of the row. The next row starts at 0 with no bones, so it
        // plays beside this one.
        _rows.Add(new ClipRow(_time, [.. _bones.Select(bone => bone.Value.Build(bone.Key, _loops))]));
        _bones.Clear();
        _time = 0;
    }

    private void EndClip()
    {
        if (_name is null)
        {
            return;
        }

        // The last row has no "meanwhile" after it.
        EndRow();
        _clips.Add(_name, new SkeletonClip(_name, _loops, [.. _rows], _events));
        _rows.Clear();
        _events.Clear();
        _name = null;
    }

    /// <summary>
    /// The decimal sign is a point, whatever the language of the machine.
    /// </summary>
    private float Number(string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : throw Fault($"\"{word}\" is no number");

    private InvalidDataException Fault(string what) => new($"{fileName}:{_line}: {what}");

    /// <summary>The poses of one bone, one after the other. Null is the pose in which the clip begins.</summary>
    private sealed class BoneRow
    {
        private readonly List<Key<BonePose?>> _poses = [new Key<BonePose?>(0, null)];

        /// <summary>
        /// A bone that reached its pose at 0.15 and is named again from 0.2 gets a key with the old
        /// pose at 0.2. Otherwise its next movement would already begin at 0.15.
        /// </summary>
        public void Add(float begin, float end, BonePose pose, Easing easing)
        {
            // Between the phases that name it, a bone stays as it is.
            if (_poses[^1].Time < begin)
            {
                _poses.Add(new Key<BonePose?>(begin, _poses[^1].Value, Easing.Linear));
            }

            _poses.Add(new Key<BonePose?>(end, pose, easing));
        }

        public BoneKeys Build(string bones, bool loops)
        {
            // A loop begins in the pose in which it ends, so its start joins on without a jump;
            // other clips begin at rest.
            var first = loops ? _poses[^1].Value ?? BonePose.Rest : BonePose.Rest;
            return new BoneKeys(
                bones,
                Keys(static pose => pose.Move),
                Keys(static pose => pose.Turn),
                Keys(static pose => pose.Scale),
                Keys(static pose => pose.IsHidden));

            // Each part gets the same times and easings; only here the null poses are filled in,
            // once the last pose is known.
            Keys<T> Keys<T>(Func<BonePose, T> part)
                where T : unmanaged => new([.. _poses.Select(pose => new Key<T>(pose.Time, part(pose.Value ?? first), pose.Easing))]);
        }
    }
}
