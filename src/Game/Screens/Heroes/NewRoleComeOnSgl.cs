using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Heroes;

[Screen("NewRoleComeOn", enFuncName.enFuncName_Pimm_NewRoleComeOn, hidesBottom: true)]
public sealed class NewRoleComeOnSgl : ScreenSgl<NewRoleComeOnSgl, NewRoleComeOnScript>
{
    /// <summary>The hero enters when those who are there have been greeted.</summary>
    public void Push(int iRoleUUID) => Tell(Show(), show => show.Push(iRoleUUID));

    /// <summary>The hero enters at once.</summary>
    public void Open(TankItemInfo tankItemInfo) => Tell(Show(), show => show.SetDisplay(tankItemInfo));

    private static void Tell(NewRoleComeOnScript? show, Action<NewRoleComeOnScript> action)
    {
        if (show is not null)
        {
            action(show);
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_PLAYERINFO_ADVANCE_RED);
        }
    }
}
