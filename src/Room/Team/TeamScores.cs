using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>What each side has scored, which score wins, and what the end of the time is worth.</summary>
internal sealed class TeamScores(TeamTankGame game)
{
    /// <summary>Seconds that a side must keep a winning number of items.</summary>
    private const int ItemCountdown = 16;

    /// <summary>What clients show of it.</summary>
    private const int D_ALREADYCOUNTDOWN_SECONDS = 15;

    private const int Red = (int)RoomSide.enRoomSide_Red;
    private const int Blue = (int)RoomSide.enRoomSide_Blue;

    /// <summary>When the players last heard the scores, in seconds.</summary>
    private int m_lastRefrestTime;

    /// <summary>The side for which the last countdown runs.</summary>
    private int _keeper;

    public int getTeamScore(int iSide) => game.m_teamScoreMap.GetValueOrDefault(iSide);

    public void updateTeamScore(int iSide, int iScore) => game.m_teamScoreMap[iSide] = getTeamScore(iSide) + iScore;

    /// <summary>Tells the players at most every two seconds, unless forced.</summary>
    public void refreshScore(bool bForce)
    {
        var now = Global.TimeNowS();
        if (now < m_lastRefrestTime + 2 && !bForce)
        {
            return;
        }

        m_lastRefrestTime = now;
        game.broadcastMsg(Score());
    }

    /// <summary>Looks every two seconds whether a side has won.</summary>
    public void tickCheckGameFinish()
    {
        var now = Global.TimeNowS();
        if (now - game.m_lastTickGameTime < 2)
        {
            return;
        }

        game.m_lastTickGameTime = now;
        if (game.Score.m_iScoreGrabItem > 0 && Cells.Ints(game.m_csvGameRule.m_csvstrWinScore) is { Length: > 0 } scores)
        {
            CheckItems(scores.Sum(), now);
        }
        else if (game.Score.m_iWinScoreValue < 1)
        {
            return;
        }
        else if (Math.Max(getTeamScore(Red), getTeamScore(Blue)) >= game.Score.m_iWinScoreValue)
        {
            game.m_bGameFinish = true;
            return;
        }

        if (game.HasCards)
        {
            CheckOvertime(now - game.m_gameBeginTime);
        }
    }

    public void OnFinishGameBefore()
    {
        if (game.Score.m_iScoreBossKill > 0)
        {
            // The boss is blue, and it has survived.
            game.m_teamScoreMap[Blue] = game.Score.m_iScoreBossKill;
        }
        else if (game.Score.m_iWinScoreValue > 0 && game.isPVEMode())
        {
            ScoreLevel();
        }
        else if (game.Score.m_iWinScoreValue > 0 && !(game.HasCards && getTeamScore(Red) != getTeamScore(Blue)))
        {
            // With cards, the healthier crystal decides only where nobody leads by stars.
            ScoreCrystals();
        }
    }

    /// <summary>
    /// A side that holds enough items wins when it keeps them until a countdown ends. While both have as many, that waits for a lead, and for
    /// another leader it begins anew.
    /// </summary>
    private void CheckItems(int target, int now)
    {
        var isAhead = Math.Max(getTeamScore(Red), getTeamScore(Blue)) >= target && getTeamScore(Red) != getTeamScore(Blue);
        if (game.m_iCountDownTime >= 0 && !(isAhead && Leader == _keeper))
        {
            game.m_iCountDownTime = -1;
            notifyGameCountDown(false, Red);
        }

        if (isAhead && game.m_iCountDownTime < 0)
        {
            (game.m_iCountDownTime, _keeper) = (now, Leader);
            notifyGameCountDown(true, Leader);
        }

        game.m_bGameFinish |= isAhead && now - game.m_iCountDownTime >= ItemCountdown;
    }

    /// <summary>The last countdown of a game begins, or is called off.</summary>
    private void notifyGameCountDown(bool bEnterOrLeave, int iSide) => game.broadcastMsg(CountDown(bEnterOrLeave, iSide, D_ALREADYCOUNTDOWN_SECONDS));

    private static SCMessage CountDown(bool bEnterOrLeave, int iSide, int seconds) => new()
    {
        iCmd = GAMECMD.CMD_NOTIFY_GAMESTATE,
        scNotifyGameState = new CMD_NOTIFY_GAMESTATE_SC { bEnterOrLeave = bEnterOrLeave, iRoomSide = (RoomSide)iSide, iSecondsGameOver = seconds },
    };

