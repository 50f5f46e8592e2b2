using System.Security.Cryptography;
using Pimm.Core.Bundles;
using Pimm.Core.Net;
using Pimm.Room.Battle;
using Pimm.Room.Framework;
using Pimm.Shared.Rules;
using Pimm.Shared.Tables;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Tests.Hunt;

/// <summary>
/// A battle that a seed draws: how is fought, who fights, and what its players do.
/// They press whatever there is, load late, lose the line, come back and give up.
/// </summary>
internal sealed class DrawnBattle : IRoomOutlet
{
    private const int StepsPerSecond = 25, StepsBetweenPresses = 5, StepsBetweenNewcomers = 250;

    /// <summary>After the longest battle, with all that can be added to its time.</summary>
    private const int MostSteps = 600 * StepsPerSecond;

    private static readonly int[] Helpers = [81, 82, 84];

    private readonly Random _random;

    /// <summary>Null where players are new.</summary>
    private readonly GrownPlayers? _grown;

    /// <summary>The level of the world map that is played, if it is one.</summary>
    private readonly PvELevelItem? _level;

    private readonly List<stGamePlayer> _players = [];
    private readonly List<Guest> _guests = [];
    private readonly List<CMD_FINISH_GAME_CS> _results = [];

    /// <summary>Whoever has given up while he could still have won.</summary>
    private readonly List<string> _quitters = [];

    private readonly IncrementalHash _said = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
    private readonly TankGame _game;
    private readonly Watch _watch;
    private Sight? _newcomer;

    /// <param name="isGrown">Heroes carry whatever they can, line-ups fight against opponents of the world map, and drawn fields are full.</param>
    public DrawnBattle(int seed, bool isGrown)
    {
        _random = new Random(seed);
        _grown = isGrown ? new GrownPlayers(_random) : null;
        Kind = BattleKinds.All[seed % BattleKinds.All.Count];
        var players = _random.Next(1, Kind.Seats + 1);
        var (quality, level) = (_random.Next(1, 12), _random.Next(1, 101));
        if (_grown is not null && Kind is { Rule: RoomGameRule.enRoomGameRule_Commander, PlaysCards: false })
        {
            (_level, players) = (_grown.DrawLevel(), 1);
        }

        for (var seat = 0; seat < Kind.Seats; seat++)
        {
            _players.Add(Draw(seat, isRobot: seat >= players, quality, level));
        }

        if (_level is not null)
        {
            // Whoever plays a level attacks.
            (_players[0].iSide, _players[0].iCommanderListIndex) = (RoomSide.enRoomSide_Blue, 1);
            _players[1] = GrownPlayers.OpponentOf(_level);
        }

        _guests.AddRange(_players.Take(players).Select(player => new Guest(player) { Loaded = _random.Next(6 * StepsPerSecond) }));
        if (!Global.InitGameServer(seed, new RoomClock(0), this) || OrderedRoom.Create(Order()) is not TankGame game)
        {
            throw new InvalidOperationException($"There is no battle {seed}");
        }

        (_game, _watch) = (game, new Watch(game));
    }

    public BattleKind Kind { get; }

    /// <summary>What was never to happen.</summary>
    public IEnumerable<string> Faults => _watch.Faults;

    /// <summary>The same for all battles in which the same was said.</summary>
    public string Course { get; private set; } = "";

    public int GuideStep => 0;

    public void Fight(Host host)
    {
        // Players press in the battle's own time: at double speed two steps can lie in one frame.
        new SceneObject("players").Add<Steps>().Each = Step;
        while (!_game.m_bFinish && _game.getCurrentFrame() < MostSteps)
        {
            host.Frame();
        }

        _watch.LookAtEnd(_results, _quitters);
        _watch.Dispose();
        Course = Convert.ToHexString(_said.GetHashAndReset());
    }

    public void TellPlayer(long connection, SCMessage message)
    {
        if (_newcomer is not null)
        {
            _newcomer.Hear(message);
            return;
        }

        _guests.Find(guest => guest.Connection == connection)?.Sight.Hear(message);
        Note(MessageCodec.ToBytes(message));
    }

    public void TellPlayer(long connection, byte[] record, int length) => Note(record.AsSpan(0, length));

    public void TellServer(CSMessage message)
    {
    }

    public void TellResult(CMD_FINISH_GAME_CS result) => _results.Add(result);

    /// <summary>How many steps follow the end within the same frame is chance.</summary>
    private void Note(ReadOnlySpan<byte> bytes)
    {
        if (_newcomer is null && !_results.Exists(result => !result.bForcedefeat))
        {
            _said.AppendData(bytes);
        }
    }

