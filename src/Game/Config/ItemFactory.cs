using Pimm.Core;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Config;

/// <summary>Items and equipment, and all that names them: award strings and the properties of equipment.</summary>
public sealed class ItemFactory : ZqSingleton<ItemFactory>
{
    private readonly Table<Rows.ItemItem> mItemDic = new();
    private readonly Table<Rows.EquipItem> mEquipItemDic = new();

    public void Initlize()
    {
        mItemDic.Load();
        mEquipItemDic.Load();
    }

    public Rows.ItemItem? GetItem(int iID) => mItemDic[iID];

    /// <summary>The name as players read it. The pieces of all heroes share one text, which wants the hero's name.</summary>
    public static string NameOf(Rows.ItemItem? item) => Text(item, item?.mNameLocID ?? 0);

    /// <inheritdoc cref="NameOf"/>
    public static string DescriptionOf(Rows.ItemItem? item) => Text(item, item?.mItemDesLocID ?? 0);

    /// <summary>The item that shows an entry of an award string.</summary>
    /// <param name="itemid">The item for a chest.</param>
    public Rows.ItemItem? GetItem(int id, enAwardType type, int itemid)
    {
        switch (type)
        {
            case enAwardType.enAwardType_Item:
                return GetItem(id);

            case enAwardType.enAwardType_Tank:
                return GetItemIDByTankID(id);

            case enAwardType.enAwardType_Prop when (enPropId)id == enPropId.enPropId_Chest:
                return GetItem(itemid);

            case enAwardType.enAwardType_Prop when Currencies.Item((enPropId)id) is { } item:
                return GetItem(item);

            case enAwardType.enAwardType_Prop:
                Log.Error($"未知类型--- {(enPropId)id}");
                return null;

            default:
                Log.Error($"未知类型 {type}");
                return null;
        }
    }

    /// <summary>The item that stands for a hero.</summary>
    public Rows.ItemItem? GetItemIDByTankID(int iTankID) =>
        TankFactory.GetInstance().GetTankItem(iTankID) is { } tank ? GetItem(tank.mItemID) : null;

    public int GetEquipType(int iItemID) => GetItem(iItemID)?.mItemType ?? 0;

    public Rows.EquipItem? GetEquipItemByID(int iEquipID) => mEquipItemDic[iEquipID];

    /// <summary>All equipment.</summary>
    public IReadOnlyCollection<Rows.EquipItem> GetEquipItemDic() => mEquipItemDic;

    /// <summary>The step to a level of equipment.</summary>
    public Rows.EquipLvUpItem? GetEquipLvUpItem(int iQulity, int iLevel) =>
        EquipmentRules.Level(GameRes.Tables, iQulity, iLevel);

    /// <summary>What an award string gives or costs, each thing once.</summary>
    public List<AwardUnit> CSVStringToAwardUnitList(string s) =>
        Cells.Awards(s).ConvertAll(award => new AwardUnit { iType = (enAwardType)award.Type, iId = award.Id, iVal = award.Count });

    /// <summary>The entries of an award string one by one.</summary>
    public List<GameItem> CSVStringToItemList(string s) => Cells.Triples(s).Select(award =>
    {
        var item = GetItem(award.Id, (enAwardType)award.Type, 0);
        return new GameItem
        {
            type = award.Type,
            propId = award.Type == (int)enAwardType.enAwardType_Prop ? award.Id : 0,
            Count = award.Count,
            itemData = item,
            equipItem = item is null ? GetEquipItemByID(award.Id) : null,
        };
    }).ToList();

    /// <summary>What a piece of equipment gives its hero.</summary>
    public static Dictionary<Pimm_Role_Property, int> GetEquipPropertyDic(int iEquipID, int iLevel)
    {
        var properties = new Dictionary<Pimm_Role_Property, int>();
        if (GetInstance().GetEquipItemByID(iEquipID) is { } equip)
        {
            PropertyCells.AddEquipment(properties, equip, iLevel);
        }

        return properties;
    }

    /// <summary>Health for words that nobody knows.</summary>
    public static Pimm_Role_Property GetPropertyEnumByStr(string strProperty) =>
        PropertyCells.Find(strProperty, Pimm_Role_Property.Pimm_Role_Property_Hp);

    /// <summary>The experience of equipment within its level.</summary>
    public static int GetCurrentExpByTotalExp(int iTotalExp, int iQulity, int iLevel) =>
        EquipmentRules.Experience(GameRes.Tables, iTotalExp, iQulity, iLevel);

    private static string Text(Rows.ItemItem? item, int text)
    {
        var texts = LocManager.GetInstance();
        return item is null ? "" : texts.Format(text, texts.GetText(TankFactory.GetInstance().GetTankItemByPieces(item.mID)?.mNameLocID ?? 0));
    }
}
