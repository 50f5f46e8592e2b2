using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Languages;

namespace Pimm.Game.Hud;

/// <summary>
/// The clock of the battle. It counts in the battle's own time, so twice as fast at double speed. Battles among friends go on elsewhere,
/// whatever this computer does, and so does their clock.
/// </summary>
public sealed class UITime : Component
{
    /// <summary>From here on the number jumps at each second.</summary>
    private const int LastSeconds = 14;

    private const int Left = 98450;

    public Label? mTime;
    public SceneObject? mOvertimeObj;

    private int mFixTime;
    private bool mAdd;
    private (int Seconds, double At) _start;

    /// <summary>The seconds that it shows.</summary>
    public int FixTime => mFixTime;

    private static bool IsElsewhere => CurrentGame.Now is { m_bClientGame: false, mPVEFight: false, mIsPlayback: false };

    public void StartTime(int iTime, bool bOverTimeGame)
    {
        var clock = CurrentGame.Now.Kind?.Clock ?? BattleClock.TimeLeft;
        mAdd = clock == BattleClock.TimeGone;
        Object.Active = true;
        Cancel(CountThoseLeft);
        if (clock == BattleClock.Nothing)
        {
            // Such a battle lasts as long as there are two.
            Every(0, 0.5f, CountThoseLeft);
            return;
        }

        mFixTime = iTime;
        _start = (iTime, Clock.RealNow);
        mOvertimeObj.IfExists()?.Active = bOverTimeGame;
        StopTime();
        if (mAdd)
        {
            // It shows 0:00, too.
            mTime.IfExists()?.Text = GetTime(mFixTime);
        }
        else
        {
            UpdateTime();
        }

        if (mAdd || mFixTime > 0)
        {
            Every(1, 1, UpdateTime);
        }
    }

    public void StopTime() => Cancel(UpdateTime);

    internal static string GetTime(int seconds) => $"{Math.Max(seconds, 0) / 60}:{Math.Max(seconds, 0) % 60:00}";

    private void CountThoseLeft() => mTime.IfExists()?.Text =
        LocManager.GetInstance().Format(Left, TankActorManager.GetAllTank().Count(static tank => !tank.mNPC && tank.IsOnField));

    private void UpdateTime()
    {
        var passed = IsElsewhere ? (int)Math.Round(Clock.RealNow - _start.At) : 0;
        mFixTime = mAdd ? Math.Max(mFixTime + 1, _start.Seconds + passed) : Math.Max(Math.Min(mFixTime - 1, _start.Seconds - 1 - passed), 0);
        mTime.IfExists()?.Text = GetTime(mFixTime);
        if (mAdd)
        {
            return;
        }

        if (mFixTime == 0)
        {
            StopTime();
        }

        if (mFixTime <= LastSeconds && mTime.Exists())
        {
            mTime.Object.Get<TweenColor>()?.Restart();
            mTime.Object.Get<TweenScale>()?.Restart();
        }
    }
}
