using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>The cards of commanders.</summary>
internal sealed class RoomCards(TankGame game)
{
    /// <summary>Gives a new player the hand with which he has saved his line-up.</summary>
    public bool setCommander(AccountAssets? curAssets, HEntity hNewActor, GamePlayerRecord playerJCE)
    {
        if (game.m_iGameRule != (int)RoomGameRule.enRoomGameRule_Commander)
        {
            return false;
        }

        var hand = game.m_mapCommander[hNewActor] = new stCommanderObj();
        if (!game.m_bGuideBattle && curAssets is not null)
        {
            hand.m_lstCommmanderTank.AddRange(curAssets.lstTankListCommander
                .Skip(playerJCE.iCommanderListIndex * TankGame.D_TANK_COUNT_COMMANDER).Take(TankGame.D_TANK_COUNT_COMMANDER).Where(card => card.iTankID > 0));
        }

        foreach (var page in playerJCE.lstRuneList)
        {
            hand.m_mapRunePage[page.iRuneID] = page.lstRuneProp.GroupBy(rune => rune.iName).ToDictionary(rune => rune.Key, rune => rune.Last().iValue);
        }

        foreach (var card in hand.m_lstCommmanderTank)
        {
            if (TableRow.Find("Tank", card.iTankID) is { } tank)
            {
                hand.m_mapTankProp[card.iTankID] = new stTankProp(
                    tank.Int("能量点消耗"), tank.Int("NPC类型") == (int)enNPCType.emNPCSkillCard, tank.Int("卡牌定位"));
            }
        }

        return true;
    }

    public stCommanderObj? GetUsableCommandCard(HEntity? hEntity, List<TankInfoCommander> lstCommander)
    {
        if (hEntity is null || !game.m_mapCommander.TryGetValue(hEntity, out var hand) || Global.getEntityFromHandle(hEntity) is not { } player)
        {
            return null;
        }

        var energy = player.getProperty(PROP_ENTITY_ENERGY, 0) - (player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0 ? 1 : 0);
        lstCommander.AddRange(hand.Hand.Where(card => energy >= hand.m_mapTankProp.GetValueOrDefault(card.iTankID).m_iEnergy));
        return hand;
    }

    public bool doNewCommander(TankInfoCommander card, float x, float z, stCommanderObj hand, HEntity? hEntity) => false;

    public bool getGameProgressForCommander(int iSide, out int iBuildingKilled, out int iBuildingTotal)
    {
        (iBuildingKilled, iBuildingTotal) = (0, 0);
        return false;
    }
}
