using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>What becomes of a block once a tap has been used: another block, or nothing.</summary>
public class AfterClickOpetation : ElementOperation
{
    private const float ShrinkTime = 0.33f;

    private int m_ElementAfterClick;

    public void SetElementAfterClick(int id) => m_ElementAfterClick = id;

    public virtual void OnTriggerAfterClick() => Turn(shrinks: true);

    /// <summary>The next block comes only together with the end of this one: while it is on its way to a tile, nothing happens.</summary>
    protected void Turn(bool shrinks)
    {
        var block = m_Block.IfExists()?.Get<OrientedBlock>();
        if (block is null || block.BlockId == m_ElementAfterClick || !TileMap.TryGetTile(m_Block, out var x, out var y)
            || m_MapEdit.GetBlock(x, y) != m_Block || block.IsMerging || TileMapEditorManager.GetInstance().IsBlockInDragState(m_Block))
        {
            return;
        }

        GameTool.PlayParticle(
            ElementFactory.GetInstance().GetClickDisappearEffect(block.m_blockID), m_MapEdit.Object, TileMapEditorManager.getBlockCenterPos(m_Block), 0);
        m_MapEdit.SaveBlockAt(x, y, 0);
        if (m_ElementAfterClick > 0 || !shrinks)
        {
            m_Block.DestroyNow();
        }
        else
        {
            Shrink(block);
        }

        if (m_ElementAfterClick > 0 && m_MapEdit.CreateBlockAt(x, y, m_ElementAfterClick) is not null)
        {
            TileMapEditorManager.GetInstance().CheckFindNewElement(TileMap.KindOf(m_ElementAfterClick));
        }

        m_MapEdit.SaveMap();
    }

    /// <summary>The map forgets the block at once; only its picture goes slowly.</summary>
    private void Shrink(OrientedBlock block)
    {
        m_Block.Name = "";
        block.DestroyNow();
        var shrink = m_Block.Ensure<TweenScale>();
        (shrink.From, shrink.To, shrink.Duration) = (Vector3.One, new Vector3(0.1f), ShrinkTime);
        shrink.Restart();
        m_Block.DestroyAfter(ShrinkTime);
    }
}
