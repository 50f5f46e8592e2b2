using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Tasks;

/// <summary>How much the player has done today, and the chests for it.</summary>
public sealed class ActivityBoxScript : Component
{
    /// <summary>The points fly here first. Then the bar begins to sparkle, and rises.</summary>
    private const float SecondsOfFlight = 0.8f, SecondsOfSparkle = 0.2f, SecondsOfRise = 1;

    private const int HalfChest = 38, HalfSparkle = 32;

    public ProgressBar? mPropressSlider2;
    public Label? mLabelActivity;

    /// <summary>The points of a full day, beside those of the player.</summary>
    public Label? mLabelFull;

    /// <summary>At the end of the bar while it rises.</summary>
    public Widget? mParticleSys;

    /// <summary>Where points fly to.</summary>
    public SceneObject? mActivityObj;

    /// <summary>They stand where the bar comes to when they open.</summary>
    public UIDayTaskRewardItemScript[] mRewardItemList = [];

    private float? activityNum;
    private int mActivityNum;
    private Routine? _rise;

    private static int Full => PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_MAX_Vitality);

    /// <summary>Shows the points of the player, and whatever is new of them slowly, if anybody can see it.</summary>
    public void SetDisPlay()
    {
        if (Own.Info is not { } profile)
        {
            return;
        }

        if (_rise is { IsOver: false } && profile.mTaskActivity == mActivityNum)
        {
            // The same answer once more.
            return;
        }

        mActivityNum = profile.mTaskActivity;
        StopRoutines();
        ShowSparkle(false);
        var isRise = activityNum < mActivityNum && Object.IsShown;
        DraskNumAnimationScript.ShowAmount(mLabelActivity, mActivityNum, enSound.KEY_Click_tune, isCounted: isRise);
        if (isRise)
        {
            _rise = Run(Rise(activityNum!.Value));
        }
        else
        {
            Show(mActivityNum);
            ShowChests();
        }
    }

    protected override void SwitchedOn()
    {
        if (activityNum is not null)
        {
            SetDisPlay();
        }
    }

    protected override void SwitchedOff()
    {
        if (activityNum is not null)
        {
            // A rise ends here, wherever the bar is.
            activityNum = mActivityNum;
        }
    }

    private IEnumerator<Wait> Rise(float before)
    {
        yield return Wait.Seconds(SecondsOfFlight);
        ShowSparkle(true);
        yield return Wait.Seconds(SecondsOfSparkle);
        for (var begin = Clock.Now; Clock.Now < begin + SecondsOfRise;)
        {
            Show(before + (mActivityNum - before) * (float)(Clock.Now - begin) / SecondsOfRise);
            yield return Wait.Frame;
        }

        Show(mActivityNum);
        ShowSparkle(false);
        ShowChests();
    }

    private void Show(float points)
    {
        activityNum = points;
        mLabelFull.IfExists()?.Text = $"/{Full}";
        var share = Full > 0 ? Math.Min(points / Full, 1) : 0;
        mPropressSlider2.IfExists()?.Value = share;
        mParticleSys.IfExists()?.Left = new Edge(share, -HalfSparkle);
    }

    private void ShowSparkle(bool isShown) => mParticleSys.IfExists()?.Object.Active = isShown;

    private void ShowChests()
    {
        var rows = DailyTaskFactory.GetInstance().GetVitalityRewardIDList().ToList();
        for (var i = 0; i < mRewardItemList.Length; i++)
        {
            var chest = mRewardItemList[i];
            chest.Object.Active = i < rows.Count && Full > 0;
            if (chest.Object.Active)
            {
                chest.Object.Get<Stack>()?.Left = new Edge(Math.Min((float)rows[i].mNeed / Full, 1), -HalfChest);
                chest.SetDisPlay(rows[i], mActivityNum);
            }
        }
    }
}
