using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;

namespace Pimm.Game.Hud;

/// <summary>The diamonds of both sides, or whatever they win in their place. A new one flies up from where it lay, and then to its side.</summary>
public sealed class DraskProgressScript : Component
{
    private const int Sideways = 200, LeastUp = 100, MostUp = 200;

    public SceneObject[] mBlueDiamondObjs = [];
    public SceneObject[] mRedDiamondObjs = [];

    /// <summary>Stand there in place of too many diamonds.</summary>
    public SceneObject? mBlueMaxObj;
    public SceneObject? mRedMaxObj;
    public Label? mLabelBlueDiamond;
    public Label? mLabelRedDiamond;

    /// <summary>Move the diamond that flies: to the side, and up and on.</summary>
    public TweenPosition? mTweenPositon;
    public TweenPosition? mTweenPositon2;

    /// <summary>Where it flies.</summary>
    public SceneObject? mLeftDiamond;
    public SceneObject? mRightDiamond;

    private int iBlueDiamond;
    private int iRedDiamond;
    private bool mBlue;

    public void SetDisplay(int blue, int red)
    {
        if (TankActorManager.GetLocalPlayer() is null)
        {
            Log.Info("Tank Color GetLocalPlayer() null");
        }

        SetScore(blue, red);
        Refresh();
    }

    /// <summary>Counts, but shows it only when the diamond has arrived.</summary>
    public void SetScore(int blue, int red) => (iBlueDiamond, iRedDiamond) = (blue, red);

    /// <param name="place">Where the diamond lay, in the interface.</param>
    public void PlayAnimation(Vector2 place, bool isBlue)
    {
        mBlue = isBlue;
        if (!mTweenPositon.Exists())
        {
            SetDisplay(iBlueDiamond, iRedDiamond);
            return;
        }

        var diamond = mTweenPositon.Object;
        diamond.Active = true;
        diamond.JumpTo(new Vector3(place, 0));
        var start = diamond.LocalPosition;
        var top = start + new Vector3(Chance.Range(-Sideways, Sideways), Chance.Range(LeastUp, MostUp), 0);
        Fly(mTweenPositon, start, top, _ => AnimationFinish());
    }

    /// <summary>The diamond is up.</summary>
    public void AnimationFinish()
    {
        var goal = mBlue ? mLeftDiamond : mRightDiamond;
        var flight = mTweenPositon2.IfExists() ?? mTweenPositon;
        if (flight.Exists() && goal.Exists())
        {
            Fly(flight, flight.Object.LocalPosition, goal.LocalPosition, _ => AnimationFinish2());
        }
        else
        {
            AnimationFinish2();
        }
    }

    /// <summary>The diamond has arrived.</summary>
    public void AnimationFinish2()
    {
        var goal = mBlue ? mLeftDiamond : mRightDiamond;
        if (goal.Exists())
        {
            goal.Active = true;
            goal.Get<TweenScale>()?.Restart();
        }

        (mTweenPositon.IfExists()?.Object)?.Active = false;
        Refresh();
    }

    protected override void FirstFrame() => SetDisplay(0, 0);

    private static void Fly(TweenPosition flight, Vector3 from, Vector3 to, Action<Tween> onEnd)
    {
        (flight.From, flight.To) = (from, to);
        flight.Finished.Set(onEnd);
        flight.Restart();
    }

    private static void Refresh(int count, SceneObject[] diamonds, SceneObject? most, Label? label)
    {
        var isMost = most.Exists() && count > diamonds.Length;
        for (var i = 0; i < diamonds.Length; i++)
        {
            diamonds[i].Active = !isMost && i < count;
        }

        most.IfExists()?.Active = isMost;
        label.IfExists()?.Text = count.ToString(CultureInfo.InvariantCulture);
    }

    private void Refresh()
    {
        Refresh(iBlueDiamond, mBlueDiamondObjs, mBlueMaxObj, mLabelBlueDiamond);
        Refresh(iRedDiamond, mRedDiamondObjs, mRedMaxObj, mLabelRedDiamond);
    }
}
