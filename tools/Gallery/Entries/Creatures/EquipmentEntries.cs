using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Creatures;
using Pimm.Game.Screens.Shared;

namespace Pimm.Gallery.Entries;

internal class EquipDetailEntry : GalleryEntry
{
    public override string Template => "EquipDetail";

    public override void Fill(SceneObject shown) => Open(shown.Get<Pimm_EquipDetail>()!, SamplePlayer.Hero.mTankUUID);

    protected virtual void Open(Pimm_EquipDetail screen, int hero) =>
        screen.Open(EquipSystem.GetEquipByPos(0, hero), hero, 0, EquipOperation.EquipOperation_None, null);
}

internal sealed class EquipDetailListEntry : EquipDetailEntry
{
    protected override void Open(Pimm_EquipDetail screen, int hero)
    {
        base.Open(screen, hero);
        screen.OnReplace();
    }
}

internal sealed class EquipDetailSoldEntry : EquipDetailEntry
{
    protected override void Open(Pimm_EquipDetail screen, int hero)
    {
        screen.Open(new EquipInfo { mEquipID = 3064 }, 0, 4, EquipOperation.EquipOperation_Buy, null);
        screen.mPrice!.SetDisplay((ItemFactory.GetInstance().GetItem(1008)!, 180));
    }
}

internal sealed class EquipItemEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var hero = SamplePlayer.Hero;
        shown.Get<Pimm_EquipItem>()!.SetDisPlay(new EquipInfo { mEquipID = 3003, mFightValue = 180, mLevel = 2, mNum = 2, mOwnerUUID = hero.mTankUUID });
    }
}
