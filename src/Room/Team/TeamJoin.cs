using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Team;

/// <summary>What a team game says of itself and its players beyond what every room says.</summary>
internal sealed class TeamJoin(TeamTankGame game)
{
    /// <summary>Whose clients have loaded.</summary>
    private readonly HashSet<string> _loaded = [];

    /// <summary>Adds sides, scores, hold points and who is already there.</summary>
    public void fillJoinGameSC(HEntity hNewActor, CMD_FAST_JOINGAME_SC join)
    {
        join.iGamePVENodeID = game.m_ruleCtx.iGamePVENodeID;

        // Whose shooter has gone belongs to no side.
        join.szBulletList.RemoveAll(static bullet => bullet.masterHandle == 0);
        foreach (var other in game.Players.m_playerList.Values.Where(player => player != hNewActor))
        {
            var looks = new PlayerAppear();
            game.fillScAppearInfo(other, looks);
            join.otherPlayerList.Add(looks);
        }

        game.LineUps.AddFallen(join.szNpcList);
        (join.iRedScore, join.iBlueScore) = (game.getTeamScore(0), game.getTeamScore(1));
        join.iHoldParam = game.Points.m_holdParam;
        game.Points.Fill(join.szFortressList);
    }

    public static (RoomSide, int) SideAndPoints(IEntity player) =>
        ((RoomSide)player.getProperty(PROP_ENTITY_SIDE, -1), player.getProperty(PROP_ENTITY_FORTRESS_COUNT, 0));

    /// <summary>
    /// A client has loaded. The first one starts the game's time and brings the line-ups onto the field, even if its player had
    /// to be let in without it: nobody else places them.
    /// </summary>
    public void processLoadFinishMsg(string strUserUUID)
    {
        if (!game.Players.m_playerList.TryGetValue(strUserUUID, out var player))
        {
            return;
        }

        if (!_loaded.Add(strUserUUID))
        {
            if (Global.getEntityFromHandle(player) is { } back)
            {
                game.TellNews(back);
            }

            return;
        }

        if (_loaded.Count == 1)
        {
            game.Setup.BeginTime();
        }

        game.processLoadFinish(player);
        if (!game.IsCommander)
        {
            game.Loading.LetRobotsIn();
        }

        game.Loading.notifyCountDownMsg(player);
        game.LineUps.Place();
        if (!game.m_bGuideBattle)
        {
            game.CardField.LetRobotsPlay();
        }
    }
}
