namespace Pimm.Engine;

/// <summary>
/// Gives the colliders on an object and below it a space of their own: they are found only there, and questions there find
/// nothing else. The rules of a battle can so ask what lies where while its pictures stand at the same places.
/// </summary>
public sealed class OwnSpace : Component
{
    public PhysicsSpace Space { get; } = new();

    protected internal override void Created() => Object.ParentChanged();

    protected internal override void Destroyed()
    {
        if (Object.Exists())
        {
            Object.ParentChanged();
        }
    }
}
