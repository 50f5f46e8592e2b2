namespace Pimm.Engine;

/// <summary>How far a bone is from where the template has put it.</summary>
internal readonly record struct BonePose(Vector3 Move, Vector3 Turn, Vector3 Scale, bool IsHidden)
{
    public static readonly BonePose Rest = new(Vector3.Zero, Vector3.Zero, Vector3.One, false);

    /// <summary>Both movements at once.</summary>
    public BonePose And(in BonePose other) => new(Move + other.Move, Turn + other.Turn, Scale * other.Scale, IsHidden || other.IsHidden);

    public static BonePose Between(in BonePose from, in BonePose to, float part) => new(
        Vector3.Lerp(from.Move, to.Move, part),
        Vector3.Lerp(from.Turn, to.Turn, part),
        Vector3.Lerp(from.Scale, to.Scale, part),
        to.IsHidden);
}
