using Pimm.Engine;
using Pimm.Game.Player;
using Pimm.Game.Screens;

namespace Pimm.Gallery.Entries;

internal sealed class RoleDetailEntry : GalleryEntry
{
    private int _hero;

    public override void Fill(SceneObject shown) => Show(shown, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Next hero", () =>
        {
            _hero++;
            Show(shown, enTypeDraskRoleDetailTap.enTypeDraskRoleDetailTap_Equip);
        }),
    ];

    private void Show(SceneObject shown, enTypeDraskRoleDetailTap page)
    {
        SamplePlayer.Make(12);
        var heroes = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes();
        shown.Get<DraskRoleDetailScript>()!.Open(heroes[_hero % heroes.Count], (_, _) => { }, page, isAtlas: false);
    }
}

internal sealed class HeroEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<DraskRoleScript>()!.Open();
    }

}

internal sealed class NewRoleComeOnEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        Greet(shown, 0);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) => [("Another hero", () => Greet(shown, Random.Shared.Next(10)))];

    private static void Greet(SceneObject shown, int hero) =>
        shown.Get<NewRoleComeOnScript>()!.SetDisplay(GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.GetOwnedHeroes()[hero]);
}
