using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Pimm.Core.Net;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Startup;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Restless;

/// <summary>
/// Touches whatever can be touched, in any order: nobody will press every button of every screen after every other one. What has
/// been touched least comes first. Now and then the player wants to go home to the hall, and must get there.
/// </summary>
internal class RestlessPlayer
{
    private const int TouchesBetweenVisits = 80;

    /// <summary>A fight ends by itself after ninety seconds.</summary>
    private const int FramesToHall = 6000;

    /// <summary>The tip gives up by itself a little later, and then nobody would know that no answer has come.</summary>
    private const int FramesOfTip = 280;

    private const int ToldTouches = 12;
    private const int MostFramesBetweenTouches = 12;
    private const int FramesToAnswer = 5, MostUnanswered = 200;

    private static readonly string[] Words =
        ["Rosie", "", "7", "-1", "999999999999", "Ünï ❤ 漢字", "[ff0000]#1#2|3", "a very long text that no field was made for, however wide it may be"];

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(1);

    private readonly int _seed;
    private readonly Queue<string> _touches = [];
    private readonly Dictionary<string, int> _counts = [];
    private string? _fault;
    private int _framesOfTip, _unanswered;

    /// <param name="host">Its game stands in the hall.</param>
    public RestlessPlayer(Host host, int seed)
    {
        (Host, _seed, Random) = (host, seed, new Random(seed));
        Log.AddReader((level, text) => _fault ??= level == LogLevel.Info ? null : text);
    }

    protected Host Host { get; }

    protected Random Random { get; }

    /// <summary>However busy the computer is, he is home by then.</summary>
    protected virtual TimeSpan TimeToHall => LongWait.Time;

    /// <summary>What has been touched, and how often.</summary>
    public IReadOnlyDictionary<string, int> Counts => _counts;

    /// <exception cref="InvalidOperationException">Something went wrong. The message names the seed and the last touches.</exception>
    public void Play(int touches)
    {
        for (var i = 1; i <= touches; i++)
        {
            DoSomething();
            for (var frames = Random.Next(MostFramesBetweenTouches); frames > 0; frames--)
            {
                Frame();
            }

            if (i % TouchesBetweenVisits == 0 || i == touches)
            {
                GoHome();
            }
        }
    }

    private static bool IsHome => WhatIsInTheWay.Length == 0;

    private static string WhatIsInTheWay => World.Find("BtnBattle") is not { } button
        ? $"there is no BtnBattle, but {UIRootCacheManager.GetInstance().Peek()?.mFunc}, a question: {UIMessageBoxSgl.IsOpen}, "
            + $"and {string.Join(", ", World.FindAll<HitArea>().Select(static area => area.Object.Name).Take(20))}"
        : Interface.AreaAt(PointIn(button, new Vector2(0.5f)))?.Object is var top && top == button ? ""
        : $"{top} lies over BtnBattle";

    /// <summary>The first screen has a connection only for moments.</summary>
    private static bool IsInTouch => PBNetworkWrapper.GetSocketState() == SocketState.Connected && World.First<UILogo>() is null;

    protected virtual void DoSomething()
    {
        switch (Random.Next(20))
        {
            case 0:
                Press(Key.Escape);
                break;

            case 1:
                Press(Key.Enter);
                break;

            case 2 or 3:
                // The world behind the interface.
                Touch("the window", AnyPoint());
                break;

            case 4:
                Drag("the window", AnyPoint(), AnyPoint());
                break;

            case 5 or 6 when Choose() is { } dragged:
                Drag(NameOf(dragged.Area), dragged.Point, AnyPoint());
                break;

            case var kind when Choose() is { } chosen:
                Touch(NameOf(chosen.Area), chosen.Point);
                if (chosen.Area.Object.Get<InputField>() is not null)
                {
                    var text = Words[Random.Next(Words.Length)];
                    Note($"type \"{text}\"");
                    Devices.Type(text);
                }
                else if (kind == 7 && Choose() is { } second)
                {
                    // Before anybody has answered the first one.
                    Touch(NameOf(second.Area), second.Point);
                }

                break;
        }
    }

    /// <summary>Of two areas that a finger can reach now, the one that was touched less often.</summary>
    private (HitArea Area, Vector2 Point)? Choose()
    {
        var within = new Vector2(Random.NextSingle(), Random.NextSingle()) * 0.8f + new Vector2(0.1f);
        var reachable = World.FindAll<HitArea>().Select(area => (Area: area, Point: PointIn(area.Object, within)))
            .Where(place => IsInWindow(place.Point) && Interface.AreaAt(place.Point) == place.Area).ToList();
        if (reachable.Count == 0)
        {
            return null;
        }

        var (one, other) = (reachable[Random.Next(reachable.Count)], reachable[Random.Next(reachable.Count)]);
        var chosen = CountOf(one.Area) <= CountOf(other.Area) ? one : other;
        _counts[NameOf(chosen.Area)] = CountOf(chosen.Area) + 1;
        return chosen;
    }

    private static bool IsInWindow(Vector2 point) => point is { X: >= 0, Y: >= 0 } && point.X < Screen.Width && point.Y < Screen.Height;

