using Pimm.Core;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>A hero, with its levels, equipment and companions. Its properties follow from these, see TankItemInfo.Properties.cs.</summary>
public sealed partial class TankItemInfo
{
    private static readonly int[] tendency = [2399, 2401, 2400];
    private static readonly int[] property_Job = [2402, 2403, 2404, 2405, 2406, 2407];
    private static readonly string[] tendency_Icon = ["ic_shuxing_STR", "ic_shuxing_AGI", "ic_shuxing_INT"];

    /// <summary>The hero's place in the collection times 65536, plus its table id.</summary>
    public int mTankUUID;

    public int mTankID;
    public string? mName;

    /// <summary>How many of it a cell shows.</summary>
    public int mCount;

    public int mOwnCount;
    public int mGoldPrice;
    public int mDiamondPrice;

    /// <summary>What the hero's card costs in battle.</summary>
    public int mEnergyPoint;

    public string? mIcon;
    public List<int> mEquipList = [];

    /// <summary>Looks of the bullets.</summary>
    public List<int> mShellList = [];

    public List<stSkin> mSkinList = [];
    public int iCurShell;
    public int iCurSkin;
    public int iCurQuilty = 1;

    /// <summary>Whether the player has the hero.</summary>
    public bool mIsGet = true;

    public Type_Card mTag;

    /// <summary>The hero fights at the level of the strongest ones instead of its own.</summary>
    public bool mIsResonate;

    public int mResonateLevel;
    public int iPropLevel = 1;

    /// <summary>The creature that the hero carries; only the first one counts.</summary>
    public List<stSprite> mPimmList = [];

    public int iCommonAttackLv = 1;
    public int iSuperSkillLv = 1;

    /// <summary>Cups won with the hero.</summary>
    public int iCapNum;

    public int iHeroChip;
    public int iKillPlayerCount;

    /// <summary>The hero's role.</summary>
    public int iHeroPos = 1;

    /// <summary>The last talent that the hero has learnt.</summary>
    public int iTalentID;

    /// <summary>Whose hero it is: a player, or an opponent of the world map.</summary>
    public string strPlayerUUID = "";

    /// <summary>The last answer of <see cref="IsCanSkillUp"/>.</summary>
    public bool isCanUp;

    /// <summary>The chips that the hero has, and those that it needed then.</summary>
    public string[]? CanUpinfo;

    public Entity? mTankEntity;

    /// <summary>The level that counts in battle.</summary>
    public int iFightLv => mIsResonate ? mResonateLevel : iHealthLv;

    /// <summary>The hero's own level.</summary>
    public int iHealthLv
    {
        get => Math.Max(iPropLevel, Math.Max(iCommonAttackLv, iSuperSkillLv));
        set => iPropLevel = value;
    }

    private Rows.TankItem? Row => RowOf(mTankID);

    public Pimm_Role_Tendency GetPimm_Role_Tendency() => (Pimm_Role_Tendency)(Row?.mTendency ?? 1);

    public string GetPimm_Role_Race() => GetPimm_Role_Race(mTankID);

    public static string GetPimm_Role_Race(int iTankID) =>
        LocManager.GetInstance().GetText(TankFactory.GetRaceNameLocID(RowOf(iTankID)?.mRaceType ?? 0)) ?? "";

    public string GetPimm_Role_TendencyDes() => GetPimm_Role_TendencyDes(mTankID);

    public static string GetPimm_Role_TendencyDes(int iTankID) => Text(tendency, RowOf(iTankID)?.mTendency - 1);

    public string GetPimm_Role_Job() => GetPimm_Role_Job(mTankID);

    public static string GetPimm_Role_Job(int iTankID) => Text(property_Job, RowOf(iTankID)?.mPositioningShow);

    public string GetPimm_Role_Responsibility() => GetPimm_Role_Responsibility(mTankID);

    public static string GetPimm_Role_Responsibility(int iTankID) =>
        RowOf(iTankID) is { } row ? LocManager.GetInstance().GetText(row.mResponsibility) ?? "" : "";

    public string GetPimm_Role_TendencyIcon() => tendency_Icon.ElementAtOrDefault(Row?.mTendency - 1 ?? -1) ?? "";

    /// <summary>
    /// Whether gold and chips are there for a level of the hero's present quality, and the base has the building for it. That isn't the price
    /// that is paid: whether the hero can be raised, <see cref="HeroLevels.CanRaise"/> tells.
    /// </summary>
    public bool IsCanSkillUp()
    {
        var factory = TankFactory.GetInstance();
        isCanUp = false;
        if (factory.GetPropLvUpItemByLevel(iFightLv, iCurQuilty) is { } step)
        {
            var cost = Cells.List(mTag == Type_Card.Type_Card_Skill ? step.mUpSkillLevelCost : step.mUpLevelCost);
            var (gold, chips) = (cost.ElementAtOrDefault(0) ?? "", cost.ElementAtOrDefault(1) ?? "");
            CanUpinfo = [$"{iHeroChip}", chips];
            isCanUp = iHeroChip >= Cells.Int(chips)
                && (GameManager.GetInstance().GetActor()?.GetGold() ?? 0) >= Cells.Int(gold)
                && iFightLv != PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_CARD_MAX_PROPLEVEL)
                && factory.IsHeroCanUpgradeForBuilding(mTankUUID);
        }

        return isCanUp;
    }

    public bool IsSkillCanUpList() => IsCanSkillUp();

    public string[]? UpskillInfo()
    {
        IsCanSkillUp();
        return CanUpinfo;
    }

    /// <summary>The hero's red dot: 2 when its level can be raised, 1 once when only the chips are there, 0 for none.</summary>
    public int SkillUpRedType()
    {
        var factory = TankFactory.GetInstance();
        if (!factory.IsHeroCanUpgradeForChip(mTankUUID))
        {
            return 0;
        }

        if (factory.IsHeroCanUpgradeForGold(mTankUUID) && factory.IsHeroCanUpgradeForBuilding(mTankUUID))
        {
            return 2;
        }

        var seen = Preferences.GetString($"{Preferences.GetString(LocalConstKey.UserUUID)}_isOnceRedTip_{mTankUUID}", "false");
        return seen == "false" ? 1 : 0;
    }

    private static Rows.TankItem? RowOf(int iTankID) => TankFactory.GetInstance().GetTankItem(iTankID);

    private static string Text(int[] ids, int? index) =>
        index >= 0 && index < ids.Length ? LocManager.GetInstance().GetText(ids[index.Value]) ?? "" : "";
}
