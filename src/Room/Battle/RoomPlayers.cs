using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using Pimm.Room.Skills;
using Pimm.Shared.Protocol;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Battle;

/// <summary>The players of a room, robots among them: how they come, and who they are.</summary>
internal sealed class RoomPlayers(TankGame game)
{
    /// <summary>The hit points of every tank where one hit ends it.</summary>
    public const int FragileHp = 20;

    /// <summary>Milliseconds from one plain shell to the next.</summary>
    private const int PlainPause = 2200;

    /// <summary>One hit ends every tank.</summary>
    public bool IsFragile => game.m_iGameSecondType == (int)GameSecondType.GameSecondType_KillingDown;

    /// <summary>How many the room takes.</summary>
    public int m_maxPlayerLimit { get; set; } = 5;

    /// <summary>Their tanks by their accounts, in the order in which they came.</summary>
    public Dictionary<string, HEntity> m_playerList { get; } = [];

    /// <summary>Players who are out of the game, and tanks that others have replaced.</summary>
    public List<HEntity> m_playerListDeath { get; } = [];

    /// <summary>Players who are out and go on watching, by their accounts.</summary>
    public Dictionary<string, HEntity> Onlookers { get; } = [];

    /// <summary>Players who are out, in the order in which they went.</summary>
    public IEnumerable<IEntity> Out => Onlookers.Values.Select(Global.getEntityFromHandle).OfType<IEntity>();

    public Dictionary<string, AccountSegment> m_playerSegmentData { get; } = [];

    public Dictionary<string, AccountAssets> m_playerMapAccountAssets { get; } = [];

    /// <summary>From what the players were made.</summary>
    public Dictionary<HEntity, GamePlayerRecord> m_mapPlayerListRecord { get; } = [];

    /// <summary>The lowest level of a human player.</summary>
    public int m_iPlayerLevelMin { get; set; } = 20;

    /// <summary>Told to everybody who comes; nothing while it is empty.</summary>
    public string m_strNotifyMsg { get; set; } = "";

    /// <summary>Watchers of all players together.</summary>
    public int getGameSpectatorCount() => game.LivingPlayers.Sum(player => player.getProperty(PROP_ENTITY_SPECTATOR_CNT, 0));

    /// <summary>Makes a tank on a start point of the plain field.</summary>
    public IEntity? createActor(GamePlayerRecord record)
    {
        if (game.Ground.TakeStart(ownPlace: true) is not { } start)
        {
            return null;
        }

        if (game.m_iGameRule == (int)RoomGameRule.enRoomGameRule_StarFight)
        {
            record.useTank.iShellId = 0;
        }

        if (Create(record, start) is not { } player)
        {
            return null;
        }

        game.Bites.Prepare(player);
        game.Bodies.SetInitRotation(player, 1);
        if (game.m_bGuide && record.bLocalRobot)
        {
            game.Guide.TakeRobot(player);
        }

        game.Loading.Await(player);
        return player;
    }

