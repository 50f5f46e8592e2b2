using Pimm.Core.Net;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Rooms;
using Pimm.Shared.Rules;

namespace Pimm.Benchmarks;

/// <summary>Leads heroes into a battle, and home from its result.</summary>
internal sealed class Battlefield
{
    /// <summary>The level that stands for attacks on others.</summary>
    private const int Arena = 2001;

    private const int LineUpOfLevels = 1;
    private const float LongestBattle = 400, PatienceForResult = 60, SecondsAmongFriends = 90;

    /// <summary>Heroes and places of a row in the window where players choose them.</summary>
    private const int HeroesOfRow = 2, PlacesOfRow = 3;

    private readonly PlayedGame _game;
    private PlayerGameResult? _result;
    private CMD_ROOM_START_SC? _start;

    public Battlefield(PlayedGame game)
    {
        _game = game;
        PBNetworkWrapper.mRecvEvent += message =>
        {
            _start = message.scStartRoom ?? _start;
            _result = message.scGameResult?.result ?? _result;
        };
    }

    /// <param name="lineUp">The one that counts for the level.</param>
    /// <param name="opponent">Whom to attack in the arena. How that ends is a matter of the server, so nobody watches.</param>
    /// <returns>Whether the player has won.</returns>
    public bool Fight(int level, enSaveCommanderType lineUp, IEnumerable<TankItemInfo> heroes, string opponent = "")
    {
        var places = Enumerable.Range(0, KnownNumbers.LineUpPlaces).Select(static _ => new TankInfoCommander()).ToList();
        foreach (var (row, standing) in heroes.OrderBy(static hero => hero.iHeroPos).Take(KnownNumbers.LineUpHeroes).Chunk(HeroesOfRow).Index())
        {
            foreach (var (i, hero) in standing.Index())
            {
                // Who is alone in a row has its middle.
                places[(row * PlacesOfRow) + (standing.Length == 1 ? 1 : i * (PlacesOfRow - 1))] = new() { iTankID = hero.mTankID, iTankUUID = hero.mTankUUID };
            }
        }

        _game.Ask(PlayedGame.SecondsForStep, () => PlayedGame.Heroes.SendSaveTankReq(places, lineUp));
        (_result, _start) = (null, null);
        _game.Ask(PlayedGame.SecondsForStep, () => PlayedGame.Me.GetSubSystem<PlayerSystem>()!.SendPVECreateRoomRequest(level, LineUpOfLevels, opponent));
        _game.WaitFor(() => _start is not null);
        if (_start is not { iResult: 0 })
        {
            PlayedGame.Tell($"may not fight {level}");
            return false;
        }

        if (level == Arena)
        {
            _game.Ask(0, () => PlayedGame.Me.GetSubSystem<CommanderSystem>()!.SendTankGameCtrlReq(isAuto: true, isX2GameTime: false, isSkip: true));
            _game.WaitFor(() => _result is not null);
        }

        return ReadResult();
    }

    /// <summary>Opens a room and begins at once, so that neighbours take the free places. The player lets the game fight.</summary>
    /// <returns>Whether the player has won.</returns>
    public bool FightFriends(RoomGameRule rule, int map)
    {
        var room = new CMD_CREATE_ROOM_CS { iRule = rule, iMap = map, iRoomType = RoomType.RoomType_PlayerRoom };
        if (_game.Ask(PlayedGame.SecondsForStep, new CSMessage { iCmd = GAMECMD.CMD_CREATE_ROOM, createRoom = room })?.scCreateRoom is not { iResult: 0 })
        {
            PlayedGame.Tell($"may not open a room for {rule}");
            return false;
        }

        _result = null;
        _game.Ask(PlayedGame.SecondsForStep, () => PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_ROOM_START, startRoom = new() }));
        _game.Ask(0, () => PlayedGame.Me.GetSubSystem<CommanderSystem>()!.SendTankGameCtrlReq(isAuto: true, isX2GameTime: false, isSkip: false));
        var end = Clock.RealNow + SecondsAmongFriends;
        _game.WaitFor(() => _result is not null, pause: 10);

        // The server plays it as fast as it can.
        _game.Pass((float)(end - Clock.RealNow));
        return ReadResult();
    }

    private bool ReadResult()
    {
        _game.Until(() => _result is not null, LongestBattle);
        _game.Until(static () => World.First<PimmBattleResultScript>().Exists() || World.First<DraskBattleResultScript>().Exists(), PatienceForResult);
        _game.Ask(PlayedGame.SecondsForStep, GoHome);
        return _result!.iGameResult == enGameResule.enGameResule_Win;
    }

    /// <summary>Through new levels, and whatever they have opened.</summary>
    private void GoHome()
    {
        while (World.First<MainTapScript>() is null)
        {
            if (World.First<PimmBattleResultScript>() is { } result)
            {
                if (result.mLevelBtnObj!.IsShown)
                {
                    result.OnBack();
                }
                else
                {
                    result.OnBtnClick();
                }
            }
            else if (World.First<DraskBattleResultScript>() is { } scores)
            {
                scores.OnBackMainTap1();
            }
            else if (World.First<UICreateGame>() is not null)
            {
                // Battles among friends lead back to where rooms are.
                UICreateGameSgl.PopHidden();
            }

            _game.Ask(1, static () => { });
        }
    }
}
