using Pimm.Game.Config;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Heroes;

/// <summary>The skills of a hero beside each other. The one that is pressed explains itself.</summary>
public sealed class RoleSkillScript : Component
{
    public List<RoleSkillItemScript> mRoleSkillItems = [];
    public SkillInfoDetailScript? mSkillInfoDetail;

    private int mHeroID;

    /// <param name="isNewRoleShow">A new hero shows what it will be able to do, by name.</param>
    public void SetDisplay(TankItemInfo? tankItemInfo, bool isNewRoleShow)
    {
        if (tankItemInfo is null)
        {
            return;
        }

        mHeroID = tankItemInfo.mTankID;
        mRoleSkillItems.ForEach(item => item.Object.Active = false);
        mSkillInfoDetail.IfExists()?.mArrowObjs = [.. mRoleSkillItems.Select(item => item.mChosenObj).OfType<SceneObject>()];
        var kinds = Enum.GetValues<UI_Skill_Type>().Where(kind => SkillFactory.GetInfoByUISkillType(mHeroID, kind).Length > 0);
        foreach (var (place, kind) in kinds.Take(mRoleSkillItems.Count).Index())
        {
            mRoleSkillItems[place].Clicked = OnRoleSkillItemClick;
            mRoleSkillItems[place].SetDisplay(mHeroID, tankItemInfo.iFightLv, kind, isNewRoleShow, place);
        }
    }

    public void OnRoleSkillItemClick(RoleSkillItemScript roleSkillItem) =>
        mSkillInfoDetail.IfExists()?.SetDisplay(mHeroID, roleSkillItem, roleSkillItem.mSkillIndex);
}
