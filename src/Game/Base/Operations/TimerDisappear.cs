using Pimm.Game.Maps;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>A block that doesn't stay.</summary>
public sealed class TimerDisappear : ElementOperation
{
    private int m_newBlockId;
    private BlockProgress? m_CountDowanProsessBar;

    public float m_IntervalTime { get; private set; }

    public float m_Timer { get; private set; }

    /// <summary>The player may be shown a longer life than the block has: what of it is left at the start, and all of it.</summary>
    public float m_ShowExistTimer { get; private set; }

    public float m_ShowExistTimerTotal { get; private set; }

    public float LeftAsShown => m_Timer + (m_ShowExistTimer >= m_IntervalTime ? m_ShowExistTimer - m_IntervalTime : 0);

    /// <summary>The element that goes.</summary>
    public int Kind { get; private set; }

    /// <param name="left">The seconds that are left of its time.</param>
    public void Init(int kind, int timeMs, float left, int newBlockId) =>
        (Kind, m_IntervalTime, m_Timer, m_newBlockId) = (kind, timeMs / 1000f, left, newBlockId);

    public void InitCountDownBar(int shownMs, int totalMs) =>
        (m_ShowExistTimer, m_ShowExistTimerTotal) = (shownMs / 1000f, totalMs / 1000f);

    protected override void EachStep()
    {
        if (!m_Block.Exists() || TileMapEditorManager.GetInstance().IsBlockInDragState(m_Block))
        {
            return;
        }

        m_Timer -= Clock.FrameTime;
        if (m_ShowExistTimerTotal > 0)
        {
            // The island may be there before the interface is.
            m_CountDowanProsessBar = m_CountDowanProsessBar.IfExists() ?? BlockProgress.Over(m_Block, "count_down_bar");
            m_CountDowanProsessBar.IfExists()?.SetDisplay(ProgressType.countdown, m_Timer + m_ShowExistTimer - m_IntervalTime, m_ShowExistTimerTotal);
        }

        if (m_Timer <= 0 && TileMap.TryGetTile(m_Block, out var x, out var y) && m_MapEdit.GetBlock(x, y) == m_Block)
        {
            m_MapEdit.RemoveBlockAt(x, y);
            if (m_newBlockId > 0 && m_MapEdit.CreateBlockAt(x, y, m_newBlockId) is { } next)
            {
                GameTool.PlayParticle("effect_hecheng", m_MapEdit.Object, next.Position, 1);
                TileMapEditorManager.GetInstance().CheckFindNewElement(TileMap.KindOf(m_newBlockId));
            }

            m_MapEdit.SaveMap();
        }
    }
}
