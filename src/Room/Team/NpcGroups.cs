using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;

namespace Pimm.Room.Team;

/// <summary>Skills bring up to four helpers at once. They appear one a tick, each on free ground near the last.</summary>
internal sealed class NpcGroups(TeamTankGame game)
{
    private const string TeamMind = "TeamAIPlay";

    private readonly List<IEnumerator<bool>> _groups = [];

    private string Mind => game.IsCommander ? game.m_csvGameRule.m_strDefaultAI ?? "" : TeamMind;

    public bool createNpcMultiple(int iBaseID, FastPropset2 ctx, int iCount, HEntity? master)
    {
        var target = new Vector3(ctx.getFloat(PROP_EFFECT_XPOS, 0), ctx.getFloat(PROP_EFFECT_YPOS, 0), ctx.getFloat(PROP_EFFECT_ZPOS, 0));
        var group = Places(target, iCount, master).Select(place => Create(iBaseID, new FastPropset2(ctx), place)).GetEnumerator();
        if (group.MoveNext())
        {
            _groups.Add(group);
        }

        return true;
    }

    /// <summary>Each group gets its next member.</summary>
    public void Tick()
    {
        foreach (var group in _groups.ToArray())
        {
            if (!group.MoveNext())
            {
                _groups.Remove(group);
            }
        }
    }

    public void Clear() => _groups.Clear();

    private IEnumerable<Vector3> Places(Vector3 target, int count, HEntity? master)
    {
        switch (count)
        {
            case 2:
                yield return game.Queries.getValidPos(target, 16, target);
                yield return game.Queries.getValidPos(target + new Vector3(0, 0, 1.5f), 16, target);
                break;

            case 3 when Global.getEntityFromHandle(master) is { } owner && owner.Body() is { } body && body.Exists():
                var from = body.Position;
                yield return game.Queries.getValidPos(target, 16, target);
                yield return game.Queries.getValidPos(30, from, target, 16);
                yield return game.Queries.getValidPos(-30, from, target, 16);
                break;

            case 4:
                var first = game.Queries.getValidPos(target, 24, target);
                yield return first;
                yield return game.Queries.getValidPos(new Vector3(target.X + 2, first.Y, first.Z), 24, target);
                yield return game.Queries.getValidPos(target + new Vector3(2, 0, 2), 24, target);
                yield return game.Queries.getValidPos(target + new Vector3(0, 0, 2), 24, target);
                break;
        }
    }

    private bool Create(int id, FastPropset2 ctx, Vector3 place)
    {
        ctx.setFloat(PROP_EFFECT_XPOS, place.X);
        ctx.setFloat(PROP_EFFECT_YPOS, place.Y);
        ctx.setFloat(PROP_EFFECT_ZPOS, place.Z);
        game.createNPCEx(id, ctx, ctx.getInt(PROP_EFFECT_SIDE, 0), "", Mind, null);
        return true;
    }
}
