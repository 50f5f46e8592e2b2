using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>Gives blocks the operations that the table names for their elements.</summary>
public sealed partial class TileMapEditorManager
{
    void ITileMapEditor.StartOperations(SceneObject block, TileMapEdit layer)
    {
    }
}
