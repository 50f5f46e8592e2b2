using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>The NPCs of a scene: when they appear, what level they have, and when they come back. Turrets grow with the time.</summary>
internal sealed class NpcRefresh(TankGame game)
{
    /// <summary>Seconds from one look at them to the next.</summary>
    private const int Pace = 2;

    /// <summary>Scene NPCs, also dead ones until another takes their place.</summary>
    private readonly Dictionary<HEntity, PreCreateNpc> m_HaveRefreshNpc = [];

    private readonly Dictionary<HEntity, int> m_npcLastDeathMap = [];
    private readonly Lazy<Schedule> _schedule = new(() => Schedule.Read(game.m_csvGameRule));
    private int iLastTickNpc;

    /// <summary>Takes an NPC for one of the scene's.</summary>
    public void Remember(HEntity npc, PreCreateNpc place) => m_HaveRefreshNpc[npc] = place;

    public void tickRefreshNPC()
    {
        var now = Global.TimeNowS();
        if (now - iLastTickNpc < Pace)
        {
            return;
        }

        iLastTickNpc = now;
        var passed = now - game.m_gameBeginTime;
        foreach (var (id, from) in _schedule.Value.Appear)
        {
            if (passed >= from && !m_HaveRefreshNpc.Values.Any(npc => npc.iBaseID == id) && !isCrystalID(id))
            {
                createNPC(id);
            }
        }

        foreach (var (handle, time) in m_npcLastDeathMap.ToArray())
        {
            if (_schedule.Value.Return.TryGetValue(m_HaveRefreshNpc[handle].iBaseID, out var delay) && now - time > delay)
            {
                m_HaveRefreshNpc.Remove(handle, out var place);
                m_npcLastDeathMap.Remove(handle);
                Create(place);
            }
        }

        foreach (var handle in m_HaveRefreshNpc.Keys)
        {
            SetLevel(handle, passed);
        }
    }

    /// <summary>Makes all NPCs of a kind that the scene has.</summary>
    /// <returns>The last one.</returns>
    public HEntity? createNPC(int iNpcId)
    {
        HEntity? last = null;
        foreach (var place in game.Setup.Scene?.preCreateNpcList ?? [])
        {
            if (place.iBaseID == iNpcId)
            {
                last = Create(place) ?? last;
            }
        }

        return last;
    }

    /// <summary>A scene NPC has died: it leaves something behind, and may come back.</summary>
    public void OnDeath(IEntity dead, HEntity? hKiller)
    {
        if (!m_HaveRefreshNpc.ContainsKey(dead.getHandle()))
        {
            return;
        }

        m_npcLastDeathMap[dead.getHandle()] = Global.TimeNowS();
        if (game.m_csvGameRule.m_csvbIsPlayerDrop && Global.getTopMasterIEntity(hKiller) is { } killer)
        {
            var drop = Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)
                ?.getMixNpcDrop(dead.getProperty(PROP_ENTITY_BASEID, 0), dead.getProperty(PROP_ENTITY_LEVEL, 0));
            killer.addExp(drop?.iKillExp ?? 0);
        }
    }

    /// <summary>Crystals are there from the beginning.</summary>
    private static bool isCrystalID(int iBaseID) => TableRow.Find("Tank", iBaseID)?.Int("NPC类型") == (int)enNPCType.emNPCTypeCrystal;

    private HEntity? Create(PreCreateNpc place)
    {
        var context = new FastPropset2();
        context.setFloat(PROP_EFFECT_XPOS, place.xPos);
        context.setFloat(PROP_EFFECT_ZPOS, place.zPos);
        if (game.createNpc(place.iBaseID, context, null) is not { } handle || Global.getEntityFromHandle(handle) is not { } npc)
        {
            return null;
        }

        Remember(handle, place);
        if (place.iBaseID == GasWalls.Circle)
        {
            game.Circle.Bind(npc, place.fRedius);
        }

        if (npc.getProperty(PROP_ENTITY_NPC_TYPE, 0) == (int)enNPCType.emNPCTypeGas
            || (GasWalls.IsGas(place.iBaseID) && game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_Survive))
        {
            game.Gas.Add(place.iBaseID, npc);
        }
        else
        {
            game.doUseAI(handle, place.strBehavior);
        }

        return handle;
    }

    private void SetLevel(HEntity handle, int passed)
    {
        if (Global.getEntityFromHandle(handle) is { } npc && _schedule.Value.Grow.TryGetValue(npc.getProperty(PROP_ENTITY_BASEID, 0), out var seconds)
            && passed / seconds + 1 is var level && level != npc.getProperty(PROP_ENTITY_LEVEL, 1))
        {
            npc.setProperty(PROP_ENTITY_LEVEL, level);
        }
    }

    /// <summary>Seconds by the ids of NPCs: until they first appear, until they are back, and from one level to the next.</summary>
    private sealed record Schedule(Dictionary<int, int> Appear, Dictionary<int, int> Return, Dictionary<int, int> Grow)
    {
        public static Schedule Read(csvGameRule rule)
        {
            var grow = Pairs(TankGame.Cfg?.getString("混战炮塔升级时间", "26#60#27#60") ?? "");
            return new Schedule(
                Pairs(rule.m_csvstrNpcAppearTime), Pairs(rule.m_csvstrNpcRefreshtime), grow.Where(pair => pair.Value > 0).ToDictionary());
        }

        private static Dictionary<int, int> Pairs(string cell)
        {
            var pairs = new Dictionary<int, int>();
            foreach (var pair in Cells.Ints(cell).Chunk(2))
            {
                if (pair is [var id, var seconds])
                {
                    pairs[id] = seconds;
                }
            }

            return pairs;
        }
    }
}
