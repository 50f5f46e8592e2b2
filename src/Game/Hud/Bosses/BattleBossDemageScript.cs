using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Teams;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>Counts what a team's boss has lost: each portion of damage is a chest. After the last one it only tells the damage.</summary>
public sealed class BattleBossDemageScript : Component
{
    private const float CatchesUp = 2, Scatter = 300, LeastScatter = 50;

    public Label? mLabelDemage;

    /// <summary>The way to the next chest, and behind it a bar that follows.</summary>
    public ProgressBar? mProgressDemage2;
    public ProgressBar? mProgressDemage;

    public Label? mLabelChestNum;
    public TweenScale? mTweenScale;

    /// <summary>Where chests come from.</summary>
    public SceneObject? traBoss;

    private TankActor? mTankActor;
    private float mCurrentValue;
    private int iChestNum;
    private int iChestsLeft;

    /// <summary>Damage for a chest.</summary>
    [NotAValue]
    public int mDemageLimit { get; set; }

    public void SetDisplay(int demage)
    {
        if (mDemageLimit < 1)
        {
            return;
        }

        var (chests, rest) = int.DivRem(demage, mDemageLimit);
        var isDone = chests >= iChestsLeft;
        chests = Math.Min(chests, iChestsLeft);
        mLabelDemage.IfExists()?.Text = isDone ? GameTool.Grouped(demage) : $"{GameTool.Grouped(rest)}/{GameTool.Grouped(mDemageLimit)}";
        mProgressDemage2.IfExists()?.Value = isDone ? 1 : rest / (float)mDemageLimit;
        if (chests != iChestNum)
        {
            iChestNum = chests;
            ShowChest();
        }

        var behind = demage - mCurrentValue;
        mCurrentValue = behind > mDemageLimit ? demage - mDemageLimit : mCurrentValue + (Math.Max(behind, 0) * Math.Min(1, Clock.FrameTime * CatchesUp));
        mProgressDemage.IfExists()?.Value = isDone ? 1 : mCurrentValue % mDemageLimit / mDemageLimit;
    }

    protected override void Created()
    {
        var level = CurrentGame.Now.mPVELevelID;
        mDemageLimit = PVEFactory.GetInstance().PvELevelItem(level)?.mFightTeamHp ?? 0;
        iChestsLeft = Pimm_FightTeamBoss.ChestsOf(level);
    }

    /// <summary>Without a portion there is nothing to count.</summary>
    protected override void FirstFrame() => Object.Active = mDemageLimit > 0;

    protected override void EachFrame()
    {
        if (!mTankActor.Exists())
        {
            mTankActor = TankActorManager.GetEnemyHero();
        }

        if (mTankActor.Exists())
        {
            SetDisplay(mTankActor.GetMaxHp() - mTankActor.GetHp());
        }
    }

    private void ShowChest()
    {
        mLabelChestNum.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"x{iChestNum}");
        mTweenScale.IfExists()?.Restart();
        if (traBoss.Exists() && mLabelChestNum.Exists())
        {
            UICommonGoldAnimationSgl.GetInstance().Open(
                enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Item,
                1,
                traBoss.Position,
                mLabelChestNum.Object.Position,
                fMaxR: Scatter,
                fMinR: LeastScatter,
                artName: "task_ic_box");
        }
    }
}
