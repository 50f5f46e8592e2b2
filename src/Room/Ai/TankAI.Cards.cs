using Pimm.Core.Events;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Room.Team;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Ai;

/// <summary>How a commander plays the cards of its hand: for a robot, and for a player who lets the game fight.</summary>
public sealed partial class TankAI
{
    // Rows in front of a home into which cards may go, too.
    private const int D_EMPTY_Y_SIZE = 2;

    private const int WeakBuilding = 500;

    private readonly List<TankInfoCommander> m_UsableCommander = [];

    /// <summary>Units as they stood at the last look: friends, then enemies.</summary>
    private readonly List<BattleUnitInfo>[] m_BattleUnitInfos = [[], []];

    private readonly List<BattleBuildingInfo> m_BattleBuildingInfos = [];
    private readonly Dictionary<int, CardUse?> _cardUses = [];
    private stCommanderObj? m_pCommanderObj;
    private HEntity? m_hFriend;

    // Trees call these.

    /// <summary>Looks for cards that the energy allows. False if there is none.</summary>
    public bool CheckUsableCommandCard()
    {
        m_UsableCommander.Clear();
        m_pCommanderObj = m_pTankGame.GetUsableCommandCard(m_hEntity, m_UsableCommander);
        return m_pCommanderObj is not null && m_UsableCommander.Count > 0;
    }

    /// <summary>Notes who stands where. The members below decide by it.</summary>
    public void AnalyzeBattleSituation()
    {
        m_BattleUnitInfos[0].Clear();
        m_BattleUnitInfos[1].Clear();
        m_BattleBuildingInfos.Clear();
        foreach (var handle in m_pTankGame.Npcs.m_npcList)
        {
            if (Global.getEntityFromHandle(handle) is { } npc && npc.HasBody() && m_pblockMap is { } map)
            {
                // What stands on a tile has its middle at the tile's corner.
                map.getTileByPos(npc.BodyPosition() + new Vector3(0.5f, 0, 0.5f), out var x, out var y);
                Note(npc, m_pTankGame.getPKRelation(handle, m_hEntity) == TankGame.Friend ? eSide.eS_Friend : eSide.eS_Enemy, x, y);
            }
        }
    }

    /// <summary>Looks for the friend behind whom others may come in.</summary>
    public void findMostFarFriend() => m_hFriend = m_pTankGame.findMostFarFriend(m_hEntity);

    public bool IsEnemyInMySide() => Self() is { } tank && m_pTankGame.IsEnemyInMySide(tank.getProperty(PROP_ENTITY_SIDE, 0));

    public bool IsExtraTime() => m_pTankGame.isInOverTimeGame();

    public bool TryAttack() => TryUseCommand();

    public bool TryDefence() => TryUseCommand();

    /// <summary>Plays some card somewhere sensible, so that energy doesn't lie about.</summary>
    public void DoRandomUsableCommand()
    {
        if (Self() is not { } tank || m_pCommanderObj is null || m_UsableCommander.Count == 0
            || (tank.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) != 0
                && tank.getProperty(PROP_ENTITY_ENERGY, 0) < 4 + Global.Chance.Range(0, 7)))
        {
            return;
        }

        var index = Global.Chance.Range(0, m_UsableCommander.Count);
        var side = tank.getProperty(PROP_ENTITY_SIDE, 0);
        if (UseOf(m_UsableCommander[index]) is not { } use || m_pTankGame is not TeamTankGame room)
        {
            return;
        }

