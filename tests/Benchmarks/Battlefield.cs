using Pimm.Core.Net;
using Pimm.Engine;
using Pimm.Game.Hud;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Shared.Protocol;

namespace Pimm.Benchmarks;

/// <summary>Leads heroes into a battle, and home from its result.</summary>
internal sealed class Battlefield
{
    /// <summary>The level that stands for attacks on others.</summary>
    private const int Arena = 2001;

    private const int LineUpOfLevels = 1, Places = 9;
    private const float LongestBattle = 400, PatienceForResult = 60;

    private static readonly int[] PlacesTaken = [1, 0, 2, 3, 5];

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
        var places = Enumerable.Range(0, Places).Select(_ => new TankInfoCommander()).ToList();
        foreach (var (hero, place) in heroes.OrderBy(hero => hero.iHeroPos).Zip(PlacesTaken))
        {
            places[place] = new() { iTankID = hero.mTankID, iTankUUID = hero.mTankUUID };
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

        _game.Until(() => _result is not null, LongestBattle);
        _game.Until(() => World.First<PimmBattleResultScript>().Exists(), PatienceForResult);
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

            _game.Ask(1, static () => { });
        }
    }
}
