using Pimm.Core.Events;
using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>The player's items, materials and equipment.</summary>
public sealed class BagSystem : DataSubSystem
{
    /// <summary>Use effect 1#shop row: the item opens what that row sells.</summary>
    private const string OpensShopRow = "1";

    private readonly List<ShopItemInfo> mShopItemInfoList = [];

    public override bool Create(Entity master, object? createCtx)
    {
        mShopItemInfoList.Clear();
        return base.Create(master, createCtx);
    }

    public List<ShopItemInfo> GetItemInfoList() => mShopItemInfoList;

    public void SetBagContiner(IEnumerable<ShopItemInfo> items)
    {
        mShopItemInfoList.Clear();
        mShopItemInfoList.AddRange(items);
    }

    /// <summary>For counts that change without new assets.</summary>
    public void ChangeBagItemCount(int iID, int iCount)
    {
        if (GetItemInfo(iID) is { } item)
        {
            item.mOwnCount = iCount;
        }
        else
        {
            mShopItemInfoList.Add(ShopItemInfo.OfBag(iID, iCount));
        }
    }

    public void ModifyBagContiner(ShopItemInfo info)
    {
        if (GetItemInfo(info.mID) is { } item)
        {
            item.mCount = info.mCount;
        }
    }

    /// <summary>How many of an item the player has.</summary>
    public int GetSameItemCount(int iItemID) => GetItemInfo(iItemID)?.mOwnCount ?? 0;

    public ShopItemInfo? GetItemInfo(int iItemID) => mShopItemInfoList.Find(item => item.mID == iItemID);

    public ShopItemInfo? GetItemInfoByUUID(int iUUID) => mShopItemInfoList.Find(item => item.mUUID == iUUID);

    public List<ShopItemInfo> GetShopItemInfoListByShopType(enShopItemType type) =>
        mShopItemInfoList.FindAll(item => item.mEnShopType == type);

    /// <summary>The items of one kind, equipment aside.</summary>
    public List<ShopItemInfo> GetShopItemInfoListByType(enItemType type) => mShopItemInfoList.FindAll(item =>
        item.mEnShopType == enShopItemType.enShopItemType_Item && ItemFactory.GetInstance().GetItem(item.mID)?.mItemType == (int)type);

    /// <summary>The equipment in the bag that a hero can wear in a place, each with what the hero would gain.</summary>
    public List<EquipInfo> GetWearEquipInfoListInBag(int iRoleUUID, int pos)
    {
        if (FindHero(iRoleUUID) is not var (hero, tendency))
        {
            return [];
        }

        var pieces = Equipment(row => EquipmentRules.Suits(row, tendency) && row.mEquipPart == pos + 1);
        pieces.ForEach(piece => piece.mFightValue = GameTool.CalculateTreasureFightValue(pos, hero, piece));
        return pieces;
    }

    /// <summary>
    /// The equipment that a hero can wear in a place: what lies in the bag, best first, then what other heroes wear there. It isn't worth the
    /// same to everybody.
    /// </summary>
    public List<EquipInfo> GetWearEquipInfoList(int iRoleUUID, int pos) => FindHero(iRoleUUID) is var (hero, tendency)
        ?
        [
            .. GetWearEquipInfoListInBag(iRoleUUID, pos).Order(new CompareEquipInfoItemInfo()),
            .. Worn(pos, row => EquipmentRules.Suits(row, tendency)).Where(piece => piece.mOwnerUUID != iRoleUUID)
                .Select(piece => piece.WithValue(GameTool.CalculateTreasureFightValue(pos, hero, piece))),
        ]
        : [];

    /// <summary>The equipment of one kind and quality, in the bag and on heroes, for the forge.</summary>
    public List<EquipInfo> GetMaterialEquipList(int iQulity, int pos, int tendency)
    {
        var inBag = Equipment(IsMaterial);
        inBag.ForEach(piece =>
            piece.mFightValue = GameTool.CalculateFightValue(ItemFactory.GetEquipPropertyDic(piece.mEquipID, piece.mLevel)));
        return [.. inBag, .. Worn(pos, IsMaterial)];

        bool IsMaterial(Rows.EquipItem row) => row.mEquipPart == pos + 1 && row.mEquipQuilty == iQulity && row.mEquipType == tendency;
    }

    /// <summary>Whether there is such equipment, in the bag or on a hero.</summary>
    public bool isHaveEquip(int iQulity, int pos, int tendency) =>
        Equipment(row => row.mEquipPart == pos + 1 && row.mEquipType == tendency && row.mEquipQuilty == iQulity).Count > 0
        || Worn(pos, row => row.mEquipType == tendency).Any(piece => piece.mQuilty == iQulity);

