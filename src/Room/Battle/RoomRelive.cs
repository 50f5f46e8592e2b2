using Pimm.Room.Battle.Field;
using Pimm.Room.Buffs;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Brings beaten players back, or takes them out of games in which one life is all. Who lives long shines.</summary>
internal sealed class RoomRelive(TankGame game)
{
    /// <summary>Seconds from which on a tank is in its state 1, 2, 3.</summary>
    private static readonly int[] m_liveStateCfg = [0, 30, 60, 180];

    private readonly List<(string Account, HEntity Player)> _beaten = [];

    /// <summary>How long each beaten player has to wait, and since when. What his last shells still do changes nothing of it.</summary>
    private readonly Dictionary<HEntity, (int Since, int Seconds)> _waits = [];

    private int m_lastLiveTickTime;

    /// <summary>Seconds until a beaten player may come back.</summary>
    public int getReliveLeftSecond(HEntity hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } player || player.getProperty(PROP_ENTITY_HP, 0) > 0)
        {
            return 0;
        }

        var since = player.getProperty(PROP_ENTITY_DEATHTIME, 0);
        if (!_waits.TryGetValue(hEntity, out var wait) || wait.Since != since)
        {
            var kills = player.getProperty(PROP_ENTITY_KILLCOUNT, 0);
            var delay = kills > 0 ? TableRow.Find("Relive", kills)?.Int("复活时间") : null;
            _waits[hEntity] = wait = (since, delay ?? game.m_csvGameRule.m_csviReliveTime);
        }

        return Math.Max(since + wait.Seconds - Global.TimeNowS(), 0);
    }

    /// <summary>Whoever comes back into a battle in which he is beaten sees how long he still is.</summary>
    public void TellNews(IEntity player)
    {
        if (player.getProperty(PROP_ENTITY_HP, 0) < 1 && !game.m_csvGameRule.m_csvbIsDieOut)
        {
            player.sendMessage(new SCMessage
            {
                iCmd = GAMECMD.CMD_DEATH,
                scDeath = new CMD_DEATH_SC
                {
                    entityHandle = Global.HEntityToInt(player.getHandle()), iReliveTime = game.getReliveLeftSecond(player.getHandle()),
                },
            });
        }
    }

    /// <summary>Brings players back whose time has come, then broken tiles. Once a second.</summary>
    public void checkRelive()
    {
        if (game.m_csvGameRule.m_csvbIsDieOut || game.m_bGuide)
        {
            return;
        }

        FindBeaten();
        foreach (var (_, player) in _beaten)
        {
            if (game.getReliveLeftSecond(player) < 1)
            {
                game.doReliveImp(player);
            }
        }

        game.Tiles.RestoreTiles();
    }

    public void doReliveImp(HEntity hEntity)
    {
        if (Global.getEntityFromHandle(hEntity) is not { } player || player.getProperty(PROP_ENTITY_HP, 0) > 0
            || player.Body() is not { } body || !body.Exists() || game.Ground.TakeStart(ownPlace: false) is not { } start)
        {
            return;
        }

        body.JumpTo(start.pos.ToVector3());
        game.selectEmptyPos(hEntity, body);
        player.setProperty(PROP_ENTITY_HP, game.Players.IsFragile
            ? RoomPlayers.FragileHp
            : player.getProperty(PROP_ENTITY_MAXHP, 0));
        player.setProperty(PROP_ENTITY_LASTBORN_TIME, Global.TimeNowS());
        player.setProperty(PROP_ENTITY_BULLETCOUNT, player.getProperty(PROP_ENTITY_INIT_BULLET, 0));
        player.setInt64Property(PROP_ENTITY_BULLET_RESUMETIME, game.getMillonSecond());
        if (player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0 || !game.isGuideGame())
        {
            player.AddBuff(RoomBuffs.m_iInvincibleBuff);
        }

        game.Players.RenewPassive(player);
        var record = new PlayerBase();
        game.fillScPlayerInfo(hEntity, record);
        game.broadcastMsg(new SCMessage
        {
            iCmd = GAMECMD.CMD_RELIVE,
            scRelive = new CMD_RELIVE_SC { playerInfo = record, entityOldHandle = record.entityHandle, entityNewHandle = record.entityHandle },
        });
        game.updatePlayerGrid(hEntity, true);
    }

    /// <summary>Ends the game of beaten players where one life is all, and looks how long the others live. Once a second.</summary>
    public void tickLiveState()
    {
        if (Global.TimeNowS() is var now && now == m_lastLiveTickTime)
        {
            return;
        }

        m_lastLiveTickTime = now;
        if (game is { m_bGuide: false, Score.m_iScoreGrabItem: 0, m_csvGameRule.m_csvbIsDieOut: true })
        {
            Eliminate();
        }

        foreach (var handle in game.Players.m_playerList.Values)
        {
            if (Global.getEntityFromHandle(handle) is { } player)
            {
                checkLiveState(player);
            }
        }
    }

    public void checkLiveState(IEntity player)
    {
        var old = player.getProperty(PROP_ENTITY_LIVE_STATE, 0);
        var state = player.getProperty(PROP_ENTITY_HP, 0) != 0 ? StateAfter(Global.TimeNowS() - player.getProperty(PROP_ENTITY_LASTBORN_TIME, 0)) : 0;
        if (game.IsTeamRule || state == old)
        {
            return;
        }

        player.setProperty(PROP_ENTITY_LIVE_STATE, state);
        game.broadcastMsg(new SCMessage
        {
            iCmd = GAMECMD.CMD_LIVESTATE_CHG,
            scLiveStateChg = new CMD_LIVESTATE_CHG_SC { entityHandle = Global.HEntityToInt(player.getHandle()), iLiveState = (enLiveState)state },
        });
    }

    private static int StateAfter(int seconds) => Math.Max(Array.FindLastIndex(m_liveStateCfg, from => seconds >= from), 0);

    /// <summary>The last one who stands has won, and with that his game ends, too.</summary>
    private void Eliminate()
    {
        var players = game.Players.m_playerList;
        if (players.Count == 0 || game.Loading.m_waitLoadList.Count > 0)
        {
            return;
        }

        FindBeaten();
        if (players.Count == 1 && _beaten.Count == 0)
        {
            var (account, handle) = players.First();
            _beaten.Add((account, handle));
        }

        // Of those who fall within a second, the better one counts as the later one.
        foreach (var (_, handle) in _beaten.OrderBy(beaten => Worth(beaten.Player)).ToList())
        {
            game.finishGameForPlayer(handle);
            game.Players.TakeOut(Global.getEntityFromHandle(handle)!);
        }

        game.m_bGameFinish |= players.Count == 0;
    }

    private static (int, int) Worth(HEntity player) => Global.getEntityFromHandle(player) is { } entity
        ? (entity.getProperty(PROP_ENTITY_DEATHTIME, 0), entity.getProperty(PROP_ENTITY_KILLCOUNT, 0))
        : default;

    private void FindBeaten()
    {
        _beaten.Clear();
        foreach (var (account, handle) in game.Players.m_playerList)
        {
            if (Global.getEntityFromHandle(handle)?.getProperty(PROP_ENTITY_HP, 0) < 1)
            {
                _beaten.Add((account, handle));
            }
        }
    }
}
