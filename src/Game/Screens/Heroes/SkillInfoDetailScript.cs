using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

/// <summary>Explains a skill: what it does, and what it will do at higher levels of its hero.</summary>
public sealed class SkillInfoDetailScript : Component
{
    private const int FromLevel = 2506;
    private const string Reached = "[75FDFFFF]", Ahead = "[AEBBE0FF]", Condition = "[FF6A5AFF]", End = "[-]";

    public Label? mLabelSkillName;
    public Label? mLabelSkillDes;

    /// <summary>A line for each further step.</summary>
    public List<Label> mLabelSkillUpDes = [];

    /// <summary>Mark the skill of the row that is explained.</summary>
    public List<SceneObject> mArrowObjs = [];

    /// <summary>Leads to where the hero shows the skill. Some are never seen.</summary>
    public SceneObject? mShowBtn;

    private int _hero;
    private int _skill;

    private static LocManager Texts => LocManager.GetInstance();

    public void SetDisplay(int iHeroID, RoleSkillItemScript? roleSkillItem, int index)
    {
        if (!roleSkillItem.Exists())
        {
            return;
        }

        (_hero, _skill) = (iHeroID, roleSkillItem.mSkillId);
        mShowBtn.IfExists()?.Active = roleSkillItem.mType != UI_Skill_Type.UI_Skill_Type_PassiveSkill;
        if (SkillFactory.GetInstance().GetSkillItem(roleSkillItem.mSkillId) is { } row)
        {
            var info = SkillFactory.GetInfoByUISkillType(iHeroID, roleSkillItem.mType);
            var isOpen = roleSkillItem.mSkillLevel >= 0;
            mLabelSkillName.IfExists()?.Text = Texts.GetText(row.mSkillNameLoc)
                + (isOpen ? $" ({Texts.Format(enLanguage.KEY_ROLEDETAIL_LEVEL, roleSkillItem.mSkillLevel)})" : "");
            mLabelSkillDes.IfExists()?.Text = Fill(row.mSkillDesLoc, row) + (isOpen ? "" : From(roleSkillItem.iSkillUnLockLevel));
            var steps = SkillFactory.GetAllSkillByInfo(info);
            for (var i = 0; i < mLabelSkillUpDes.Count; i++)
            {
                var step = steps.ElementAtOrDefault(i + 1);
                mLabelSkillUpDes[i].Object.Active = step != 0;
                if (SkillFactory.GetInstance().GetSkillItem(step) is { } next)
                {
                    var isReached = i + 1 < roleSkillItem.mSkillLevel;
                    mLabelSkillUpDes[i].Text = $"{(isReached ? Reached : Ahead)}{Texts.Format(enLanguage.KEY_ROLEDETAIL_LEVEL, i + 2)}: "
                        + $"{Fill(next.mSkillUpDesLoc > 0 ? next.mSkillUpDesLoc : next.mSkillDesLoc, next)}{End}"
                        + (isReached ? "" : From(SkillFactory.GetUnLockSkillLevelByInfo(info, step)));
                }
            }
        }

        Object.Active = true;
        for (var i = 0; i < mArrowObjs.Count; i++)
        {
            mArrowObjs[i].Active = i == index;
        }
    }

    public void OnShowClick() => RichLink.Show("skill", $"{_hero}-{_skill}");

    public void OnRoleSkillDetailCloseClick()
    {
        Object.Active = false;
        mArrowObjs.ForEach(arrow => arrow.Active = false);
    }

    /// <summary>A text about a skill, with the skill's numbers in it.</summary>
    internal static string Fill(int text, Rows.SkillItem row) => row.mSkillDesLocParameter.Length == 0
        ? Texts.GetText(text) ?? ""
        : Texts.Format(text, [.. Cells.List(row.mSkillDesLocParameter).Select(GameTool.Grouped)]);

    private static string From(int level) => $" {Condition}({Texts.Format(FromLevel, level)}){End}";
}
