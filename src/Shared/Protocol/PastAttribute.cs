namespace Pimm.Shared.Protocol;

/// <summary>Marks when something happened last, in seconds since 1970. Whoever keeps the record sees to it that this never lies in the future.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class PastAttribute : Attribute;
