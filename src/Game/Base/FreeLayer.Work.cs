using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>
/// Who sleeps in which house, builds or collects at which block, and when they are done. Of several sleepers in a house
/// only the first one's time runs.
/// </summary>
public sealed partial class FreeLayer
{
    private const int NoPlaceText = 382;

    /// <summary>When so many of a kind lie about, nobody fetches more of it before the player has put them to use.</summary>
    private const int MostOfAKind = 12;

    private readonly OrderedDictionary<SceneObject, List<ActorAI>> m_sleepInfo = [];
    private readonly OrderedDictionary<SceneObject, List<ActorAI>> m_buildInfo = [];
    private readonly Dictionary<SceneObject, float> m_buildProgress = [];
    private readonly OrderedDictionary<SceneObject, List<ActorAI>> m_collectInfo = [];

    /// <summary>The houses in which somebody sleeps.</summary>
    public IEnumerable<SceneObject> SleepingHouses =>
        m_sleepInfo.Where(static house => house.Value.Count > 0 && house.Key.Exists()).Select(static house => house.Key);

    /// <summary>Whoever stands about with full hands asks again and again. The player hears of it once.</summary>
    private bool _toldOfNoPlace;

    private TileMapEditorManager Editor => (TileMapEditorManager)m_TileMapEditorMgr;

    private TileMapEdit Map => m_TileMapEditorMgr.m_tileMapEdit;

    /// <summary>The block on which something stands.</summary>
    public SceneObject? BlockBelow(ActorAI actor)
    {
        Map.getTileByPos(actor.Object.LocalPosition, out var x, out var y);
        return Map.GetBlockEx(x, y);
    }

    public bool DoSleep(ActorAI creature)
    {
        var house = creature.m_SleepingTarget;
        if (!house.Exists() || BlockBelow(creature) != house || ActionOf(house) != eBlockActionType.Sleep)
        {
            (creature.m_SleepingTarget, creature.m_SleepingLeftTime) = (null, 0);
            return false;
        }

        Join(m_sleepInfo, house, creature);
        creature.m_SleepingLeftTime = GetHouseBlockSleep(house);
        return true;
    }

    public bool DoBuild(ActorAI creature)
    {
        if (!HasRoomAt(m_buildInfo, creature, out var site))
        {
            return false;
        }

        Join(m_buildInfo, site, creature);
        if (!m_buildProgress.ContainsKey(site))
        {
            m_buildProgress.Add(site, TakeKeptWork(site));
            PlayTargetSound(site);
        }

        return true;
    }

    public bool DoCollect(ActorAI creature)
    {
        if (!HasRoomAt(m_collectInfo, creature, out var block))
        {
            return false;
        }

        Join(m_collectInfo, block, creature);
        creature.m_CollectingLeftPoint = GetBlockNeedActionPoint(block);
        return true;
    }

    /// <summary>Lets a creature work at the block on which it stands.</summary>
    public bool DoActionOnCurPostion(ActorAI creature)
    {
        if (BlockBelow(creature) is not { } block)
        {
            return false;
        }

        creature.m_ActionTarget = block;
        var works = ActionOf(block) switch
        {
            eBlockActionType.Collect => DoCollect(creature),
            eBlockActionType.Build => DoBuild(creature),
            _ => false,
        };
        if (works)
        {
            creature.PauseAI();
            creature.SetAnimation("attack");
        }

        return works;
    }

    /// <summary>The house in which a creature sleeps soonest, and of equal ones the nearest.</summary>
    public SceneObject? FindSleepBlock(ActorAI creature) => Editor.m_SleepBlocks.Keys.Where(static house => house.Exists()).MinBy(house =>
        ((m_Pimms.Values.Count(other => other.m_SleepingTarget == house) + 1) * GetHouseBlockSleep(house),
            Vector3.Distance(house.LocalPosition, creature.Object.LocalPosition)));

    public SceneObject? FindBuildBlock(ActorAI creature) => Editor.m_ToBuildBlocks.Keys
        .Where(site => site.Exists() && IsFreeFor(creature, site))
        .MinBy(site => Vector3.Distance(site.LocalPosition, creature.Object.LocalPosition));

    public SceneObject? FindCollectBlock(ActorAI creature)
    {
        if (GuideManager.GetInstance().IsNeedGuide(enGuide.GuideResourcesCollect2))
        {
            // New players are still to learn how to send somebody, so something has to be left.
            return null;
        }

        var free = Editor.m_CollectableBlocks.Keys
            .Where(block => block.Exists() && Map.IsBlockMoveable(block) && IsFreeFor(creature, block) && IsWanted(block)).ToList();
        return free.Count > 0 ? free[Chance.Range(0, free.Count)] : null;
    }

