using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>A block that makes things in its own time and keeps some of them, until a tap takes the oldest.</summary>
public sealed class TimerOutputClickable : TapOperation
{
    private const int NoRoomText = 382;

    private const float HintSize = 0.8f, HintHeight = 0.8f;

    private readonly Queue<OutputElementOnClick> _stored = [];
    private string m_OutputParam = "";
    private float m_OutputMaxNum;

    /// <summary>The element of which a small one stands on the block for each stored output.</summary>
    private int m_MountId;

    private int m_MountHealthPoint;
    private SceneObject? m_Hint;

    public float m_IntervalTime { get; private set; }

    public float m_Timer { get; private set; }

    public int Stored => _stored.Count;

    /// <summary>Where the bubble over the block can be touched, if it has one.</summary>
    public Bounds? HintBounds => m_Hint.Exists() ? Bounds.Around(m_Hint.Position + HintHeight * Vector3.UnitY, new Vector3(HintSize)) : null;

    /// <param name="mountParam">"0#element" or "1#health": what it makes.</param>
    public void Init(string param, int timeMs, int maxNum, string mountParam)
    {
        (m_OutputParam, m_OutputMaxNum) = (param, maxNum);
        m_IntervalTime = m_Timer = timeMs / 1000f;
        (m_MountId, m_MountHealthPoint) = Cells.Ints(mountParam) switch
        {
            [0, var element] => (element, 0),
            [1, var health] => (0, health),
            _ => (0, 0),
        };
    }

    protected override void EachStep()
    {
        if (!m_Block.Exists())
        {
            return;
        }

        if (!Editor.IsBlockInDragState(m_Block))
        {
            m_Timer -= Clock.FrameTime;
            if (m_Timer <= 0)
            {
                m_Timer = m_IntervalTime;
                Store();
            }
        }
    }

    protected override bool OnClickTrigger()
    {
        // What a task counts can be taken from healthy land, too, or the task could not be done there.
        var id = TileMapEdit.GetBlockId(m_Block);
        var task = ElementFactory.GetInstance().ElementItem(id)?.mClickGetDayTaskType ?? 0;
        if (!_stored.TryPeek(out var oldest) || (oldest.m_type == eOutputOnClickType.eOCT_HealthPoint && task <= 0 && !NeedsHealth()))
        {
            return false;
        }

        GameTool.PlayParticle("effect_hecheng", m_MapEdit.Object, TileMapEditorManager.getBlockCenterPos(m_Block), 1);
        if (!oldest.OutputElement())
        {
            Feedback.Warn(NoRoomText);
            return false;
        }

        m_MapEdit.SaveMap();
        _stored.Dequeue().Destroy();
        MountPoints().Find(static point => point.Children.Count > 0)?.Children[0].Destroy();
        ShowHint();
        if (task > 0)
        {
            TileMapEditorManager.playerArchiveAdd(task, 1);
        }

        ZqAudioSgl.GetInstance().PlayUISoundEffect(ElementFactory.GetInstance().GetOutputSFX(id));
        return true;
    }

    private void Store()
    {
        if (_stored.Count >= m_OutputMaxNum)
        {
            return;
        }

        var output = m_Block.Add<OutputElementOnClick>();
        output.Init(m_MountHealthPoint > 0 ? eOutputOnClickType.eOCT_HealthPoint : eOutputOnClickType.eOCT_Block, m_OutputParam, m_MapEdit, m_Block);
        _stored.Enqueue(output);
        var free = MountPoints().FindAll(static point => point.Children.Count == 0);
        if (m_MountId > 0 && free.Count > 0 && m_MapEdit.createBlock(m_MountId) is { } small)
        {
            small.SetParent(free[Chance.Range(0, free.Count)], keepWorld: false);
            (small.LocalPosition, small.LocalScale) = (Vector3.Zero, new Vector3(0.7f));
        }

        ShowHint();
    }

    /// <summary>A bubble over the block shows what a tap would bring.</summary>
    private void ShowHint()
    {
        m_Hint.IfExists()?.Destroy();
        m_Hint = null;
        if (_stored.TryPeek(out var next) && next.m_type == eOutputOnClickType.eOCT_Block
            && Templates.Create(SignOf(TileMapEdit.GetBlockId(m_Block)), m_Block) is { } hint)
        {
            m_Hint = hint;
            hint.Position = TileMapEditorManager.getBlockCenterPos(m_Block) + new Vector3(0, m_Block.Get<OrientedBlock>()?.Height ?? 1, 0);
            if (hint.Child("bg_resource_on/point") is { } point && m_MapEdit.createBlock(next.First) is { } model)
            {
                model.SetParent(point, keepWorld: false);
                (model.LocalPosition, model.LocalScale) = (Vector3.Zero, new Vector3(0.66f));
            }
        }
    }

    /// <summary>Buildings can have one of their own.</summary>
    private static string SignOf(int block) =>
        BuildingLvUpFactory.GetInstance().BuildingLvUpItem(block)?.mGatherIcon is { Length: > 0 } own ? own : "billboard";

    private List<SceneObject> MountPoints() =>
        [.. m_Block.GetAllBelow<MountPoint>().Select(static point => point.Object)];
}
