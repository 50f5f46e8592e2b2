using Pimm.Core.Events;
using Pimm.Room.Ai;
using Pimm.Room.Battle;
using Pimm.Room.Framework;

namespace Pimm.Room.Tests.Ai;

/// <summary>Watches a battle as a player does, and notes what makes tanks look foolish.</summary>
internal sealed class BattleWatcher : IDisposable
{
    private const float FrameLength = 1f / Pimm.Engine.Clock.FramesPerSecond;

    // First they march in, and nobody thinks.
    private const float Beginning = 4;
    private const float LongestIdleness = 4;
    private const float TurnsCountFor = 2;
    private const int MostTurns = 5;
    private const int MostShotsAtWalls = 2;

    private readonly TankGame _game;
    private readonly Dictionary<IEntity, Tank> _tanks = [];
    private float _time;

    public BattleWatcher(TankGame game)
    {
        _game = game;
        GlobalEventManager.GetInstance().SubscribeEvent(EntityEventDef.EVENT_ENTITY_USESKILL, OnSkill);
    }

    public HashSet<string> Faults { get; } = [];

    public int Shots { get; private set; }

    public void Dispose() => GlobalEventManager.GetInstance().UnSubscribeEvent(EntityEventDef.EVENT_ENTITY_USESKILL, OnSkill);

    /// <summary>After each frame.</summary>
    public void Look(IEnumerable<IEntity> heroes)
    {
        _time += FrameLength;
        foreach (var hero in heroes.Where(hero => hero.getProperty(EntityPropDef.PROP_ENTITY_HP, 0) > 0))
        {
            if (!_tanks.TryGetValue(hero, out var tank))
            {
                _tanks[hero] = tank = new Tank { Position = hero.BodyPosition(), Busy = Beginning };
            }

            var way = hero.BodyPosition() - tank.Position;
            tank.Position = hero.BodyPosition();
            if (hero.getProperty(EntityPropDef.PROP_ENTITY_BAN_ATTACK, 0) != 0)
            {
                // It can't do anything now, and has to look around afterwards.
                tank.Busy = _time;
            }

            if (way.Length() > hero.getProperty(EntityPropDef.PROP_ENTITY_MAXSPEED, 0f) * FrameLength * 2)
            {
                // Others push it, and it comes back.
                tank.Busy = _time;
            }
            else if (way.Length() > 0.01f)
            {
                tank.Busy = _time;
                var heading = Vector3.Normalize(way);
                if (Vector3.Dot(heading, tank.Heading) < -0.5f)
                {
                    tank.Turns.Enqueue(_time);
                }

                tank.Heading = heading;
            }

            while (tank.Turns.TryPeek(out var turn) && turn < _time - TurnsCountFor)
            {
                tank.Turns.Dequeue();
            }

            Check(tank.Turns.Count > MostTurns, hero, "trembles");
            Check(_time - tank.Busy > LongestIdleness, hero, "stands about");
        }
    }

    private void OnSkill(int iEventID, object? args)
    {
        if (args is not EventArgs_UseSkill use || Global.getEntityFromHandle(use.hEntity) is not { } hero || !_tanks.TryGetValue(hero, out var tank))
        {
            return;
        }

        Shots++;
        tank.Busy = _time;
        var ways = Global.getComponent<BehaviourTreeFactory>(ComponentConstDef.COMPNAME_BehaviourTreeFactory)!;
        var isBlocked = Global.getEntityFromHandle(_game.getCurTarget(use.hEntity!)) is { } target
            && !ways.IsOpenToShots(hero.BodyPosition(), target.BodyPosition());
        tank.ShotsAtWalls = isBlocked ? tank.ShotsAtWalls + 1 : 0;
        Check(tank.ShotsAtWalls > MostShotsAtWalls, hero, "shoots at a wall");
    }

    private void Check(bool isFault, IEntity hero, string fault)
    {
        if (isFault)
        {
            Faults.Add($"hero {hero.getProperty(EntityPropDef.PROP_ENTITY_BASEID, 0)} {fault}, {_time:0} s after the start");
        }
    }

    private sealed class Tank
    {
        public Vector3 Position;
        public Vector3 Heading;
        public float Busy;
        public int ShotsAtWalls;

        public Queue<float> Turns { get; } = [];
    }
}
