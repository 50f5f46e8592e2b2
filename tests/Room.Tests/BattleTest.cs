using Pimm.Core.Net;
using Pimm.Packer;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Room.Team;

namespace Pimm.Room.Tests;

/// <summary>
/// A test with real battles: the game's own heroes, skills, minds and maps, without a window. A battle is started and fought
/// out in a few lines.
/// <code>
/// Start(blue: [new(1), new(3), new(13)], red: [new(1), new(5, Quality: 2, Level: 10)]);
/// Fight(seconds: 120);
/// Assert.Equal(0, Winner);
/// </code>
/// </summary>
[Collection("One world at a time")]
public abstract class BattleTest : IDisposable
{
    private static readonly ContentPacker Content = PackContent();

    protected BattleTest()
    {
        // Packing has a host of its own, and a new host begins everything anew.
        var content = Content;
        Host = new Host();
        RoomCode.NameComponents();
        Log.ConsoleLevel = LogLevel.None;
        Log.AddReader((level, text) =>
        {
            if (level != LogLevel.Info)
            {
                Faults.Add(text);
            }
        });
        content.OpenAll();
        PBNetworkWrapper.mRecvEvent += Heard.Add;
    }

    protected Host Host { get; }

    /// <summary>Warnings and errors of the log.</summary>
    protected List<string> Faults { get; } = [];

    protected TankGame Game { get; set; } = null!;

    /// <summary>All that the player of side 1 has been told, or the first robot.</summary>
    protected List<SCMessage> Heard { get; } = [];

    /// <summary>The side with more points; null as long as nobody has won.</summary>
    protected int? Winner => Game is not TeamTankGame game ? null : game.getTeamScore(0).CompareTo(game.getTeamScore(1)) switch
    {
        > 0 => 0,
        < 0 => 1,
        _ => null,
    };

    /// <summary>Two line-ups march in, five or fewer each.</summary>
    /// <param name="level">The level that is played, or 0.</param>
    protected void Start(IReadOnlyList<TrialHero> blue, IReadOnlyList<TrialHero> red, int level = 0, int seed = 1)
    {
        OpenField();
        Game = TrialBattle.Start(blue, red, level, seed, new RoomClock(0)) ?? throw new InvalidOperationException(string.Join('\n', Faults));
    }

    /// <summary>Two robots play cards for crystals.</summary>
    protected void StartWithCards(params int[] cards) => StartWithCards(hasPlayer: false, cards);

    /// <param name="hasPlayer">Side 1 only plays what the test asks for.</param>
    protected void StartWithCards(bool hasPlayer, params int[] cards)
    {
        OpenField();
        TrialHero[] deck = [.. cards.Select(card => new TrialHero(card, Level: 30))];
        Game = TrialBattle.StartCards(deck, deck, seed: 1, new RoomClock(0), hasPlayer) ?? throw new InvalidOperationException(string.Join('\n', Faults));
    }

    /// <summary>Robots with these tanks play by any rule but that of line-ups.</summary>
    protected void Start(RoomGameRule rule, params int[] tanks)
    {
        OpenField();
        Game = TrialBattle.Start(rule, [.. tanks.Select(tank => new TrialHero(tank))], seed: 1, new RoomClock(0))
            ?? throw new InvalidOperationException(string.Join('\n', Faults));
    }

    /// <summary>Loads the scene in which rooms live.</summary>
    protected void OpenField()
    {
        Scenes.Load("Physic");
        Host.Frames(2);
    }

    /// <summary>Lets them fight until somebody has won, or the time is over.</summary>
    protected void Fight(float seconds = 400)
    {
        for (var frame = 0; frame < seconds * Clock.FramesPerSecond && !Game.m_bFinish; frame++)
        {
            Host.Frame();
        }
    }

    /// <summary>The heroes of a side that still fight.</summary>
    protected List<IEntity> Heroes(int side) =>
        [.. Game.Npcs.m_lstCommanderNPC.Select(Global.getEntityFromHandle).OfType<IEntity>().Where(npc => IsHeroOf(npc, side))];

    /// <summary>Puts a tank somewhere else, however it would get there.</summary>
    protected void PutAt(IEntity tank, Vector3 place)
    {
        tank.Body()!.JumpTo(place);
        Game.Crowds.Follow(tank, place, Vector3.Zero);
    }

    public virtual void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
    }

    private bool IsHeroOf(IEntity npc, int side) =>
        npc.getProperty(EntityPropDef.PROP_ENTITY_ISHERO, 0) == 1 && Game.getSide(npc.getHandle()) == side;

    private static ContentPacker PackContent()
    {
        using var host = new Host();
        var packer = new ContentPacker(Repository.Find()!);
        packer.Pack();
        return packer;
    }
}
