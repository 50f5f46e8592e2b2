using Pimm.Game.Config;

namespace Pimm.Game.Effects;

/// <summary>When a skill takes effect, as far as its looks need to know.</summary>
/// <param name="Value">Seconds until then, or the speed of what flies.</param>
public readonly record struct SkillDrive(DriveKind Kind, float Value)
{
    private static readonly Static<Dictionary<int, SkillDrive>> Known = new(() => []);

    public static SkillDrive Of(int skill)
    {
        if (!Known.Value.TryGetValue(skill, out var drive))
        {
            drive = Read(SkillFactory.GetInstance().GetSkillItem(skill)?.mSkillDrive ?? "");
            Known.Value.Add(skill, drive);
        }

        return drive;
    }

    /// <summary>Cells mix seconds and milliseconds: the delay alone counts in the latter.</summary>
    public static SkillDrive Read(string cell)
    {
        var words = cell.Split('#');
        return words[0] switch
        {
            "延迟执行" => new(DriveKind.Delayed, Number(1) * 0.001f),
            "抛物线" or "直线" => new(DriveKind.Flying, Number(1)),
            "多次抛物线" => new(DriveKind.Flying, Number(3)),
            _ => default,
        };

        float Number(int place) => place < words.Length && Cells.Float(words[place]) is var value && float.IsFinite(value) ? value : 0;
    }
}

public enum DriveKind
{
    AtOnce,
    Delayed,
    Flying,
}
