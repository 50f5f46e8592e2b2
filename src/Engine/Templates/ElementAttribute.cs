namespace Pimm.Engine;

/// <summary>
/// A component that templates write as an object of its own, such as a label or a mesh. All other components are
/// written inside the object that carries them.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ElementAttribute : Attribute;
