using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>What is left of the boss, who is a player on the blue side.</summary>
public sealed class DraskBattleBossHpScript : Component
{
    public ProgressBar? mHpProgressBar;
    public Label? mLabelHp;

    private TankActor? mBossTankActor;
    private int _shown = -1;

    /// <summary>The first player on the blue side.</summary>
    internal static TankActor? FindBoss() => TankActorManager.GetAllTank().Find(tank => !tank.mNPC && tank.GetRoomSide() == RoomSide.enRoomSide_Blue);

    protected override void EachFrame()
    {
        if (!mBossTankActor.Exists())
        {
            mBossTankActor = FindBoss();
        }

        if (!mBossTankActor.Exists() || !mHpProgressBar.Exists())
        {
            return;
        }

        var most = mBossTankActor.GetMaxHp();
        mHpProgressBar.Value = most > 0 ? mBossTankActor.GetHp() / (float)most : 0;
        if ((int)(mHpProgressBar.Value * 100) is var percent && percent != _shown)
        {
            _shown = percent;
            mLabelHp.IfExists()?.Text = $"{percent}%";
        }
    }
}
