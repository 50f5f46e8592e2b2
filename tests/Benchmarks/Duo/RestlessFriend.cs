using System.Diagnostics;
using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Game.Screens.Rooms;
using Pimm.Game.Tests.Restless;

namespace Pimm.Benchmarks.Duo;

/// <summary>
/// Touches whatever can be touched, but looks for the other one again and again, and loses the line now and then. He lives twice as fast as
/// the clock: neither server nor battles could follow frames that fly by.
/// </summary>
/// <param name="sight">The file that tells what he sees.</param>
internal sealed class RestlessFriend(Host host, int seed, string sight) : RestlessPlayer(host, seed)
{
    private const double FrameSeconds = 1 / 60.0;
    private const int FramesBetweenSights = 20, LongestTip = 900, FramesToOpen = 25, FramesForFriend = 90;
    private const int FewestTouchesToBreak = 40, MostTouchesToBreak = 260, LongestSilence = 200;

    /// <summary>Where friends, mates and their battles are found, and what can be done there.</summary>
    private static readonly string[] Doors = ["BtnFriends", "BtnFriends", "BtnFriends", "BtnGroups", "BtnClan", "BtnFriendly", "BtnBoss"];
    private static readonly string[] Meetings = ["BtnFight", "BtnFight", "BtnWatch", "BtnGuest", "BtnChat"];

    /// <summary>What leads on together, and is touched more often than all else.</summary>
    private static readonly string[] Together =
        ["BtnOk", "BtnYes", "BtnAgain", "BtnBegin", "BtnJoin", "BtnInvite", "BtnCreate", "BtnSide", "BtnWatch", "BtnSend", "BtnGive"];

    private readonly Stopwatch _watch = Stopwatch.StartNew();
    private double _next;
    private int _untilBreak = FewestTouchesToBreak, _framesOfTip;

    /// <summary>No battle that a server has played lasts longer than ten minutes, however busy the computer is.</summary>
    protected override TimeSpan TimeToHall => TimeSpan.FromMinutes(11);

    protected override void DoSomething()
    {
        if (--_untilBreak < 0)
        {
            _untilBreak = Random.Next(FewestTouchesToBreak, MostTouchesToBreak);
            Note("the line breaks");
            ZqNetworkManager.GiveUp();
            Rest(Random.Next(LongestSilence));
        }
        else if (Random.Next(10) == 0 && !CurrentGame.Now.mIsFight && World.First<DraskRoomScript>() is null)
        {
            GoHome();
            Meet();
        }
        else if (Random.Next(2) == 0 && FindWay([.. Together.OrderBy(_ => Random.Next())]) is { } way)
        {
            Touch(way);
        }
        else
        {
            base.DoSomething();
        }
    }

    protected override void Frame()
    {
        var now = _watch.Elapsed.TotalSeconds;
        _next = Math.Max(_next + FrameSeconds, now);
        if (_next > now)
        {
            Thread.Sleep(TimeSpan.FromSeconds(_next - now));
        }

        Host.Frame();
        if (Clock.Frame % FramesBetweenSights == 0)
        {
            Sight.Now().Write(sight);
        }

        _framesOfTip = World.Find("NetTips") is null ? 0 : _framesOfTip + 1;
        if (_framesOfTip > LongestTip)
        {
            Fail("The tip waits for an answer that doesn't come");
        }

        FailForLog();
    }

    private void Meet()
    {
        foreach (var name in new[] { "TabSocial", Doors[Random.Next(Doors.Length)], Meetings[Random.Next(Meetings.Length)] })
        {
            Rest(FramesToOpen);
            if (FindWay(name) is { } way)
            {
                Touch(way);
            }
        }

        // Nobody begins before the other one could come.
        Rest(FramesForFriend);
    }

    private void Rest(int frames)
    {
        for (; frames > 0; frames--)
        {
            Frame();
        }
    }
}
