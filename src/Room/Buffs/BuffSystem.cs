using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Buffs;

/// <inheritdoc cref="IBuffSystem"/>
public sealed class BuffSystem : IEntitySubsystem, IBuffSystem
{
    private const int ToAll = 1;
    private const int ToCarrier = 2;

    private readonly Dictionary<int, EntityBuff> m_buffMap = [];

    private IEntity m_entity = null!;
    private bool m_bCreateFinish;

    internal Countdowns Timers { get; private set; } = null!;

    /// <summary>All that lie on the carrier, by their rows.</summary>
    internal IReadOnlyDictionary<int, EntityBuff> Buffs => m_buffMap;

    private static BuffFactory? Factory() => Global.getComponent<BuffFactory>(ComponentConstDef.COMPNAME_BuffFactory);

    public override uint getSubsystemID() => ComponentIdDef.IID_IBuffSystem;

    public override HEntity getMasterHandle() => m_entity.getHandle();

    public override bool create(IEntity pEntity, object? ctx)
    {
        (m_entity, Timers) = (pEntity, new Countdowns(pEntity));
        var id = pEntity.getProperty(PROP_ENTITY_BASEID, 0);
        if (pEntity.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_SceneEntity)
        {
            foreach (var buff in Global.getComponent<IGameFactory>(ComponentConstDef.COMPNAME_GameFactory)?.getSceneEntityDesc(id)?.buffList ?? [])
            {
                pEntity.AddBuff(buff);
            }

            return true;
        }

        for (var i = 1; i <= 2; i++)
        {
            if (TableRow.Find("Tank", id)?.Int("被动buff" + i) is > 0 and var buff)
            {
                m_bCreateFinish = true;
                pEntity.AddBuff(buff);
            }
        }

        return true;
    }

    public override bool createComplete() => m_bCreateFinish = true;

    public IEntityBuff? addBuff(int iBuffID, HEntity hGiver, FastPropset2 ctx, int iAdd)
    {
        if (iAdd < 1 || !m_entity.Exists() || Factory()?.getBuffProto(iBuffID) is not { } data)
        {
            return null;
        }

        if (m_buffMap.TryGetValue(iBuffID, out var known))
        {
            if (Repeat(known, iAdd))
            {
                TellOf(known, GAMECMD.CMD_UPDATE_BUFF);
            }

            return known;
        }

        var buff = new EntityBuff(data, m_entity, hGiver, ctx);
        if (!buff.initlize(this))
        {
            buff.Silence();
            return null;
        }

        // Its own effects may have given it, too.
        delBuffByID(iBuffID);
        m_buffMap.Add(iBuffID, buff);
        TellOf(buff, GAMECMD.CMD_ADD_BUFF);
        if (iAdd > 1)
        {
            Repeat(buff, iAdd - 1);
            TellOf(buff, GAMECMD.CMD_UPDATE_BUFF);
        }

        return buff;
    }

    public IEntityBuff? getBuffFromBaseID(int iBuffID) => m_buffMap.GetValueOrDefault(iBuffID);

    public void delBuffByID(int iBuffID)
    {
        if (m_buffMap.Remove(iBuffID, out var buff))
        {
            // At once: until it is undone, another one may have come in its place, and clients know them by their numbers.
            TellOf(buff, GAMECMD.CMD_DEL_BUFF);
            Factory()?.UndoLater(buff);
        }
    }

    public void decBuffOverlap(int iBuffID, int iDel)
    {
        if (!m_buffMap.TryGetValue(iBuffID, out var buff))
        {
            return;
        }

        if (buff.getOverlapCount() < 2)
        {
            delBuffByID(iBuffID);
            return;
        }

        buff.DecOverlap(iDel);
        TellOf(buff, GAMECMD.CMD_UPDATE_BUFF);
    }

    public bool isImMunityBuff(int iBuffID) => m_buffMap.Values.Any(buff => buff.isImMunityBuff(iBuffID));

    public bool HasLasting(Predicate<FastPropset2> effect) => m_buffMap.Values.Any(buff => buff.Data.m_normalEffectList.Exists(effect));

    public void fillScBuffInfo(List<BuffInfo> szBuffList) =>
        szBuffList.AddRange(m_buffMap.Values.Where(static buff => buff.Data.m_clientVisibleType != 0).Select(Info));

    public void remove()
    {
        foreach (var buff in m_buffMap.Values.ToArray())
        {
            buff.doRemoveEffect();
        }
    }

    public void EndAll()
    {
        foreach (var id in m_buffMap.Keys.ToArray())
        {
            delBuffByID(id);
        }
    }

    internal void delBuff(EntityBuff buff)
    {
        if (m_buffMap.GetValueOrDefault(buff.getBuffID()) == buff)
        {
            delBuffByID(buff.getBuffID());
        }
    }

    protected override void EachStep() => Timers?.Tick();

    protected override void Destroyed()
    {
        var last = m_buffMap.Values.ToArray();
        m_buffMap.Clear();
        Array.ForEach(last, static buff => buff.Undo());
        Timers?.Clear();
    }

    private static bool Repeat(EntityBuff buff, int times)
    {
        var isStronger = false;
        for (var i = 0; i < times; i++)
        {
            isStronger |= buff.incOverlap();
        }

        return isStronger;
    }

    private static BuffInfo Info(EntityBuff buff) => new() { iBuffID = buff.getBuffID(), iLeftTime = buff.getLeftTime(), iOverlap = buff.getOverlapCount() };

    private void TellOf(EntityBuff buff, GAMECMD what)
    {
        if (buff.Data.m_clientVisibleType is not (ToAll or ToCarrier) || !m_entity.Exists() || (!m_bCreateFinish && what != GAMECMD.CMD_DEL_BUFF))
        {
            return;
        }

        var (handle, msg) = (Global.HEntityToInt(getMasterHandle()), new SCMessage { iCmd = what });
        switch (what)
        {
            case GAMECMD.CMD_ADD_BUFF:
                msg.scAddBuff = new CMD_ADD_BUFF_SC { iEntityHandle = handle, buffInfo = Info(buff) };
                break;
            case GAMECMD.CMD_UPDATE_BUFF:
                msg.scUpdateBuff = new CMD_UPDATE_BUFF_SC { iEntityHandle = handle, buffInfo = Info(buff) };
                break;
            default:
                msg.scDelBuff = new CMD_DEL_BUFF_SC { iEntityHandle = handle, iBuffID = buff.getBuffID() };
                break;
        }

        if (buff.Data.m_clientVisibleType == ToAll)
        {
            m_entity.Battle()?.broadcastMsg(msg);
        }
        else
        {
            m_entity.sendMessage(msg);
        }
    }
}