    /// <summary>What a player has missed who comes back.</summary>
    public void TellNews(IEntity player)
    {
        player.sendMessage(Score());
        if (game.Energy.m_bDoulbleEnergy)
        {
            player.sendMessage(DoubleEnergy());
        }

        if (game.m_iCountDownTime > 0)
        {
            var left = game.m_iCountDownTime + D_ALREADYCOUNTDOWN_SECONDS - Global.TimeNowS();
            player.sendMessage(CountDown(true, Leader, Math.Max(left, 0)));
        }
    }

    private SCMessage Score() => new()
    {
        iCmd = GAMECMD.CMD_UPDATE_TEAMSCORTE,
        scUpdateTeamScore = new CMD_UPDATE_TEAMSCORTE_SC { iRedScore = getTeamScore(Red), iBlueScore = getTeamScore(Blue) },
    };

    private int Leader => getTeamScore(Blue) >= getTeamScore(Red) ? Blue : Red;

    private SCMessage DoubleEnergy() => new()
    {
        iCmd = GAMECMD.CMD_NOTIFY_COMMANDER_DOUBLE_ENERGY,
        scNotifyCommanderDoubleEnergy = new CMD_NOTIFY_COMMANDER_DOUBLE_ENERGY_SC { iResumeTimeForEnergy = game.Energy.m_iTickMillisecondEnergy },
    };

    /// <summary>Energy comes twice as fast after a while; then the first difference in scores ends the game.</summary>
    private void CheckOvertime(int passed)
    {
        if (passed >= game.Energy.m_iDoulbleEnergyBegin && !game.Energy.m_bDoulbleEnergy)
        {
            game.Energy.m_bDoulbleEnergy = true;
            game.Energy.m_iTickMillisecondEnergy /= 2;
            game.broadcastMsg(DoubleEnergy());
        }

        if (passed < game.Energy.m_iDoulbleEnergyBegin + TankGame.D_GAME_OVERTIMEDURATION)
        {
            return;
        }

        if (getTeamScore(Red) != getTeamScore(Blue))
        {
            game.m_bGameFinish = true;
            if (game.Score.m_iScoreDestroyTarget > 0 || game.Score.m_iScoreBossKill > 0)
            {
                game.OnFinishGameBefore();
            }
        }
        else if (!game.isPVEMode() && !game.m_bOverTimeGame)
        {
            game.m_bOverTimeGame = true;
            game.m_gameTimeLimit += TankGame.D_GAME_OVERTIMEDURATION;
            game.broadcastMsg(new SCMessage
            {
                iCmd = GAMECMD.CMD_NOTIFY_COMMANDER_OVERTIME,
                scNotifyCommanderOvertime = new CMD_NOTIFY_COMMANDER_OVERTIME_SC { iOvertimeDuration = TankGame.D_GAME_OVERTIMEDURATION },
            });
        }
    }

    /// <summary>Who hasn't beaten a level in time has lost it.</summary>
    private void ScoreLevel()
    {
        foreach (var player in game.LivingPlayers)
        {
            var side = player.getProperty(PROP_ENTITY_SIDE, -1);
            game.m_teamScoreMap[side] = player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 1 ? getTeamScore(side) + game.Score.m_iWinScoreValue : 0;
        }
    }

    /// <summary>The side whose crystal has kept more of its hit points scores.</summary>
    private void ScoreCrystals()
    {
        var health = new Dictionary<int, int>();
        foreach (var npc in game.LivingNpcs)
        {
            if (npc.getProperty(PROP_ENTITY_NPC_TYPE, 0) == (int)enNPCType.emNPCTypeCrystal)
            {
                var share = npc.getProperty(PROP_ENTITY_HP, 1) * 10000L / Math.Max(npc.getProperty(PROP_ENTITY_MAXHP, 1), 1);
                health[npc.getProperty(PROP_ENTITY_SIDE, -1)] = (int)share;
            }
        }

        if (health.TryGetValue(Red, out var red) && health.TryGetValue(Blue, out var blue) && red != blue)
        {
            game.updateTeamScore(blue < red ? Red : Blue, game.Score.m_iScoreDestroyTarget);
        }
    }
}
