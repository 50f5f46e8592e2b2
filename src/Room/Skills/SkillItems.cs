using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Skills;

/// <summary>The items behind some skills of an entity, and how often each can still be used.</summary>
internal sealed class SkillItems(IEntity owner, IReadOnlyDictionary<int, Skill> skills)
{
    private readonly Dictionary<int, int> m_totalItemCountMap = [];
    private readonly Dictionary<int, int> m_consumeMap = [];

    public IReadOnlyDictionary<int, int> Used => m_consumeMap;

    public void Add(int item, int count) => (m_totalItemCountMap[item], m_consumeMap[item]) = (count, 0);

    public bool Holds(int skill) => skill > 0 && Skills().Any(held => held.Skill.getSkillID() == skill);

    public int Left(int item) => m_totalItemCountMap.GetValueOrDefault(item) - m_consumeMap.GetValueOrDefault(item);

    public void Use(int item)
    {
        if (Left(item) > 0)
        {
            UseOne(item);
            notifySkillCountChg();
        }
    }

    /// <summary>A death costs one of each, but those that can't be used up.</summary>
    public void OnEventDead()
    {
        foreach (var item in m_totalItemCountMap.Keys)
        {
            if (Left(item) > 0 && TableRow.Find("Item", item)?.Int("物品类型") is not (null or 0))
            {
                UseOne(item);
            }
        }

        notifySkillCountChg();
    }

    public void notifySkillCountChg()
    {
        if (!owner.HasClient)
        {
            return;
        }

        var notice = new CMD_SKILLCOUNT_CHG_SC();
        foreach (var (item, skill) in Skills())
        {
            notice.szSkillList.Add(new SkillInfo { iSkillID = skill.getSkillID(), iCount = Left(item), iCDTime = skill.getCDTime() });
        }

        owner.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_SKILLCOUNT_CHG, scSkillChg = notice });
    }

    /// <summary>Skills are ready earlier or later than before.</summary>
    public void NotifyCDTimes()
    {
        if (!owner.HasClient)
        {
            return;
        }

        var notice = new CMD_SKILL_CD_CHG_SC();
        foreach (var (_, skill) in Skills())
        {
            notice.szChgSkillCDList.Add(new SKillCDInfo { iSkillID = skill.getSkillID(), iCDTime = skill.ShownCDTime(owner) });
        }

        owner.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_SKILL_CD_CHG, scSkillCDChg = notice });
    }

    private void UseOne(int item)
    {
        m_consumeMap[item]++;
        if (Left(item) <= 0 && SkillOf(item) is { } skill)
        {
            skill.undoSkill();
        }
    }

    private IEnumerable<(int Item, Skill Skill)> Skills()
    {
        foreach (var item in m_totalItemCountMap.Keys)
        {
            if (SkillOf(item) is { } skill)
            {
                yield return (item, skill);
            }
        }
    }

    private Skill? SkillOf(int item) => skills.GetValueOrDefault(TableRow.Find("Item", item)?.Int("技能") ?? 0);
}
