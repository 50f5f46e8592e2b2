using System.Text.Json;
using Pimm.Core.Bundles;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Room.Ai;
using Pimm.Room.Framework;
using Pimm.Room.Team;
using Pimm.Shared.Tables;

namespace Pimm.Benchmarks.Tournaments;

/// <summary>A process that fights one battle after the other and writes a line for each.</summary>
internal sealed class Arena : IDisposable
{
    // The middle quality and level at which most battles are fought.
    private const int Quality = 4;
    private const int Level = 30;
    private const int HeroesPerSide = 5;
    private const int LongestBattle = 400;

    private const int SecondsBetweenLooks = 5;

    private readonly Host _host;
    private readonly Dictionary<string, int> _skills = [];
    private bool _watches;

    public Arena(string content)
    {
        _host = OwnContent.Open(content);
        GlobalEventManager.GetInstance().SubscribeEvent(EntityEventDef.EVENT_ENTITY_USESKILL, NoteSkill);
        GlobalEventManager.GetInstance().SubscribeEvent(EntityEventDef.EVENT_ENTITY_USESKILL_BIG, NoteSkill);
    }

    /// <summary>Battles of line-ups that chance draws, each hero where its job belongs.</summary>
    public static void Run(string content, int first, int count)
    {
        using var arena = new Arena(content);
        Run(arena, first, count);
    }

    private static void Run(Arena arena, int first, int count)
    {
        var heroes = BundleTables.Now.Rows<TankItem>().Values.Where(row => row.mIsHero == 1).ToArray();
        for (var seed = first; seed < first + count; seed++)
        {
            var random = new Random(seed);
            Console.WriteLine(JsonSerializer.Serialize(arena.Fight(Draw(heroes, random), Draw(heroes, random), 0, seed)));
        }
    }

    /// <summary>As <see cref="Run(string, int, int)"/>, but the heroes of side 1 have what science and runes give, one kind after the other.</summary>
    public static void RunStrengthened(string content, int first, int count)
    {
        using var arena = new Arena(content);
        var heroes = BundleTables.Now.Rows<TankItem>().Values.Where(row => row.mIsHero == 1).ToArray();
        for (var seed = first; seed < first + count; seed++)
        {
            // All kinds fight the same battles.
            var (pairing, kind) = (seed / Strengths.All.Count, seed % Strengths.All.Count);
            var random = new Random(pairing);
            var bonuses = Strengths.Of(Strengths.All[kind], BundleTables.Now);
            Console.WriteLine(
                JsonSerializer.Serialize(arena.Fight(Draw(heroes, random), Draw(heroes, random), 0, pairing, bonuses: bonuses) with { Strength = kind }));
        }
    }

    /// <summary>Fights one of these battles again and tells now and then who is where, and what keeps him busy.</summary>
    public static void Watch(string content, int seed)
    {
        using var arena = new Arena(content);
        arena._watches = true;
        Run(arena, seed, 1);
    }

