using Pimm.Core.Events;
using Pimm.Game.Audio;
using Pimm.Game.Ui;

namespace Pimm.Game.Maps;

/// <summary>What is seen when ground is healed or opened. Each layer does its part, and is called for itself.</summary>
public partial class TileMapEdit
{
    /// <summary>Gives health to a tile. Returns what it didn't need.</summary>
    public int TreatBlock(int x, int y, int healthPoint)
    {
        var need = Ground.GetNeedHealthPoint(x, y);
        if (need <= 0 || healthPoint <= 0)
        {
            return healthPoint;
        }

        var given = Math.Min(need, healthPoint);
        Ground.m_CurHealthInfo[y][x] = Math.Max(Ground.m_CurHealthInfo[y][x], 0) + given;
        SaveHealthMap();
        if (GetBlock(x, y) is { } mark)
        {
            ShowHealthBar(x, y, 1);
            Play("effect_zhiliao", mark);
            if (given == healthPoint)
            {
                Play("effect_zhiliaowancheng", mark);
            }

            ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_HEAL_PLOT);
        }

        if (given == need)
        {
            m_TileMapEditorMgr.m_tileHealth.cureBlock(x, y);
            m_TileMapEditorMgr.m_tileMapEdit.cureBlock(x, y);
        }

        return healthPoint - given;
    }

    /// <summary>A tile is well: its mark goes, and the block on it comes to life.</summary>
    public void cureBlock(int tx, int ty)
    {
        if (m_layer == KnownNumbers.HealthLayer)
        {
            GetBlock(tx, ty)?.DestroyAfter(0.5f);
        }
        else if (m_layer == KnownNumbers.BlockLayer && GetBlockEx(tx, ty) is { } block && IsBlockMoveable(block))
        {
            WakeUp(block);
            m_TileMapEditorMgr.CheckFindNewElement(block.Get<OrientedBlock>()!.m_blockID);
        }
    }

    /// <summary>A tile has been opened: its cloud dissolves, and what it hid is seen.</summary>
    public void unlockBlock(int tx, int ty)
    {
        if (GetBlock(tx, ty) is not { } item)
        {
            return;
        }

        if (m_layer == KnownNumbers.CloudLayer)
        {
            item.Get<Motion>()?.Play("Dissolve");
            item.DestroyAfter(1.2f);
            Play("effect_jiesuodikuai", item);
            ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_CLOUD_DISAPPEAR);
        }
        else
        {
            item.Active = true;
        }
    }

    /// <summary>Shows for some seconds how well a tile is. The bar itself hears of it like everybody else.</summary>
    public void ShowHealthBar(int tx, int ty, float seconds)
    {
        if (GetBlock(tx, ty) is { } mark)
        {
            m_TileMapEditorMgr.ShowHealthBar(mark, seconds);
            var (now, full) = (Math.Max(Ground.m_CurHealthInfo[ty][tx], 0), Ground.m_RequireHealthInfo[ty][tx]);
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_TREAT_BLOCK, new EventArgs_TreatBlock(mark, now, full, tx, ty));
        }
    }

    /// <summary>Wants what the ground has been given to be saved.</summary>
    public void SaveHealthMap() => m_TileMapEditorMgr.SaveMap(SaveMapFlags.TileLayer3);

    private void WakeUp(SceneObject block)
    {
        SetGrey(block, 0);
        StartBlockOperation(block);
    }

    private void Play(string effect, SceneObject where) => GameTool.PlayParticle(effect, Object, where.Position, 1);
}
