using Pimm.Core.Events;
using Pimm.Room.Battle;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Room.Team;
using Pimm.Shared.Rules;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Hunt;

/// <summary>Looks at a battle after each of its steps, and notes what is never to be.</summary>
internal sealed class Watch : IDisposable
{
    // In milliseconds.
    private const int LongestRest = 20_000, LongestBreak = 5_000, LongestWaitForFruits = 40_000, LongestState = 10_000;

    /// <summary>Full is 100, and chance adds up to 9.</summary>
    private const int MostAnger = 109;

    private const int StepsBetweenLooks = 10, LooksToSettle = 3;

    /// <summary>It stands still once it has closed.</summary>
    private const int ShrinkingRing = 67;

    /// <summary>What skills, goals and new lives do to a tank for a moment.</summary>
    private static readonly int[] States = [PROP_ENTITY_BAN_MOVE, PROP_ENTITY_BAN_ATTACK, PROP_ENTITY_INVISIBLE, PROP_ENTITY_INVINCIBLE];

    /// <summary>What effects change, and what follows from that.</summary>
    private static readonly int[] Changeable =
    [
        PROP_ENTITY_MAXHPADDV, PROP_ENTITY_MAXHPADDP, PROP_ENTITY_MAXHP, PROP_ENTITY_SPEED_ADDP,
        PROP_ENTITY_SKILL_CD_DEC, PROP_ENTITY_SKILL_DAMAGE_ADD, PROP_ENTITY_MUST_KNOCK, PROP_ENTITY_DOGEDAMAGE_PERCENT, PROP_ENTITY_DODGE, PROP_ENTITY_KNOCK,
        PROP_ENTITY_ATTACK_PHYSICAL, PROP_ENTITY_ATTACK_MAGIC, PROP_ENTITY_DEFENSE_PHYSICAL, PROP_ENTITY_DEFENSE_MAGIC,
        PROP_ENTITY_PENETRATE_PHYSICAL, PROP_ENTITY_PENETRATE_MAGIC, PROP_ENTITY_RESUME_HP,
        PROP_ENTITY_STR, PROP_ENTITY_INT, PROP_ENTITY_AGI,
    ];

    private readonly TankGame _game;
    private readonly int _points;
    private readonly SortedSet<string> _faults = [];
    private readonly Dictionary<IEntity, (Vector3 Place, long Since)> _moved = [];
    private readonly Dictionary<(IEntity Tank, int State), long> _wasFree = [];
    private readonly Dictionary<IEntity, (string State, string Values, int Looks)> _seen = [];
    private readonly Dictionary<(IEntity Tank, string State), string> _known = [];
    private long _hadAll;
    private bool _knowsLess;

    public Watch(TankGame game)
    {
        _game = game;
        _points = CountPoints();
        GlobalEventManager.GetInstance().SubscribeEvent(EntityEventDef.EVENT_ENTITY_USESKILL, OnSkill);
        GlobalEventManager.GetInstance().SubscribeEvent(EntityEventDef.EVENT_ENTITY_USESKILL_BIG, OnSkill);
    }

    public IEnumerable<string> Faults => _faults;

    public void Dispose()
    {
        GlobalEventManager.GetInstance().UnSubscribeEvent(EntityEventDef.EVENT_ENTITY_USESKILL, OnSkill);
        GlobalEventManager.GetInstance().UnSubscribeEvent(EntityEventDef.EVENT_ENTITY_USESKILL_BIG, OnSkill);
    }

    public void Look()
    {
        foreach (var tank in _game.LivingPlayers.Concat(_game.LivingNpcs))
        {
            LookAtValues(tank);
            if (_game.getCurrentFrame() % StepsBetweenLooks == 0)
            {
                LookAtEffects(tank);
            }

            var canDrive = CanDrive(tank);
            LookAtStates(tank, canDrive);
            if (canDrive)
            {
                LookAtPlace(tank);
            }
            else
            {
                _moved.Remove(tank);
            }
        }

        if (_game.Loading.m_bCountdownFinish)
        {
            LookAtThings();
        }
    }

    /// <summary>What a client has heard by and by, against what it would be told if it came now.</summary>
    public void Compare(IEnumerable<string> heard, IEnumerable<string> told)
    {
        var (known, news) = (heard.ToHashSet(), told.ToHashSet());
        if (!_knowsLess && !known.SetEquals(news))
        {
            // Whoever has missed something once lacks it in each later look, too.
            _knowsLess = true;
            Check(false, $"a client knows of [{string.Join("; ", known.Except(news))}], and a newcomer of [{string.Join("; ", news.Except(known))}]");
        }
    }

