using Pimm.Engine.Drawing;

namespace Pimm.Game.Effects;

/// <summary>Keeps a line between two points that move.</summary>
public sealed class SkillChainLight2 : Component
{
    private Line? mLineRenderer;

    [NotAValue]
    public SceneObject? mStartTra { get; set; }

    [NotAValue]
    public SceneObject? mEndTra { get; set; }

    public void SetDisplay(SceneObject? start, SceneObject? end) => (mStartTra, mEndTra) = (start, end);

    protected override void Created() => mLineRenderer = Object.GetBelow<Line>();

    protected override void FrameEnd()
    {
        if (mLineRenderer.Exists() && mStartTra.Exists() && mEndTra.Exists())
        {
            LineShape.Stretch(mLineRenderer, mStartTra.Position, mEndTra.Position);
        }
    }

    protected override void SwitchedOff() => (mStartTra, mEndTra) = (null, null);
}