    private int CountOf(HitArea area) => _counts.GetValueOrDefault(NameOf(area));

    /// <summary>Cells of a list are the same thing.</summary>
    private static string NameOf(HitArea area)
    {
        var (own, screen) = (area.Object, area.Object);
        while (screen.Parent is { } above && above.Name is not ("UIRootCache" or "UI Root"))
        {
            screen = above;
        }

        return own == screen ? own.Name : $"{screen.Name}/{own.Parent?.Name}/{own.Name}";
    }

    private static Vector2 PointIn(SceneObject item, Vector2 part)
    {
        var (low, high) = item.Get<Widget>() is { } widget ? (widget.Corner, widget.Corner + widget.Extent) : Interface.AreaOf(item);
        return Interface.ToScreen(item.ToWorld(new Vector3(low + (high - low) * part, 0)));
    }

    private Vector2 AnyPoint() => new(Random.Next(Screen.Width), Random.Next(Screen.Height));

    private void Press(Key key)
    {
        Note(key.ToString());
        Devices.Press(key);
        Frame();
        Devices.Release(key);
        Frame();
    }

    protected void Touch(SceneObject item) => Touch(item.Name, PointIn(item, new Vector2(0.5f)));

    private void Touch(string what, Vector2 point)
    {
        Note(string.Create(CultureInfo.InvariantCulture, $"{what} at {point.X:0},{point.Y:0}"));
        Devices.Move(point);
        Devices.Press(point);
        Frame();
        Devices.Release(point);
        Frame();
    }

    private void Drag(string what, Vector2 from, Vector2 to)
    {
        const int Steps = 5;
        Note(string.Create(CultureInfo.InvariantCulture, $"drag {what} from {from.X:0},{from.Y:0} to {to.X:0},{to.Y:0}"));
        Devices.Move(from);
        Devices.Press(from);
        for (var i = 1; i <= Steps; i++)
        {
            Frame();
            Devices.Move(Vector2.Lerp(from, to, i / (float)Steps));
        }

        Frame();
        Devices.Release(to);
        Frame();
    }

    /// <summary>As players do who have had enough: close what can be closed, say yes to the rest, and wait for the end of a fight.</summary>
    protected void GoHome()
    {
        var watch = Stopwatch.StartNew();
        for (var start = Clock.Frame; !IsHome;)
        {
            // A new login takes as long as the server needs for it.
            if (Clock.Frame - start > FramesToHall && watch.Elapsed > TimeToHall)
            {
                Fail($"There is no way home to the hall: {WhatIsInTheWay}");
            }

            // A defence keeps its screen open until somebody defends.
            if ((FindWay("Guest", "BtnReLogin", "BtnHome", "Anywhere") ?? (Random.Next(4) == 0 ? FindWay("PrepareHeroItem", "BtnYes") : null)) is { } way)
            {
                Touch(way);
            }
            else
            {
                Press(Random.Next(4) == 0 ? Key.Enter : Key.Escape);
            }

            for (var i = 0; i < 20; i++)
            {
                Frame();
            }
        }
    }

    /// <summary>The first of these that a finger can reach.</summary>
    protected static SceneObject? FindWay(params string[] names) =>
        names.SelectMany(static name => World.FindAll<HitArea>().Where(area => area.Object.Name == name))
            .FirstOrDefault(static area => Interface.AreaAt(PointIn(area.Object, new Vector2(0.5f))) == area)?.Object;

    protected virtual void Frame()
    {
        LoginManager.GetInstanceWithoutCreate()?.SetPongTimeByGuide();
        if (!IsInTouch)
        {
            Thread.Sleep(1);
            Host.Frame();
        }
        else if (PBNetworkWrapper.LocalRoom is null && (_framesOfTip > 0 || Clock.Frame % FramesToAnswer == 0))
        {
            LetAnswersCome();
        }
        else
        {
            Host.Frame();
        }

        _framesOfTip = World.Find("NetTips") is null ? 0 : _framesOfTip + 1;
        if (_framesOfTip > FramesOfTip)
        {
            Fail("The tip waits for an answer that doesn't come");
        }

        FailForLog();
    }

    /// <summary>Warnings and errors are faults.</summary>
    protected void FailForLog()
    {
        if (_fault is not null)
        {
            Fail(_fault);
        }
    }

    /// <summary>Frames fly by here. Where the game waits, none must pass before the server has said what it has to say: it answers in turn.</summary>
    private void LetAnswersCome()
    {
        var received = ZqNetworkManager.getTotalRcvLen();
        PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_PING });
        Host.Frame();
        var isAnswered = SpinWait.SpinUntil(() => ZqNetworkManager.getTotalRcvLen() != received || !IsInTouch, Patience);
        _unanswered = isAnswered ? 0 : _unanswered + 1;
        if (_unanswered > MostUnanswered)
        {
            Fail("The server doesn't answer");
        }
    }

    protected void Note(string touch)
    {
        _touches.Enqueue(touch);
        if (_touches.Count > ToldTouches)
        {
            _touches.Dequeue();
        }
    }

    protected void Fail(string why) => throw new InvalidOperationException($"{why}\nSeed {_seed}, after {string.Join(", then ", _touches)}");
}
