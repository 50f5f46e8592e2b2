using Pimm.Core.Events;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Buffs;

/// <summary>Somebody touches the carrier, and again in each tick in which he still does.</summary>
internal sealed class BuffCondition_EnterOverlap(BuffCondition_EnterOverlap.Whom whom, bool isEnd) : BuffCondition_Base(isEnd)
{
    private const int Enemies = 2;
    private const int Everybody = 3;

    /// <summary>Who doesn't count as yet.</summary>
    private readonly HashSet<HEntity> m_tmpExceptionList = [];

    public static BuffCondition_EnterOverlap? Parse(string[] cell, bool isEnd) => cell switch
    {
        ["碰撞未携带状态", .. { Length: > 0 } buffs] => new Whom(Enemies, SkipsInvincible: true, Without: Ids(buffs)),
        ["碰撞携带状态", .. { Length: > 0 } buffs] => new Whom(Enemies, SkipsInvincible: true, With: Ids(buffs)),
        ["地雷碰撞", .. { Length: > 0 } buffs] => new Whom(Enemies, SkipsInvincible: true, Without: Ids(buffs), SparesOwner: true),
        ["碰撞" or "移动触发器碰撞" or "普攻碰撞"] => new Whom(Everybody, SkipsInvincible: false, Mask: MaskOf(cell[0])),
        ["碰撞" or "移动触发器碰撞" or "普攻碰撞", var relation, ..] => new Whom(SkillCells.Int(relation), SkipsInvincible: true, Mask: MaskOf(cell[0])),
        ["治疗碰撞", var relation] => new Whom(SkillCells.Int(relation), SkipsInvincible: false),
        _ => null,
    } is { } whom ? new BuffCondition_EnterOverlap(whom, isEnd) : null;

    public override BuffCondition_Base clone() => new BuffCondition_EnterOverlap(whom, m_bDestroy);

    protected override void Watch(Countdowns timers)
    {
        On(EntityEventDef.EVENT_ENTER_OVERLAPPED, OnEnterOverlapped);
        On(EntityEventDef.EVENT_KEEP_OVERLAPPED, OnEnterOverlapped);
        if (whom.SparesOwner && Master.getObjectProperty(PROP_ENTITY_MASTER) is HEntity owner && Global.getEntityFromHandle(owner) is not null)
        {
            m_tmpExceptionList.Add(owner);
            On(EntityEventDef.EVENT_LEAVE_OVERLAPPED, onEventLeaveOverlap);
        }
    }

    private static int[] Ids(string[] cell) => Array.ConvertAll(cell, SkillCells.Int);

    private static int MaskOf(string word) => word switch
    {
        "移动触发器碰撞" => Layers.Mask(Layers.ColMoveableTrigger),
        "普攻碰撞" => Layers.Mask(Layers.ColNormalSkill),
        _ => 0,
    };

    private void OnEnterOverlapped(int iEventID, object? args)
    {
        if (args is not EventArgs_EnterOverlapped touch || touch.hEnterOverlapped is not { } hOther || Global.getEntityFromHandle(hOther) is not { } other
            || m_tmpExceptionList.Contains(hOther)
            || !checkIncludeList(other) || !checkExcludeList(other)
            || (whom.Mask != 0 && (whom.Mask & touch.iColMask) == 0)
            || (whom.SkipsInvincible && other.getProperty(PROP_ENTITY_INVINCIBLE, 0) != 0)
            || Master.IfExists()?.Battle() is not { } game || (game.getPKRelation(Master.getHandle(), hOther) & whom.Relation) == 0)
        {
            return;
        }

        if (Master.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_SceneEntity)
        {
            // Heroes have numbers of their own, which can be those of things.
            game.pickItem(hOther, Master.getProperty(PROP_ENTITY_BASEID, 0));
        }

        doSpecialEffect(hOther, Master.getHandle());
    }

    private bool checkIncludeList(IEntity other) =>
        whom.With is not { } buffs || (other.Buffs is { } carried && Array.Exists(buffs, buff => carried.getBuffFromBaseID(buff) is not null));

    private bool checkExcludeList(IEntity other) =>
        whom.Without is not { } buffs || (other.Buffs is { } carried && !Array.Exists(buffs, buff => carried.getBuffFromBaseID(buff) is not null));

    private void onEventLeaveOverlap(int iEventID, object? args)
    {
        if (args is EventArgs_LeaveOverlapped { hLeaveOverlapped: { } other })
        {
            m_tmpExceptionList.Remove(other);
        }
    }

    /// <summary>Who counts.</summary>
    /// <param name="Relation">1 friends, 2 enemies, 3 both.</param>
    /// <param name="With">Only those who carry one of these buffs.</param>
    /// <param name="Without">Only those who carry none of these.</param>
    /// <param name="SparesOwner">Not the carrier's owner, before he has left once.</param>
    /// <param name="Mask">Only touches on these layers; 0 for all.</param>
    internal sealed record Whom(int Relation, bool SkipsInvincible, int[]? With = null, int[]? Without = null, bool SparesOwner = false, int Mask = 0);
}
