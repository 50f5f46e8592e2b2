using Pimm.Game.Player;
using static Pimm.Game.Screens.Heroes.enTypeDraskRoleDetailTap;

namespace Pimm.Game.Screens.Heroes;

/// <content>The red dots of the pages: something can be done for the hero there. Whoever is there needs no dot on the tab.</content>
public sealed partial class DraskRoleDetailScript
{
    private void ShowRedDots(TankItemInfo hero)
    {
        var equipment = hero.mIsGet && HeroNeeds.GetWearStrongerEquips(hero.mTankUUID).Count > 0;
        mEquipRedObj.IfExists()?.Active = equipment;
        mEquipRedObj2.IfExists()?.Active = mTap != enTypeDraskRoleDetailTap_Equip && equipment;
        mTalentRedObj.IfExists()?.Active = mTap != enTypeDraskRoleDetailTap_Talent && hero.mIsGet && HeroNeeds.isLightUpTalent(hero.mTankUUID);
        mSkinRedObj.IfExists()?.Active = mTap != enTypeDraskRoleDetailTap_Skin && hero.mIsGet && HeroNeeds.isUpSkinLevel(hero.mTankUUID);
    }
}