    /// <summary>Sells or uses something.</summary>
    public void SendBagItemInfo(int itemID, int num, enITEMBAGType type)
    {
        Log.Info($"itemID{itemID}num{num}");
        Send(new() { iCmd = GAMECMD.CMD_ITEMBAG, csItemBag = new() { iItemID = itemID, iItemCount = num, iAction = type } });
    }

    /// <summary>Sells an element of the island.</summary>
    /// <param name="x">Its tile; -1 for what stands on none.</param>
    public void SendSellElement(int element, int x, int y) => Send(new()
    {
        iCmd = GAMECMD.CMD_ITEMBAG,
        csItemBag = new() { iItemID = element, iItemCount = 1, iAction = enITEMBAGType.enITEMBAGType_Sell_Element, posX = x, posY = y },
    });

    /// <summary>Has the blacksmith make a piece of equipment out of another, or hurries him.</summary>
    /// <param name="iEquipSrcIndex">The material's place in the bag, or on the hero who wears it.</param>
    public void SendBlacksmithRequest(int iEquipTargetID, int iEquipSrcIndex, int iTankUUID, enComposeEquipmenttype type) => SendAndWait(new()
    {
        iCmd = GAMECMD.CMD_COMPOSE_EQUIPMENT,
        csComposeEquipment = new()
        {
            iEquipDst = iEquipTargetID,
            iEquipSrcIndexInBag = iEquipSrcIndex,
            iTankUUID = Math.Max(iTankUUID, 0),
            iAction = type,
        },
    });

    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_ITEMBAG when msg.scItemBag is { iResult: 0, updateAssets: { } assets } reply:
                // What opens something comes with new assets of its own.
                if (reply.iAction != enITEMBAGType.enITEMBAGType_Use || reply.lstUsedItems.Count(Open) == 0)
                {
                    Sibling<TankSystem>().RefreshTankSystem(assets);
                }

                break;

            case GAMECMD.CMD_ITEMBAG when msg.scItemBag is { iResult: not 0, iAction: enITEMBAGType.enITEMBAGType_Sell }:
                Feedback.Warn();
                break;

            case GAMECMD.CMD_COMPOSE_EQUIPMENT when msg.scComposeEquipment is { iResult: 0 } forged:
                Sibling<TankSystem>().RefreshTankSystem(forged.updateAssets);
                Fire(GlobalEventDef.EVENT_PIMM_COMPOSE_EQUIPMENT, forged);
                break;

            case GAMECMD.CMD_COMPOSE_EQUIPMENT when msg.scComposeEquipment is not null:
                Feedback.Warn();
                break;
        }
    }

    /// <summary>A hero and what it relies on; null for one that isn't there or that the game doesn't have.</summary>
    private (TankItemInfo Hero, int Tendency)? FindHero(int uuid) =>
        Sibling<TankSystem>().GetTankItemInfo(uuid) is { } hero && TankFactory.GetInstance().GetTankItem(hero.mTankID) is { } row
            ? (hero, row.mTendency)
            : null;

    private List<EquipInfo> Equipment(Func<Rows.EquipItem, bool> isWanted) =>
    [
        .. from item in mShopItemInfoList
           where item.mEnShopType == enShopItemType.enShopItemType_Equip
           let row = ItemFactory.GetInstance().GetEquipItemByID(item.mID)
           where row is not null && isWanted(row)
           select new EquipInfo
           {
               mEquipID = row.mID,
               mUUID = item.mUUID,
               mNum = item.mOwnCount,
               mLevel = item.iLevel,
               mQuilty = row.mEquipQuilty,
           },
    ];

    /// <summary>What heroes wear in a place.</summary>
    private IEnumerable<EquipInfo> Worn(int pos, Func<Rows.EquipItem, bool> isWanted) =>
        from hero in Sibling<TankSystem>().GetTankEntity()
        let piece = hero.GetSubSystem<EquipSystem>()?.GetEquipByPos(pos)
        where piece is { mEquipID: > 0 }
        let row = ItemFactory.GetInstance().GetEquipItemByID(piece.mEquipID)
        where row is not null && isWanted(row)
        select piece;

    /// <summary>Using some items means opening what a shop row sells.</summary>
    /// <returns>Whether this is one of them.</returns>
    private bool Open(ItemInfo used)
    {
        if (ItemFactory.GetInstance().GetItem(used.iItemID) is not { } item || item.mItemType == (int)enItemType.enItemType_Element
            || Cells.List(item.mUseEffect) is not [OpensShopRow, var row, ..])
        {
            return false;
        }

        Sibling<ShopSystem>().SendBuyShopItemRequest(Cells.Int(row));
        return true;
    }
}
