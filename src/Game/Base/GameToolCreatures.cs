using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>The creatures of the island one by one.</summary>
public static class GameToolCreatures
{
    private static OrderedDictionary<int, ActorAI> Pimms => TileMapEditorManager.GetInstanceWithoutCreate()?.GetAllPimms() ?? [];

    extension(GameTool)
    {
        public static ActorAI? GetActorAIByUUID(int iUUID) => Pimms.GetValueOrDefault(iUUID);

        /// <summary>The creature that a hero carries.</summary>
        public static ActorAI? GetHeroWearActorAI(int iUUID) =>
            Pimms.Values.FirstOrDefault(creature => creature.IsEquipped() && creature.GetEquippedHeroUid() == iUUID);
    }
}