    public void LookAtEnd(List<CMD_FINISH_GAME_CS> results, List<string> quitters)
    {
        const int Grace = 10;
        Check(_game.m_bFinish && Global.TimeNowS() - _game.m_gameBeginTime <= _game.m_gameTimeLimit + Grace, "the battle outlasts its time");
        if (results.FindAll(result => !result.bForcedefeat) is not [var end])
        {
            Check(false, "there isn't one result");
            return;
        }

        Check(end.memberList.Select(member => member.strUUID).Distinct().Count() == end.memberList.Count, "somebody is in the result twice");
        var (kills, deaths) = (end.memberList.Sum(member => member.iKillCount), end.memberList.Sum(member => member.iDeadCount));
        Check(kills <= deaths || _game.IsCommander, $"{kills} were beaten, who were beaten {deaths} times");
        Check(
            end.memberList.TrueForAll(member => member is { iKillCount: >= 0, iDeadCount: >= 0, iAssistantCount: >= 0, iGoals: >= 0, iFruits: >= 0 }),
            "somebody has done something less than never");
        Check(end.memberList.TrueForAll(member => member.iMaxContinueKill <= member.iKillCount), "somebody has beaten more in a row than in all");
        Check(
            end.memberList.TrueForAll(member => member.lstConsumeItem.TrueForAll(used => used.iValue is >= 0 and <= KnownNumbers.MinesInBattle)),
            "somebody has used more mines than he can have had");
        if (_game.Kind is { HasSides: false, CountsTanks: true })
        {
            var places = end.memberList.Where(member => !quitters.Contains(member.strUUID)).OrderBy(member => member.iRank).ToList();
            Check(
                places.Zip(places.Skip(1)).All(static pair => pair.First.iKillCount >= pair.Second.iKillCount),
                "whoever has beaten more comes later: "
                + string.Join(' ', places.Select(static member => $"{member.iRank}:{member.iKillCount}/{member.iDeadCount}")));
        }

        if (_game is TeamTankGame team)
        {
            foreach (var side in new[] { RoomSide.enRoomSide_Red, RoomSide.enRoomSide_Blue })
            {
                var own = end.memberList.FindAll(member => member.iSide == side);
                Check(
                    _game.Kind!.Rule != RoomGameRule.enRoomGameRule_Soccer || own.Sum(member => member.iGoals) <= team.getTeamScore((int)side),
                    $"{own.Sum(member => member.iGoals)} goals made {team.getTeamScore((int)side)}");
                Check(own.Count(static member => member.bMVP) <= 1 && own.Count(static member => member.bHoldKing) <= 1, "two are the best one");
                Check(!own.Exists(best => best.bMVP && own.Exists(other => other.iGoals > best.iGoals)), "somebody has scored more than the best one");
            }

            Check(end.gameResult.TrueForAll(score => score.iScore == team.getTeamScore((int)score.iSide)), "the result has another score");
        }
        else
        {
            var winner = end.memberList.Find(member => member.iRank == 1);
            Check(end.memberList.Select(member => member.iRank).Order().SequenceEqual(Enumerable.Range(1, end.memberList.Count)), "places are missing");
            Check(quitters.Count == end.memberList.Count || !quitters.Contains(winner!.strUUID), "somebody has given up and won");
        }
    }

    private void LookAtValues(IEntity tank)
    {
        var (hp, most) = (tank.getProperty(PROP_ENTITY_HP, 0), tank.getProperty(PROP_ENTITY_MAXHP, 0));
        Check(most > 0 && hp <= most, $"{Name(tank)} has {hp} of {most} hit points");
        Check(tank.getProperty(PROP_ENTITY_ANGER, 0) is >= 0 and <= MostAnger, $"{Name(tank)} has {tank.getProperty(PROP_ENTITY_ANGER, 0)} anger");
        Check(tank.getProperty(PROP_ENTITY_ENERGY, 0) is var energy && energy >= 0 && energy <= _game.Energy.m_iMaxEnergy, $"{Name(tank)} has {energy} energy");
        Check(tank.Skills?.getItemCount(KnownNumbers.Mine) is not < 0, $"{Name(tank)} has laid mines that it hadn't");
    }

    /// <summary>With the same buffs and upgrades a tank is the same, whatever it has gone through.</summary>
    private void LookAtEffects(IEntity tank)
    {
        if (tank.getProperty(PROP_ENTITY_BASEID, 0) == ShrinkingRing || tank.querySubsystem(ComponentIdDef.IID_IBuffSystem) is not BuffSystem system)
        {
            return;
        }

        var upgrades = tank.querySubsystem(ComponentIdDef.IID_IMiscSystem) is MiscSystem misc ? string.Join(' ', misc.Taken.OrderBy(taken => taken.Key)) : "";
        var state = $"{string.Join(' ', system.Buffs.OrderBy(buff => buff.Key).Select(buff => $"{buff.Key}x{buff.Value.getOverlapCount()}"))}; {upgrades}";
        var values = $"{string.Join(' ', Changeable.Select(id => $"{id}={tank.getProperty(id, 0)}"))} speed={tank.getProperty(PROP_ENTITY_MAXSPEED, 0f):0.00}";
        var (lastState, lastValues, looks) = _seen.GetValueOrDefault(tank);
        _seen[tank] = (state, values, looks = lastState == state ? looks + 1 : 0);

        // Buffs take a moment to come and go. In the step in which one ends and comes anew, it counts twice.
        if (looks < LooksToSettle || lastValues != values || _known.TryAdd((tank, state), values) || _known[(tank, state)] == values)
        {
            return;
        }

        var changes = _known[(tank, state)].Split(' ').Zip(values.Split(' '))
            .Where(pair => pair.First != pair.Second).Select(pair => $"{pair.First} became {pair.Second}");
        _known[(tank, state)] = values;
        Check(false, $"{Name(tank)} is another one with the same buffs [{state}]: {string.Join(", ", changes)}");
    }

