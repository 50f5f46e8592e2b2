using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>
/// Lets things grow that the scene's row lists, in turn on this side of the field's middle and on that. Teams gather around the middle;
/// where everybody fights for himself they grow all over the field.
/// </summary>
internal sealed class Harvest(TankGame game)
{
    // In tiles, from the middle.
    private const int Width = 6, Depth = 4, WholeDepth = 10;

    // What grows needs so much around it. Between two walls there is less, and tanks still get through.
    private const float Room = 0.6f, Gap = 0.45f;

    private const int Tries = 20;

    /// <summary>Both halves of a drawn field are the same, and so are the first things that grow there.</summary>
    private const int PairsAtFirst = 2;

    private static readonly int Taken = Layers.Mask(Layers.ColBrick, Layers.ColRiverBrick, Layers.ColCommEntity);

    private int _next = -1;
    private int _half = 1;

    private bool IsDrawn => game.Kind is { IsDrawn: true };

    public void Tick()
    {
        if (Global.TimeNowS() is var now && now < _next
            || game.Setup.Scene is not { refreshIntervalList: [var pause, ..], sceneEntityList.Count: > 0 } scene
            || game.Ground.m_pblockMap?.getTileMapCenterPos() is not { } middle)
        {
            return;
        }

        var isFirst = _next < 0;
        _next = now + pause;
        if (isFirst && IsDrawn)
        {
            GrowPairs(scene.sceneEntityList[0].iBaseID, middle);
            return;
        }

        _half = isFirst && game.Random(0, 2) == 0 ? -_half : _half;
        for (var left = isFirst ? AtFirst(scene) : game.Random(scene.iRefreshMin, scene.iRefreshMax + 1); left > 0; left--)
        {
            if (Missing(scene) is { } kind && FreePlace(middle) is { } place)
            {
                Grow(kind, place);
                _half = -_half;
            }
        }
    }

    private void GrowPairs(int kind, Vector3 middle)
    {
        for (var pair = 0; pair < PairsAtFirst; pair++)
        {
            if (FreePlace(middle) is { } place)
            {
                Grow(kind, place);
                Grow(kind, 2 * middle - place);
            }
        }
    }

    private void Grow(int kind, Vector3 place)
    {
        var ctx = new FastPropset2();
        ctx.setFloat(PROP_EFFECT_XPOS, place.X);
        ctx.setFloat(PROP_EFFECT_ZPOS, place.Z);
        game.createSceneEntity(kind, ctx);
    }

    /// <summary>All that there may be, unless the scene has things of its own to begin with.</summary>
    private static int AtFirst(SceneConfig scene) => scene.preSceneEntityList.Count > 0 ? 0 : scene.sceneEntityList.Sum(kind => kind.iMaxCount);

    /// <summary>A kind of which there is least, against what there may be; null when nothing is missing.</summary>
    private int? Missing(SceneConfig scene)
    {
        var there = game.Things.m_sceneEntityList.Select(Global.getEntityFromHandle)
            .OfType<IEntity>().CountBy(thing => thing.getProperty(PROP_ENTITY_BASEID, 0)).ToDictionary();
        var missing = scene.sceneEntityList.Where(kind => there.GetValueOrDefault(kind.iBaseID) < kind.iMaxCount).ToList();
        return missing.Count == 0 ? null : missing.MinBy(kind => there.GetValueOrDefault(kind.iBaseID) / (float)kind.iMaxCount).iBaseID;
    }

    private Vector3? FreePlace(Vector3 middle)
    {
        var depth = game.IsTeamRule ? Depth : WholeDepth;

        // The middle of a field with an even number of tiles lies between them.
        var toTile = _half * new Vector3(middle.X - MathF.Floor(middle.X), 0, middle.Z - MathF.Floor(middle.Z));
        for (var tried = 0; tried < Tries; tried++)
        {
            var place = PlaceAt(game.Random(-Width, Width + 1), game.Random(0, depth + 1));
            if (IsFree(place, Room))
            {
                return place;
            }
        }

        // On a field full of walls luck can take minutes, and any gap between them will do.
        var gaps = (from x in Enumerable.Range(-Width, 2 * Width + 1) from z in Enumerable.Range(0, depth + 1) select PlaceAt(x, z))
            .Where(place => IsFree(place, Gap)).ToList();
        return gaps.Count > 0 ? gaps[game.Random(0, gaps.Count)] : null;

        Vector3 PlaceAt(int x, int z) => middle + toTile + new Vector3(x, 0, _half * z);
    }

    private bool IsFree(Vector3 place, float room) => game.Queries.isPositionValid(place, room, Room, Taken) && (!IsDrawn || CanBeReached(place));

    /// <summary>Players also draw places to which nobody gets. The corner of a home is never one.</summary>
    private bool CanBeReached(Vector3 place) => game.Ground.IsWayTo(place, from: game.Ground.m_pblockMap!.getTilePos(1, 1));
}
