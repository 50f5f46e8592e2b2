using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>What a boss of the foreign shores has left.</summary>
public sealed class ExoticBossHpScript : Component
{
    public UIHp? mHp;
    public Label? mLabelProgress;

    private TankActor? mTankActor;

    public void SetDisplay(TankActor boss)
    {
        mHp.IfExists()?.SetDisplay(boss, enClientAtt.enClientAtt_HP);
        var part = boss.GetMaxHp() > 0 ? Math.Clamp(boss.GetHp() / (float)boss.GetMaxHp(), 0, 1) : 0;
        mLabelProgress.IfExists()?.Text = string.Create(CultureInfo.InvariantCulture, $"{Math.Round(part, 2) * 100:0}%");
    }

    /// <summary>Other levels have none.</summary>
    protected override void FirstFrame() =>
        Object.Active = PVEFactory.GetInstance().PvELevelItem(CurrentGame.Now.mPVELevelID) is { Kind: enPVEType.emPVEExoticBoss };

    protected override void EachFrame()
    {
        mTankActor = mTankActor.IfExists() ?? TankActorManager.GetEnemyHero();
        if (mTankActor.Exists())
        {
            SetDisplay(mTankActor);
        }
    }
}
