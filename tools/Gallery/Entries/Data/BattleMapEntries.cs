namespace Pimm.Gallery.Entries;

/// <summary>A battle map with its ground, as the camera of a battle sees it.</summary>
internal abstract class BattleMapEntry(string map, int terrain) : GalleryEntry
{
    public override string Template => map;

    public override void Fill(SceneObject shown) => Templates.Create($"Terrain{terrain}", shown);
}

internal sealed class MeadowFieldEntry() : BattleMapEntry("meadow", 1001);

internal sealed class BeachFieldEntry() : BattleMapEntry("beach", 1002);

internal sealed class WoodFieldEntry() : BattleMapEntry("wood", 1003);

internal sealed class HillsFieldEntry() : BattleMapEntry("hills", 1004);

internal sealed class FrostFieldEntry() : BattleMapEntry("frost", 1005);

internal sealed class MarshFieldEntry() : BattleMapEntry("marsh", 1006);

internal sealed class CloudsFieldEntry() : BattleMapEntry("clouds", 1007);

internal sealed class EmberFieldEntry() : BattleMapEntry("ember", 1008);

internal sealed class ArenaFieldEntry() : BattleMapEntry("arena", 1010);

internal sealed class HollowFieldEntry() : BattleMapEntry("hollow", 1011);

internal sealed class MeadowTurnedFieldEntry() : BattleMapEntry("meadowTurned", 1101);

internal sealed class CrystalsFieldEntry() : BattleMapEntry("crystals", 1021);
