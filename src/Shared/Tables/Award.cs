namespace Pimm.Shared.Tables;

/// <summary>An amount of something: the unit of rewards and costs.</summary>
public readonly record struct Award(int Type, int Id, int Count);