    private CMD_CREATE_GAME_SC Order()
    {
        var order = new CMD_CREATE_GAME_SC
        {
            gameContext = new() { iRuleID = Kind.Rule, iMapID = Kind.Map, bCustomRoom = true, iRedCrystalID = Global.D_HCB_1, iBlueCrystalID = Global.D_HCB_2 },
        };
        foreach (var player in _players)
        {
            (player.iSide == RoomSide.enRoomSide_Red ? order.gameContext.redSideList : order.gameContext.blueSideList).Add(player);
        }

        if (_level is not null)
        {
            var maps = Cells.Ints(BundleTables.Now.Find<ruleItem>((int)Kind.Rule)!.mRulemap);
            (order.gameContext.iGamePVENodeID, order.gameContext.iMapID, order.gameContext.bCustomRoom) = (_level.mID, maps[_random.Next(maps.Length)], false);
            order.lstclientParam.Add(new() { strKey = "iGameSecondType", strValue = $"{(int)GameSecondType.GameSecondType_PVE}" });
        }

        order.gameContext.blueSideList[0].bBoss = Kind.Rule == RoomGameRule.enRoomGameRule_BossFight;
        if (Kind.IsDrawn)
        {
            order.gameContext.bPlayerDIYMap = true;
            order.gameContext.redSideMap = order.gameContext.blueSideMap = string.Join(
                '\n', (_grown?.DrawField() ?? DrawField()).Chunk(FieldRules.Size).Select(row => string.Join(',', row)));
        }

        return order;
    }

    private stGamePlayer Draw(int seat, bool isRobot, int quality, int level)
    {
        var heroes = BundleTables.Now.Rows<TankItem>().Values.Where(row => row.mIsHero == 1).Select(row => row.mID).ToArray();
        _random.Shuffle(heroes);
        var assets = new AccountAssets();
        foreach (var (place, hero) in heroes.Take(5).Concat(Kind.PlaysCards ? Helpers : []).Index())
        {
            assets.szTankList.Add(
                new() { iTankID = hero, iQuality = quality, iLevel = level, iHealthLv = level, iCommonAttackLv = level, iSuperSkillLv = level });
            assets.lstTankListCommander.Add(new() { iTankID = hero, iTankUUID = Global.GENERATE_TANKUUID(hero, place) });
        }

        var player = new stGamePlayer
        {
            strUUID = $"PLAYER{seat}", strNickName = $"PLAYER{seat}", bLocalRobot = isRobot,
            strRs = isRobot ? "" : "local", conid = isRobot ? 0 : seat + 1, iVersion = 100000,
            iSide = (RoomSide)(seat % 2), iCommanderListIndex = Kind.PlaysCards ? 0 : 2,
            AssetsData = assets, segmentData = new() { iSegment = 1, iPlayerLevel = 10 },
            gameTank = new() { iTankID = heroes[0], iLevel = level, iHealthLv = level, iCommonAttackLv = level, iSuperSkillLv = level },
        };
        _grown?.Grow(player);
        if (Kind.AllowsMines)
        {
            player.gameTank.lstequipMap.Add(new() { iKey = KnownNumbers.Mine, iValue = _random.Next(KnownNumbers.MinesInBattle + 1) });
        }

        return player;
    }

    /// <summary>A field as players draw them, with a way from home to home.</summary>
    private int[] DrawField()
    {
        var pieces = BundleTables.Now.Rows<FieldItem>();
        while (true)
        {
            var (field, density) = (new int[FieldRules.TileCount], _random.NextDouble() / 2);
            for (var tile = 0; tile < FieldRules.TileCount / 2; tile++)
            {
                field[tile] = field[FieldRules.Opposite(tile)] = _random.NextDouble() < density ? pieces.Keys.ElementAt(_random.Next(pieces.Count)) : 0;
            }

            if (FieldRules.IsAllowed(field, int.MaxValue, pieces, []))
            {
                return field;
            }
        }
    }

    private void Step()
    {
        var step = _game.getCurrentFrame();
        if (_game.m_bFinish)
        {
            return;
        }

        _watch.Look();
        if (step % StepsBetweenNewcomers == 0 && _game.Loading.m_waitLoadList.Count == 0)
        {
            CompareWithNewcomers();
        }

        if (step % StepsBetweenPresses == 0)
        {
            foreach (var guest in _guests.Where(guest => !guest.HasGivenUp))
            {
                Live(guest, step);
            }
        }
    }

    /// <summary>Whoever came this moment would be told the same as each player has heard by and by.</summary>
    private void CompareWithNewcomers()
    {
        foreach (var guest in _guests.Where(guest => guest is { IsAway: false, Loaded: null }))
        {
            if (_game.Players.Find(guest.Name) is { } player)
            {
                _newcomer = new Sight();
                _game.Players.TellAll(player);
                _game.TellNews(player);
                _watch.Compare(guest.Sight.Describe(), _newcomer.Describe());
                _newcomer = null;
            }
        }
    }

