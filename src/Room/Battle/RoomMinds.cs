using Pimm.Room.Ai;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Gives minds to whoever isn't driven by a player, and lets them think once a tick.</summary>
internal sealed class RoomMinds(TankGame game)
{
    /// <summary>Seconds from the beginning of the game to the first thought.</summary>
    private const int Delay = 3;

    /// <summary>Seconds without a sign of a connected player until a mind may take over.</summary>
    private const int m_iAIWaitTime = 1;

    /// <summary>A level up to which players have easy opponents.</summary>
    private const int Beginner = 5;

    /// <summary>The tree of tanks whose players are idle.</summary>
    private const string Idle = "MiscPlay";

    private readonly List<HEntity> _thinking = [];

    /// <summary>The minds of all whom nobody drives.</summary>
    public Dictionary<HEntity, TankAI> m_tankAIMap { get; } = [];

    /// <summary>Minds may cast skills.</summary>
    public bool m_bAIEnableSkill => true;

    /// <summary>Minds go easy on players, or hard.</summary>
    public bool m_bReduceAIDamage { get; set; }

    public bool m_bForceAddDamage { get; set; }

    /// <summary>The players who keep the big skills of their heroes to themselves. All others have them used as soon as they are ready.</summary>
    private readonly HashSet<HEntity> _deciding = [];

    public void tickAI()
    {
        if (!game.Loading.m_bCountdownFinish || Global.TimeNowS() - game.m_gameBeginTime < Delay)
        {
            return;
        }

        foreach (var player in game.Players.m_playerList.Values)
        {
            checkEnableAI(player);
        }

        // A thought can end others.
        _thinking.Clear();
        _thinking.AddRange(m_tankAIMap.Keys);
        foreach (var handle in _thinking)
        {
            if (m_tankAIMap.TryGetValue(handle, out var mind) && mind.Exists())
            {
                Think(mind);
            }
        }

        foreach (var mind in m_tankAIMap.Values)
        {
            mind.CheckPositionChanged();
        }
    }

    public void doUseAI(HEntity? hEntity, string strAI)
    {
        if (strAI.Length == 0 || Global.getEntityFromHandle(hEntity) is not { } entity || m_tankAIMap.ContainsKey(hEntity!) || IsDriven(entity))
        {
            return;
        }

        m_bReduceAIDamage |= game.m_iGameSecondType is (int)GameSecondType.GameSecondType_Training or (int)GameSecondType.GameSecondType_TeamTraining
            || (!game.IsCommander && game.Players.m_iPlayerLevelMin <= Beginner);
        Attach(entity, strAI, m_bReduceAIDamage ? 1 : LevelOf(entity.getProperty(PROP_ENTITY_BASEID, 0)));
    }

    /// <summary>For a robot, whose level is known.</summary>
    public void doUseAIByCreate(HEntity? hEntity, int iRobotLevel, string strAI)
    {
        if (Global.getEntityFromHandle(hEntity) is { } entity && !IsDriven(entity))
        {
            doRemoveAI(entity.getHandle());
            Attach(entity, strAI, iRobotLevel);
        }
    }

    public void doRemoveAI(HEntity hEntity)
    {
        if (m_tankAIMap.Remove(hEntity, out var mind) && mind.Exists())
        {
            mind.DestroyNow();
        }
    }

    /// <summary>A player lets his heroes use their big skills by themselves, or keeps that to himself.</summary>
    public void LetUseBigSkills(IEntity player, bool auto)
    {
        _ = auto ? _deciding.Remove(player.getHandle()) : _deciding.Add(player.getHandle());
        foreach (var (tank, mind) in m_tankAIMap)
        {
            mind.setAutoUseBigSkill(MayUseBigSkill(tank));
        }
    }

    /// <summary>A player goes on with another tank, and wants the same of it.</summary>
    public void PassOn(HEntity old, HEntity tank)
    {
        doRemoveAI(old);
        if (_deciding.Remove(old))
        {
            _deciding.Add(tank);
        }
    }

    /// <summary>Whether a tank decides itself about its big skill: the commander of its side has left it to his heroes, or it has none.</summary>
    public bool MayUseBigSkill(HEntity tank) =>
        !_deciding.Contains((game.IsCommander ? game.getPlayerEntityBySide(game.getSide(tank))?.getHandle() : null) ?? tank);

    private static int LevelOf(int tank) => TableRow.All("MiscAILevel")
        .FirstOrDefault(row => Cells.Ints(row.Text("坦克ID")).Contains(tank))?.Int("AI等级") ?? 1;

    /// <summary>Whoever commands drives nobody, so his cards can play themselves from the first second on.</summary>
    private bool IsDriven(IEntity entity) => !game.IsCommander
        && entity.getProperty(PROP_ENTITY_RS, "").Length > 0 && entity.getProperty(PROP_EMNTITY_LASTACTIVE_TIME, 0) + m_iAIWaitTime > Global.TimeNowS();

    /// <summary>Whatever goes wrong in a mind, or in a skill that it casts, ends no more than that thought.</summary>
    private static void Think(TankAI mind)
    {
        try
        {
            mind.BackupPosition();
            mind.Tick();
        }
        catch (Exception exception)
        {
            Log.Error($"{mind} can't think", exception);
        }
    }

    /// <summary>A player who does nothing is driven until he does. Among friends nobody drives himself, and all tanks play as the rule says.</summary>
    private void checkEnableAI(HEntity player)
    {
        if (game.IsCommander || game.m_bGuideBattle || game.m_bGuide || m_tankAIMap.ContainsKey(player))
        {
            return;
        }

        if (game.m_bCustomRoom)
        {
            game.doUseAI(player, game.m_csvGameRule.m_strDefaultAI ?? Idle);
        }
        else if (game.m_iGameRule != (int)RoomGameRule.enRoomGameRule_Championship)
        {
            game.doUseAI(player, Idle);
        }
    }

    private void Attach(IEntity entity, string tree, int level)
    {
        var mind = entity.Object.Ensure<TankAI>();
        mind.BindEntity(entity.getHandle(), game);
        mind.setRobotAILevel(level);
        mind.setBornTime();
        mind.UseTree(tree);
        m_tankAIMap[entity.getHandle()] = mind;
        entity.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_NOTIFY_AICONTROL });
    }
}