    /// <summary>Is there still too little of anything that can be fetched here?</summary>
    private bool IsWanted(SceneObject block) =>
        TileMapEdit.Pairs(ElementFactory.GetInstance().GetCollectID(TileMapEdit.GetBlockId(block)))
            .Exists(find => (Editor.UsedAvailableTiles.GetValueOrDefault(find.Id)?.m_num ?? 0) < MostOfAKind);

    public ActorAI? FindIdlePimm() => m_Pimms.Values.FirstOrDefault(static creature => creature.CanUse());

    public bool IsPimmInBuilding(ActorAI creature)
    {
        foreach (var builders in m_buildInfo.Values)
        {
            if (builders.Contains(creature))
            {
                return true;
            }
        }

        return false;
    }

    public bool IsAllPimmsSleeping() => m_Pimms.Values.All(static creature => creature.IsSleeping());

    /// <summary>Where a creature should put down what it carries: beside others of its kind, or where the player looks. Null without room.</summary>
    public Vector3? FindEmptyPlaceToDropItem(ActorAI creature)
    {
        Map.getTileByPos(creature.Object.LocalPosition, out var x, out var y);
        if (Map.GetNearestValidBlocksInMap(creature.m_CollectedItemID, x, y, out var like))
        {
            (x, y) = like;
        }
        else if (Editor.GroundAt(new Vector2(Screen.Width, Screen.Height) / 2) is { } seen)
        {
            Map.getTileByPos(seen, out x, out y);
        }

        TileMap.getBlockSize(creature.m_CollectedItemID, out var sizeX, out var sizeY);
        if (Map.FindEmptyBlockPredistribution(ref x, ref y, sizeX, sizeY))
        {
            _toldOfNoPlace = false;
            return Map.getTilePos(x, y);
        }

        _toldOfNoPlace = _toldOfNoPlace || HomeView.Warn(NoPlaceText);
        return null;
    }

    /// <summary>Takes a creature away from its work.</summary>
    public void InterruptAction(ActorAI creature, bool remove)
    {
        var target = creature.m_ActionTarget;
        if (!target.Exists())
        {
            return;
        }

        var isBuilder = m_buildInfo.TryGetValue(target, out var workers);
        if (!isBuilder && !m_collectInfo.TryGetValue(target, out workers))
        {
            return;
        }

        if (remove)
        {
            workers!.Remove(creature);
            if (isBuilder && workers.Count == 0)
            {
                m_buildProgress.Remove(target);
                SetProgressBar(ProgressType.build, target, 1, 1);
            }
        }

        SetProgressBar(ProgressType.collect, creature.Object, 1, 1);
        creature.InterruptCollectingOrBuilding();
    }

    public void InterruptSleep(ActorAI creature, bool remove)
    {
        var house = creature.m_SleepingTarget;
        if (house.Exists() && m_sleepInfo.TryGetValue(house, out var sleepers))
        {
            creature.InterruptSleep();
            if (remove)
            {
                sleepers.Remove(creature);
            }
        }
    }

    public void StopBuilding(SceneObject site) => Release(site, useEnergy: false);

    /// <summary>Lets time pass in one house, in whole seconds.</summary>
    public void tickSleep(SceneObject house, int milliseconds)
    {
        if (m_sleepInfo.TryGetValue(house, out var sleepers))
        {
            for (var seconds = milliseconds / 1000; seconds > 0 && sleepers.Count > 0; seconds--)
            {
                TickFirst(sleepers, 1);
            }
        }
    }

    /// <summary>Lets the time pass that the player was away.</summary>
    public void TickTimeLapses(long seconds)
    {
        foreach (var sleepers in m_sleepInfo.Values)
        {
            for (var left = seconds; left > 0 && sleepers.Count > 0; left--)
            {
                TickFirst(sleepers, 1);
            }
        }
    }

    /// <summary>A bar over something shows how far it is; nothing when it is done.</summary>
    public static void SetProgressBar(ProgressType kind, SceneObject item, float current, float maximum, int sleepers = 0, ActorAI? firstPimm = null)
    {
        if (item.Exists() && (current < maximum || BlockProgress.Find(item) is not null) && BlockProgress.Over(item, "prosess_bar") is { } bar)
        {
            bar.Object.Active = current < maximum;
            bar.SetDisplay(kind, current, maximum, sleepers, firstPimm);
        }
    }

    protected override void EachStep()
    {
        TickSleep();
        TickBuild();
        TickCollect();
        KeepApart();
    }

    private static eBlockActionType ActionOf(SceneObject block) => block.Get<OrientedBlock>()?.m_ActionType ?? eBlockActionType.None;

    private static int CountAt(OrderedDictionary<SceneObject, List<ActorAI>> work, SceneObject block) =>
        work.TryGetValue(block, out var workers) ? workers.Count : 0;

