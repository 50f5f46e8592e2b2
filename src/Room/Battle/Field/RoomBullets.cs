using Pimm.Room.Framework;

namespace Pimm.Room.Battle.Field;

/// <summary>Fires shells, lets them fly and tells what they hit.</summary>
internal sealed class RoomBullets(TankGame game)
{
    public void processAllShoot()
    {
    }

    public void performBulletMove2()
    {
    }

    public void shootBullet(HEntity hMaster, FastPropset2 effectContext) => _ = game;
}
