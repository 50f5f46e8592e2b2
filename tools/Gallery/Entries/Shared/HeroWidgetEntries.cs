using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Gallery.Entries;

internal sealed class HeroGroupItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<DraskHeroGroupItemScript>()!.SetDisplay(
        new TankItemInfo { mTankID = 10, iCurQuilty = 3 }, new TankItemInfo { mTankID = 16, iCurQuilty = 4, mIsGet = false });
}

internal sealed class HeroSkinItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(5);
        shown.Get<DraskHeroSkinItemScript>()!.SetDisplay(101, 1);
    }
}

internal sealed class HeroBuyTipEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(5);
        shown.Get<DraskHeroBuyTipScript>()!.Open(18);
    }
}

internal sealed class SkillPropertyEntry : GalleryEntry
{
    private const int Damage = 782;

    public override void Fill(SceneObject shown) =>
        shown.Get<DraskSkillPropertyScript>()!.SetDisplay(100, 2, "10#20#30", Damage, enTypeSkillProp.enTypeSkillProp_Damage);
}
