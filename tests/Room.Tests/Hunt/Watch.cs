using Pimm.Core.Events;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Room.Team;
using Pimm.Shared.Protocol;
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

    /// <summary>What skills, goals and new lives do to a tank for a moment.</summary>
    private static readonly int[] States = [PROP_ENTITY_BAN_MOVE, PROP_ENTITY_BAN_ATTACK, PROP_ENTITY_INVISIBLE, PROP_ENTITY_INVINCIBLE];

    private readonly TankGame _game;
    private readonly int _points;
    private readonly SortedSet<string> _faults = [];
    private readonly Dictionary<IEntity, (Vector3 Place, long Since)> _moved = [];
    private readonly Dictionary<(IEntity Tank, int State), long> _wasFree = [];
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
        if (_game is TeamTankGame team)
        {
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

    private int CountThings(int id) => _game.Things.m_sceneEntityList.Count(thing => Global.getEntityFromHandle(thing)?.getProperty(PROP_ENTITY_BASEID, 0) == id);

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

    private static string Name(IEntity tank) => $"{(EntityType)tank.getProperty(PROP_ENTITY_TYPE, 0)} {tank.getProperty(PROP_ENTITY_BASEID, 0)} {tank.getProperty(PROP_ENTITY_USERUUID, "")}";
}
