using Pimm.Game.Config;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Heroes;

/// <summary>The skills of a hero beside each other. The one that is pressed explains itself.</summary>
public sealed class RoleSkillScript : Component
{
    public List<RoleSkillItemScript> mRoleSkillItems = [];
    public SkillInfoDetailScript? mSkillInfoDetail;

    private int mHeroID;
    private RoleSkillItemScript? _explained;

    /// <param name="isNewRoleShow">A new hero shows what it will be able to do, by name.</param>
    public void SetDisplay(TankItemInfo? tankItemInfo, bool isNewRoleShow)
    {
        if (tankItemInfo is null)
        {
            return;
        }

        var isOther = mHeroID != tankItemInfo.mTankID;
        mHeroID = tankItemInfo.mTankID;
        mRoleSkillItems.ForEach(item => item.Object.Active = false);
        mSkillInfoDetail.IfExists()?.mArrowObjs = [.. mRoleSkillItems.Select(item => item.mChosenObj).OfType<SceneObject>()];
        var kinds = Enum.GetValues<UI_Skill_Type>().Where(kind => SkillFactory.GetInfoByUISkillType(mHeroID, kind).Length > 0);
        foreach (var (place, kind) in kinds.Take(mRoleSkillItems.Count).Index())
        {
            mRoleSkillItems[place].Clicked = OnRoleSkillItemClick;
            mRoleSkillItems[place].SetDisplay(mHeroID, tankItemInfo.iFightLv, kind, isNewRoleShow, place);
        }

        ExplainAnew(isOther);
    }

    public void OnRoleSkillItemClick(RoleSkillItemScript roleSkillItem)
    {
        _explained = roleSkillItem;
        mSkillInfoDetail.IfExists()?.SetDisplay(mHeroID, roleSkillItem, roleSkillItem.mSkillIndex);
    }

    /// <summary>An open explanation keeps up with the hero's level. Another hero has skills of his own.</summary>
    private void ExplainAnew(bool isOther)
    {
        if (mSkillInfoDetail.IfExists() is not { Object.Active: true } detail)
        {
            return;
        }

        if (isOther || !_explained.Exists())
        {
            detail.OnRoleSkillDetailCloseClick();
        }
        else
        {
            OnRoleSkillItemClick(_explained);
        }
    }
}
