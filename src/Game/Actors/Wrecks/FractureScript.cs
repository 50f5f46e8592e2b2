namespace Pimm.Game.Actors;

/// <summary>An effect of which a part breaks up as soon as it has its place.</summary>
public sealed class FractureScript : Component
{
    private const float Force = 140;

    public SceneObject? mPieces;

    /// <summary>Whoever places an effect of the map calls this by its name.</summary>
    public void Explosion()
    {
        if (mPieces.Exists())
        {
            var fracture = mPieces.Ensure<TankFractureScript>();
            fracture.Shade = Color.White;
            fracture.PlayFracturedEffect(Vector3.Zero, Force);
        }
    }
}