        switch ((BattleUnitType)use.Type)
        {
            case BattleUnitType.eBUT_Building or BattleUnitType.eBUT_FullScreenBuilding:
                doCommanderBuildingCard(use.Type, index, side);
                break;

            case BattleUnitType.eBUT_FullScreenSkill:
                var weight = room.FindSkillAttackTarget(m_hEntity, out var aim);
                if (use.Kind != 0 && weight > 2 && Global.Chance.Range(0, 100) < weight * 10)
                {
                    doCommander(index, aim);
                }

                break;

            default:
                doCommander(index, room.getCommanderPlace(side, m_hFriend));
                break;
        }
    }

    /// <summary>Casts a spell that hurts at what it would end, when the battle is late: the enemy's crystal, or his last tower.</summary>
    public bool CheckMatchPoint()
    {
        if (Self() is not { } tank || !m_pTankGame.isInOverTimeGame())
        {
            return false;
        }

        var index = m_UsableCommander.FindIndex(card => UseOf(card)?.Hurts == true);
        if (index < 0 || Global.getEntityFromHandle(m_pTankGame.findEnemyCrystal(m_hEntity)) is not { } crystal)
        {
            return false;
        }

        if (crystal.getProperty(PROP_ENTITY_HP, 0) <= WeakBuilding)
        {
            return doCommander(index, crystal.BodyPosition());
        }

        var side = tank.getProperty(PROP_ENTITY_SIDE, 0);
        if (!m_pTankGame.getGameProgressForCommander(side, out var killed, out var total) || killed + 1 != total)
        {
            return false;
        }

        foreach (var handle in m_pTankGame.Npcs.m_npcList)
        {
            if (Global.getEntityFromHandle(handle) is { } npc && npc.getProperty(PROP_ENTITY_HP, 0) is > 0 and <= WeakBuilding
                && m_pTankGame.getPKRelation(handle, m_hEntity) == TankGame.Enemy
                && (enNPCType)npc.getProperty(PROP_ENTITY_NPC_TYPE, 0) is enNPCType.emNPCTypeTurret or enNPCType.emNPCResourceBuilding
                    or enNPCType.emNPCSupportBuilding or enNPCType.emNPCDecorationBuilding)
            {
                return doCommander(index, npc.BodyPosition());
            }
        }

        return false;
    }

    private CardUse? UseOf(TankInfoCommander card)
    {
        if (!_cardUses.TryGetValue(card.iTankID, out var use))
        {
            _cardUses[card.iTankID] = use = CardUse.Of(m_strTABLENAME_Tank, card.iTankID);
        }

        return use;
    }

    private void Note(IEntity npc, eSide side, int x, int y)
    {
        var (id, npcType) = (npc.getProperty(PROP_ENTITY_BASEID, 0), npc.getProperty(PROP_ENTITY_NPC_TYPE, 0));
        if (!_cardUses.TryGetValue(id, out var use))
        {
            _cardUses[id] = use = CardUse.Of(m_strTABLENAME_Tank, id);
        }

        var type = (BattleUnitType)(use?.Type ?? 0);
        var kind = (enNPCType)npcType;
        if (kind is not (enNPCType.emNPCResourceBuilding or enNPCType.emNPCSupportBuilding or enNPCType.emNPCDecorationBuilding))
        {
            m_BattleUnitInfos[(int)side].Add(new BattleUnitInfo
            {
                m_iTankID = id,
                m_PosTileX = x,
                m_PosTileY = y,
                m_HP = npc.getProperty(PROP_ENTITY_HP, 0),
                m_HPPercent = Health(npc),
                m_Type = type,
                m_Side = side,
                m_Physical_Attack = npc.getProperty(PROP_ENTITY_ATTACK_PHYSICAL, 0),
                m_Magic_Attack = npc.getProperty(PROP_ENTITY_ATTACK_MAGIC, 0),
                m_Physical_Defense = npc.getProperty(PROP_ENTITY_DEFENSE_PHYSICAL, 0),
                m_Magic_Defense = npc.getProperty(PROP_ENTITY_DEFENSE_MAGIC, 0),
            });
        }

        if (kind is enNPCType.emNPCTypeTurret or enNPCType.emNPCTypeCrystal or >= enNPCType.emNPCResourceBuilding)
        {
            m_BattleBuildingInfos.Add(new BattleBuildingInfo
            {
                m_iTankID = id,
                m_PosTileX = x,
                m_PosTileY = y,
                m_SizeX = use?.Size ?? 0,
                m_SizeY = use?.Size ?? 0,
                m_NpcType = npcType,
                m_Type = type,
                m_Side = side,
                m_BulletDis = use?.Reach ?? 0,
            });
        }
    }

    /// <summary>Plays the card that promises most; the more it promises, the likelier.</summary>
    private bool TryUseCommand()
    {
        if (m_pCommanderObj is null || Self() is null)
        {
            return false;
        }

        var (best, bestChance, bestX, bestY) = (-1, 0f, 0, 0);
        for (var i = 0; i < m_UsableCommander.Count; i++)
        {
            var chance = ComputeCommandUseProbability(m_UsableCommander[i], out var x, out var y);
            if (chance > bestChance)
            {
                (best, bestChance, bestX, bestY) = (i, chance, x, y);
            }
        }

        return Global.Chance.Range(0, 100) < bestChance * 100 && doCommander(best, bestX, bestY);
    }

    /// <summary>How likely the card should be played now, and on which tile.</summary>
    private float ComputeCommandUseProbability(TankInfoCommander card, out int column, out int row)
    {
        (column, row) = (0, 0);
        if (UseOf(card) is not { HasCondition: true, IsForLastBlow: false } use || use.Type == (int)BattleUnitType.eBUT_Building)
        {
            return 0;
        }

        var (side, best) = (m_pTankGame.getSide(m_hEntity), 0f);
        var heals = use is { Type: (int)BattleUnitType.eBUT_FullScreenSkill, Kind: 0 };
        var units = System.Runtime.InteropServices.CollectionsMarshal.AsSpan(m_BattleUnitInfos[use.Kind == 0 ? 0 : 1]);
        foreach (ref var unit in units)
        {
            unit.m_weight_add = Array.IndexOf(use.Types, (int)unit.m_Type) < 0 ? 0 : heals ? NeedOfHelp(unit) : 1;
        }

        var radius = (use.Radius + 0.5f) * (use.Radius + 0.5f);
        for (var x = 0; x < m_pblockMap?.m_MapWith; x++)
        {
            for (var back = 0; back < m_pblockMap.m_MapHeight; back++)
            {
                // Of equal places the one farthest behind counts, on both sides.
                var y = side == 1 ? back : m_pblockMap.m_MapHeight - 1 - back;
                var sum = 0f;
                foreach (ref var unit in units)
                {
                    var (dx, dy) = (unit.m_PosTileX - x, unit.m_PosTileY - y);
                    sum += dx * dx + dy * dy < radius ? unit.m_weight_add : 0;
                }

                if (sum > best && CheckPositionPutable(x, y, use.Type, side))
                {
                    (best, column, row) = (sum, x, y);
                }
            }
        }

        return best < use.Least ? 0 : 0.5f + 0.1f * use.Least * (best - use.Least);
    }

    private static float NeedOfHelp(in BattleUnitInfo unit) =>
        unit.m_HPPercent < 0.8f ? (0.8f - unit.m_HPPercent) * (unit.m_Type == BattleUnitType.eBUT_Building ? 2 : 1) + 1 : 0;

    /// <summary>Whether a card of a type may be put on a tile by a side.</summary>
    private bool CheckPositionPutable(int x, int y, int type, int side)
    {
        if (m_pblockMap is not { } map || !map.isInTile(x, y))
        {
            return false;
        }

        var (low, high) = (y < m_nRowBlue + D_EMPTY_Y_SIZE, y > map.m_MapHeight - 1 - m_nRowBlue - D_EMPTY_Y_SIZE);
        var isHome = side == 1 ? low : high;
        return (BattleUnitType)type switch
        {
            BattleUnitType.eBUT_FullScreenSkill => true,
            BattleUnitType.eBUT_Building =>
                isHome && CheckBuildingCardPosValid(x, y, 1, 1) && m_pTankGame.CardField.MayGo(side, map.getTilePos(x, y), isHero: false),
            BattleUnitType.eBUT_FullScreenBuilding => (low || high) && CheckBuildingCardPosValid(x, y, 1, 1),
            > BattleUnitType.eBUT_FullScreenBuilding => false,
            _ => m_pTankGame.CardField.MayGo(side, map.getTilePos(x, y)),
        };
    }

    /// <summary>Whether some tiles are free of buildings. Those of side 1 lie before their place, all others behind it.</summary>
    private bool CheckBuildingCardPosValid(int x, int y, int sizeX, int sizeY)
    {
        if (Self() is not { } tank || m_pblockMap?.isInTile(x, y) != true || !m_pblockMap.isInTile(x + sizeX - 1, y + sizeY - 1))
        {
            return false;
        }

        var isSideOne = tank.getProperty(PROP_ENTITY_SIDE, 0) == 1;
        foreach (var building in m_BattleBuildingInfos)
        {
            var (left, top) = (building.m_PosTileX, building.m_PosTileY);
            if (building.m_Side == eSide.eS_Friend == isSideOne)
            {
                (left, top) = (left + 1 - building.m_SizeX, top + 1 - building.m_SizeY);
            }

            if (x < left + building.m_SizeX && x + sizeX > left && y < top + building.m_SizeY && y + sizeY > top)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Puts a building near one that is there already, out of reach of hostile turrets.</summary>
    private bool doCommanderBuildingCard(int type, int index, int side)
    {
        int x, y;
        if (type == (int)BattleUnitType.eBUT_FullScreenBuilding)
        {
            if (Global.getEntityFromHandle(m_pTankGame.findEnemyCrystal(m_hEntity)) is not { } crystal || m_pblockMap is null)
            {
                return false;
            }

            m_pblockMap.getTileByPos(crystal.BodyPosition(), out x, out y);
        }
        else
        {
            var near = m_BattleBuildingInfos.FindAll(static building =>
                building.m_Side == eSide.eS_Friend || building.m_Type != BattleUnitType.eBUT_FullScreenBuilding);
            if (near.Count == 0)
            {
                return false;
            }

            var anchor = near[Global.Chance.Range(0, near.Count)];
            (x, y) = (anchor.m_PosTileX, anchor.m_PosTileY);
        }

        x += Global.Chance.Range(0, 7) - 3;
        y += Global.Chance.Range(0, 7) - 3;
        for (var half = 1; half < Math.Max(m_pblockMap!.m_MapWith, m_pblockMap.m_MapHeight); half++)
        {
            for (var row = y - half; row <= y + half; row++)
            {
                for (var column = x - half; column <= x + half; column++)
                {
                    if (!IsUnderFire(column, row) && CheckPositionPutable(column, row, type, side))
                    {
                        return doCommander(index, column, row);
                    }
                }
            }
        }

        return false;
    }

    private bool IsUnderFire(int x, int y) => m_BattleBuildingInfos.Exists(building =>
        building.m_Side == eSide.eS_Enemy && building.m_NpcType == (int)enNPCType.emNPCTypeTurret
        && building.m_BulletDis >= new Vector2(building.m_PosTileX - x, building.m_PosTileY - y).Length());

    private bool doCommander(int index, Vector3 position)
    {
        var (x, y) = (0, 0);
        m_pblockMap?.getTileByPos(position, out x, out y);
        return doCommander(index, x, y);
    }

    private bool doCommander(int index, int x, int y)
    {
        if (Self() is not { } tank || index < 0 || index >= m_UsableCommander.Count || m_pblockMap is null
            || m_pCommanderObj is null || UseOf(m_UsableCommander[index]) is not { } use)
        {
            return false;
        }

        var card = m_UsableCommander[index];
        if ((BattleUnitType)use.Type is BattleUnitType.eBUT_Single_Remote or BattleUnitType.eBUT_Multiple_Remote)
        {
            StandBack(tank, use, ref x, ref y);
        }

        var place = m_pblockMap.getTilePos(x, y) with { Y = 0 };
        var slot = m_pCommanderObj.m_lstCommmanderTank.FindIndex(held => held.iTankID == card.iTankID);
        var isPlayed = m_pTankGame.doNewCommander(card, place.X, place.Z, m_pCommanderObj, m_hEntity);
        if (tank.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0)
        {
            Report(tank, m_pCommanderObj, card, Math.Max(slot, 0), place, isPlayed);
        }

        return isPlayed;
    }

    /// <summary>Units that shoot from afar are put as far from their target as they shoot.</summary>
    private void StandBack(IEntity tank, CardUse use, ref int x, ref int y)
    {
        var (goalX, goalY) = (x, y);
        if (Global.getEntityFromHandle(m_hTarget) is { } target && target.HasBody())
        {
            m_pblockMap!.getTileByPos(target.BodyPosition(), out goalX, out goalY);
        }

        var side = tank.getProperty(PROP_ENTITY_SIDE, 0);
        for (var back = (int)MathF.Floor(use.Reach + 0.5f); back >= 1; back--)
        {
            var row = side == 1 ? goalY - back : goalY + back;
            if (CheckPositionPutable(goalX, row, use.Type, side))
            {
                (x, y) = (goalX, row);
                return;
            }
        }
    }

    /// <summary>Tells the player of a card that was played for him, as if he had asked for it.</summary>
    private static void Report(IEntity tank, stCommanderObj hand, TankInfoCommander card, int slot, Vector3 place, bool isPlayed)
    {
        var reply = new CMD_USE_COMMANDER_TANK_SC
        {
            iResult = isPlayed ? 0 : 1,
            tankCommander = card,
            iEnergy = tank.getProperty(PROP_ENTITY_ENERGY, 0),
            iIndex = slot,
        };
        if (hand.getNextCommanderTank(out var next))
        {
            reply.nextTankCommander = new TankInfoCommander { iTankID = next.iTankID };
        }

        hand.getReadyCommanderTank(reply);
        if (isPlayed)
        {
            // The card flies there, and the hand is dealt anew.
            GlobalEventManager.GetInstance().SetEvent(
                GlobalEventDef.EVENT_BATTLE_ROBOT_PLAY_CARD, new EventArgs_RobotPlayCardInfo(card.iTankID, slot, place));
        }

        tank.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_USE_COMMANDER_TANK, scUseCommanderTank = reply });
    }
}
