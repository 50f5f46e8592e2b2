using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Tasks;

/// <summary>How much the player has done today, and the chests for it.</summary>
public sealed class ActivityBoxScript : Component
{
    /// <summary>The points fly here first.</summary>
    private const float SecondsOfFlight = 1, SecondsOfRise = 1;

    private const int HalfChest = 38;

    public ProgressBar? mPropressSlider2;
    public Label? mLabelActivity;

    /// <summary>Where points fly to.</summary>
    public SceneObject? mActivityObj;

    /// <summary>They stand where the bar comes to when they open.</summary>
    public UIDayTaskRewardItemScript[] mRewardItemList = [];

    private float? activityNum;
    private int mActivityNum;

    private static int Full => PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_MAX_Vitality);

    /// <summary>Shows the points of the player, and whatever is new of them slowly, if anybody can see it.</summary>
    public void SetDisPlay()
    {
        if (GameManager.GetInstance().GetActor()?.GetPlayInfoData() is not { } profile)
        {
            return;
        }

        mActivityNum = profile.mTaskActivity;
        StopRoutines();
        if (activityNum < mActivityNum && Object.IsShown)
        {
            Run(Rise(activityNum.Value));
        }
        else
        {
            Show(mActivityNum);
            ShowChests();
        }
    }

    private IEnumerator<Wait> Rise(float before)
    {
        yield return Wait.Seconds(SecondsOfFlight);
        for (var begin = Clock.Now; Clock.Now < begin + SecondsOfRise;)
        {
            Show(before + (mActivityNum - before) * (float)(Clock.Now - begin) / SecondsOfRise);
            yield return Wait.Frame;
        }

        Show(mActivityNum);
        ShowChests();
    }

    private void Show(float points)
    {
        activityNum = points;
        mLabelActivity.IfExists()?.Text = $"{(int)points}/{Full}";
        mPropressSlider2.IfExists()?.Value = Full > 0 ? Math.Min(points / Full, 1) : 0;
    }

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