    /// <summary>Several things can hold, silence or hide a tank at once, and each lets go of its own only.</summary>
    private void LookAtStates(IEntity tank, bool canDrive)
    {
        var now = Global.TimeNowMS();
        foreach (var state in States)
        {
            var value = tank.getProperty(state, 0);
            if (value == 0 || !canDrive || !_wasFree.TryGetValue((tank, state), out var since))
            {
                _wasFree[(tank, state)] = since = now;
            }

            Check(value >= 0 && now - since <= LongestState, $"{Name(tank)} never gets out of state {state}");
        }
    }

    private void LookAtPlace(IEntity tank)
    {
        var (place, now) = (tank.BodyPosition(), Global.TimeNowMS());
        Check(float.IsFinite(place.X + place.Z) && _game.Ground.m_pblockMap?.isInTileByPos(place) != false, $"{Name(tank)} is outside the field");
        if (!_moved.TryGetValue(tank, out var last) || Vector3.Distance(place, last.Place) > 0.4f)
        {
            _moved[tank] = last = (place, now);
        }

        if (now - last.Since > LongestRest)
        {
            var thought = _game.Minds.m_tankAIMap.GetValueOrDefault(tank.getHandle())?.Activity;
            Check(false, $"{Name(tank)} stands still at {place.X:0.0}, {place.Z:0.0} after {Global.TimeNowS() - _game.m_gameBeginTime} s: {thought}");
            _moved.Remove(tank);
        }
    }

    private void LookAtThings()
    {
        var (kind, now) = (_game.Kind!, Global.TimeNowMS());
        var hasAll = CountPoints() == _points && (kind.Rule == RoomGameRule.enRoomGameRule_Soccer
            ? CountThings(TankGame.D_SOCCER_ENTITY_ID) + _game.LivingPlayers.Count(player => player.getProperty(EVENT_HOLDSOCCER_STATE, 0) == 1) == 1
            : !kind.IsHarvest || _game.Things.m_sceneEntityList.Count > 0);
        _hadAll = hasAll || _hadAll == 0 ? now : _hadAll;
        Check(now - _hadAll <= (kind.IsHarvest ? LongestWaitForFruits : LongestBreak), "the ball, posts, crystals or fruits are missing");
    }

    private int CountThings(int id) =>
        _game.Things.m_sceneEntityList.Count(thing => Global.getEntityFromHandle(thing)?.getProperty(PROP_ENTITY_BASEID, 0) == id);

    private int CountPoints() => (_game is TeamTankGame team ? team.Points.m_fortressHold.Count : 0)
        + _game.LivingNpcs.Count(static npc => npc.getProperty(PROP_ENTITY_NPC_TYPE, 0) == (int)enNPCType.emNPCTypeCrystal);

    /// <summary>Only whoever has a gun and wheels, and is in the middle of it. Commanders watch.</summary>
    private bool CanDrive(IEntity tank) => tank.HasBody() && tank.getProperty(PROP_ENTITY_HP, 0) > 0 && _game.Loading.m_bCountdownFinish
        && !_game.Loading.m_waitLoadList.ContainsKey(tank.getHandle()) && tank.getProperty(PROP_ENTITY_MAXSPEED, 0f) > 0
        && (tank.getProperty(PROP_ENTITY_TYPE, 0) == (int)EntityType.enEntityType_Tank ? !_game.IsCommander : tank.getProperty(PROP_ENTITY_ISHERO, 0) == 1);

    /// <summary>Who shoots has a reason to stand.</summary>
    private void OnSkill(int iEventID, object? args)
    {
        if (args is EventArgs_UseSkill { hEntity: { } handle } && Global.getEntityFromHandle(handle) is { } tank)
        {
            _moved.Remove(tank);
        }
    }

    private void Check(bool isTrue, string fault)
    {
        if (!isTrue)
        {
            _faults.Add(fault);
        }
    }

    private static string Name(IEntity tank) =>
        $"{(EntityType)tank.getProperty(PROP_ENTITY_TYPE, 0)} {tank.getProperty(PROP_ENTITY_BASEID, 0)} {tank.getProperty(PROP_ENTITY_USERUUID, "")}";
}
