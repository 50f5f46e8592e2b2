namespace Pimm.Game.Ui;

/// <summary>Hangs effects on the bones of a hero or a creature.</summary>
[Needs(typeof(Skeleton))]
public sealed class SkeletonEffectBindHelper : Component
{
    /// <param name="keepRotation">Turns with the bone; otherwise it stays upright.</param>
    public void BindToSlot(string boneName, SceneObject? effectObj, bool keepRotation)
    {
        if (!effectObj.Exists())
        {
            return;
        }

        if (Object.Get<Skeleton>()!.Follow(boneName, turns: keepRotation) is not { } follower)
        {
            Log.Error($"There is no bone {boneName} in {Object.Path}");
            return;
        }

        effectObj.SetParent(follower, keepWorld: false);
        (effectObj.LocalPosition, effectObj.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }
}
