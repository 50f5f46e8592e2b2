using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>Who the boss is, a player on the blue side, and what is left of him. He wears a crown.</summary>
public sealed class DraskBattleBossHpScript : Component
{
    /// <summary>How much larger the boss is than others, or nobody would know him.</summary>
    private const float Size = 1.35f;

    public ProgressBar? mHpProgressBar;
    public Label? mLabelHp;
    public Label? mLabelName;

    private TankActor? mBossTankActor;
    private int _shown = -1;

    /// <summary>The player on the blue side who can stand most; null until all of that side have come.</summary>
    internal static TankActor? FindBoss()
    {
        var blue = TankActorManager.GetAllTank().FindAll(static tank => !tank.mNPC && tank.GetRoomSide() == RoomSide.enRoomSide_Blue);
        return blue.Exists(static tank => tank.GetMaxHp() < 1) ? null : blue.MaxBy(static tank => tank.GetMaxHp());
    }

    protected override void EachFrame()
    {
        if (!mBossTankActor.Exists())
        {
            mBossTankActor = FindBoss();
            mBossTankActor.IfExists()?.Object.LocalScale = new Vector3(Size);
            mLabelName.IfExists()?.Text = mBossTankActor.IfExists()?.GetName();
        }

        if (!mBossTankActor.Exists() || !mHpProgressBar.Exists())
        {
            return;
        }

        // His plate may come after him.
        (mBossTankActor.mUIName as UIName)?.IsBoss = true;
        var most = mBossTankActor.GetMaxHp();
        mHpProgressBar.Value = most > 0 ? mBossTankActor.GetHp() / (float)most : 0;
        if ((int)(mHpProgressBar.Value * 100) is var percent && percent != _shown)
        {
            _shown = percent;
            mLabelHp.IfExists()?.Text = $"{percent}%";
        }
    }
}
