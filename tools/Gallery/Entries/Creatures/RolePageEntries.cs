using Pimm.Game.Player;
using Pimm.Game.Screens.Creatures;
using Pimm.Game.Screens.Heroes;

namespace Pimm.Gallery.Entries;

/// <summary>The hero screen with a creature, on one of its pages.</summary>
internal abstract class RolePageEntry(enTypeDraskRoleDetailTap page) : GalleryEntry
{
    public override string Template => "RoleDetail";

    public override void Fill(SceneObject shown) =>
        shown.Get<DraskRoleDetailScript>()!.Open(MakeHero(), null, page, isAtlas: false);

    protected virtual TankItemInfo MakeHero() => PimmDetailEntry.MakePimms();
}

internal sealed class RoleTalentsEntry() : RolePageEntry(enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Talent)
{
    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Learn", shown.GetBelow<PimmTalentScript>(hidden: true)!.OnTalentOnceClick)];
}

internal sealed class RoleTalentBoxEntry() : RolePageEntry(enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Talent)
{
    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        shown.GetBelow<PimmTalentScript>(hidden: true)!.OnTalentOnceClick();
    }
}

internal sealed class RoleSkinsEntry() : RolePageEntry(enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Skin)
{
    private const int SecondSkin = 101;

    protected override TankItemInfo MakeHero()
    {
        var hero = base.MakeHero();
        hero.mSkinList.Add(new() { iSkinID = SecondSkin, iLevel = 3 });
        return hero;
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Wear the other", () =>
        {
            var screen = shown.Get<DraskRoleDetailScript>()!;
            screen.mHeroItemInfo!.iCurSkin = SecondSkin;
            screen.SetDisplay(screen.mHeroItemInfo, isRefreshRoleAnimation: true);
        }),
    ];
}
