using System.Globalization;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;

namespace Pimm.Room.Battle;

/// <summary>
/// The judge of a battle: it knows who stands where, what moves, what hits and who wins, and tells of itself in messages only.
/// It keeps what others call and what team games replace; the work is done by its parts. <see cref="tickGame"/> shows the
/// order of everything.
/// </summary>
public partial class TankGame : Component, ITankGame
{
    private int m_iCurrentFrame;

    public TankGame()
    {
        Setup = new RoomSetup(this);
        Players = new RoomPlayers(this);
        Npcs = new RoomNpcs(this);
        Minds = new RoomMinds(this);
        Targets = new TargetSearch(this);
        Cards = new RoomCards(this);
        Requests = new RoomRequests(this);
        Deaths = new RoomDeaths(this);
        Upkeep = new RoomUpkeep(this);
        (Ground, Bodies, Queries) = (new RoomGround(this), new RoomBodies(this), new RoomQueries(this));
        (Moves, Forced, Bites, Crowds) = (new RoomMoves(this), new ForcedMoves(this), new MoveEat(this), new RoomCrowds(this));
        (Sight, Records) = (new RoomSight(this), new RecordWriter(this));
        (Shots, Bullets) = (new RoomShots(this), new RoomBullets(this));
        (Things, Tiles, Overlaps, Circle) = (new RoomThings(this), new RoomTiles(this), new RoomOverlaps(this), new ShrinkCircle(this));
    }

    internal RoomTimers Timers { get; } = new();

    internal RoomSetup Setup { get; }

    internal RoomPlayers Players { get; }

    internal RoomNpcs Npcs { get; }

    internal RoomMinds Minds { get; }

    internal TargetSearch Targets { get; }

    internal RoomCards Cards { get; }

    internal RoomRequests Requests { get; }

    internal RoomDeaths Deaths { get; }

    internal RoomUpkeep Upkeep { get; }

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

    internal RoomTiles Tiles { get; }

    internal RoomOverlaps Overlaps { get; }

    internal ShrinkCircle Circle { get; }

    internal static IMessageLayer? Messages => Global.getComponent<IMessageLayer>(ComponentConstDef.COMPNAME_MessageLayer);

    internal static IGlobalCfg? Cfg => Global.getComponent<IGlobalCfg>(ComponentConstDef.COMPNAME_GlobalCfg);

    internal bool IsCommander => m_iGameRule == (int)RoomGameRule.enRoomGameRule_Commander;

    /// <summary>All players whose tanks exist, alive or not.</summary>
    internal IEnumerable<IEntity> LivingPlayers => Existing(m_playerList.Values);

    internal IEnumerable<IEntity> LivingNpcs => Existing(m_npcList);

    /// <summary>Whoever has a mind.</summary>
    internal IEnumerable<IEntity> Thinking => Existing(m_tankAIMap.Keys);

    /// <summary>Steps since the room was made.</summary>
    public int getCurrentFrame() => m_iCurrentFrame;

    public string getGameUUID() => m_strGameUUID;

    public long getMillonSecond() => Global.TimeNowMS();

    /// <summary>Seconds; the whole time as long as a lesson goes on.</summary>
    public int getGameLeftTime() =>
        isGuideGame() ? m_gameTimeLimit : Math.Max(m_gameBeginTime + m_gameTimeLimit - Global.TimeNowS(), 0);

    public bool isGuideGame() => m_bGuide && !m_bGuideFinish;

    /// <summary>A level is played.</summary>
    public bool isPVEMode() => m_ruleCtx.iGamePVENodeID != 0;

    public bool isInOverTimeGame() => Global.TimeNowS() - m_gameBeginTime >= m_iDoulbleEnergyBegin + D_GAME_OVERTIMEDURATION;

    /// <summary>A request of a client. It is answered within the call.</summary>
    public void onMessage(OrvMessage pMessage) => Requests.onMessage(pMessage);

    protected override void Created()
    {
        m_strGameUUID = Global.TimeNowMS().ToString(CultureInfo.InvariantCulture);
        var bus = GlobalEventManager.GetInstance();
        bus.SubscribeEvent((int)EntityEventDef.EVENT_ENTITY_DEATH, onEventNpcDeath, this);
        bus.SubscribeEvent((int)EntityEventDef.EVENT_ENTITY_DEATH, Deaths.onEventDeath, this);
        bus.SubscribeEvent((int)EntityEventDef.EVENT_ENTITY_BECURE, Deaths.onEventBeCure, this);
        bus.SubscribeEvent((int)EntityEventDef.EVENT_ENTITY_BEDAMAGE, Deaths.onEventBeDamage, this);
    }

    /// <summary>The room ticks with the physics: 25 times a second, 50 at double speed, and on while a skill stops the time.</summary>
    protected override void EachStep()
    {
        Global.Clock.Step();
        m_iCurrentFrame++;
        Timers.Tick();
        tickGame();
    }

    /// <summary>One tick. A team game has a tick of its own.</summary>
    protected virtual void tickGame()
    {
        Players.checkCoundownFinish();
        Minds.tickAI();
        Bodies.tickGunRotation();
        Things.tickMoveSceneEntity();
        Moves.processAllMoveAck();
        Sight.sendReplicateMove();
        Upkeep.resumeBullet();
        Bullets.performBulletMove2();
        Npcs.tickRefreshNPC();
        tickCheckGameFinish();
        Overlaps.tickOptmizeOverlap();
        Players.tickWaitLoad();
        Circle.tickShrinkCircle();
        Upkeep.tickLiveState();
        Upkeep.tickPlayerRecoverHp();
        if (m_bGameFinish)
        {
            finishGame();
        }
    }

    /// <summary>Of a copy: whoever walks them may bring the end of some.</summary>
    private static IEnumerable<IEntity> Existing(IEnumerable<HEntity> handles) => handles.ToArray().Select(Global.getEntityFromHandle).OfType<IEntity>();
}
