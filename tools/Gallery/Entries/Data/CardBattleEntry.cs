using Pimm.Game.Player;
using Pimm.Room.Framework;
using Pimm.Room.Team;
using Pimm.Shared.Rules;

namespace Pimm.Gallery.Entries;

/// <summary>As many heroes as a battle with cards has at its height: eighteen, and nobody falls.</summary>
internal sealed class CardBattleEntry : GalleryEntry
{
    private static readonly int[][] Decks = [[1, 13, 3, 5, 28, 81, 84, 85], [19, 26, 10, 17, 11, 81, 84, 85]];

    public override string Template => "Battle";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(12);
        Own.Heroes?.SetCurrentTankID(Decks[0][0]);
        BattleEntry.Start(Decks[0], Decks[1], BattleKinds.CardMap);
        new SceneObject("Crowd") { Keep = true }.Add<Crowd>();
    }

    /// <summary>Brings them as soon as the field is there.</summary>
    internal sealed class Crowd : Component
    {
        private const int HeroesOfSide = 9, Tough = 10_000_000;

        protected override void FirstFrame() => Every(1, 1, Come);

        private void Come()
        {
            if (World.First<TeamTankGame>() is not { } game || game.getPlayerEntityBySide(1)?.getProperty(EntityPropDef.PROP_ENTITY_LOADFINISH, 0) != 1)
            {
                return;
            }

            Cancel(Come);
            for (var place = 0; place < 2 * HeroesOfSide; place++)
            {
                var (side, number) = (place % 2, place / 2);
                var z = side == 1 ? 18 - number / 5 * 2 : 6 + number / 5 * 2;
                var hero = game.createNPC(Decks[side][number % 5], 3 + number % 5 * 2.5f, z, side, "", "CommanderAIPlay", null);
                Global.getEntityFromHandle(hero)?.changeProperty(EntityPropDef.PROP_ENTITY_MAXHPADDP, Tough);
            }
        }
    }
}
