namespace Pimm.Game.Ui;

/// <summary>Follows an item of a list and is the larger, the nearer that is to the centre.</summary>
public sealed class CenterOnScaleScript : Component
{
    public SceneObject? mCenterPosition;
    public SceneObject? mCurPos;
    public float mCenterScale = 1;

    /// <summary>The scale from <see cref="mWidth"/> on.</summary>
    public float mCommonScale = 0.5f;

    /// <summary>In units of the world.</summary>
    public float mWidth = 10;

    protected override void FirstFrame() => Follow();

    protected override void EachFrame() => Follow();

    private void Follow()
    {
        if (mCurPos.Exists())
        {
            Object.Position = mCurPos.Position;
        }

        if (mCenterPosition.Exists())
        {
            var distance = Vector3.Distance(mCenterPosition.Position, Object.Position);
            Object.LocalScale = new Vector3(distance < mWidth ? float.Lerp(mCenterScale, mCommonScale, distance / mWidth) : mCommonScale);
        }
    }
}
