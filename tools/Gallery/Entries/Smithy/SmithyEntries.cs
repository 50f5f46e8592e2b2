using Pimm.Core;
using Pimm.Game.Player;
using Pimm.Game.Screens.Smithy;

namespace Pimm.Gallery.Entries;

internal class PimmBlackSmithEntry : GalleryEntry
{
    public override string Template => "PimmBlackSmith";

    public override void Fill(SceneObject shown)
    {
        var profile = SamplePlayer.Make(20);
        var bag = GameManager.GetInstance().GetActor()!.GetSubSystem<BagSystem>()!;
        bag.ChangeBagItemCount(3905, 12);
        bag.ChangeBagItemCount(3906, 3);
        Prepare(profile);
        var screen = shown.Get<Pimm_BlackSmith>()!;
        screen.Open();
        Show(screen);
    }

    protected virtual void Prepare(PlayInfoData profile)
    {
    }

    protected virtual void Show(Pimm_BlackSmith screen)
    {
    }
}

internal sealed class PimmBlackSmithChoiceEntry : PimmBlackSmithEntry
{
    // The sample player's things have come just now, and with them the smithy begins anew.
    protected override void Show(Pimm_BlackSmith screen) => screen.After(0.1f, screen.OnMaterialEquipOpenClick);
}

internal sealed class PimmBlackSmithAtWorkEntry : PimmBlackSmithEntry
{
    protected override void Prepare(PlayInfoData profile) => profile.mBlackSmith = new()
    {
        itemComposeEquipmentDst = new() { iItemID = 3005, iCount = 1 },
        itemComposeEquipmentSrc = new() { iItemID = 3003, iCount = 1, iLevel = 3 },
        iComposeEquipmentLeft = 5400,
    };
}

internal class RoleResonateEntry : GalleryEntry
{
    public override string Template => "RoleResonate";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        var (actor, clock) = (GameManager.GetInstance().GetActor()!, TimeManager.GetInstance());
        var heroes = actor.GetSubSystem<TankSystem>()!;
        var guest = heroes.GetOwnedHeroes()[^1];
        (guest.mIsResonate, guest.mResonateLevel) = (true, heroes.mResonateLevel);
        actor.GetPlayInfoData()!.mTankResonateList = [new() { iTankUUID = guest.mTankUUID }, new() { iLeftTime = 9000 }, new()];
        clock.AddTimeDic(1001, 9000);
        var screen = shown.Get<Pimm_RoleResonate>()!;
        screen.Open();
        Show(screen);
    }

    protected virtual void Show(Pimm_RoleResonate screen)
    {
    }

    protected static void Touch(Pimm_RoleResonate screen, int place) => screen.HandleCellClick(0, place, screen.mHeroGrid!.GetData(place)!.Object);
}

internal sealed class RoleResonateChooseEntry : RoleResonateEntry
{
    protected override void Show(Pimm_RoleResonate screen) => Touch(screen, 2);
}

internal sealed class RoleResonateRemoveEntry : RoleResonateEntry
{
    protected override void Show(Pimm_RoleResonate screen) => Touch(screen, 0);
}

internal sealed class RoleResonateCompleteEntry : RoleResonateEntry
{
    protected override void Show(Pimm_RoleResonate screen) =>
        screen.mResonateComplete!.SetDisPlay(((ResonateItemScript)screen.mHeroGrid!.GetData(0)!).GetResonateData()!);
}

internal sealed class PimmEquipForgeEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var hero = SamplePlayer.Hero.mTankUUID;
        GameManager.GetInstance().GetActor()!.GetSubSystem<BagSystem>()!.ChangeBagItemCount(3905, 12);
        var screen = shown.Get<Pimm_EquipForge>()!;
        screen.Open(new EquipInfo { mEquipID = 3003, mQuilty = 3, mLevel = 1, mExp = 90, mUUID = 3003, mOwnerUUID = hero });

        screen.After(0.1f, screen.OnOnceForgeClick);
    }
}
