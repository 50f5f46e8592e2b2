using Pimm.Game.Config;

namespace Pimm.Game.Player;

/// <summary>A hero's skills, each from the moment in which somebody first asks for it.</summary>
public sealed class SkillSystem : EntitySubSystem
{
    private readonly List<Skill> skillList = [];
    private readonly List<SkillItemInfo> mSkillItemInfoList = [];

    public override bool Create(Entity master, object? createCtx)
    {
        Clear();
        return base.Create(master, createCtx);
    }

    public override void Release()
    {
        Clear();
        base.Release();
    }

    /// <summary>Null for a skill or a hero without a row.</summary>
    public Skill? GetSkill(int id)
    {
        if (skillList.Find(skill => skill.mSkillID == id) is { } known)
        {
            return known;
        }

        if (mMaster is not Tank tank || SkillFactory.GetInstance().GetSkillItem(id) is not { } row
            || TankFactory.GetInstance().GetTankItem(tank.mTankID) is not { } hero)
        {
            return null;
        }

        var made = new Skill(tank, row, hero.mSkillItem);
        skillList.Add(made);
        return made;
    }

    /// <summary>All skills that are things: first those that the player has, then the others, the simplest first.</summary>
    public List<SkillItemInfo> GetSkillItemInfoList()
    {
        var owned = mSkillItemInfoList.Where(static info => info.mIsGet && SkillFactory.GetInstance().GetSkillItem(info.mSkillID2) is not null);
        var others = SkillFactory.GetInstance().GetAllSkillList()
            .Where(row => row.mSkillType == SkillItemInfo.SkillOfItem && !mSkillItemInfoList.Exists(info => info.mSkillID2 == row.mID))
            .Select(SkillItemInfo.NotYet);
        return [.. Ordered(owned), .. Ordered(others)];

        static IEnumerable<SkillItemInfo> Ordered(IEnumerable<SkillItemInfo> infos) =>
            infos.OrderBy(static info => info.iCurQuilty).ThenBy(static info => info.mSkillID);
    }

    private void Clear()
    {
        skillList.Clear();
        mSkillItemInfoList.Clear();
    }
}
