namespace Pimm.Game.Effects;

/// <summary>
/// A step in what a skill shows. Its values come from the action file of the skill and never change; whatever a run needs
/// to remember stands in its <see cref="ActionRun"/>.
/// </summary>
public abstract class CAction
{
    /// <summary>Begins. A run that plans nothing has finished.</summary>
    public abstract void DoAction(ActionRun run);

    public abstract enActionType GetActionType();

    public virtual string? GetActionDes() => null;

    /// <summary>The number in a text, or another one where there is none.</summary>
    protected static float Number(string? text, float otherwise = 0) => Cells.Float(text, otherwise);

    protected static int Whole(string? text, int otherwise) => string.IsNullOrEmpty(text) ? otherwise : (int)Number(text, otherwise);
}

public enum enActionType
{
    enActionType_Default = 0,
    enActionType_PlayEffect = 1,
    enActionType_WaitTime = 2,
    enActionType_PlayCurve = 3,
    enActionType_PlayEffectRotation = 4,
    enActionType_PlaneBombing = 5,
    enActionType_CurveMove = 6,
}