    /// <summary>Makes a player's tank, with the shape and place of a start point.</summary>
    public IEntity? Create(GamePlayerRecord record, SceneItem start, Action<ActorCreateCtx>? prepare = null)
    {
        if (record.strRs.Length == 0 && record.conid == 0)
        {
            (record.useTank.iBulletCount, record.useTank.iSkillCount) = (100, 100);
        }

        var ctx = new ActorCreateCtx
        {
            strRs = record.strRs,
            conn = record.conid,
            strUserUUID = record.strUUID,
            strNickName = record.strNickName,
            strCountry = record.strCountry,
            strRegion = record.strRegion,
            playerRecord = record,
            iGameRule = game.m_iGameRule,
            ownHeroes = game.IsCommander ? null : record.accAssets,
            shootsPlainShells = HaveOneShell,
        };
        ctx.intPropList[PROP_ENTITY_VERSION] = record.iVersion;
        ctx.intPropList[PROP_ENTITY_COLORID] = m_playerList.Count + 1;
        ctx.intPropList[PROP_EMNTITY_LASTACTIVE_TIME] = ctx.intPropList[PROP_ENTITY_LASTBORN_TIME] = Global.TimeNowS();
        if (record.bLocalRobot)
        {
            ctx.intPropList[PROP_ENTITY_LOCAL_ROBOT] = 1;
        }

        ctx.int64PropList[PROP_ENTITY_JOINTIME] = ctx.int64PropList[PROP_ENTITY_BULLET_RESUMETIME] = game.getMillonSecond();
        if (HaveOneShell)
        {
            // The pace belongs to the shell: who has slow ones of his own would only have less of this one.
            ctx.intPropList[PROP_ENTITY_ATTACKNPC_WAITINGTIME] = PlainPause;
        }

        if (IsFragile)
        {
            // Whatever hits everybody around would win alone: the big skill comes half as often, and no other ever.
            ctx.intPropList[PROP_ENTITY_ANGER_RESUME] = 1;
            ctx.intPropList[PROP_ENTITY_CUR_COMMON_SKILLID_EXT_ONE] = ctx.intPropList[PROP_ENTITY_CUR_COMMON_SKILLID_EXT_TWO] = 0;
        }

        prepare?.Invoke(ctx);
        if (Global.getComponent<IEntityFactory>(ComponentConstDef.COMPNAME_EntityFactory)?.createActor(ctx) is not { } player)
        {
            return null;
        }

        player.setProperty(PROP_ENTITY_OWNGAME, game.m_strGameUUID);
        SetFragile(player);
        RoomBodies.Link(player, game.Bodies.createRigidBody(start, player.Object, -1));
        player.setProperty(PROP_ENTITY_RADIUS, start.capsuleShape?.radius ?? 0.5f);
        return player;
    }

    /// <summary>The ordinary attack of all heroes is one and the same shell.</summary>
    public bool HaveOneShell => IsFragile || game.Kind is { ShellsStopShells: true };

    /// <summary>Where one hit is to end a tank, it has next to no hit points.</summary>
    public void SetFragile(IEntity tank)
    {
        if (IsFragile)
        {
            tank.setProperty(PROP_ENTITY_MAXHP, FragileHp);
            tank.setProperty(PROP_ENTITY_HP, FragileHp);
        }
    }

    /// <summary>Whoever commands heroes has none himself. Where one hit ends a tank, some would end everybody who comes near.</summary>
    private bool HavePassives => !game.IsCommander && !IsFragile;

    /// <summary>The passive skill of a hero who steps onto the field. Once for each tank, as it adds to the tank's values for good.</summary>
    public void BeginPassive(IEntity tank)
    {
        if (HavePassives)
        {
            RoomNpcs.useSkillBorn(tank);
            tank.setProperty(PROP_ENTITY_HP, tank.getProperty(PROP_ENTITY_MAXHP, 0));
        }
    }

    /// <summary>A tank is back after a defeat, which has ended the buffs of its passive skill.</summary>
    public void RenewPassive(IEntity tank)
    {
        if (HavePassives)
        {
            (tank.Skills as SkillSystem)?.RenewBuffs(tank.getProperty(PROP_ENTITY_BORN_SKILLID, 0));
        }
    }

    /// <summary>Somebody comes into the running game, or comes back.</summary>
    /// <returns>False when the room is full.</returns>
    public bool joinGame(GamePlayerRecord record)
    {
        if (getPlayerEntityByUUID(record.strUUID) is { } known || (known = OnlookerOf(record.strUUID)) is not null)
        {
            ComeBack(known, record);
            return true;
        }

        if (m_playerList.Count >= m_maxPlayerLimit || game.createActor(record, 0) is not { } player)
        {
            return false;
        }

        List(player, record);
        game.Setup.ReportGame();
        Welcome(player);
        player.setProperty(PROP_EMNTITY_LASTACTIVE_TIME, Global.TimeNowS());
        if (record is { strRs.Length: 0, conid: 0 })
        {
            game.processLoadFinish(player.getHandle());
        }

        return true;
    }

