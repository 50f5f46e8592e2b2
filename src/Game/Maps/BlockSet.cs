using Pimm.Game.Config;

namespace Pimm.Game.Maps;

/// <summary>
/// One example of each kind of block, hidden. Placed blocks are copies of it, and it answers what is the same for all of
/// its kind. Made when first asked for: "Block201" is the template of element 201, "Creature101" that of all creatures of
/// type 101.
/// </summary>
public sealed class BlockSet
{
    /// <summary>Creatures get larger with every level.</summary>
    private const float GrowthOfLevel = 0.08f;

    private readonly Dictionary<int, OrientedBlock?> _examples = [];
    private SceneObject? _shelf;

    /// <summary>The example of a kind; null when there is no such template.</summary>
    public OrientedBlock? this[int kind]
    {
        get
        {
            if (kind <= 0)
            {
                return null;
            }

            if (!_examples.TryGetValue(kind, out var example))
            {
                _examples.Add(kind, example = Make(kind));
            }

            return example;
        }
    }

    /// <summary>Blocks of this kind will be seen in a moment.</summary>
    public void ReadSoon(int kind)
    {
        if (kind > 0 && !_examples.ContainsKey(kind))
        {
            TemplatesAhead.ReadSoon(TemplateOf(kind, ElementFactory.GetInstance().ElementItem(kind)));
        }
    }

    private static string TemplateOf(int kind, Rows.ElementItem? row) =>
        row is { mPimmEnergy: > 0 } ? $"Creature{row.mTypeId}" : $"Block{kind}";

    private static eBlockActionType ActionOf(Rows.ElementItem row) => row switch
    {
        { mNeedActionPoint: > 0, mCollectId.Length: > 0 } => eBlockActionType.Collect,
        { mNeedActionPoint: > 0, mBuildBlockId: not 0 } => eBlockActionType.Build,
        { mSleepTime: > 0 } => eBlockActionType.Sleep,
        _ => eBlockActionType.None,
    };

    private OrientedBlock? Make(int kind)
    {
        _shelf = _shelf.IfExists() ?? new SceneObject("BlockSet") { Keep = true, Active = false };
        var row = ElementFactory.GetInstance().ElementItem(kind);
        if (Templates.Create(TemplateOf(kind, row), _shelf) is not { } item)
        {
            return null;
        }

        var block = item.Ensure<OrientedBlock>();
        block.m_blockID = kind;
        if (row is not null)
        {
            block.m_ActionType = ActionOf(row);
            item.LocalScale *= row is { mPimmEnergy: > 0, mQulity: > 1 } ? 1 + (row.mQulity - 1) * GrowthOfLevel : 1;
        }

        return block;
    }
}
