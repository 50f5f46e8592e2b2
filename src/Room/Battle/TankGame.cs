using System.Globalization;
using Pimm.Core.Events;
using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using Pimm.Shared.Rules;

namespace Pimm.Room.Battle;

/// <summary>
/// The judge of a battle: it knows who stands where, what moves, what hits and who wins, and tells of itself in messages only.
/// It keeps what others call and what team games replace; the work is done by its parts. <see cref="tickGame"/> shows the
/// order of everything.
/// </summary>
public partial class TankGame : Component, ITankGame
{
    public const int D_GAME_OVERTIMEDURATION = 120;
    public const int D_SOCCER_ENTITY_ID = 10;
    public const int D_TILE_DESTROY_POX_X = 1000;
    public const int D_TILE_DESTROY_POX_Z = 1000;
    public const int D_TANK_COUNT_COMMANDER = 8;
    public const float EPSILON = 0.000001f;

    private int m_iCurrentFrame;

    public TankGame()
    {
        (Setup, Score, Results, Notices, Awards) = (new RoomSetup(this), new ScoreRules(), new RoomResults(this), new RoomNotices(this), new RankAwards(this));
        Standings = new RoomStandings(this);
        (Players, Profiles, Loading, Robots, Guide) =
            (new RoomPlayers(this), new PlayerProfiles(this), new RoomLoading(this), new RoomRobots(this), new RoomGuide(this));
        (Requests, Broadcast) = (new RoomRequests(this), new RoomBroadcast(this));
        (States, Damage, Deaths, Relive, Upkeep) = (new FightStates(this), new DamageRules(), new RoomDeaths(this), new RoomRelive(this), new RoomUpkeep(this));
        (Npcs, Refresh, NpcDeaths, Gas) = (new RoomNpcs(this), new NpcRefresh(this), new NpcDeaths(this), new GasWalls(this));
        (Minds, Targets, Danger) = (new RoomMinds(this), new TargetSearch(this), new DangerSense(this));
        (Cards, CardField, Energy) = (new RoomCards(this), new CardField(this), new RoomEnergy(this));
        (Ground, Bodies, Queries) = (new RoomGround(this), new RoomBodies(this), new RoomQueries(this));
        (Moves, Forced, Bites, Crowds) = (new RoomMoves(this), new ForcedMoves(this), new MoveEat(this), new RoomCrowds(this));
        (Sight, Records) = (new RoomSight(this), new RecordWriter(this));
        (Shots, Bullets) = (new RoomShots(this), new RoomBullets(this));
        (Things, Tiles, Overlaps, Circle) = (new RoomThings(this), new RoomTiles(this), new RoomOverlaps(this), new ShrinkCircle(this));
        (Harvest, Upgrades) = (new Harvest(this), new RoomUpgrades(this));
    }

    internal RoomTimers Timers { get; } = new();

    internal RoomSetup Setup { get; }

    internal ScoreRules Score { get; }

    internal RoomResults Results { get; }

    internal RoomStandings Standings { get; }

    internal RoomNotices Notices { get; }

    internal RankAwards Awards { get; }

    // Players and their clients.
    internal RoomPlayers Players { get; }

    internal PlayerProfiles Profiles { get; }

    internal RoomLoading Loading { get; }

    internal RoomRobots Robots { get; }

    internal RoomGuide Guide { get; }

    internal RoomRequests Requests { get; }

    internal RoomBroadcast Broadcast { get; }

    // Fights.
    internal FightStates States { get; }

    internal DamageRules Damage { get; }

    internal RoomDeaths Deaths { get; }

    internal RoomRelive Relive { get; }

    internal RoomUpkeep Upkeep { get; }

    // Whoever fights without a player.
    internal RoomNpcs Npcs { get; }

    internal NpcRefresh Refresh { get; }

    internal NpcDeaths NpcDeaths { get; }

    internal GasWalls Gas { get; }

    internal RoomMinds Minds { get; }

    internal TargetSearch Targets { get; }

    internal DangerSense Danger { get; }

    // Commanders.
    internal RoomCards Cards { get; }

    internal CardField CardField { get; }

    internal RoomEnergy Energy { get; }

    // The field and what moves on it.
    internal RoomGround Ground { get; }

    internal RoomBodies Bodies { get; }

    internal RoomQueries Queries { get; }

    internal RoomMoves Moves { get; }

    internal ForcedMoves Forced { get; }

    internal MoveEat Bites { get; }

    internal RoomCrowds Crowds { get; }

    internal RoomSight Sight { get; }

    internal RecordWriter Records { get; }

    internal RoomShots Shots { get; }

    internal RoomBullets Bullets { get; }

    internal RoomThings Things { get; }

    internal Harvest Harvest { get; }

