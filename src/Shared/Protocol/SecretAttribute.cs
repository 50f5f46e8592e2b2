namespace Pimm.Shared.Protocol;

/// <summary>Keeps a record, or a member of one, out of everything that people read: tokens, passwords, codes worth something.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Property)]
public sealed class SecretAttribute : Attribute;
