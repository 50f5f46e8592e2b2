using System.Globalization;
using Pimm.Core.Net;
using Pimm.Engine.Testing;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Rules;

namespace Pimm.Benchmarks;

/// <summary>The real game and server without a window, played by a hand that takes its time. The frames go as fast as they can.</summary>
internal sealed class PlayedGame : IDisposable
{
    /// <summary>What a person takes for each thing that is done in the hall, in seconds.</summary>
    public const float SecondsForStep = 4;

    private const int MostHeroes = 5;

    /// <summary>Answers take real time. So the first frames after a request wait a moment, and later one in so many.</summary>
    private const int FramesForAnswer = 3, FramesBetween = 30, FramesOfBattle = 60, LongestSilence = 150;

    private static readonly TimeSpan LongestAnswer = TimeSpan.FromSeconds(20);

    private readonly OwnGame _game;
    private GAMECMD _asked;
    private SCMessage? _answer;

    private int _silence;

    /// <param name="begin">Where the game goes on.</param>
    public PlayedGame(string? begin = null)
    {
        _game = new(startBattle: BattleServant.Start, begin: begin);
        PBNetworkWrapper.mRecvEvent += message =>
        {
            _answer = message.iCmd == _asked ? message : _answer;
            _silence = message.iCmd == GAMECMD.CMD_PING ? 0 : _silence;
        };
    }

    /// <summary>After each frame.</summary>
    public event Action? FrameEnd;

    public static Actor Me => GameManager.GetInstance().GetActor()!;

    public static PlayInfoData Profile => Me.GetPlayInfoData()!;

    public static TankSystem Heroes => Me.GetSubSystem<TankSystem>()!;

    public static double Minutes => Clock.RealNow / 60;

    /// <summary>Those who fight: the strongest, each hero once.</summary>
    public static List<TankItemInfo> Best =>
        [.. Heroes.GetOwnedHeroes().OrderByDescending(ValueOf).DistinctBy(hero => hero.mTankID).Take(MostHeroes)];

    public static int Worth => Best.Sum(ValueOf);

    public Ledger Ledger { get; } = new();

    /// <param name="door">A row of FunctionOpen.</param>
    public static bool IsOpen(int door) => Profile.mPlayerLevel >= OpeningRules.Level(GameRes.Tables, door);

    /// <summary>What a row of the shop costs the next time, in whatever money.</summary>
    /// <param name="bought">How many of an offer of the day were bought. The profile knows that of all else.</param>
    public static Cost PriceOf(int row, int? bought = null) => ShopFactory.GetInstance().PriceOf(row, bought ?? Profile.CountBought(row)) is var (money, count)
        ? new(money.mID, Holdings.Of(money.mID), count)
        : default;

    public static void Tell(string what) => Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Minutes,5:0.0} min: {what}"));

    public static int ValueOf(TankItemInfo hero) => GameTool.CalculateFightValue(hero.GetRole_Property_List(), hero);

    public void Dispose()
    {
        BattleServant.Dismiss();
        _game.Dispose();
    }

    public void Keep(string folder) => _game.Keep(folder);

    public void Script(string script) => new ScriptedPlayer().Play(_game.Host, script);

    /// <summary>Sends a request and lets the time pass that a person needs for it.</summary>
    public void Ask(float seconds, Action send)
    {
        send();
        var frames = 0;
        for (var end = Clock.RealNow + seconds; Clock.RealNow < end; Frame())
        {
            LetAnswersCome(frames < FramesForAnswer || frames % FramesBetween == 0);
            frames++;
        }

        Ledger.Look();
    }

    /// <summary>Lets time pass in which the player does something without the server.</summary>
    public void Pass(float seconds)
    {
        for (var end = Clock.RealNow + seconds; Clock.RealNow < end;)
        {
            Frame();
        }
    }

    /// <summary>Waits for the answer, too.</summary>
    /// <returns>Null when the server had nothing to say.</returns>
    public SCMessage? Ask(float seconds, CSMessage request)
    {
        (_asked, _answer) = (request.iCmd, null);
        Ask(seconds, () => PBNetworkWrapper.SendData(request));
        WaitFor(() => _answer is not null);
        Ledger.Look();
        return _answer;
    }

    /// <summary>Lets the game go on until the server has done something that takes real time.</summary>
    /// <param name="pause">Milliseconds between two frames: the longer it takes, the less the game's time should run on meanwhile.</param>
    public void WaitFor(Func<bool> condition, int pause = 1)
    {
        for (var end = DateTime.UtcNow + LongestAnswer; !condition() && DateTime.UtcNow < end; Frame())
        {
            Thread.Sleep(pause);
        }
    }

    /// <summary>Buys a row of the shop, opens a chest or takes a gift.</summary>
    public bool Buy(int row, int? bought = null)
    {
        var price = PriceOf(row, bought);
        var request = new CSMessage { iCmd = GAMECMD.CMD_BUY_SHOPITEM, buyShopItem = new() { iShopID = row, iBuyCount = 1 } };
        if (Ask(SecondsForStep, request)?.scBuyShopItem is not { iResult: 0 } purchase)
        {
            return false;
        }

        ElementFactory.SendElementsToMap(purchase.szAwardList);
        Ledger.Bought(row, price);
        return true;
    }

    public void Until(Func<bool> condition, float seconds)
    {
        var frames = 0;
        for (var end = Clock.RealNow + seconds; !condition(); Frame())
        {
            LetAnswersCome(frames++ % FramesOfBattle == 0);
            if (Clock.RealNow > end)
            {
                throw new TimeoutException($"Nothing has happened for {seconds} seconds");
            }
        }
    }

    private void Frame()
    {
        _game.Host.Frame();
        if (++_silence > LongestSilence)
        {
            // The game asks every three seconds whether the server is still there. On a busy machine these are over before it can answer.
            Thread.Sleep(1);
        }

        FrameEnd?.Invoke();
    }

    private static void LetAnswersCome(bool isTime)
    {
        // Without a line, the game would wait for hours until it has a new one.
        if (isTime || PBNetworkWrapper.GetSocketState() != SocketState.Connected)
        {
            Thread.Sleep(1);
        }
    }
}
