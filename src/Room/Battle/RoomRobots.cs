using System.Globalization;
using Pimm.Room.Framework;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>Players whom the room itself sends into a game, so that nobody fights alone.</summary>
internal sealed class RoomRobots(TankGame game)
{
    /// <summary>Robots stop coming when a free-for-all has so many players.</summary>
    private const int m_iMaxPlayerPerMiscGame = 6;

    /// <summary>How many meet a new player, besides one for each of his stars.</summary>
    private const int m_iNewPlayerParam = 2;

    private const int Version = 100000;

    private readonly HashSet<string> m_names = [];
    private int m_iWantedCount;
    private int m_iInterval;
    private int m_iRobotCount;
    private int? m_iLastCheckRobotTime;
    private long m_lastUUID;

    /// <summary>The flags that robots can carry.</summary>
    private readonly Lazy<string[]> m_vecAllNationalFlag = new(static () =>
    [
        .. from row in TableRow.All("Flag")
           where row.Int("AI随机国旗") == 1
           let parts = row.Text("国旗").Split('_')
           where parts.Length > 1
           select parts[1],
    ]);

    public void ReadSettings(IGlobalCfg cfg)
    {
        m_iWantedCount = cfg.getInt("混战机器人数量", 0);
        m_iInterval = cfg.getInt("混战机器人加入间隔时间（秒）", 0);
    }

    /// <summary>Gives a new game its opponents: one for training, several for a new player.</summary>
    public void FillUp(GamePlayerRecord creator)
    {
        if (game.m_iGameSecondType == (int)GameSecondType.GameSecondType_Training)
        {
            CreateAny(1, bUseAI: true);
        }
        else if (game is { m_bNewPlayerGame: true, m_bGuide: false })
        {
            CreateAny((creator.strSegmengInfo?.iStar ?? 0) + m_iNewPlayerParam, bUseAI: false);
        }
    }

    /// <summary>Lets robots come into a free-for-all, one after the other. Friends stay among themselves.</summary>
    public void checkRequestRobot()
    {
        if (game.m_iGameRule != (int)RoomGameRule.enRoomGameRule_Misc || game.m_bGuide || game.m_bCustomRoom || m_iRobotCount >= m_iWantedCount)
        {
            return;
        }

        var (now, players) = (Global.TimeNowS(), game.Players.m_playerList.Count);
        if (players >= m_iMaxPlayerPerMiscGame || now < m_iLastCheckRobotTime + m_iInterval)
        {
            return;
        }

        // Two can begin without company.
        var isFirstTime = m_iLastCheckRobotTime is null;
        m_iLastCheckRobotTime = now;
        if (!isFirstTime || players <= 1)
        {
            createMiscRobot(1);
            m_iRobotCount++;
        }
    }

    /// <summary>Makes robots of the levels that suit the players of the room.</summary>
    public void createMiscRobot(int iCreateCount)
    {
        var row = TableRow.Find("RoomRule", game.m_iWeightValue) ?? TableRow.All("RoomRule").LastOrDefault();
        var levels = Cells.Ints(row?.Text("AI组合") ?? "");
        for (var i = 0; levels.Length % 2 == 0 && i < levels.Length && iCreateCount > 0; i += 2)
        {
            var tanks = getMiscRobotIdByLevel(levels[i]);
            for (var left = levels[i + 1]; left > 0 && iCreateCount > 0 && tanks.Length > 0; left--, iCreateCount--)
            {
                createLocalRobot(tanks[game.Random(0, tanks.Length)], levels[i], bUseAI: true);
            }
        }

        game.Setup.ReportGame();
    }

    /// <summary>A robot that plays like one of a level.</summary>
    /// <returns>Null when the room is full.</returns>
    public IEntity? createLocalRobot(int iId, int iRobotLevel, bool bUseAI)
    {
        var robot = Join(iId);
        if (robot is not null && Thinks(bUseAI))
        {
            game.Minds.doUseAIByCreate(robot.getHandle(), iRobotLevel, "MiscPlay");
        }

        return robot;
    }

    /// <inheritdoc cref="createLocalRobot(int, int, bool)"/>
    public IEntity? createLocalRobot(int iId, bool bUseAI)
    {
        var robot = Join(iId);
        if (robot is not null && Thinks(bUseAI))
        {
            game.doUseAI(robot.getHandle(), "AIPlay");
        }

        return robot;
    }

    /// <summary>Robots come from all over the world.</summary>
    public void TakeFlag(IEntity robot)
    {
        if (m_vecAllNationalFlag.Value is { Length: > 0 } flags)
        {
            robot.setProperty(PROP_ENTITY_COUNTRY_CODE, flags[game.Random(0, flags.Length)]);
        }
    }

    private static int[] getMiscRobotIdByLevel(int iRobotLevel) => Cells.Ints(TableRow.Find("MiscAILevel", iRobotLevel)?.Text("坦克ID") ?? "");

    private bool Thinks(bool bUseAI) => bUseAI || game is { m_bNewPlayerGame: true, m_bGuide: false };

    private void CreateAny(int count, bool bUseAI)
    {
        var tanks = TableRow.All("Tank").Where(row => row.Int("机器人") == 1).Select(row => row.Int("ID")).ToArray();
        for (var i = 0; i < count && tanks.Length > 0; i++)
        {
            createLocalRobot(tanks[game.Random(0, tanks.Length)], bUseAI);
        }
    }

    private IEntity? Join(int tank)
    {
        var record = fillRobotRecord(tank);
        return record is not null && game.joinGame(record, new Dictionary<string, string>()) ? game.Players.getPlayerEntityByUUID(record.strUUID) : null;
    }

    /// <summary>Makes up a player. Null when the table has nobody.</summary>
    private GamePlayerRecord? fillRobotRecord(int iTankId)
    {
        var people = TableRow.All("GuideRobot").ToList();
        var unknown = people.FindAll(person => !m_names.Contains(person.Text("角色名字")));
        var choice = unknown.Count > 0 ? unknown : people;
        if (choice.Count == 0)
        {
            return null;
        }

        var robot = choice[game.Random(0, choice.Count)];
        var name = robot.Text("角色名字");
        for (var number = 2; !m_names.Add(name); number++)
        {
            name = $"{robot.Text("角色名字")} {number}";
        }

        m_lastUUID = Math.Max(m_lastUUID + 1, game.getMillonSecond());
        return new GamePlayerRecord
        {
            strUUID = m_lastUUID.ToString(CultureInfo.InvariantCulture),
            strNickName = name,
            iVersion = Version,
            strSegmengInfo = new AccountSegment { iSegment = 1, iTeamSegment = 1 },
            bLocalRobot = true,
            useTank = new GameTankData
            {
                iTankID = iTankId, iLevel = 1, iBulletCount = 100, iSkillCount = 100, iHealthLv = 1, iCommonAttackLv = 1, iSuperSkillLv = 1,
            },
            strCountry = robot.Text("国家").ToLowerInvariant(),
            strRegion = robot.Text("地区代码"),
        };
    }
}