    /// <summary>Files a new player. The client asks for more while it hears of the game, so this comes first.</summary>
    public void List(IEntity player, GamePlayerRecord record)
    {
        m_playerList[record.strUUID] = player.getHandle();
        m_mapPlayerListRecord[player.getHandle()] = record;
        record.FirstTank = record.useTank.iTankID;
        player.setProperty(PROP_ENTITY_VERSION, record.iVersion);
        fillSegment(record);
        game.updatePlayerGrid(player.getHandle(), false);
        if (record is { bLocalRobot: true, strCountry: "" })
        {
            game.Robots.TakeFlag(player);
        }
    }

    /// <summary>Tells a new player of the game, and the others of him.</summary>
    public void Welcome(IEntity player)
    {
        game.sendJoinGameSC(player.getHandle());
        notifyNewPlayerJoin(player.getHandle());
        sendNotify(player);
    }

    /// <summary>A player whose connection was lost takes the tank back.</summary>
    public void ComeBack(IEntity player, GamePlayerRecord record)
    {
        player.setProperty(PROP_ENTITY_VERSION, record.iVersion);
        player.setProperty(PROP_ENTITY_RS, record.strRs);
        player.setInt64Property(PROP_ENTITY_CONNID, record.conid);
        player.setProperty(PROP_ENTITY_LAST_TIMESTAMP, 0f);
        if (m_mapPlayerListRecord.TryGetValue(player.getHandle(), out var known))
        {
            // Another hero of his is made from it.
            (known.iVersion, known.strRs, known.conid) = (record.iVersion, record.strRs, record.conid);
        }

        TellAll(player);
        sendNotify(player);
        resumePlayControl(player);
        notifyProxyResumeCtrl(player);
    }

    /// <summary>Tells a player how the battle stands.</summary>
    public void TellAll(IEntity player)
    {
        game.sendJoinGameSC(player.getHandle());
        if (!game.IsTeamRule)
        {
            ShowOthers(player);
            game.Bites.TellSizes(player);
        }
    }

    /// <summary>Notes how many watch a player, and tells everybody.</summary>
    public void SetWatchers(IEntity player, int count)
    {
        player.setProperty(PROP_ENTITY_SPECTATOR_CNT, count);
        sendSpectatorCount();
    }

    /// <summary>One life is all, and it is over: the player only watches from now on.</summary>
    public void TakeOut(IEntity player)
    {
        var account = player.getProperty(PROP_ENTITY_USERUUID, "");
        m_playerListDeath.Add(player.getHandle());
        Onlookers[account] = player.getHandle();
        m_playerList.Remove(account);
        if (m_playerList.Count > 0 && player.getProperty(PROP_ENTITY_LOCAL_ROBOT, 0) == 0)
        {
            game.Results.TellStanding();
        }
    }

    /// <summary>A player who is out.</summary>
    public IEntity? OnlookerOf(string uuid) => Global.getEntityFromHandle(Onlookers.GetValueOrDefault(uuid));

    /// <summary>Shows a loaded player to the others.</summary>
    public void notifyNewPlayerJoin(HEntity hNewActor)
    {
        if (game.Loading.m_waitLoadList.ContainsKey(hNewActor))
        {
            return;
        }

        var looks = new PlayerAppear();
        game.fillScAppearInfo(hNewActor, looks);
        var appear = new CMD_PLAYER_APPEAR_SC();
        appear.szPlayerList.Add(looks);
        game.broadcastMsg(new HashSet<HEntity> { hNewActor }, new SCMessage { iCmd = GAMECMD.CMD_PLAYER_APPEAR, scAppear = appear });
    }

    /// <summary>Takes a tank from its mind and gives it back to the player.</summary>
    public void resumePlayControl(IEntity player)
    {
        if (game.Minds.m_tankAIMap.ContainsKey(player.getHandle()))
        {
            game.doRemoveAI(player.getHandle());
            player.setProperty(PROP_ENTITY_LOCAL_ROBOT, 0);
            player.setProperty(PROP_EMNTITY_LASTACTIVE_TIME, Global.TimeNowS());
        }
    }

