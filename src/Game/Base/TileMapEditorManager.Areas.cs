using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Drawing;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Areas that are still closed, and their signs.</summary>
public sealed partial class TileMapEditorManager
{
    private const int MostSigns = 3;

    /// <summary>How many levels the signs look ahead.</summary>
    private const int FarthestLevel = 100;

    /// <summary>Of the dotted ways between the areas: how far the dots lie from each other, how high, and how faint the last one is.</summary>
    private const float BetweenDots = 1.3f, AboveClouds = 1.15f, Faintest = 0.2f;

    /// <summary>Where dots lie.</summary>
    private readonly List<Vector2> _dots = [];

    /// <summary>The signs of the next areas, the lowest level first.</summary>
    public List<AreaProgress> AreaSigns { get; } = [];

    /// <summary>Told when the player taps the sign of an area that can't be opened yet.</summary>
    public Listeners<Action<AreaProgress>> ClosedAreaTapped { get; } = new();

    /// <summary>Puts signs over the next areas, in place of those from before.</summary>
    public void InitUnlockBlockState()
    {
        AreaSigns.ForEach(static sign => sign.IfExists()?.Object.Destroy());
        AreaSigns.Clear();
        _dots.Clear();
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
                AddWay(place, AreaSigns.LastOrDefault()?.Place, fades: AreaSigns.Count == MostSigns - 1);
                AreaSigns.Add(sign);
            }
        }
    }

    /// <summary>Asks to open all areas up to a level.</summary>
    public void RequstUnlockBlock(int lv) => PBNetworkWrapper.SendData(
        new CSMessage { iCmd = GAMECMD.CMD_SAVE_UNLOCKBLOCK, csSaveUnlockblock = new CMD_SAVE_UNLOCKBLOCK_CS { iValue = lv } });

    /// <summary>The middle of an area; null when no cloud belongs to it.</summary>
    private SceneObject? FindUnlockPoint(int level)
    {
        var tiles = m_tileClouds.GetBlocksInMap(IslandRules.FirstCloud + level);
        if (tiles.Count == 0)
        {
            return null;
        }

        // Of an area that bends around others the middle may lie outside: the nearest tile never does.
        var middle = new Vector2((float)tiles.Average(tile => tile.X), (float)tiles.Average(tile => tile.Y));
        var (x, y) = tiles.MinBy(tile => Vector2.DistanceSquared(new Vector2(tile.X, tile.Y), middle));
        return new SceneObject($"unlock_lv{level}", Object) { LocalPosition = m_tileClouds.getTilePos(x, y) };
    }

    /// <summary>Dots lead through the clouds from one area to the next, around the open land. The first way comes from its middle.</summary>
    private void AddWay(SceneObject place, SceneObject? before, bool fades)
    {
        var middle = new Vector2(m_tileClouds.m_mapWith - 1, m_tileClouds.m_mapHeight - 1) / 2;
        var end = Around(place);
        var begin = before.Exists() ? Around(before) : end with { Far = 0 };
        var turn = MathF.IEEERemainder(end.Angle - begin.Angle, MathF.Tau);
        var count = (int)((MathF.Abs(turn) * end.Far + MathF.Abs(end.Far - begin.Far)) * middle.Length() / BetweenDots / MathF.Sqrt(2));
        var others = _dots.ToArray();
        for (var k = 1; k < count; k++)
        {
            var part = k / (float)count;
            var (sin, cos) = MathF.SinCos(begin.Angle + part * turn);
            var spot = middle + float.Lerp(begin.Far, end.Far, part) * middle * new Vector2(cos, sin);
            m_tileClouds.getTileByPos(new Vector3(spot.X, 0, spot.Y), out var x, out var y);

            // Where one way leads back along another, a single row of dots is enough.
            if (m_tileClouds.GetBlock(x, y) is null || Array.Exists(others, other => Vector2.Distance(other, spot) < BetweenDots)
                || Templates.Create("ic_gamemap_dot", place) is not { } dot)
            {
                continue;
            }

            _dots.Add(spot);
            dot.LocalPosition = new Vector3(spot.X, AboveClouds, spot.Y) - place.LocalPosition;
            if (fades)
            {
                dot.GetAllBelow<Renderer>().ForEach(renderer => renderer.Alpha = float.Lerp(1, Faintest, part));
            }
        }

        // The map is wider than high, and so are the circles around its middle.
        (float Angle, float Far) Around(SceneObject sign)
        {
            var way = (new Vector2(sign.LocalPosition.X, sign.LocalPosition.Z) - middle) / middle;
            return (MathF.Atan2(way.Y, way.X), way.Length());
        }
    }
}
