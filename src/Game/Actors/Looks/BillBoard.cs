namespace Pimm.Game.Actors;

/// <summary>Stands upright and shows its back to a camera.</summary>
public sealed class BillBoard : Component
{
    public SceneObject? mTargetCam;

    protected override void EachFrame()
    {
        if (mTargetCam.Exists() && Object.Position - mTargetCam.Position is var way && (way with { Y = 0 }) != Vector3.Zero)
        {
            Object.Rotation = Numbers.Turn(Vector3.UnitZ, Numbers.Normalize(way with { Y = 0 }));
        }
    }
}
