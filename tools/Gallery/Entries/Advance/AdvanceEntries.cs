using Pimm.Game.Base;
using Pimm.Game.Player;
using Pimm.Game.Screens.Advance;
using static Pimm.Game.Screens.Advance.enTypeRoleAdvanceTap;

namespace Pimm.Gallery.Entries;

internal class RoleAdvanceEntry : GalleryEntry
{
    /// <summary>Elements of creatures. A hero carries the last one.</summary>
    private static readonly int[] Creatures = [2010, 2010, 2010, 2010, 2031, 2031, 2031, 2052, 2052, 2113, 2204, 2298, 2010];

    public override string Template => "RoleAdvance";

    protected virtual enTypeRoleAdvanceTap Page => enTypeDraskRoleDetailTap_Hero;

    /// <summary>A player with heroes and creatures, some of which can rise.</summary>
    public static void MakePlayer()
    {
        SamplePlayer.Make(12).mPimmBagNum = 20;
        var heroes = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!;
        foreach (var (place, element) in Creatures.Index())
        {
            var creature = new SceneObject("Creature").Add<ActorAI>();
            (creature.m_BlockId, creature.m_EquippedHeroID) = (element, place == Creatures.Length - 1 ? heroes.mTankItemInfoList[0].mTankUUID : -1);
            creature.UID = place + 1;
            TileMapEditorManager.GetInstance().GetAllPimms()[place + 1] = creature;
        }
    }

    public override void Fill(SceneObject shown)
    {
        MakePlayer();
        var screen = shown.Get<Pimm_RoleAdvance>()!;
        screen.Open(Page);
        Choose(screen, 0);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Choose three", () => Choose(shown.Get<Pimm_RoleAdvance>()!, 1, 2))];

    protected static void Choose(Pimm_RoleAdvance screen, params ReadOnlySpan<int> places)
    {
        foreach (var place in places)
        {
            screen.mGrid!.GetData(place)?.OnCellOnClick();
        }
    }
}

internal sealed class RoleAdvancePimmsEntry : RoleAdvanceEntry
{
    protected override enTypeRoleAdvanceTap Page => enTypeDraskRoleDetailTap_Spirit;
}

internal sealed class RoleAdvanceResetEntry : RoleAdvanceEntry
{
    protected override enTypeRoleAdvanceTap Page => enTypeDraskRoleDetailTap_Reset;
}

internal sealed class RoleAdvanceConfirmEntry : RoleAdvanceEntry
{
    protected override enTypeRoleAdvanceTap Page => enTypeDraskRoleDetailTap_Spirit;

    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        var screen = shown.Get<Pimm_RoleAdvance>()!;
        Choose(screen, 1, 2);
        screen.OnUpClick();
    }
}

internal sealed class RoleAdvanceAutoEntry : RoleAdvanceEntry
{
    protected override enTypeRoleAdvanceTap Page => enTypeDraskRoleDetailTap_Spirit;

    public override void Fill(SceneObject shown)
    {
        base.Fill(shown);
        shown.Get<Pimm_RoleAdvance>()!.OnAuto();
    }
}

internal sealed class RoleAdvanceShowEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<Pimm_RoleAdvanceShow>()!.SetDisplay(new AdvancePimm(2034), null);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("A hero", () => shown.Get<Pimm_RoleAdvanceShow>()!.SetDisplay(new AdvanceHero(SamplePlayer.Hero, -1), null))];
}

internal sealed class AdvanceCompleteEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        var hero = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.mTankItemInfoList[3];
        shown.Get<AdvanceComplete>()!.SetDisPlay(new AdvanceHero(hero, -1), [new ItemInfo { iItemID = 1007, iCount = 50 }]);
    }
}

internal sealed class DraskAdvanceBookEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        shown.Get<Pimm_AdvanceBook>()!.Open();
    }
}
