using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

[Screen("UnLockTank")]
public sealed class DraskRoleUnLockSgl : OpenerSgl<DraskRoleUnLockSgl, DraskRoleUnLockScript>
{
    /// <param name="bIsAutoQueue">Shows all heroes that wait, one after the other.</param>
    /// <param name="iTankID">Else only this one, if it waits.</param>
    public void Open(bool bIsAutoQueue, int iTankID)
    {
        if (!mPrefaObj.Exists())
        {
            Show()?.Open(bIsAutoQueue, iTankID);
        }
    }
}
