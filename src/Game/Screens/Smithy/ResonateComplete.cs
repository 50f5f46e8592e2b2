using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Smithy;

/// <summary>Shows what harmony has done for a hero.</summary>
public sealed class ResonateComplete : Component
{
    public PrepareHeroItemScript? mHero;

    /// <summary>The level before, and the one that is lent.</summary>
    public Label? mLabelLeft;
    public Label? mLabelRight;
    public Particles? mParticleSys;

    public void SetDisPlay(TankInfoResonate record)
    {
        if (TankSystem.GetTankItemInfoByUUID(record.iTankUUID) is not { } hero)
        {
            return;
        }

        Object.Active = true;
        mHero.IfExists()?.SetDisPlay(hero, -1, isResonate: true);
        var texts = LocManager.GetInstance();
        mLabelLeft.IfExists()?.Text = texts.Format(enLanguage.KEY_ROLEDETAIL_LEVEL, hero.iHealthLv);
        mLabelRight.IfExists()?.Text = texts.Format(enLanguage.KEY_ROLEDETAIL_LEVEL, hero.mResonateLevel);
        mParticleSys.IfExists()?.Play();
    }

    public void OnClose() => Object.Active = false;
}
