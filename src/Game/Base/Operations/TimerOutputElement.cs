using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>A block that puts something beside itself from time to time.</summary>
public sealed class TimerOutputElement : ElementOperation
{
    private string _output = "";

    public float m_IntervalTime { get; private set; }

    public float m_Timer { get; private set; }

    public void Init(string param, int timeMs)
    {
        _output = param;
        m_IntervalTime = m_Timer = timeMs / 1000f;
    }

    /// <summary>Steps keep to real time, whatever the display does.</summary>
    protected override void EachStep()
    {
        if (!m_Block.Exists() || TileMapEditorManager.GetInstance().IsBlockInDragState(m_Block))
        {
            return;
        }

        m_Timer -= Clock.FrameTime;
        if (m_Timer <= 0)
        {
            m_Timer = m_IntervalTime;
            if (TileMapEdit.RandomParam(_output) is > 0 and var id && TileMap.TryGetTile(m_Block, out var x, out var y)
                && m_MapEdit.CreateBlockAround3X3(id, x, y, m_Block))
            {
                m_MapEdit.SaveMap();
            }
        }
    }
}
