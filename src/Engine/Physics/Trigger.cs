namespace Pimm.Engine;

/// <summary>Tells when a collider of another object enters those of its own object. Tested once a physics step, when all have moved.</summary>
[Order(int.MaxValue)]
public sealed class Trigger : Component
{
    private HashSet<Collider> _inside = [];
    private HashSet<Collider> _before = [];

    /// <summary>The layers that count.</summary>
    public int Mask { get; set; } = Layers.World;

    public Notice<Collider> Entered { get; } = new();

    protected internal override void SwitchedOff() => _inside.Clear();

    protected internal override void EachStep()
    {
        (_inside, _before) = (_before, _inside);
        _inside.Clear();
        foreach (var own in Object.Components)
        {
            if (own is Collider { IsOn: true } collider)
            {
                foreach (var other in Object.Space.Overlap(collider.Solid, Mask))
                {
                    if (other.Object != Object)
                    {
                        _inside.Add(other);
                    }
                }
            }
        }

        foreach (var other in _inside.Where(other => !_before.Contains(other)).ToArray())
        {
            if (other.Exists() && IsOn)
            {
                Entered.Tell(other);
            }
        }
    }
}
