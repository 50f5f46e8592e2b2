using Pimm.Game.Maps;

namespace Pimm.Game.Base;

/// <summary>Creatures that the player wakes before they have slept enough.</summary>
public sealed partial class FreeLayer
{
    /// <summary>Seconds until everybody in a house is awake by himself.</summary>
    public float GetTotalSleepTime(SceneObject house) =>
        m_sleepInfo.TryGetValue(house, out var sleepers) && sleepers is [var first, ..]
            ? first.m_SleepingLeftTime + (sleepers.Count - 1) * GetHouseBlockSleep(house)
            : 0;

    /// <summary>The numbers of those who sleep in a house.</summary>
    public IEnumerable<int> SleepersIn(SceneObject house) => m_sleepInfo.GetValueOrDefault(house, []).Select(static sleeper => sleeper.UID);

    /// <summary>The one who will have the most energy; the first of equals.</summary>
    public static ActorAI? GetMaxEnergyPimmInHouse(List<ActorAI> sleepers) => sleepers.MaxBy(static sleeper => sleeper.m_maxEnergy);

    /// <summary>Wakes the sleeper whom the bar over a house shows.</summary>
    public void FinishOneSleep(SceneObject house)
    {
        if (m_sleepInfo.TryGetValue(house, out var sleepers) && GetMaxEnergyPimmInHouse(sleepers) is { } sleeper)
        {
            sleepers.Remove(sleeper);
            sleeper.FinishSleep();
        }
    }

    public void FinishAllSleep(SceneObject house)
    {
        if (m_sleepInfo.Remove(house, out var sleepers))
        {
            sleepers.ForEach(static sleeper => sleeper.IfExists()?.FinishSleep());
            SetProgressBar(ProgressType.sleep, house, 1, 1);
        }
    }

    /// <summary>Takes the sleepers out of a house that is about to become another one.</summary>
    internal List<ActorAI> TakeSleepers(SceneObject house) => m_sleepInfo.Remove(house, out var sleepers) ? sleepers : [];

    /// <summary>Lets them sleep on, or wakes them when it isn't a house any more.</summary>
    internal void LayDown(List<ActorAI> sleepers, SceneObject? house)
    {
        foreach (var sleeper in sleepers.Where(static sleeper => sleeper.Exists()))
        {
            if (house.Exists() && ActionOf(house) == eBlockActionType.Sleep)
            {
                Join(m_sleepInfo, house, sleeper);
                (sleeper.m_SleepingTarget, sleeper.m_SleepingLeftTime) = (house, Math.Min(sleeper.m_SleepingLeftTime, GetHouseBlockSleep(house)));
            }
            else
            {
                sleeper.InterruptSleep();
            }
        }
    }

    private void HandleSleepSpeedupAD(int iEventID, object? args)
    {
        if (args is SceneObject house)
        {
            FinishOneSleep(house);
        }
    }

    private void HandleSleepSpeedupDiamond(int iEventID, object? args)
    {
        if (args is SceneObject house)
        {
            FinishAllSleep(house);
        }
    }
}
