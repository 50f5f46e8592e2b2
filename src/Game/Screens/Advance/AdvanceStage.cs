using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Advance;

/// <summary>Shows heroes and creatures large.</summary>
internal static class AdvanceStage
{
    public static void Show(AdvanceRole role, UISelectGrid? heroStage, SceneObject? pimmStage)
    {
        heroStage.IfExists()?.Object.Active = role is AdvanceHero;
        pimmStage.IfExists()?.Active = role is AdvancePimm;
        if (role is AdvanceHero { Hero: var hero } && heroStage.Exists())
        {
            var skins = TankFactory.GetInstance().GetTankSkinListByTankID(hero.mTankID);
            heroStage.SetDisplay(skins, Math.Max(skins.FindIndex(skin => skin.mID == hero.iCurSkin), 0));
        }
        else if (role is AdvancePimm { Element: var element } && pimmStage.Exists())
        {
            ElementDisplay.ShowModel(element, pimmStage);
        }
    }
}
