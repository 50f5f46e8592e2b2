using Pimm.Game.Config;

namespace Pimm.Game.Player;

/// <summary>A hero's skills, each from the moment in which somebody first asks for it.</summary>
public sealed class SkillSystem : EntitySubSystem
{
    private readonly List<Skill> skillList = [];

    public override bool Create(Entity master, object? createCtx)
    {
        skillList.Clear();
        return base.Create(master, createCtx);
    }

    public override void Release()
    {
        skillList.Clear();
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
    public static List<SkillItemInfo> GetSkillItemInfoList() =>
    [
        .. SkillFactory.GetInstance().GetAllSkillList().Where(static row => row.mSkillType == SkillItemInfo.SkillOfItem).Select(SkillItemInfo.Of)
            .OrderBy(static info => !info.mIsGet).ThenBy(static info => info.iCurQuilty).ThenBy(static info => info.mSkillID),
    ];
}
