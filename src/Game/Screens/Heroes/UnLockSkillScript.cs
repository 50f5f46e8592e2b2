using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Properties = System.Collections.Generic.Dictionary<Pimm.Shared.Rules.Pimm_Role_Property, int>;

namespace Pimm.Game.Screens.Heroes;

/// <summary>A hero's new level has opened a skill, or made one better.</summary>
public sealed class UnLockSkillScript : Component
{
    private const int BetterSkill = 1442, NewSkill = 1443;

    /// <summary>Fight value, power, agility, intelligence: before and now.</summary>
    public List<Label> mOldValues = [];
    public List<Label> mNewValues = [];

    public Label? mLabelSkillTitle;
    public SceneObject? mUnLockBtnObj;
    public SkillInfoDetailScript? mSkillInfoDetail;

    /// <summary>Has the hero show it, unless it is one that is never seen.</summary>
    public SceneObject? mShowBtn;

    public RoleSkillItemScript? mOldRoleSkillItem;
    public RoleSkillItemScript? mNewRoleSkillItem;

    /// <summary>Leads from the old skill to the new one.</summary>
    public SceneObject? mArrow;

    private int mRoleID;

    public void Open(int iTankUUID, UI_Skill_Type skillType, Properties oldDic, Properties newDic)
    {
        Show(mOldValues, oldDic);
        Show(mNewValues, newDic);
        if (TankSystem.GetTankItemInfoByUUID(iTankUUID) is not { } hero || !mOldRoleSkillItem.Exists() || !mNewRoleSkillItem.Exists())
        {
            return;
        }

        mRoleID = hero.mTankID;
        mOldRoleSkillItem.SetDisplay(mRoleID, hero.iHealthLv - 1, skillType, isNewRoleShow: false, 0);
        mNewRoleSkillItem.SetDisplay(mRoleID, hero.iHealthLv, skillType, isNewRoleShow: false, 1);
        mOldRoleSkillItem.Clicked = mNewRoleSkillItem.Clicked = OnSkillClick;
        var isBetter = mOldRoleSkillItem.mSkillLevel >= 0;
        mOldRoleSkillItem.Object.Active = isBetter;
        mArrow.IfExists()?.Active = isBetter;
        mLabelSkillTitle.IfExists()?.Text = LocManager.GetInstance().GetText(isBetter ? BetterSkill : NewSkill);
        OnSkillClick(mNewRoleSkillItem);
    }

    public void OnSkillClick(RoleSkillItemScript cell)
    {
        mSkillInfoDetail.IfExists()?.SetDisplay(mRoleID, cell, cell.mSkillIndex);
        mShowBtn.IfExists()?.Active = cell.mType != UI_Skill_Type.UI_Skill_Type_PassiveSkill;
    }

    public void OnShowClick()
    {
        // The yard lies behind all screens, so the hero's page may not stand before it.
        HideBottom(isHidden: true);
        mSkillInfoDetail.IfExists()?.OnShowClick();
    }

    public void OnCloseClick() => UnLockSkillSgl.PopHidden();

    protected override void SwitchedOn() => HideBottom(isHidden: false);

    private static void HideBottom(bool isHidden) => UIRootCacheManager.GetInstance().SetHidesBottom(enFuncName.enFuncName_Pimm_UnLockSkill, isHidden);

    private static void Show(List<Label> labels, Properties properties)
    {
        for (var i = 0; i < labels.Count; i++)
        {
            var value = i == 0 ? GameTool.CalculateFightValue(properties) : properties.GetValueOrDefault((Pimm_Role_Property)(i - 1));
            labels[i].Text = GameTool.Grouped(value);
        }
    }
}
