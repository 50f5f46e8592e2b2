using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Areas that are still closed, and their signs.</summary>
public sealed partial class TileMapEditorManager
{
    private const int MostSigns = 3;

    /// <summary>A cloud's number is this much above the level that drives it away.</summary>
    private const int FirstCloud = 100;

    /// <summary>How many levels the signs look ahead.</summary>
    private const int FarthestLevel = 100;

    /// <summary>The signs of the next areas, the lowest level first.</summary>
    public List<AreaProgress> AreaSigns { get; } = [];

    /// <summary>Told when the player taps the sign of an area that can't be opened yet.</summary>
    public Listeners<Action<AreaProgress>> ClosedAreaTapped { get; } = new();

    /// <summary>Puts signs over the next areas, in place of those from before.</summary>
    public void InitUnlockBlockState()
    {
        AreaSigns.ForEach(static sign => sign.IfExists()?.Object.Destroy());
        AreaSigns.Clear();
        if (IsGuest || World.Find("UI Root/MapSigns") is not { } root)
        {
            return;
        }

        var (open, level) = (GetBlockUnlockLV(), GetPlayerLV());
        var hasGoal = false;
        for (var area = open + 1; area <= open + FarthestLevel && AreaSigns.Count < MostSigns; area++)
        {
            if (FindUnlockPoint(area) is { } place && Templates.Create("AreaProsess", root)?.Get<AreaProgress>() is { } sign)
            {
                var isGoal = !hasGoal && area > level;
                hasGoal |= isGoal;
                sign.SetState(place, isGoal, area, open, level);
                AreaSigns.Add(sign);
            }
        }
    }

    /// <summary>Asks to open all areas up to a level.</summary>
    public void RequstUnlockBlock(int lv) => PBNetworkWrapper.SendData(
        new CSMessage { iCmd = GAMECMD.CMD_SAVE_UNLOCKBLOCK, csSaveUnlockblock = new CMD_SAVE_UNLOCKBLOCK_CS { iValue = lv } },
        forceTcp: false);

    /// <summary>The middle of an area; null when no cloud belongs to it.</summary>
    private SceneObject? FindUnlockPoint(int level)
    {
        var tiles = m_tileClouds.GetBlocksInMap(FirstCloud + level);
        if (tiles.Count == 0)
        {
            return null;
        }

        // Of an area that bends around others the middle may lie outside: the nearest tile never does.
        var middle = new Vector2((float)tiles.Average(tile => tile.X), (float)tiles.Average(tile => tile.Y));
        var (x, y) = tiles.MinBy(tile => Vector2.DistanceSquared(new Vector2(tile.X, tile.Y), middle));
        return new SceneObject($"unlock_lv{level}", Object) { LocalPosition = m_tileClouds.getTilePos(x, y) };
    }
}
