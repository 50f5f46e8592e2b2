using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Creatures;

/// <summary>What the hero wears. The cells stand in the order of <see cref="Config.EquipPartType"/>.</summary>
public sealed class Pimm_RoleEquip : RolePage
{
    public List<Pimm_RoleEquipItem> mRoleEquipItems = [];

    /// <summary>Bring the cells in when another hero comes.</summary>
    public List<Tween> mTweens = [];

    private int mRoleUUID;

    private List<EquipInfo>? Places => Own.Heroes?.GetTankEntity(mRoleUUID)?.GetSubSystem<EquipSystem>()?.GetEquipContainer();

    public override void SetDisplay(TankItemInfo hero, bool isNew)
    {
        mRoleUUID = hero.mTankUUID;
        if (isNew)
        {
            mTweens.ForEach(tween => tween.Restart());
        }

        var places = hero.mIsGet ? Places : null;
        foreach (var (place, cell) in mRoleEquipItems.Index())
        {
            // Heroes of the album wear nothing.
            cell.Object.Active = places is not null;
            if (places is not null)
            {
                cell.SetDisplay(PieceAt(places, place), place, HandleEquipBtnCallBack, EquipSystem.IsLockEquipPart(hero.iCurQuilty, place), hero);
            }
        }
    }

    public void HandleEquipBtnCallBack(int index)
    {
        if (Places is { } places)
        {
            Pimm_EquipDetailSgl.GetInstance().Open(PieceAt(places, index), mRoleUUID, index);
        }
    }

    /// <summary>Lights up a place in which the hero wears something new.</summary>
    public void PlayEquipWearAnimation(int iEquipPart)
    {
        if (Places is { } places && PieceAt(places, iEquipPart) is not null)
        {
            mRoleEquipItems.ElementAtOrDefault(iEquipPart)?.PlayEffectAnimation();
        }
    }

    /// <summary>Whether an open place is empty although the bag has something for it.</summary>
    public bool isCanWearEquip() => mRoleEquipItems.Exists(cell => cell.CanWear);

    private static EquipInfo? PieceAt(List<EquipInfo> places, int place) => places.ElementAtOrDefault(place) is { mEquipID: > 0 } piece ? piece : null;
}
