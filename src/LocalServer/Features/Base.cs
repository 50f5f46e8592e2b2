using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>The maps that players build. The hall opens when the base's map has arrived, even an empty one.</summary>
internal sealed class Base(Services services)
{
    [Answers(GAMECMD.CMD_QUERY_PLAYER_DIY_MAP)]
    public SCMessage? QueryMap(Connection connection, CSMessage request)
    {
        var asked = request.csQueryPlayerDIYMap ?? new();
        var owner = services.Accounts.Find(asked.strQueryUUID) ?? services.AccountOf(connection);
        return new()
        {
            scQueryPlayerDIYMap = new()
            {
                iGameRule = asked.iGameRule,
                strQueryUUID = owner.Id,
                iUnlockBlockValue = owner.Segment.iUnlockblockValue,
                iNowTime = (uint)services.Now,
            },
        };
    }
}
