using Pimm.Core;
using Pimm.Game.Languages;

namespace Pimm.Game.Config;

/// <summary>
/// What can stand on the base: blocks, buildings, boxes, eggs, creatures. Whatever is asked of an element that isn't in
/// the table has an answer too, that of something which can do nothing.
/// </summary>
public sealed class ElementFactory : ZqSingleton<ElementFactory>
{
    /// <summary>Colours of creatures, each for two levels.</summary>
    public static IReadOnlyList<Color> pimmColors { get; } =
    [
        Color.FromBytes(0, 223, 75),
        Color.FromBytes(0, 223, 75),
        Color.FromBytes(0, 180, 240),
        Color.FromBytes(242, 19, 255),
        Color.FromBytes(255, 184, 19),
        Color.FromBytes(255, 19, 19),
    ];

    private const int UseOfCreatures = 98000;

    private readonly Table<Rows.ElementItem> mElementItemDic = new();
    private readonly Table<Rows.NoticeBoxItem> mNoticeBoxItemDic = new();

    public void Initlize()
    {
        mElementItemDic.Load();
        mNoticeBoxItemDic.Load();
    }

    public Rows.ElementItem? ElementItem(int id) => mElementItemDic[id];

    public static string NameOf(Rows.ElementItem? element) => element is null ? "" : LocManager.GetInstance().GetText(element.mBlockName) ?? "";

    /// <summary>What it is, in words. Those of creatures name their energy.</summary>
    public static string DescriptionOf(Rows.ElementItem? element) =>
        element is null ? "" : LocManager.GetInstance().Format(element.mBlockDes, element.mPimmInitEnergy, element.mPimmEnergy);

    /// <summary>What it is good for: descriptions end with it. Where there is room for one sentence, this is the one.</summary>
    public static string UseOf(Rows.ElementItem? element) =>
        element is not null && IslandRules.IsCreature(element.mBlockID)
            ? LocManager.GetInstance().GetText(UseOfCreatures) ?? ""
            : DescriptionOf(element).Split('\n')[^1];

    public Rows.NoticeBoxItem? NoticeBoxItem(int id) => mNoticeBoxItemDic[id];

    public List<Rows.ElementItem> GetElementItemListByType(int type) => [.. mElementItemDic.Where(row => row.mTypeId == type)];

    /// <summary>What brings a reward when it is found.</summary>
    public IEnumerable<int> GetDiscoveries() =>
        mElementItemDic.Where(static row => row is { mbNewFound: 1, mClickShopId: > 0 }).Select(static row => row.mBlockID);

    public bool IsCanCombine(int id) => ElementItem(id) is { } row && (row.mNextId > 0 || row.mPimmEggNextId.Length > 0);

    public int GetNextId(int id) => ElementItem(id) is { mNextId: > 0 and var next } ? next : -1;

    public int GetShopItemId(int id) => ElementItem(id) is { mShopItemId: > 0 and var shop } ? shop : -1;

    public string GetPimmEggNextId(int id) => ElementItem(id)?.mPimmEggNextId ?? "";

    public bool IsAddPropertyOnClick(int id) => ElementItem(id) is { mClickEffect.Length: > 0 };

    public int GetHealthPoint(int id) => ElementItem(id)?.mHealthPoint ?? 0;

    public int GetElementAfterClick(int id) => ElementItem(id)?.mElementAfterClick ?? -1;

    public bool IsCollectable(int id) => GetCollectID(id).Length > 0;

    public bool IsBuildable(int id) => ElementItem(id) is { mNeedActionPoint: > 0, mBuildBlockId: not 0 };

    public bool IsPimmCanDoActionBuildOrCollect(int id) => IsCollectable(id) || IsBuildable(id);

    public string GetCollectID(int id) => ElementItem(id) is { mNeedActionPoint: > 0 } row ? row.mCollectId : "";

    public int GetAfterBuildId(int id) => ElementItem(id) is { mNeedActionPoint: > 0 } row ? row.mBuildBlockId : -1;

    public bool IsSleepable(int id) => GetSleepTime(id) > 0;

    public int GetSleepTime(int id) => ElementItem(id)?.mSleepTime ?? 0;

    public int GetNeedActionPoint(int id) => ElementItem(id)?.mNeedActionPoint ?? 0;

    public int GetElementAfterCollect(int id) => ElementItem(id)?.mAfterCollectId ?? -1;

    public int GetBoxCost(int id) => ElementItem(id)?.mBoxCost ?? 0;

    public int GetCombineExtraHealth(int id) => ElementItem(id)?.mWaterCount ?? 0;

    public int GetIsotopeId(int id) => ElementItem(id)?.mIsotopeId ?? 0;

    public int GetTypeId(int id) => ElementItem(id)?.mTypeId ?? -1;

    public bool IsBeNewFound(int id) => ElementItem(id) is { mbNewFound: 1 };

    public string GetBeActionSFX(int id) => ElementItem(id)?.mSFX_BeAction ?? "";

    public string GetClickSFX(int id) => ElementItem(id)?.mSFX_Click ?? "";

    public string GetOutputSFX(int id) => ElementItem(id)?.mSFX_Output ?? "";

    public string GetCombineSFX(int id) => ElementItem(id)?.mSFX_Combine ?? "";

    public string GetDropCollectedSFX(int id) => ElementItem(id)?.mSFX_DropCollected ?? "";

    public string GetBeActionTargetSFX(int id) => ElementItem(id)?.mSFX_BeActionTarget ?? "";

    public string GetPimmStartSleepSFX(int id) => ElementItem(id)?.mSFX_PimmStartSleep ?? "";

    public string GetPimmEndSleepSFX(int id) => ElementItem(id)?.mSFX_PimmEndSleep ?? "";

    public string GetClickDisappearEffect(int id) => ElementItem(id)?.mClickDisappearEffect ?? "";

    /// <summary>What a creature is by itself.</summary>
    public static Dictionary<Pimm_Role_Property, int> GetPimmPropertyDic(int iPimmID) =>
        GetInstance().ElementItem(iPimmID) is not { } row ? [] : new()
        {
            [Pimm_Role_Property.Pimm_Role_Property_Power] = row.mPower,
            [Pimm_Role_Property.Pimm_Role_Property_Agile] = row.mAgile,
            [Pimm_Role_Property.Pimm_Role_Property_Intelligence] = row.mIntelligence,
        };

    /// <summary>What a creature gives a hero that carries it.</summary>
    public static Dictionary<Pimm_Role_Property, int> GetPimmPropertyDic(int pimmID, Pimm_Role_Tendency tendency)
    {
        var row = tendency is < Pimm_Role_Tendency.Pimm_Role_Property_Power or > Pimm_Role_Tendency.Pimm_Role_Property_Intelligence
            ? new()
            : GetInstance().ElementItem(pimmID) ?? new();
        return new()
        {
            [Pimm_Role_Property.Pimm_Role_Property_Hp] = 40 * row.mPower,
            [Pimm_Role_Property.Pimm_Role_Property_Damage] = tendency switch
            {
                Pimm_Role_Tendency.Pimm_Role_Property_Power => row.mPower + 2 * row.mAgile,
                Pimm_Role_Tendency.Pimm_Role_Property_Agile => 3 * row.mAgile,
                _ => 2 * row.mAgile + row.mIntelligence,
            },
            [Pimm_Role_Property.Pimm_Role_Property_Armor] = row.mAgile,
            [Pimm_Role_Property.Pimm_Role_Property_MagicDamage] = 3 * row.mIntelligence,
            [Pimm_Role_Property.Pimm_Role_Property_MagicArmor] = row.mIntelligence,
        };
    }
}
