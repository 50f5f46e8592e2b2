using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Who is how good in a game in which everybody fights for himself.</summary>
internal sealed class RoomStandings(TankGame game)
{
    private readonly HashSet<HEntity> _quitters = [];

    /// <summary>
    /// All players, the best first. Whoever still fights comes before those who are out, and of them the last one first; among fighters
    /// kills count, then deaths, then whose last kill came earlier, then who has more life left. Who has given up comes last.
    /// </summary>
    public List<IEntity> Ranked()
    {
        var fighters = game.LivingPlayers
            .OrderBy(player => game.m_csvGameRule.m_csvbIsDieOut && player.getProperty(PROP_ENTITY_HP, 0) < 1)
            .ThenByDescending(player => player.getProperty(PROP_ENTITY_KILLCOUNT, 0))
            .ThenBy(player => player.getProperty(PROP_ENTITY_DEATHCOUNT, 0))
            .ThenBy(player => player.getInt64Property(PROP_ENTITY_LAST_KILLTIME))
            .ThenByDescending(player => player.getProperty(PROP_ENTITY_HP, 0) / (float)Math.Max(player.getProperty(PROP_ENTITY_MAXHP, 0), 1));
        return [.. fighters.Concat(game.Players.Out.Reverse()).OrderBy(player => _quitters.Contains(player.getHandle()))];
    }

    /// <summary>The countries of players who have said theirs.</summary>
    public static IEnumerable<string> FlagsOf(IEnumerable<IEntity> players) =>
        players.Select(player => player.getProperty(PROP_ENTITY_COUNTRY_CODE, "")).Where(country => country.Length > 0).Distinct();

    /// <summary>A player gives up. His tank fights on by itself, but not for him.</summary>
    public void GiveUp(HEntity player) => _quitters.Add(player);

    public bool HasGivenUp(HEntity player) => _quitters.Contains(player);

    /// <summary>What the result says of everybody, the best first.</summary>
    public List<GameMemberList> Members()
    {
        var finish = new CMD_GAME_FINISH_SC();
        foreach (var (place, player) in Ranked().Index())
        {
            fillMemberMsg(finish, player, place + 1);
        }

        return finish.memberList;
    }

    /// <summary>What a player has used up of the things that he has packed.</summary>
    public static IEnumerable<stclientParamInt> UsedBy(IEntity player) => player.Skills is { } skills
        ? skills.getConsumeCount().Where(static used => used.Value > 0).Select(static used => new stclientParamInt { iKey = used.Key, iValue = used.Value })
        : [];

    /// <summary>What any result says of a player.</summary>
    public static GameMemberList Describe(IEntity player)
    {
        var member = new GameMemberList
        {
            strUUID = player.getProperty(PROP_ENTITY_USERUUID, ""),
            strPlayerName = player.getProperty(PROP_ENTITY_NICKNAME, ""),
            iHeadID = player.getProperty(PROP_ENTITY_ICON, 0),
            iTankID = player.getProperty(PROP_ENTITY_BASEID, 0),
            iTankSkinId = player.getProperty(PROP_ENTITY_SKIN_BASEID, 0),
            iKillCount = player.getProperty(PROP_ENTITY_KILLCOUNT, 0),
            iDeadCount = player.getProperty(PROP_ENTITY_DEATHCOUNT, 0),
            iAssistantCount = player.getProperty(PROP_ENTITY_ASSISTANTCNT, 0),
            iMaxContinueKill = player.getProperty(PROP_ENTITY_MAX_CONTINUE_KILL, 0),
        };
        member.lstConsumeItem.AddRange(UsedBy(player));
        return member;
    }

    private void fillMemberMsg(CMD_GAME_FINISH_SC pScFinish, IEntity player, int iRank)
    {
        var member = Describe(player);
        (member.iRank, member.bIsOut) = (iRank, game.Players.Out.Contains(player) && !_quitters.Contains(player.getHandle()));
        if (iRank == 1)
        {
            member.vecNationalFlag.AddRange(FlagsOf(game.LivingPlayers.Concat(game.Players.Out).Where(other => other != player)));
        }

        pScFinish.memberList.Add(member);
    }
}
