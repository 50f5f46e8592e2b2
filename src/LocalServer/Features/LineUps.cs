using Pimm.Shared.Protocol;

namespace Pimm.LocalServer.Features;

/// <summary>Who fights where.</summary>
internal sealed class LineUps(Services services)
{
    [Answers(GAMECMD.CMD_SAVE_COMMANDER_TANK)]
    public SCMessage? Save(Connection connection, CSMessage request)
    {
        var asked = request.csSaveCommanderTank ?? new();
        var reply = new CMD_SAVE_COMMANDER_TANK_SC { iResult = 1, iCommanderType = asked.iCommanderType };
        var done = services.Accounts.Try(connection.AccountId, holding =>
        {
            var heroes = asked.lstTankListCommander.Where(position => position.iTankID > 0).ToList();
            if (asked.lstTankListCommander.Count > KnownNumbers.LineUpPlaces
                || heroes.Count > KnownNumbers.LineUpHeroes || !Enum.IsDefined(asked.iCommanderType)
                // A hero fights once, also one of whom the player has several.
                || heroes.DistinctBy(position => position.iTankID).Count() < heroes.Count
                || heroes.Exists(position => holding.Hero(position.iTankUUID)?.iTankID != position.iTankID))
            {
                return false;
            }

            var lineUp = LineUp(holding.Assets, asked.iCommanderType);
            lineUp.Clear();
            // What a hero is worth is reckoned by whoever needs it, never taken from here.
            lineUp.AddRange(asked.lstTankListCommander.Select(position => position.iTankID > 0
                ? new TankInfoCommander { iTankID = position.iTankID, iTankUUID = position.iTankUUID }
                : new TankInfoCommander()));
            reply.lstTankListCommander.AddRange(lineUp);
            return true;
        });
        reply.iResult = done ? 0 : 1;
        return new() { scSaveCommanderTank = reply };
    }

    private static List<TankInfoCommander> LineUp(AccountAssets assets, enSaveCommanderType type)
    {
        switch (type)
        {
            case enSaveCommanderType.enSaveCommanderType_Normal:
                return assets.lstTankListCommander;

            case enSaveCommanderType.enSaveCommanderType_Arena:
                return assets.lstDefenseTankListCommander;

            case enSaveCommanderType.enSaveCommanderType_Arena_Attack:
                return assets.lstAttackTankListCommander;

            case enSaveCommanderType.enSaveCommanderType_TeamBoss:
                return assets.lstBossTankListCommander;

            default:
                var more = assets.lstTankInfoCommanderCollection;
                var place = type - enSaveCommanderType.enSaveCommanderType_baseCircleArray;
                while (more.Count <= place)
                {
                    more.Add(new());
                }

                return more[place].lstTankListCommanderEx;
        }
    }
}
