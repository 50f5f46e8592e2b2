using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>
/// Waits for players whose clients still load. Nobody sees or hurts them until then. The first who is ready starts the
/// countdown to the battle.
/// </summary>
internal sealed class RoomLoading(TankGame game)
{
    /// <summary>Seconds that a client may load; then its player is in without it.</summary>
    private const int m_iMaxLoadTime = 5;

    /// <summary>Milliseconds from the first loaded player to the start.</summary>
    private const int m_iCountdownNeedTime = 3000;

    private bool _hasBegun;
    private long? m_iCountDownBegin;

    /// <summary>Who is still loading, and since when.</summary>
    public Dictionary<HEntity, int> m_waitLoadList { get; } = [];

    /// <summary>The countdown is over. Until then everybody stands still.</summary>
    public bool m_bCountdownFinish { get; private set; }

    private long MillisecondsToStart => m_iCountDownBegin is { } begin ? Math.Max(begin + m_iCountdownNeedTime - Global.TimeNowMS(), 0) : m_iCountdownNeedTime;

    /// <summary>Waits for a player who has just come.</summary>
    public void Await(IEntity player)
    {
        player.changeProperty(PROP_ENTITY_INVINCIBLE, 1);
        m_waitLoadList[player.getHandle()] = Global.TimeNowS();
    }

    /// <summary>The client says that it has loaded.</summary>
    public void processLoadFinishMsg(string strUserUUID)
    {
        if (!game.Players.m_playerList.TryGetValue(strUserUUID, out var player))
        {
            return;
        }

        if (game.m_bCustomRoom && !_hasBegun)
        {
            // The time doesn't run while all clients load.
            _hasBegun = true;
            game.Setup.BeginTime();
            LetRobotsIn();
        }

        if (m_waitLoadList.ContainsKey(player))
        {
            game.processLoadFinish(player);
            if (!game.m_bGuide)
            {
                notifyCountDownMsg(player);
            }
        }
        else if (Global.getEntityFromHandle(player) is { } back)
        {
            game.TellNews(back);
        }
    }

    /// <summary>They have nothing to load, and nobody likes to find the field empty.</summary>
    public void LetRobotsIn()
    {
        foreach (var player in game.LivingPlayers.Where(static player => player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1).ToList())
        {
            game.processLoadFinish(player.getHandle());
        }
    }

    /// <summary>The client has loaded, or we have waited long enough: the player comes onto the field.</summary>
    public void processLoadFinish(HEntity hEntity)
    {
        if (!m_waitLoadList.Remove(hEntity) || Global.getEntityFromHandle(hEntity) is not { } player)
        {
            return;
        }

        if (player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0 || !game.isGuideGame())
        {
            Protect(player);
        }

        player.changeProperty(PROP_ENTITY_INVINCIBLE, -1);
        player.setProperty(PROP_ENTITY_LOADFINISH, 1);
        game.Players.BeginPassive(player);
        game.Players.notifyNewPlayerJoin(hEntity);
        game.updatePlayerGrid(hEntity, true);
        m_iCountDownBegin ??= Global.TimeNowMS();
    }

    /// <summary>Who loads too long is let in without its client.</summary>
    public void tickWaitLoad()
    {
        while (FindLate() is { } player)
        {
            game.processLoadFinish(player);
        }
    }

    /// <summary>Opens the field when the countdown is over.</summary>
    public void checkCoundownFinish()
    {
        if (m_bCountdownFinish || MillisecondsToStart > 0)
        {
            return;
        }

        m_bCountdownFinish = true;
        game.Ground.m_beginBlockingList.Clear();
        foreach (var player in game.Players.m_playerList.Values.ToArray())
        {
            if (!m_waitLoadList.ContainsKey(player))
            {
                notifyCountDownMsg(player);
            }
        }
    }

    /// <summary>Clients count whole seconds, so they hear the nearest one.</summary>
    public void notifyCountDownMsg(HEntity hEntity) => Global.getEntityFromHandle(hEntity)?.sendMessage(new SCMessage
    {
        iCmd = GAMECMD.CMD_TEAMGAME_COUNTDOWN,
        scTeamGameCountDown = new CMD_TEAMGAME_COUNTDOWN_SC { iLeftSecond = (int)((MillisecondsToStart + 500) / 1000) },
    });

    private HEntity? FindLate()
    {
        foreach (var (player, since) in m_waitLoadList)
        {
            if (since + m_iMaxLoadTime < Global.TimeNowS())
            {
                return player;
            }
        }

        return null;
    }

    /// <summary>A commander can never be hurt, others not at first.</summary>
    private void Protect(IEntity player)
    {
        if (game.IsCommander)
        {
            player.setProperty(PROP_ENTITY_INVINCIBLE, 2);
        }
        else
        {
            player.AddBuff(RoomBuffs.m_iInvincibleBuff);
        }

        player.AddBuff(RoomBuffs.m_iAutoCureBuff);
    }
}
