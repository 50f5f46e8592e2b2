using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Buffs;

/// <summary>A buff that an entity carries.</summary>
public interface IEntityBuff
{
    int getBuffID();

    /// <summary>Milliseconds.</summary>
    int getLeftTime();

    int getOverlapCount();
}

/// <summary>The buffs of one entity.</summary>
public interface IBuffSystem
{
    /// <param name="iAdd">How often.</param>
    IEntityBuff? addBuff(int iBuffID, HEntity hGiver, FastPropset2 ctx, int iAdd);

    IEntityBuff? getBuffFromBaseID(int iBuffID);

    void delBuffByID(int iBuffID);

    void decBuffOverlap(int iBuffID, int iDel);

    bool isImMunityBuff(int iBuffID);

    /// <summary>Whether one of the buffs has such an effect for as long as it lasts. Those that have just ended don't count.</summary>
    bool HasLasting(Predicate<FastPropset2> effect);

    void fillScBuffInfo(List<BuffInfo> szBuffList);

    /// <summary>Runs what all buffs do at their end. The buffs stay.</summary>
    void remove();

    /// <summary>Ends all buffs: the carrier is out for good.</summary>
    void EndAll();
}

public static class BuffsOfEntity
{
    extension(IEntity entity)
    {
        public IBuffSystem? Buffs => entity.querySubsystem(ComponentIdDef.IID_IBuffSystem) as IBuffSystem;

        /// <summary>Gives a buff that comes from nobody else.</summary>
        public void AddBuff(int iBuffID) => entity.Buffs?.addBuff(iBuffID, entity.getHandle(), FastPropset2.Empty, 1);
    }
}
