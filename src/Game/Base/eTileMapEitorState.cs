namespace Pimm.Game.Base;

/// <summary>What the player does with the map.</summary>
public enum eTileMapEitorState
{
    eETMES_Edit = 0,
    eETMES_Preview = 1,
}
