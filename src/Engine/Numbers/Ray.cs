namespace Pimm.Engine;

/// <param name="Direction">Has length 1.</param>
public readonly record struct Ray(Vector3 Start, Vector3 Direction)
{
    public Vector3 At(float distance) => Start + Direction * distance;
}
