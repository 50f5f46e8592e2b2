using Pimm.Core;
using Pimm.Game.Audio;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Bubbles that hold something, health and hearts on their way, and drops of water.</summary>
public sealed partial class ActorAI
{
    private const float FlightTime = 2, FadeTime = 0.5f;

    /// <summary>What isn't needed of a bubble of health flies on in bubbles so many times smaller.</summary>
    private const int TimesSmaller = 4;

    private const int NoRoomText = 382, WaterText = 2230, PickedWaterTask = (int)DayTaskType.en_DayTaskType_Pick_SmallWater;

    private Vector3 _start, _first, _second;
    private float _flown;

    /// <summary>The health that it carries to the ground.</summary>
    public int m_HealthPoint { get; set; }

    /// <summary>Milliseconds that it takes off a sleep.</summary>
    public int m_ReduceSleepTime { get; set; }

    public BehaviourStatus SyncDragPosition() => OnDrag ? BehaviourStatus.Running : BehaviourStatus.Success;

    /// <summary>Is there room for what the bubble holds? If not, the player hears of it.</summary>
    public bool CheckMapSpace()
    {
        Clicked = false;
        var hasRoom = Map.HasSpaceToCreateBlock(m_BlockId, Object.LocalPosition);
        if (!hasRoom)
        {
            HomeView.Warn(NoRoomText);
        }

        return hasRoom;
    }

    /// <summary>Puts what the bubble holds onto the map. It stays when there is no room after all.</summary>
    public void ReleaseBubble()
    {
        Map.getTileByPos(Object.LocalPosition, out var x, out var y);
        (x, y) = (Math.Clamp(x, 0, Map.m_mapWith - 1), Math.Clamp(y, 0, Map.m_mapHeight - 1));
        if (!Map.CreateBlocksAround([m_BlockId], x, y, Object))
        {
            return;
        }

        if (m_BlockId == KnownNumbers.WaterDrop)
        {
            TileMapEditorManager.playerArchiveAdd(PickedWaterTask, 1);
        }

        ZqAudioSgl.GetInstance().PlayUISoundEffect(m_BlockId == KnownNumbers.WaterDrop ? enSound.KEY_Click_water : enSound.KEY_CLICK_BUBBLE);
        Editor.CheckFindNewElement(TileMap.KindOf(m_BlockId));
        _layer.RemoveBubble(this);
        Editor.SaveMap(SaveMapFlags.Bubble | SaveMapFlags.TileLayer1);
        GameTool.PlayParticle("effect_hecheng", Editor.Object, Object.Position, 1);
        Object.DestroyNow();
    }

    public bool FindTreatTarget()
    {
        var tiles = new List<(int X, int Y)>();
        Map.getTileByPos(Object.LocalPosition, out var x, out var y);
        return Editor.FindTreatTarget(x, y, tiles) && FlyTo(tiles.ConvertAll(tile => Map.getTilePos(tile.X, tile.Y)));
    }

    public bool FindLoveHeartTarget() =>
        FlyTo([.. _layer.SleepingHouses.Select(house => TileMapEditorManager.getBlockCenterPos(house) - _layer.Object.Position)]);

    /// <summary>Flies a curve to its goal.</summary>
    public BehaviourStatus BezierMoveToTarget()
    {
        _flown = Math.Min(_flown + Clock.FrameTime, FlightTime);
        var (t, left) = (_flown / FlightTime, 1 - _flown / FlightTime);
        Object.LocalPosition = left * left * left * _start + 3 * left * left * t * _first + 3 * left * t * t * _second + t * t * t * m_moveTargetPos;
        return _flown < FlightTime ? BehaviourStatus.Running : BehaviourStatus.Success;
    }

    /// <summary>Heals the ground below. What it doesn't need goes on to other tiles.</summary>
    public void TreatBlock()
    {
        if (m_HealthPoint > 0)
        {
            Map.getTileByPos(Object.LocalPosition, out var x, out var y);
            var left = Editor.TreatBlock(x, y, m_HealthPoint);
            var share = left < m_HealthPoint ? m_HealthPoint / TimesSmaller : 0;
            if (left > 0 && share > 0)
            {
                ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_OVERFLOW_HEAL);
            }

            // The last one takes what can't be shared.
            for (; share > 0 && left >= 2 * share; left -= share)
            {
                Editor.CreateTreatBubble(Object.LocalPosition, share);
            }

            if (left > 0)
            {
                Editor.CreateTreatBubble(Object.LocalPosition, left);
            }
        }

        Disappear();
    }

    public void ReducePimmSleepTime()
    {
        if (m_ReduceSleepTime > 0 && _layer.BlockBelow(this) is { } house)
        {
            _layer.tickSleep(house, m_ReduceSleepTime);
            GameTool.PlayParticle("effect_shijiansuojian", house, TileMapEditorManager.getBlockCenterPos(house), 1);
            ZqAudioSgl.GetInstance().PlayUISoundEffect(enSound.KEY_HEAL_HOUSE);
            SavePimm();
        }

        Disappear();
    }

    public void Disappear()
    {
        (Enabled, m_HealthPoint, m_ReduceSleepTime) = (false, 0, 0);
        Object.DestroyAfter(FadeTime);
    }

    public void WaterDropDie() => Object.DestroyNow();

    /// <summary>Whoever sees the first drop of his life hears what to do with it, but not while somebody asks him for something else.</summary>
    private void TellOfWater()
    {
        if (Preferences.GetInt(LocalConstKey.WaterDropTip) == 0 && GuideManager.GetInstance().IsIdle
            && UIRootCacheManager.GetInstance().isHome() && IsInView(Object.Position))
        {
            Preferences.Set(LocalConstKey.WaterDropTip, 1);
            Editor.Tell(LocManager.GetInstance().GetText(WaterText) ?? "");
        }
    }

    private bool IsInView(Vector3 worldPos) =>
        Editor.EditCamera.IfExists()?.WorldToViewport(worldPos) is { X: >= 0 and <= 1, Y: >= 0 and <= 1, Z: > 0 };

    private bool FlyTo(List<Vector3> places)
    {
        if (places.Count == 0)
        {
            return false;
        }

        (_start, m_moveTargetPos, _flown) = (Object.LocalPosition, places[Chance.Range(0, places.Count)], 0);
        var way = m_moveTargetPos - _start;
        var side = new Vector3(-way.Z, 0, way.X) * (Chance.Range(0, 2) == 0 ? 1 : -1);
        (_first, _second) = (_start + side * Chance.Range(0.2f, 0.6f), m_moveTargetPos + side * Chance.Range(0.2f, 0.6f));
        return true;
    }
}
