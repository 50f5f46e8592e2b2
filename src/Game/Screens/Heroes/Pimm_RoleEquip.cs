using Pimm.Game.Player;

namespace Pimm.Game.Screens;

/// <summary>What the hero wears.</summary>
public sealed class Pimm_RoleEquip : RolePage
{
    public override void SetDisplay(TankItemInfo hero, bool isNew)
    {
    }

    /// <summary>Whether an open place is empty although the bag has something for it.</summary>
    public bool isCanWearEquip() => false;

    /// <summary>Lights up a place where something has changed.</summary>
    public void PlayEquipWearAnimation(int iEquipPart)
    {
    }
}
