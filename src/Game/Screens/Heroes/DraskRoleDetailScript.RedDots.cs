using Pimm.Game.Player;

namespace Pimm.Game.Screens.Heroes;

/// <content>The red dots of the pages: something can be done for the hero there.</content>
public sealed partial class DraskRoleDetailScript
{
    private void ShowRedDots(TankItemInfo hero)
    {
        var equipment = hero.mIsGet && HeroNeeds.GetWearStrongerEquips(hero.mTankUUID).Count > 0;
        mEquipRedObj.IfExists()?.Active = equipment;
        mEquipRedObj2.IfExists()?.Active = equipment;
        mTalentRedObj.IfExists()?.Active = hero.mIsGet && HeroNeeds.isLightUpTalent(hero.mTankUUID);
        mSkinRedObj.IfExists()?.Active = hero.mIsGet && HeroNeeds.isUpSkinLevel(hero.mTankUUID);
    }
}
