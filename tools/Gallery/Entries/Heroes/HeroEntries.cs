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
