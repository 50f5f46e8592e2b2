using Pimm.Room.Framework;

namespace Pimm.Room.Battle.Field;

/// <summary>Leads from a body that a query has found back to its entity.</summary>
public sealed class UserData : Component
{
    public IEntity? m_data;
}
