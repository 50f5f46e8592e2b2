namespace Pimm.Engine.Drawing;

/// <summary>
/// Where an object stood in the last two frames. The window draws more often than the game runs and shows everything
/// somewhere between them, one frame late, so that motion is smooth at any rate.
/// </summary>
public sealed class DrawnPose
{
    private const long Never = -2;

    private Matrix4x4 _before = Matrix4x4.Identity;
    private Matrix4x4 _now = Matrix4x4.Identity;
    private long _takenInFrame = Never;
    private int _jumps = -1;
    private bool _moves;

    /// <summary>Did the last frame find it elsewhere than the one before?</summary>
    internal bool Moves => _moves;

    /// <summary>It stands elsewhere than a frame ago, whether it glides there or not.</summary>
    internal bool HasChanged { get; private set; }

    /// <summary>The world matrix for a picture, from 0 at the frame before the last to 1 at the last.</summary>
    public Matrix4x4 At(float part) => _moves ? Between(_before, _now, part) : _now;

    /// <summary>At the end of every frame. What has just been shown or placed anew doesn't glide there.</summary>
    internal void Take(SceneObject item)
    {
        var world = item.WorldMatrix;
        var isNew = _takenInFrame < Clock.Frame - 1 || item.Jumps != _jumps;
        HasChanged = world != _now;
        _moves = !isNew && HasChanged;
        (_before, _now, _takenInFrame, _jumps) = (_now, world, Clock.Frame, item.Jumps);
    }

    /// <summary>Blends the axes one by one and gives them back their lengths, or quickly turning things would shrink on the way.</summary>
    private static Matrix4x4 Between(Matrix4x4 a, Matrix4x4 b, float t)
    {
        var (x, y, z) = (Axis(a.X, b.X, t), Axis(a.Y, b.Y, t), Axis(a.Z, b.Z, t));
        var at = Vector3.Lerp(a.Translation, b.Translation, t);
        return new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, at.X, at.Y, at.Z, 1);

        static Vector3 Axis(Vector4 from, Vector4 to, float t)
        {
            var (a, b) = (from.AsVector3(), to.AsVector3());
            var axis = Vector3.Lerp(a, b, t);
            var length = axis.Length();
            return length == 0 ? axis : axis * (float.Lerp(a.Length(), b.Length(), t) / length);
        }
    }
}
