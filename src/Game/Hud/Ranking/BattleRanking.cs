using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;

namespace Pimm.Game.Hud;

/// <summary>Fills the ranking of a battle in which everybody fights for himself, once a second, from what is known of all tanks.</summary>
public sealed class BattleRanking : Component
{
    /// <summary>The panel's alpha while the player's tank is behind it, and how fast it gets there.</summary>
    private const float Faint = 0.12f, FadesInSecond = 4;

    private readonly Dictionary<int, Record> _records = [];

    protected override void FirstFrame() => Every(0, 1, Refresh);

    protected override void EachFrame()
    {
        if (Object.Has<Widget>(out var panel))
        {
            var step = FadesInSecond * Clock.RealFrameTime;
            panel.Alpha += Math.Clamp((HidesPlayer(panel) ? Faint : 1) - panel.Alpha, -step, step);
        }
    }

    private static bool HidesPlayer(Widget panel) =>
        TankActorManager.GetLocalPlayer() is { IsOnField: true } own && panel.LiesAt(own.GetScreenPos().AsVector2());

    private static int KillsOf(TankActor tank) => tank.mLocalPlayerBase?.killCount ?? tank.mOtherPlayer?.killCount ?? 0;

    private static int DeathsOf(TankActor tank) => tank.mLocalPlayerBase?.deathCount ?? tank.mOtherPlayer?.deathCount ?? 0;

    internal void Refresh()
    {
        if (!Object.Has<UIRank>(out var panel) || TankActorManager.GetLocalPlayer() is not { } own)
        {
            return;
        }

        var isOneLifeAll = PlayerFactory.GetInstance().GetRuleItem((int)CurrentGame.Now.mFightRule) is { mIsDieOut: 1 };
        var ranking = TankActorManager.GetAllTank().FindAll(static tank => !tank.mNPC)
            .OrderByDescending(tank => isOneLifeAll ? Note(tank).OutSince : 0)
            .ThenByDescending(KillsOf).ThenBy(DeathsOf).ThenBy(tank => Note(tank).KillsSince)
            .Select(tank => new RankItem
            {
                mHandleID = tank.GetHandle(), mRankName = tank.GetName(), mRankKill = KillsOf(tank), mDeathCount = DeathsOf(tank), mIntegral = KillsOf(tank),
            })
            .ToList();
        panel.SetDisplay(ranking, own.GetHandle());
        if (ranking.Find(item => item.mHandleID == own.GetHandle()) is { } item)
        {
            panel.SetSelfDisplay(item);
        }

        panel.SetLookAt(own.mLocalPlayerBase?.iSelfSpectatorCnt ?? 0, own.mLocalPlayerBase?.iGameSpectatorCnt ?? 0);
    }

    /// <summary>Remembers since when a tank has so many kills, and since when it is out.</summary>
    private Record Note(TankActor tank)
    {
        var known = _records.GetValueOrDefault(tank.GetHandle()) ?? new Record(KillsOf(tank), Clock.Now, double.MaxValue);
        var now = known with
        {
            KillsSince = known.Kills == KillsOf(tank) ? known.KillsSince : Clock.Now,
            Kills = KillsOf(tank),
            OutSince = DeathsOf(tank) == 0 ? double.MaxValue : Math.Min(known.OutSince, Clock.Now),
        };
        return _records[tank.GetHandle()] = now;
    }

    private sealed record Record(int Kills, double KillsSince, double OutSince);
}
