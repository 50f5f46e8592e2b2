namespace Pimm.Game.Config;

/// <content>
/// Cells of skills by question. The cells of heroes name a skill for each range of levels: "1020#1#5|1021#6#10".
/// </content>
public sealed partial class SkillFactory
{
    private const string NeedsSpace = "需要空间";

    /// <summary>How a skill is shown otherwise than others, with the values of that word; null when it doesn't say so.</summary>
    public SkillTypeCtx? PerformSkillType(int iSkill, string? strType)
    {
        var words = GetSkillItem(iSkill)?.mSkillShowType.Split('#') ?? [];
        var place = Array.IndexOf(words, strType);
        var hasValue = strType is "技能释放中不攻击" or "技能变形" or "不显示瞄准线";
        return place < 0 ? null : new SkillTypeCtx(words[place], hasValue && place + 1 < words.Length ? [words[place + 1]] : []);
    }

    public bool IsContainCreateEffect(int iSkillID) => PerformSkillType(iSkillID, NeedsSpace) is not null;

    /// <summary>Does one of its effects name this word?</summary>
    public bool IsContainSkillEffect(int iSkillID, string strEffect) => GetSkillItem(iSkillID) is { } row
        && Array.Exists([row.mSkillEffect1, row.mSkillEffect2, row.mSkillEffect3, row.mSkillEffect4], cell => cell.Split('#').Contains(strEffect));

    /// <summary>The first skill of a hero's cell, or -1.</summary>
    public static int GetDefalutSkillByInfo(string info) => GetAllSkillByInfo(info) is [var first, ..] ? first : -1;

    /// <summary>The level at which a hero learns a skill, or -1.</summary>
    public static int GetUnLockSkillLevelByInfo(string info, int iSkillID) =>
        Entries(info).FirstOrDefault(entry => entry.Length > 1 && entry[0] == iSkillID) is { } found ? found[1] : -1;

    /// <summary>The skill that a hero has at a level, or -1.</summary>
    public static int GetSkillByInfo(string info, int iLevel) =>
        Entries(info).FirstOrDefault(entry => entry.Length > 2 && entry[1] <= iLevel && iLevel <= entry[2]) is { } found ? found[0] : -1;

    public static int[] GetAllSkillByInfo(string info) => [.. Entries(info).Select(static entry => entry[0])];

    public static bool isInfoContainSkill(int iSkillID, string strInfo) => Entries(strInfo).Any(entry => entry[0] == iSkillID);

    /// <summary>The big skill of a hero at a level; 0 without such a hero.</summary>
    public static int GetSuperSkillByTankID(int iHeroID, int iLevel) =>
        TankFactory.GetInstance().GetTankItem(iHeroID) is { } hero ? GetSkillByInfo(hero.mSuperSkill, iLevel) : 0;

    public static string GetInfoByUISkillType(int iHeroID, UI_Skill_Type type) =>
        TankFactory.GetInstance().GetTankItem(iHeroID) is not { } hero ? "" : type switch
        {
            UI_Skill_Type.UI_Skill_Type_SuperSkill => hero.mSuperSkill,
            UI_Skill_Type.UI_Skill_Type_Skill1 => hero.mSkill1,
            UI_Skill_Type.UI_Skill_Type_Skill2 => hero.mSkill2,
            UI_Skill_Type.UI_Skill_Type_PassiveSkill => hero.mNewPassiveSkill1,
            _ => "",
        };

    private static IEnumerable<int[]> Entries(string info) => Cells.Groups(info).Select(Cells.Ints).Where(static entry => entry.Length > 0);
}

/// <summary>A word about how a skill is shown.</summary>
public sealed record SkillTypeCtx(string mSkillType, string[] mParameters);

/// <summary>A hero's skills as screens show them.</summary>
public enum UI_Skill_Type
{
    UI_Skill_Type_SuperSkill = 0,
    UI_Skill_Type_Skill1 = 1,
    UI_Skill_Type_Skill2 = 2,
    UI_Skill_Type_PassiveSkill = 3,
}