    /// <param name="robot">As in <see cref="TrialBattle"/>.</param>
    /// <param name="usesBigSkills">Whether side 1 does. Its player can keep them to himself and never press one.</param>
    /// <param name="redHp">What the heroes of side 0 have more than usual, in 1/10000.</param>
    /// <param name="bonuses">What science and runes add to the heroes of side 1.</param>
    public BattleOutcome Fight(
        TrialHero[] blue, TrialHero[] red, int level, int seed, string robot = "RED",
        bool usesBigSkills = true, int redHp = 0, IReadOnlyList<stRuneList>? bonuses = null)
    {
        _skills.Clear();
        Scenes.Load("Physic");
        _host.Frame();
        var game = TrialBattle.Start(blue, red, level, seed, new RoomClock(0), robot: robot, bonuses: bonuses)
            ?? throw new InvalidOperationException("There can be no battle");
        game.onMessage(new OrvMessage
        {
            strAccount = TrialBattle.Blue,
            pMsgDataBuff = new CSMessage { iCmd = GAMECMD.CMD_TANK_GAMECTRL, csTankGamectrl = new CMD_TANK_GAMECTRL_CS { bAutoUseBigSkill = usesBigSkills } },
        });
        foreach (var tank in World.FindAll<TankAI>().ConvertAll(mind => Global.getEntityFromHandle(mind.m_hEntity)!)
            .Where(tank => redHp != 0 && SideOf(tank) == 0))
        {
            tank.changeProperty(EntityPropDef.PROP_ENTITY_MAXHPADDP, redHp);
            tank.setProperty(EntityPropDef.PROP_ENTITY_HP, tank.getProperty(EntityPropDef.PROP_ENTITY_MAXHP, 0));
        }

        var opponents = World.FindAll<TankAI>().ConvertAll(mind => Global.getEntityFromHandle(mind.m_hEntity)!).FindAll(tank => SideOf(tank) == 0);
        var whole = Math.Max(HpOf(opponents), 1);
        var begin = Global.TimeNowMS();
        var told = begin;
        while (!game.m_bFinish && Global.TimeNowMS() - begin < LongestBattle * 1000)
        {
            _host.Frame();
            if (_watches && Global.TimeNowMS() >= told + SecondsBetweenLooks * 1000)
            {
                told = Global.TimeNowMS();
                Console.WriteLine($"{(told - begin) / 1000} s");
                World.FindAll<TankAI>().ForEach(Tell);
            }
        }

        var (redScore, blueScore) = (game.getTeamScore(0), game.getTeamScore(1));
        return new BattleOutcome(
            [Tanks(red), Tanks(blue)],
            redScore == blueScore ? -1 : redScore > blueScore ? 0 : 1,
            (Global.TimeNowMS() - begin) / 1000.0,
            new Dictionary<string, int>(_skills)) { Seed = seed, Damage = 1 - HpOf(opponents) / whole };
    }

    public void Dispose() => _host.Dispose();

    private static int[] Tanks(TrialHero[] heroes) => [.. heroes.Where(hero => hero.Tank > 0).Select(hero => hero.Tank)];

    /// <summary>Guards and fighters stand in front. A line-up has three rows of three places.</summary>
    private static TrialHero[] Draw(TankItem[] heroes, Random random)
    {
        var lineUp = new TrialHero[9];
        var drawn = heroes.OrderBy(_ => random.Next()).Take(HeroesPerSide).OrderBy(hero => hero.mPositioningShow).ToArray();
        int[] places = [1, 0, 2, 3, 5];
        foreach (var (hero, place) in drawn.Zip(places))
        {
            lineUp[place] = new TrialHero(hero.mID, Quality, Level);
        }

        return lineUp;
    }

    private static double HpOf(List<IEntity> tanks) =>
        tanks.Sum(tank => Math.Max(tank.getProperty(EntityPropDef.PROP_ENTITY_HP, 0), 0));

    private static int SideOf(IEntity tank) => tank.getProperty(EntityPropDef.PROP_ENTITY_SIDE, -1);

    internal static void Tell(TankAI mind)
    {
        if (Global.getEntityFromHandle(mind.m_hEntity) is { } tank && tank.getProperty(EntityPropDef.PROP_ENTITY_HP, 0) is > 0 and var hp)
        {
            var id = tank.getProperty(EntityPropDef.PROP_ENTITY_BASEID, 0);
            var target = Global.getEntityFromHandle(mind.m_hTarget)?.getProperty(EntityPropDef.PROP_ENTITY_BASEID, 0);
            Console.WriteLine($"  side {SideOf(tank)}, tank {id,2} with {hp,6} HP at {tank.BodyPosition():0.0}, target {target}: {mind.Activity}");
        }
    }

    private void NoteSkill(int iEventID, object? args)
    {
        if (args is EventArgs_UseSkill use && Global.getEntityFromHandle(use.hEntity) is { } tank)
        {
            var key = $"{tank.getProperty(EntityPropDef.PROP_ENTITY_BASEID, 0)} {use.iSkillID}";
            _skills[key] = _skills.GetValueOrDefault(key) + 1;
        }
    }
}
