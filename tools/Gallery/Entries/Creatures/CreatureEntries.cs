using System.Numerics;
using Pimm.Game.Base;
using Pimm.Game.Player;
using Pimm.Game.Screens.Creatures;

namespace Pimm.Gallery.Entries;

internal class PimmDetailEntry : GalleryEntry
{
    /// <summary>Creatures of people whom the first hero gets along with, by uid and element.</summary>
    private static readonly (int Uid, int Element)[] Creatures = [(1, 2012), (2, 2013), (3, 2011)];

    public override string Template => "PimmDetail";

    /// <summary>Gives the player some creatures. The first hero carries the first, the second hero the second.</summary>
    public static TankItemInfo MakePimms()
    {
        var hero = SamplePlayer.Hero;
        var heroes = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.mTankItemInfoList;
        foreach (var (place, (uid, element)) in Creatures.Index())
        {
            var creature = new SceneObject("Creature").Add<ActorAI>();
            (creature.m_BlockId, creature.m_EquippedHeroID) = (element, place < 2 ? heroes[place].mTankUUID : -1);
            creature.UID = uid;
            TileMapEditorManager.GetInstance().GetAllPimms()[uid] = creature;
            if (place < 2)
            {
                heroes[place].mPimmList.Add(new() { iSpriteID = element, iSpriteUUID = uid });
            }
        }

        return hero;
    }

    public override void Fill(SceneObject shown) => Open(shown.Get<PimmDetailScript>()!, MakePimms().mTankUUID);

    protected virtual void Open(PimmDetailScript screen, int hero) => screen.Open(1, Creatures[0].Element, hero);
}

internal sealed class PimmDetailListEntry : PimmDetailEntry
{
    protected override void Open(PimmDetailScript screen, int hero)
    {
        base.Open(screen, hero);
        screen.OnReplace();
    }
}

internal sealed class RestraintEntry : GalleryEntry
{
    private int _race = 1;

    public override void Fill(SceneObject shown) => shown.Get<Pimm_RestraintInfoScript>()!.Open(_race, Vector3.Zero);

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Next people", () =>
        {
            _race = _race % 6 + 1;
            Fill(shown);
        }),
    ];
}
