using Pimm.Game.Config;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>What the player could do for a hero right now, with what there is.</summary>
public static class HeroNeeds
{
    private const int LastTalent = 50;
    private const int PlacesWithRedDots = 4;

    /// <summary>Whether the player could do anything for the hero with what there is, apart from its next level.</summary>
    public static bool CanImprove(int iUUID) =>
        GetWearStrongerEquips(iUUID).Count > 0 || isLightUpTalent(iUUID) || isUpSkinLevel(iUUID) || TankSystem.isStrongerPimm(iUUID);

    /// <summary>What of the bag the hero had better wear, ready to be sent.</summary>
    public static List<stEquipmentActionData> GetWearStrongerEquips(int iUUID)
    {
        var actions = new List<stEquipmentActionData>();
        if (Own.Heroes?.GetTankItemInfo(iUUID) is { } hero
            && hero.mTankEntity?.GetSubSystem<EquipSystem>()?.GetEquipContainer() is { } places)
        {
            for (var place = 0; place < PlacesWithRedDots && place < places.Count; place++)
            {
                EquipSystem.GetWearStrongerEquipList(hero, places[place], place, actions);
            }
        }

        return actions;
    }

    /// <summary>Whether one of the hero's skins can rise a level.</summary>
    public static bool isUpSkinLevel(int iUUID)
    {
        if (Own.Heroes?.GetTankItemInfo(iUUID) is not { } hero
            || TankFactory.GetInstance().GetTankItem(hero.mTankID) is not { } row
            || Own.Bag is not { } bag)
        {
            return false;
        }

        var top = PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_SKIN_LVMAX);
        return hero.mSkinList.Exists(skin => skin.iLevel < top
            && TankFactory.GetInstance().GetSkinLvupItemByQuiltyAndLevel(row.mQuilty, skin.iLevel, row.mTendency) is { } step
            && Cells.Ints(step.mCost) is [var item, var count, ..] && bag.GetSameItemCount(item) >= count);
    }

    /// <summary>Whether the hero's next talent can be lit.</summary>
    public static bool isLightUpTalent(int iUUID)
    {
        if (Own.Heroes?.GetTankItemInfo(iUUID) is not { iTalentID: < LastTalent } hero)
        {
            return false;
        }

        var next = TankFactory.GetInstance().GetTalentLvupItemByHIDAndOID(hero.iTalentID + 1, hero.mTankID);
        return (Own.Bag?.GetSameItemCount(KnownNumbers.TalentSpark) ?? 0) >= Cells.Ints(next?.mCost ?? "").ElementAtOrDefault(1);
    }
}
