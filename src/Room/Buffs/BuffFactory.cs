using Pimm.Room.Framework;
using Pimm.Room.Skills;

namespace Pimm.Room.Buffs;

/// <summary>
/// All buffs of the game, as the table Buff has them. Those that have ended in a step are undone at its end, when everybody
/// has had his turn.
/// </summary>
[Order(int.MaxValue)]
public sealed class BuffFactory : ComponentBase
{
    private readonly Dictionary<int, BuffData> m_buffProtoMap = [];
    private readonly List<EntityBuff> _ended = [];

    public override bool initlize(FastPropset2 propSet)
    {
        foreach (var row in TableRow.All("Buff"))
        {
            var buff = loadBuff(row);
            m_buffProtoMap[buff.m_iBuffID] = buff;
        }

        return true;
    }

    internal BuffData? getBuffProto(int iBuffID) => m_buffProtoMap.GetValueOrDefault(iBuffID);

    /// <summary>Undoes a buff at the end of this step.</summary>
    internal void UndoLater(EntityBuff buff) => _ended.Add(buff);

    protected override void EachStep()
    {
        try
        {
            // Undoing one buff can end others.
            for (var i = 0; i < _ended.Count; i++)
            {
                _ended[i].Undo();
            }
        }
        finally
        {
            _ended.Clear();
        }
    }

    private static BuffData loadBuff(TableRow row)
    {
        var id = row.Int("ID");
        var (life, more) = SkillCells.Read("Buff", id, "持续时间", row.Text("持续时间"), parseLifeTime) ?? new LifeTime(0, 0);
        return new BuffData
        {
            m_iBuffID = id,
            m_iLifeTime = life,
            m_iLifeTimeAddPropId = more,
            m_iRepeatInterval = row.Int("重复间隔"),
            m_clientVisibleType = row.Int("客户端可见"),
            m_iMaxOverlapCount = row.Int("叠加上限"),
            m_initEffectList = Effects("初始效果", 4),
            m_normalEffectList = Effects("普通效果", 4),
            m_specialEffectList = Effects("特殊效果", 8),
            m_removeEffectList = Effects("删除效果", 4),
            m_conditionList = [.. Conditions("状态条件", 4, isEnd: false), .. Conditions("删除条件", 5, isEnd: true)],
        };

        List<FastPropset2> Effects(string columns, int count) =>
            [.. Enumerable.Range(1, count)
                .Select(i => SkillCells.ReadEffect("Buff", id, columns + i, row.Text(columns + i), new FastPropset2())).OfType<FastPropset2>()];

        IEnumerable<BuffCondition_Base> Conditions(string columns, int count, bool isEnd) =>
            Enumerable.Range(1, count).Select(i => SkillCells.Read("Buff", id, columns + i, row.Text(columns + i), cell => parseCondition(cell, isEnd)))
                .OfType<BuffCondition_Base>();
    }

    private static LifeTime? parseLifeTime(string[] cell) => cell switch
    {
        [var time] => new LifeTime(SkillCells.Int(time), 0),
        [var time, var property] => new LifeTime(SkillCells.Int(time), SkillCells.Property(property)),
        _ => null,
    };

    private static BuffCondition_Base? parseCondition(string[] cell, bool isEnd) => cell switch
    {
        ["免伤消耗Buff层数", var buff] => new BuffCondition_PreDamage(SkillCells.Int(buff), isEnd),
        ["死亡", ..] => new BuffCondition_Death(isEnd),
        ["护盾打破", ..] => new BuffCondition_Shield(isEnd),
        ["定时", var delay, var more] => new BuffCondition_Time(SkillCells.Int(delay), SkillCells.Property(more), isEnd),
        ["定时", var delay, ..] => new BuffCondition_Time(SkillCells.Int(delay), 0, isEnd),
        _ => (BuffCondition_Base?)BuffCondition_EnterOverlap.Parse(cell, isEnd) ?? BuffCondition_Event.Parse(cell[0], isEnd),
    };

    /// <param name="Time">Milliseconds.</param>
    /// <param name="More">A property of the giver that adds to it.</param>
    private sealed record LifeTime(int Time, int More);
}