    private void Live(Guest guest, int step)
    {
        if (guest.IsAway)
        {
            if (_random.Next(60) == 0)
            {
                (guest.IsAway, guest.Sight, guest.Loaded) = (false, new Sight(), step + _random.Next(3 * StepsPerSecond));
                guest.Player.conid += Kind.Seats;
                _game.joinGame(OrderedRoom.ToRecord(guest.Player), new Dictionary<string, string>());
            }
        }
        else if (guest.Loaded is null)
        {
            if (_game.Players.Find(guest.Name) is { } player)
            {
                Press(guest, player);
            }
        }
        else if (step >= guest.Loaded)
        {
            guest.Loaded = null;
            Ask(guest, new() { iCmd = GAMECMD.CMD_SCENE_LOADFINISH });
        }
    }

    private void Press(Guest guest, IEntity player)
    {
        switch (_random.Next(150))
        {
            case < 15:
                var hero = _random.GetItems([.. _game.LivingNpcs.Where(npc => npc.getProperty(PROP_ENTITY_ISHERO, 0) == 1), player], 1)[0];
                Ask(guest, new()
                {
                    iCmd = GAMECMD.CMD_USE_SKILL,
                    useSkill = new() { iHandle = Global.HEntityToInt(hero.getHandle()), iSkillID = hero.getProperty(PROP_ENTITY_CUR_BIG_SKILLID, 0) },
                });
                break;

            case < 20:
                Ask(guest, new() { iCmd = GAMECMD.CMD_USE_SKILL, useSkill = new() { iSkillID = Room.Skills.SkillSystem.MineField } });
                break;

            case < 24:
                Ask(guest, new() { iCmd = GAMECMD.CMD_USE_TMPSKILL, csUseTmpSkill = new() { iIndex = _random.Next(-1, 3) } });
                break;

            case < 30 when player.querySubsystem(ComponentIdDef.IID_IMiscSystem) is MiscSystem { Offer: { Count: > 0 } offer }:
                Ask(guest, new() { iCmd = GAMECMD.CMD_PROP_UPGRADE_CHOOSE, csChoosePropUpgrade = new() { iChooseId = offer[_random.Next(offer.Count)] } });
                break;

            case < 36:
                var heroes = guest.Player.AssetsData!.szTankList;
                Ask(guest, new()
                {
                    iCmd = GAMECMD.CMD_CHANGE_TANK_IN_BATTLE,
                    csChangeTankInBattle = new() { iTankID = heroes[_random.Next(heroes.Count)].iTankID },
                });
                break;

            case 36:
                Ask(guest, new()
                {
                    iCmd = GAMECMD.CMD_TANK_GAMECTRL,
                    csTankGamectrl = new() { bAutoUseBigSkill = _random.Next(2) == 0, bDoubleGameSpeed = _guests.Count == 1 && _random.Next(2) == 0 },
                });
                break;

            case 37:
                guest.IsAway = _random.Next(3) == 0;
                break;

            case 38 when _random.Next(12) == 0:
                guest.HasGivenUp = true;
                if (_game.Players.getPlayerEntityByUUID(guest.Name) is not null)
                {
                    _quitters.Add(guest.Name);
                }

                Ask(guest, new() { iCmd = GAMECMD.CMD_FINISH_GAME });
                break;

            case < 60 when _game.HasCards && _game.Cards.m_mapCommander.TryGetValue(player.getHandle(), out var hand):
                var place = _game.Ground.m_MapCenterPos + new Vector3(_random.Next(-8, 9), 0, _random.Next(-11, 12));
                Ask(guest, new()
                {
                    iCmd = GAMECMD.CMD_USE_COMMANDER_TANK,
                    csUseCommanderTank = new() { tankPos = new() { x = place.X, z = place.Z }, tankCommander = hand.m_lstCommmanderTank[_random.Next(5)] },
                });
                break;
        }
    }

    private void Ask(Guest guest, CSMessage request) =>
        _game.onMessage(new OrvMessage { strAccount = guest.Name, dwMsgID = (int)request.iCmd, pMsgDataBuff = request });

    /// <summary>A player with a client.</summary>
    private sealed class Guest(stGamePlayer player)
    {
        public stGamePlayer Player => player;

        public string Name => player.strUUID;

        public long Connection => player.conid;

        /// <summary>The step in which the client will have loaded the field; null once it has.</summary>
        public int? Loaded { get; set; }

        public bool IsAway { get; set; }

        public bool HasGivenUp { get; set; }

        public Sight Sight { get; set; } = new();
    }

    private sealed class Steps : Component
    {
        [NotAValue]
        public Action? Each { get; set; }

        protected override void EachStep() => Each?.Invoke();
    }
}