    internal RoomUpgrades Upgrades { get; }

    internal RoomTiles Tiles { get; }

    internal RoomOverlaps Overlaps { get; }

    internal ShrinkCircle Circle { get; }

    internal static IMessageLayer? Messages => Global.getComponent<IMessageLayer>(ComponentConstDef.COMPNAME_MessageLayer);

    internal static IGlobalCfg? Cfg => Global.getComponent<IGlobalCfg>(ComponentConstDef.COMPNAME_GlobalCfg);

    internal static IBehaviourTreeFactory Ways => Global.getComponent<IBehaviourTreeFactory>(ComponentConstDef.COMPNAME_BehaviourTreeFactory)!;

    internal bool IsCommander => m_iGameRule == (int)RoomGameRule.enRoomGameRule_Commander;

    /// <summary>Both sides put heroes onto the field by cards, and fight for crystals.</summary>
    internal bool HasCards => Kind is { PlaysCards: true };

    /// <summary>How is fought here; null where the rule is none that there is.</summary>
    internal BattleKind? Kind => BattleKinds.Of((RoomGameRule)m_iGameRule, m_iSceneID);

    /// <summary>Everybody fights for himself.</summary>
    internal bool IsEachAlone => Kind is { HasSides: false };

    internal bool IsTeamRule => GameFactory.IsTeamRule((RoomGameRule)m_iGameRule);

    /// <summary>Whether a skill's pause holds an entity. Whoever has cast it goes on.</summary>
    internal static bool StandsStill(IEntity entity) => Clock.Scale == 0 && entity.getProperty(EntityPropDef.PROP_ENTITY_IGNORE_TIMESCALE, 0) != 1;

    /// <summary>All players whose tanks exist, alive or not.</summary>
    internal IEnumerable<IEntity> LivingPlayers => Existing(Players.m_playerList.Values);

    internal IEnumerable<IEntity> LivingNpcs => Existing(Npcs.m_npcList);

    /// <summary>Whoever has a mind.</summary>
    internal IEnumerable<IEntity> Thinking => Existing(Minds.m_tankAIMap.Keys);

    protected override void Created()
    {
        m_strGameUUID = Global.TimeNowMS().ToString(CultureInfo.InvariantCulture);
        var bus = GlobalEventManager.GetInstance();
        bus.SubscribeEvent((int)EntityEventDef.EVENT_ENTITY_DEATH, onEventDeath, this);
        bus.SubscribeEvent((int)EntityEventDef.EVENT_ENTITY_BECURE, Deaths.onEventBeCure, this);
        bus.SubscribeEvent((int)EntityEventDef.EVENT_ENTITY_BEDAMAGE, Deaths.onEventBeDamage, this);
        this.Listen(Results.OnRecvSeverMsg);
        this.Listen(GlobalEventDef.EVENT_GLOBAL_USER_PING, (_, _) => Guide.OnPing());
    }

    /// <summary>The room ticks with the physics: 25 times a second, 50 at double speed, and on while a skill stops the time.</summary>
    protected override void EachStep()
    {
        m_iCurrentFrame++;
        if (Clock.Scale > 0)
        {
            // A skill's pause takes no time from anybody.
            Global.Clock.Step();
        }

        Timers.Tick();
        tickGame();
    }

    /// <summary>One tick. A team game has a tick of its own.</summary>
    protected virtual void tickGame()
    {
        Loading.checkCoundownFinish();
        Harvest.Tick();
        Minds.tickAI();
        Bodies.tickGunRotation();
        Things.tickMoveSceneEntity();
        Moves.processAllMoveAck();
        Sight.sendReplicateMove();
        Upkeep.resumeBullet();
        Bullets.performBulletMove2();
        Refresh.tickRefreshNPC();
        tickCheckGameFinish();
        Overlaps.tickOptmizeOverlap();
        Loading.tickWaitLoad();
        Circle.tickShrinkCircle();
        Relive.tickLiveState();
        Robots.checkRequestRobot();
        Upkeep.tickPlayerRecoverHp();
        if (m_bGameFinish || Guide.IsAbandoned)
        {
            finishGame();
        }
    }

    private void onEventDeath(int iEventID, object? args)
    {
        if (args is EventArgs_Death death && Global.getEntityFromHandle(death.hEntity) is { } dead && !NpcDeaths.LivesOn(dead))
        {
            onEventNpcDeath(death, dead);
            Deaths.onEventDeath(death, dead);
        }
    }

    /// <summary>Of a copy: whoever walks them may bring the end of some.</summary>
    private static IEnumerable<IEntity> Existing(IEnumerable<HEntity> handles) => handles.ToArray().Select(Global.getEntityFromHandle).OfType<IEntity>();
}
