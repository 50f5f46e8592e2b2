using Pimm.Game.Maps;
using Pimm.Game.Player;

namespace Pimm.Game.Base;

/// <summary>What heroes and tables may ask.</summary>
public sealed partial class TileMapEditorManager : IIsland
{
    bool IIsland.IsLoaded => OriginAvailableTiles is not null;

    int? IIsland.Home => BaseHandler.IfExists()?.BaseParam.base_id;

    IReadOnlyDictionary<int, TileMapCell> IIsland.Blocks => UsedAvailableTiles;

    IEnumerable<int> IIsland.Bubbles => m_freeLayer.m_Bubbles.Values.Select(static bubble => TileMap.KindOf(bubble.m_BlockId));

    IEnumerable<ICreature> IIsland.Creatures => GetAllPimms().Values;

    ICreature? IIsland.FindCreature(int uid) => GetAllPimms().GetValueOrDefault(uid);
}
