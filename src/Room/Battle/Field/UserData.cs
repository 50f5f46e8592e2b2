namespace Pimm.Room.Battle.Field;

/// <summary>Leads from a body that a query has found back to its entity.</summary>
public sealed class UserData : Component
{
    public object? m_data;
}
