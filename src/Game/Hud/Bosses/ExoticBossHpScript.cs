using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;

namespace Pimm.Game.Hud;

/// <summary>What a boss of the foreign shores has left.</summary>
public sealed class ExoticBossHpScript : Component
{
    private const int CollectionLevel = 6;

    public ProgressBar? mHp;
    public Label? mLabelProgress;

    private TankActor? mTankActor;

    public void SetDisplay(int hp, int maxHp)
    {
        var part = maxHp > 0 ? Math.Clamp(hp / (float)maxHp, 0, 1) : 0;
        mHp.IfExists()?.Value = part;
        mLabelProgress.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"{Math.Round(part, 2) * 100:0}%");
    }

    protected override void EachFrame()
    {
        if (PVEFactory.GetInstance().PvELevelItem(CurrentGame.Now.mPVELevelID) is not { mPvEType: CollectionLevel })
        {
            Object.Active = false;
            return;
        }

        mTankActor = mTankActor.IfExists() ?? TankActorManager.GetAllEnemyTankNpc().FirstOrDefault();
        if (mTankActor.Exists())
        {
            SetDisplay(mTankActor.GetHp(), mTankActor.GetMaxHp());
        }
    }
}
