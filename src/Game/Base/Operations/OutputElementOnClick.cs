using Pimm.Game.Maps;

namespace Pimm.Game.Base;

public enum eOutputOnClickType
{
    eOCT_Block = 0,
    eOCT_HealthPoint = 1,
    eOCT_LoveHeart = 2,
}

/// <summary>One of several things that a block can give, each as often as its weight says.</summary>
public sealed class OutputElementOnClick : TapOperation
{
    private const int NobodyAsleepText = 3131;

    private List<(int[] What, int Weight)> m_OutputElements = [];

    public eOutputOnClickType m_type { get; private set; }

    /// <summary>The first thing that can come, for the picture over the block.</summary>
    public int First => m_OutputElements is [var (what, _), ..] ? what[0] : 0;

    /// <param name="param">"10,11#30|12#70": ids that come together, and how often.</param>
    public void Init(eOutputOnClickType type, string param, TileMapEdit layer, SceneObject block)
    {
        (m_type, m_MapEdit, m_Block) = (type, layer, block);
        m_OutputElements =
        [
            .. Cells.Groups(param).Select(static group => group.Split('#')).Where(static group => group.Length == 2)
                .Select(static group => (Array.ConvertAll(group[0].Split(','), static id => Cells.Int(id)), Cells.Int(group[1]))),
        ];
    }

    /// <returns>False when nothing came: also when there is no room.</returns>
    public bool OutputElement()
    {
        var left = Chance.Range(0, m_OutputElements.Sum(static entry => entry.Weight));
        foreach (var (what, weight) in m_OutputElements)
        {
            left -= weight;
            if (left < 0)
            {
                return Give(what);
            }
        }

        return false;
    }

    /// <summary>Others are given by the operation that has made them.</summary>
    protected override bool OnClickTrigger()
    {
        if (m_type != eOutputOnClickType.eOCT_LoveHeart)
        {
            return false;
        }

        if (!Editor.m_freeLayer.SleepingHouses.Any())
        {
            // It would fly nowhere, and be gone.
            HomeView.Warn(NobodyAsleepText);
            return false;
        }

        OutputElement();
        return true;
    }

    private bool Give(int[] what)
    {
        switch (m_type)
        {
            case eOutputOnClickType.eOCT_Block:
                return TileMap.TryGetTile(m_Block, out var x, out var y) && m_MapEdit.CreateBlocksAround(what, x, y, m_Block);

            case eOutputOnClickType.eOCT_HealthPoint:
                Array.ForEach(what, points => Editor.CreateTreatBubble(m_Block.LocalPosition, points));
                return true;

            default:
                Array.ForEach(what, seconds => Editor.CreateLoveHeartBubble(m_Block.LocalPosition, seconds));
                return true;
        }
    }
}
