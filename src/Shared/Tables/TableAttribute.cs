namespace Pimm.Shared.Tables;

/// <summary>
/// Names the table of a row class and its key columns. Two columns make one key, the second shifted left by 8 bits.
/// Without a key column every row is kept, keyed by its place in the file.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TableAttribute(string name, params string[] key) : Attribute
{
    public string Name => name;

    public string[] Key => key;
}