    /// <summary>Can one more creature collect or build there?</summary>
    internal bool HasWork(SceneObject block)
    {
        var workers = ActionOf(block) switch
        {
            eBlockActionType.Collect => CountAt(m_collectInfo, block),
            eBlockActionType.Build => CountAt(m_buildInfo, block),
            _ => int.MaxValue,
        };
        return workers < GetMaxActionPimmLimit(block);
    }

    private static void Join(OrderedDictionary<SceneObject, List<ActorAI>> work, SceneObject block, ActorAI creature)
    {
        if (!work.TryGetValue(block, out var workers))
        {
            work.Add(block, workers = []);
        }

        workers.Remove(creature);
        workers.Add(creature);
    }

    private void PlayTargetSound(SceneObject block) =>
        Play(ElementFactory.GetInstance().GetBeActionTargetSFX(TileMap.KindOf(GetBlockId(block))));

    /// <summary>Lets creatures be heard, but not below another screen.</summary>
    internal void Play(string sound)
    {
        if (Editor.EditCameraObject.IfExists()?.Active == true)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(sound);
        }
    }

    /// <summary>When a whole house wakes, one is heard for all. Those who woke while the player was away have done so quietly.</summary>
    internal void PlayForAll(string sound)
    {
        if (Editor.IsOpen && Editor.IsInSight)
        {
            ZqAudioSgl.GetInstance().PlaySingleLoopSoundEffect(sound);
        }
    }

    private static void TickFirst(List<ActorAI> sleepers, float seconds)
    {
        var first = sleepers[0];
        if (!first.Exists() || first.TickSleeping(seconds) <= 0)
        {
            sleepers.RemoveAt(0);
            first.IfExists()?.FinishSleep();
        }
    }

    /// <summary>Nobody sets out for work that others have or will have before him.</summary>
    private bool IsFreeFor(ActorAI creature, SceneObject block) =>
        m_Pimms.Values.Count(other => other != creature && other.m_ActionTarget == block) < GetMaxActionPimmLimit(block);

    private bool HasRoomAt(OrderedDictionary<SceneObject, List<ActorAI>> work, ActorAI creature, out SceneObject block)
    {
        block = creature.m_ActionTarget!;
        return block.Exists() && BlockBelow(creature) == block && CountAt(work, block) < GetMaxActionPimmLimit(block);
    }

    private void Release(SceneObject site, bool useEnergy)
    {
        m_buildProgress.Remove(site);
        SetProgressBar(ProgressType.build, site, 1, 1);
        if (m_buildInfo.Remove(site, out var builders))
        {
            foreach (var builder in builders.Where(static builder => builder.Exists()))
            {
                if (useEnergy)
                {
                    builder.UseEnergy();
                }

                builder.InterruptCollectingOrBuilding();
            }
        }
    }

    private void TickSleep()
    {
        for (var i = m_sleepInfo.Count - 1; i >= 0; i--)
        {
            var (house, sleepers) = m_sleepInfo.GetAt(i);
            if (house.Exists() && sleepers.Count > 0)
            {
                TickFirst(sleepers, Clock.RealFrameTime);
            }

            if (!house.Exists() || sleepers.Count == 0)
            {
                m_sleepInfo.RemoveAt(i);
                SetProgressBar(ProgressType.sleep, house, 1, 1);
            }
            else
            {
                var time = GetHouseBlockSleep(house);
                SetProgressBar(ProgressType.sleep, house, time - sleepers[0].m_SleepingLeftTime, time, sleepers.Count, GetMaxEnergyPimmInHouse(sleepers));
            }
        }
    }

    private void TickBuild()
    {
        for (var i = m_buildInfo.Count - 1; i >= 0; i--)
        {
            var (site, builders) = m_buildInfo.GetAt(i);
            if (!site.Exists() || !m_buildProgress.TryGetValue(site, out var done))
            {
                continue;
            }

            var need = GetBlockNeedActionPoint(site);
            done += builders.Sum(static builder => builder.GetActionPointCurrnetFrame());
            m_buildProgress[site] = done;
            SetProgressBar(ProgressType.build, site, done, need);
            if (done >= need)
            {
                Release(site, useEnergy: true);
                Editor.onBuildFinish(site);
            }
        }
    }

    private void TickCollect()
    {
        for (var i = m_collectInfo.Count - 1; i >= 0; i--)
        {
            var (block, workers) = m_collectInfo.GetAt(i);
            var isDone = false;
            foreach (var worker in workers.ToArray())
            {
                var need = GetBlockNeedActionPoint(block);
                var left = worker.TickCollecting();
                SetProgressBar(ProgressType.collect, worker.Object, need - left, need);
                if (left <= 0)
                {
                    workers.Remove(worker);
                    worker.FinishCollecting(block);
                    isDone = true;
                }
            }

            // Once a frame, however many have finished.
            if (isDone)
            {
                Editor.onCollectFinish(block);
            }

            if (workers.Count == 0 && i < m_collectInfo.Count)
            {
                m_collectInfo.Remove(block);
            }
        }
    }
}
