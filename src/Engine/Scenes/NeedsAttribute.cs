namespace Pimm.Engine;

/// <summary>A component that always comes with another one on the same object, which is added if it isn't there.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NeedsAttribute(Type component) : Attribute
{
    public Type Component { get; } = component;
}