    /// <summary>Tells whoever watches the player where the tank is.</summary>
    public static void notifyProxyResumeCtrl(IEntity player) => WatcherOf(player)?.sendMessage(DescribeControl(player));

    /// <summary>Where a tank stands that a player has taken over.</summary>
    public static SCMessage DescribeControl(IEntity player) => new()
    {
        iCmd = GAMECMD.CMD_RESUME_PLAYCONTROL,
        scResumePlayerCtrl = new CMD_RESUME_PLAYCONTROL_SC
        {
            pos = player.BodyPosition().ToProtocol(),
            rotation = player.BodyYaw(),
            shootRotation = player.getProperty(PROP_ENTITY_GUN_ROTATION, 0f),
        },
    };

    public static IEntity? WatcherOf(IEntity player) => Global.getEntityFromHandle(player.getObjectProperty(PROP_ENTITY_WATCH_PROXY) as HEntity);

    public void fillSegment(GamePlayerRecord record)
    {
        var segment = record.strSegmengInfo ?? new AccountSegment();
        if (!record.bLocalRobot)
        {
            m_iPlayerLevelMin = Math.Min(m_iPlayerLevelMin, segment.iPlayerLevel);
        }

        m_playerSegmentData[record.strUUID] = segment;
    }

    /// <summary>A player, whether he still fights or is out.</summary>
    public IEntity? Find(string uuid) => getPlayerEntityByUUID(uuid) ?? OnlookerOf(uuid);

    public IEntity? getPlayerEntityByUUID(string uuid) => Global.getEntityFromHandle(m_playerList.GetValueOrDefault(uuid));

    /// <summary>The first player of a side.</summary>
    public IEntity? OfSide(int side)
    {
        foreach (var handle in m_playerList.Values)
        {
            if (Global.getEntityFromHandle(handle) is { } player && player.getProperty(PROP_ENTITY_SIDE, -1) == side)
            {
                return player;
            }
        }

        return null;
    }

    /// <summary>Gives a player values by the names of properties in tables.</summary>
    public void addActorPropety(string strPlayerUUID, IReadOnlyDictionary<string, float> mapAddProperty)
    {
        if (getPlayerEntityByUUID(strPlayerUUID) is { } player)
        {
            player.addRuneProperty(mapAddProperty);
            SetFragile(player);
        }
    }

    /// <summary>Tells each player how many watch him, and how many watch the game.</summary>
    public void sendSpectatorCount()
    {
        var all = getGameSpectatorCount();
        foreach (var player in game.LivingPlayers)
        {
            player.sendMessage(new SCMessage
            {
                iCmd = GAMECMD.CMD_UPDATE_SPECTATOR_COUNT,
                scSpectatorCount = new CMD_UPDATE_SPECTATOR_COUNT_SC
                {
                    iPlayerWatchCount = player.getProperty(PROP_ENTITY_SPECTATOR_CNT, 0), iGameWatchCount = all,
                },
            });
        }
    }

    /// <summary>In plain games the answer to joining names nobody else.</summary>
    private void ShowOthers(IEntity player)
    {
        var appear = new CMD_PLAYER_APPEAR_SC();
        foreach (var other in game.LivingPlayers.Where(other => other != player && !game.Loading.m_waitLoadList.ContainsKey(other.getHandle())))
        {
            var looks = new PlayerAppear();
            game.fillScAppearInfo(other.getHandle(), looks);
            appear.szPlayerList.Add(looks);
        }

        player.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_PLAYER_APPEAR, scAppear = appear });
    }

    private void sendNotify(IEntity player)
    {
        if (m_strNotifyMsg.Length > 0)
        {
            player.sendMessage(new SCMessage { iCmd = GAMECMD.CMD_NOTIFY, scNotify = new CMD_NOTIFY_SC { strMessage = m_strNotifyMsg } });
        }
    }
}
