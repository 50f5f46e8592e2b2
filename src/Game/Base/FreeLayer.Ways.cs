using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>How creatures get about: round what stands on the land, and without standing in each other.</summary>
public sealed partial class FreeLayer
{
    /// <summary>Half the width of a creature.</summary>
    private const float Width = 0.3f;

    /// <summary>Who stands nearer to another one than that steps aside.</summary>
    private const float Room = 0.75f;

    private const float StepAside = 0.9f;

    /// <summary>How often it looks for bubbles that nobody can see.</summary>
    private const float SecondsBetweenLooks = 1;

    /// <summary>Those into whom others can bump. Filled anew for each step.</summary>
    private readonly List<ActorAI> _about = [];

    private TileGrid? _ways;

    /// <summary>
    /// Adds the corners of a good way. Where so much lies about that nothing leads there, it goes over small things, and
    /// only round buildings, clouds and water.
    /// </summary>
    public void FindWay(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        corners.Clear();
        _ways ??= new TileGrid(Map.m_mapWith, Map.m_mapHeight) { Radius = Width };
        Block(smallest: 1);
        if (!Leads(from, to, corners))
        {
            Block(smallest: 2);
            if (!Leads(from, to, corners))
            {
                corners.Clear();
            }
        }

        // Into a house it is a step more than any way leads.
        corners.Add(to);
    }

    /// <summary>Takes everybody along when all blocks move by a tile, so that workers stay at their work and nobody ends up inside a house.</summary>
    public void MoveAll(eBlockMoveDir dir)
    {
        var (x, y) = TileMapEdit.Step(0, 0, dir);
        var way = Map.getTilePos(x, y) - Map.getTilePos(0, 0);
        foreach (var actor in m_Pimms.Values.Concat(m_Bubbles.Values).Where(static actor => !actor.OnDrag))
        {
            actor.GoAlong(Along(PlaceOf(actor)), Along(actor.m_moveTargetPos));
        }

        Editor.SaveMap(SaveMapFlags.Pimm | SaveMapFlags.Bubble);

        Vector3 Along(Vector3 place)
        {
            if (IsLand(place + way))
            {
                return place + way;
            }

            Map.getTileByPos(place, out var nearX, out var nearY);
            return Map.FindEmptyBlockPredistribution(ref nearX, ref nearY, 1, 1) ? Map.getTilePos(nearX, nearY) : place;
        }
    }

    /// <summary>Which of the places at a block is whose: they are taken in the order in which creatures came to the base.</summary>
    internal int PlaceAt(SceneObject block, ActorAI creature) => m_Pimms.Values
        .Where(other => other.m_ActionTarget == block || other.m_ManualActionTarget == block).TakeWhile(other => other != creature).Count()
        % Math.Max(GetMaxActionPimmLimit(block), 1);

    /// <summary>Nobody would ever find again what floats inside of a building: it comes out, to the free place that is nearest to the front.</summary>
    private void LetBubblesOut()
    {
        if (!Editor.IsOpen)
        {
            return;
        }

        foreach (var bubble in m_Bubbles.Values)
        {
            if (!bubble.OnDrag && BlockBelow(bubble) is { } house
                && house.Get<OrientedBlock>() is { m_blockSizeX: > 1 } size && TileMap.TryGetTile(house, out var x, out var y))
            {
                y += size.m_blockSizeY;
                if (Map.FindEmptyBlockPredistribution(ref x, ref y, 1, 1))
                {
                    Map.MoveToTarget(bubble.Object, Map.getTilePos(x, y), TileMapEdit.s_BlockMoveDt);
                    Editor.SaveMap(SaveMapFlags.Bubble);
                }
            }
        }
    }

    private bool Leads(Vector3 from, Vector3 to, List<Vector3> corners)
    {
        const float Doorstep = 2;
        corners.Clear();
        return _ways!.FindPath(from, to, corners) && Vector3.Distance(corners[^1], to) < Doorstep;
    }

    /// <summary>Closes the ways over tiles that nobody may enter, and over blocks from a size on.</summary>
    private void Block(int smallest)
    {
        for (var y = 0; y < _ways!.Height; y++)
        {
            for (var x = 0; x < _ways.Width; x++)
            {
                _ways.Block(x, y, Editor.Ground.IsUnusabeTile(x, y) || !Map.IsBlockUnlocked(x, y));
            }
        }

        foreach (var (item, block) in Editor.AllBlocks)
        {
            if (block.m_blockSizeX >= smallest && !block.IsMerging && TileMap.TryGetTile(item, out var left, out var top))
            {
                for (var tile = 0; tile < block.m_blockSizeX * block.m_blockSizeY; tile++)
                {
                    _ways.Block(left + tile % block.m_blockSizeX, top + tile / block.m_blockSizeX);
                }
            }
        }
    }

    /// <summary>Lets creatures step aside who stand in each other. Those at work stay, and others go round them.</summary>
    private void KeepApart()
    {
        _about.Clear();
        foreach (var creature in m_Pimms.Values)
        {
            if (creature.Object.Active && !creature.IsSleeping() && !creature.OnDrag)
            {
                _about.Add(creature);
            }
        }

        foreach (var creature in _about)
        {
            if (creature.IsPaused)
            {
                continue;
            }

            var aside = Vector3.Zero;
            foreach (var other in _about)
            {
                var way = (creature.Object.LocalPosition - other.Object.LocalPosition) with { Y = 0 };
                if (other != creature && way.Length() is var distance && distance < Room)
                {
                    // On the very same spot, each goes his own way.
                    aside += distance > 0.01f
                        ? way / distance * (Room - distance)
                        : Vector3.Transform(Vector3.UnitX, Quaternion.CreateFromYawPitchRoll(creature.UID, 0, 0));
                }
            }

            if (aside != Vector3.Zero)
            {
                var place = creature.Object.LocalPosition + aside * Math.Min(StepAside * Clock.FrameTime / aside.Length(), 1);
                Map.getTileByPos(place, out var x, out var y);
                if (Map.Contains(x, y) && Map.IsBlockUnlocked(x, y) && !Editor.Ground.IsUnusabeTile(x, y))
                {
                    creature.Object.LocalPosition = place;
                }
            }
        }
    }
}
