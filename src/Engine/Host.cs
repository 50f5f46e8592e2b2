using Pimm.Engine.Drawing;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Engine;

/// <summary>
/// Runs the game frame by frame. Without a window this is all that a game needs: tests and simulations drive it as
/// fast as it goes. There is one at a time; a new one starts with every static at its first value.
/// </summary>
public sealed class Host : IDisposable
{
    // After a hitch the game doesn't race to catch up.
    private const double LongestCatchUp = 0.2;

    private double _owed;
    private double _unheard;

    public Host()
    {
        Statics.Reset();
        Log.ForgetOnce();
    }

    /// <summary>How far the time of the next picture lies between the last frame and the one to come, from 0 to 1.</summary>
    public float PartOfFrame => (float)(_owed * Clock.FramesPerSecond);

    /// <summary>Lets the system's clock drive the game's unscaled time. A window wants this, tests don't.</summary>
    public void FollowSystemClock() => Clock.FollowSystem();

    /// <summary>Runs the frames that fall into a stretch of real time, for a window that draws a picture after them; returns their number.</summary>
    public int Advance(double seconds)
    {
        Device.NoticeSleep(seconds);
        _owed = Math.Min(_owed + Math.Max(seconds, 0), LongestCatchUp);
        var frames = (int)(_owed * Clock.FramesPerSecond + 1e-6);
        _unheard += Math.Max(seconds, 0);
        if (frames > 0)
        {
            Clock.Hear(_unheard);
            _unheard = 0;
        }

        for (var i = 0; i < frames; i++)
        {
            RunFrame();
        }

        _owed = Math.Max(_owed - frames / (double)Clock.FramesPerSecond, 0);
        return frames;
    }

    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
        {
            Frame();
        }
    }

    /// <summary>One frame, a thirtieth of a second, as if its picture had been drawn.</summary>
    public void Frame()
    {
        Clock.Hear(1.0 / Clock.FramesPerSecond);
        RunFrame();
        PictureDrawn();
    }

    /// <summary>To be called when the picture of the frame has been drawn, or would have been.</summary>
    public void PictureDrawn()
    {
        Touches.PictureDrawn();
        Scheduler.RunAfterDrawing();
    }

    /// <summary>Ends the game: everything is destroyed, and its last hooks run.</summary>
    public void Dispose()
    {
        Scenes.Leaving.Tell("");
        foreach (var root in World.Roots.ToArray())
        {
            root.Destroy();
        }

        World.CleanUp();
    }

    /// <summary>The order here is what all game code relies on.</summary>
    private static void RunFrame()
    {
        var outside = SynchronizationContext.Current;
        SynchronizationContext.SetSynchronizationContext(MainThread.Context);
        try
        {
            Clock.BeginFrame();
            Devices.TellGame();
            Scenes.FinishLoads();
            MainThread.DoWork();

            StepPoses.BeforeSteps();
            while (Clock.BeginStep())
            {
                StepPoses.BeforeStep();
                World.RunFirstFrames();
                World.CallEachStep();
                World.CleanUp();
                StepPoses.AfterStep();
                Clock.EndStep();
            }

            StepPoses.ShowToFrame(Clock.PartOfStep);
            World.RunFirstFrames();
            World.CallEachFrame();
            Scheduler.MakeCalls();
            Scheduler.RunRoutines();

            World.CallAnimate();

            // Before the picture: a window that has just opened shows the first beat of its clock, not what stood there before.
            World.RunFirstFrames();
            Scheduler.MakeCalls();
            World.RunFirstFrames();
            World.CallFrameEnd();
            World.CleanUp();
            Mixer.EndFrame();
            Interface.EndFrame();
            Stage.TakePoses();
        }
        finally
        {
            SynchronizationContext.SetSynchronizationContext(outside);
        }
    }
}
