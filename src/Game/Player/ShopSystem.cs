using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>Buys and exchanges. What the player then has comes with the assets of the replies.</summary>
public sealed class ShopSystem : DataSubSystem
{
    private const int SecondsOfDay = 24 * 3600;
    private const int NotForSale = 93407;

    private readonly List<(GAMECMD Command, int Id, PurchaseEnd? OnEnd)> _underWay = [];
    private readonly Dictionary<enShopItemType, List<ShopItemInfo>> _goods = [];

    /// <summary>When reduced goods cost as much as ever again, by their rows. The server may not have been asked since.</summary>
    private readonly Dictionary<int, double> _reducedUntil = [];

    /// <summary>The goods of a tab of the plain shop, once the server has told them.</summary>
    public IReadOnlyList<ShopItemInfo> GetGoods(enShopItemType type) => _goods.GetValueOrDefault(type, []);

    /// <summary>The gifts of the bazaar, as the server told them last.</summary>
    public List<StoreItem> StoreOffers { get; private set; } = [];

    /// <summary>Null for what costs as much as ever, as far as the server has told.</summary>
    public int? ReducedPriceOf(int shop) =>
        Clock.RealNow < _reducedUntil.GetValueOrDefault(shop)
        && _goods.Values.SelectMany(goods => goods).FirstOrDefault(good => good.mShopID == shop && good.mReductionNum > 0) is { } good
        ? Cells.Int(good.mMoney)
        : null;

    /// <summary>Asks for the gifts of the bazaar.</summary>
    public void SendQueryStoreListRequest() => Send(new() { iCmd = GAMECMD.CMD_QUERY_STORELIST });

    public void SendShopItemQuery(enShopTab shopTab)
    {
        switch (shopTab)
        {
            case enShopTab.enShopTab_Tank:
                SendQueryShop(enShopItemType.enShopItemType_Tank);
                break;

            case enShopTab.enShopTab_Skin:
                SendQueryShop(enShopItemType.enShopItemType_Skin);
                break;

            case enShopTab.enShopTab_Shell:
                SendQueryShop(enShopItemType.enShopItemType_Shell);
                break;

            case enShopTab.enShopTab_Equip:
                SendQueryShop(enShopItemType.enShopItemType_Equip);
                break;

            case enShopTab.enShopTab_Topup:
                SendQueryStoreListRequest();
                break;
        }
    }

    public void SendQueryShop(enShopItemType iType) =>
        Send(new() { iCmd = GAMECMD.CMD_QUERY_SHOP, csQueryShop = new() { iType = (int)iType } });

    /// <param name="iChestColumn">The slot of a chest won in battle.</param>
    /// <param name="strCost">The price that the player saw.</param>
    /// <param name="onEnd">
    /// Told how this very request ended. The event after a purchase reaches everybody for every purchase, and is for those who
    /// show what the player has.
    /// </param>
    /// <param name="discovery">The element for whose discovery this is the reward. If it was given before, the purchase succeeds without awards.</param>
    public void SendBuyShopItemRequest(
        int iShopID, int iChestColumn = 0, int iBuyCount = 0, string strCost = "", PurchaseEnd? onEnd = null, int discovery = 0)
    {
        Expect(GAMECMD.CMD_BUY_SHOPITEM, iShopID, onEnd);
        Feedback.Wait();
        Send(new()
        {
            iCmd = GAMECMD.CMD_BUY_SHOPITEM,
            buyShopItem = new() { iShopID = iShopID, iChestColumn = iChestColumn, iBuyCount = iBuyCount, strCost = strCost, iElementID = discovery },
        });
    }

    /// <summary>Begins to open a chest that takes its time.</summary>
    public void SendUnLockChestRequest(int iShopID, int iIndex) =>
        SendAndWait(new() { iCmd = GAMECMD.CMD_CHEST_COUNTDOWN, csChestCountdown = new() { iChestID = iShopID, iChestColumn = iIndex } });

    /// <summary>Exchanges one thing for another.</summary>
    /// <param name="iDiamondToGoldItemID">What it means depends on <paramref name="change"/>.</param>
    /// <param name="onEnd"><inheritdoc cref="SendBuyShopItemRequest"/></param>
    /// <param name="purpose">Writes down what is paid for, so that the server gives it together with the payment, whatever breaks on the way back.</param>
    public void SendElementChangeItemRequest(
        int iDiamondToGoldItemID, enExchangeCommand change, int blockid, PurchaseEnd? onEnd = null, Action<CMD_EXCHANGE_SOMETHING_CS>? purpose = null)
    {
        AnalyticsManager.GetInstance().Event(
            "store_item_click", ("type", $"{enDraskShopItemType.enDraskShopItemType_VAULT} ID:{iDiamondToGoldItemID}"));
        var request = new CMD_EXCHANGE_SOMETHING_CS { iReqID = iDiamondToGoldItemID };
        purpose?.Invoke(request);
        if (change != enExchangeCommand.enExchange_DiamondToGold)
        {
            request.iElementID = blockid;
            request.iCommand = change;
            request.iGameRule = TileMap.EditedMap == eMapMode.eBMD_Commander
                ? RoomGameRule.enRoomGameRule_Commander
                : RoomGameRule.enRoomGameRule_DIYChampionship;
        }

        Expect(GAMECMD.CMD_EXCHANGE_SOMETHING, iDiamondToGoldItemID, onEnd);
        SendAndWait(new() { iCmd = GAMECMD.CMD_EXCHANGE_SOMETHING, csExchangeThing = request });
    }

    public void SendQueryEveryDayShop(enShopItemType type) =>
        Send(new() { iCmd = GAMECMD.CMD_QUERY_EVERYDAY_SHOP, csQueryEverydayShop = new() { iShopItemType = type } });

    /// <param name="isRefresh">Pays for new goods. A second click would pay again.</param>
    public void SendQuerySpecialShop(enShopType type, bool isRefresh)
    {
        var request = new CSMessage { iCmd = GAMECMD.CMD_QUERY_SPECIAL_SHOP, csQuerySpecialShop = new() { iShopType = type, bRefresh = isRefresh } };
        if (isRefresh)
        {
            SendAndWait(request);
        }
        else
        {
            Send(request);
        }
    }

    /// <summary>Notes a request whose sender wants to know how it ends. To be called before the request goes out.</summary>
    internal void Expect(GAMECMD command, int id, PurchaseEnd? onEnd)
    {
        // A battle room inside the client answers no purchases.
        if (PBNetworkWrapper.LocalRoom is null)
        {
            _underWay.Add((command, id, onEnd));
        }
        else
        {
            MainThread.Post(() =>
            {
                Feedback.EndWait();
                onEnd?.Invoke(null);
            });
        }
    }

    /// <summary>Tells everybody of a purchase that succeeded, its sender of either end, and the player why it was refused.</summary>
    /// <param name="id">Null or 0 in refusals that don't say what they refuse: then it is the oldest request.</param>
    /// <param name="result">That of the reply.</param>
    internal void End(GAMECMD command, int? id, EventArgs_Buy_ShopItem_Finish? purchase, int result = 0)
    {
        var place = _underWay.FindIndex(request => request.Command == command && (id is null or 0 || request.Id == id));
        var onEnd = place < 0 ? null : _underWay[place].OnEnd;
        if (place >= 0)
        {
            _underWay.RemoveAt(place);
        }

        if (purchase is not null)
        {
            Fire(GlobalEventDef.EVENT_GLOBAL_CMD_BUY_SHOPITEM_FINISH, purchase);
        }
        else if (result > (int)enCommonResult.enCommonResult_Fail)
        {
            Feedback.Refuse(result);
        }
        else
        {
            Feedback.Warn(NotForSale);
        }

        onEnd?.Invoke(purchase);
    }

    protected override void OnRecvPackage(SCMessage msg)
    {
        switch (msg.iCmd)
        {
            case GAMECMD.CMD_RS_AUTH:
                EndAll();
                break;

            case GAMECMD.CMD_BUY_SHOPITEM:
                Feedback.EndWait();
                OnBought(msg.scBuyShopItem);
                break;

            case GAMECMD.CMD_EXCHANGE_SOMETHING:
                OnExchanged(msg.scExchangeThing);
                break;

            case GAMECMD.CMD_CHEST_COUNTDOWN when msg.scChestCountdown is { iResult: 0 }:
                Sibling<TankSystem>().SendQueryAssetsRequest();
                break;

            case GAMECMD.CMD_QUERY_STORELIST when msg.scStoreList is { } reply:
                StoreOffers = [.. reply.szStoreList];
                Fire(GlobalEventDef.EVENT_SHOP_QUERY_REFRESH, new EventArgs_ShopRefresh(StoreOffers));
                break;

            case GAMECMD.CMD_QUERY_EVERYDAY_SHOP when msg.scQueryEverydayShop is { iResult: 0 } offer:
                Fire(GlobalEventDef.EVENT_SHOP_QUERY_EVERYDAY_REFRESH, new EventArgs_ShopEveryDayRefresh(offer));
                break;

            case GAMECMD.CMD_QUERY_SHOP:
                OnGoods(msg.scQueryShop);
                break;

            case GAMECMD.CMD_QUERY_SPECIAL_SHOP when msg.scQuerySpecialShop is { iResult: 0 } goods:
                Sibling<TankSystem>().RefreshTankSystem(goods.updateAssets);
                Fire(GlobalEventDef.EVENT_PIMM_SHOP_QUERY_REFRESH, new EventArgs_ShopSpecialRefresh(goods));
                break;
        }
    }

    private void OnGoods(CMD_QUERY_SHOP_SC? reply)
    {
        if (reply is null)
        {
            Log.Error("CMD_QUERY_SHOP 获取失败!!!!!");
            return;
        }

        // Heroes that the player doesn't have come first.
        var type = (enShopItemType)reply.iType;
        reply.szGoodList.ForEach(good => _reducedUntil[good.iId] = good.iRemaindSec > 0 ? Clock.RealNow + good.iRemaindSec : double.MaxValue);
        _goods[type] = [.. reply.szGoodList.Select(good => MakeGood(good, type)).OfType<ShopItemInfo>().OrderBy(good => good.mOwnCount > 0)];
        Fire(GlobalEventDef.EVENT_SHOP_QUERY_REFRESH, new EventArgs_ShopRefresh([], type));
    }

    private void OnBought(CMD_BUY_SHOPITEM_SC? reply)
    {
        if (reply is not { iResult: 0 })
        {
            End(GAMECMD.CMD_BUY_SHOPITEM, reply?.iShopID, null, reply?.iResult ?? 0);
            return;
        }

        var type = (enDraskShopItemType)(ShopFactory.GetInstance().GetShopItem(reply.iShopID)?.mItemType ?? 0);
        if (type == enDraskShopItemType.enDraskShopItemType_SequenceChest)
        {
            Feedback.CloseMessageBox();
            ElementFactory.SendElementsToMap(reply.szAwardList, Feedback.Outcomes?.GetBattleChestScreenPos() ?? Vector3.Zero);
            if (!reply.szAwardList.TrueForAll(static award => award.iType == enAwardType.enAwardType_Element))
            {
                Feedback.ShowRewards(reply.szAwardList);
            }
        }

        if (reply.updateAssets is null)
        {
            Log.Error("msg.scBuyShopItem.updateAssets 为空!!!!!");
        }

        Sibling<TankSystem>().RefreshTankSystem(reply.updateAssets);
        Send(new() { iCmd = GAMECMD.CMD_REQ_ITEMBAG_INFO, csReqItemBagInfo = new() });
        if (IsShownAsChest(type) && reply.szAwardList.Count > 0)
        {
            Feedback.ShowChest(reply.iShopID, reply.szAwardList);
        }

        End(GAMECMD.CMD_BUY_SHOPITEM, reply.iShopID, new(reply.iShopID, type, reply.updateAssets, awardUnit: [.. reply.szAwardList]));
    }

    /// <summary>Whoever buys or opens such a chest needn't show what was in it.</summary>
    private static bool IsShownAsChest(enDraskShopItemType type) => (enShopItemType)type
        is enShopItemType.enShopItemType_Chest or enShopItemType.enShopItemType_Chest_Online or enShopItemType.enShopItemType_Chest_Battle
        or enShopItemType.enShopItemType_Chest_FightTeam or enShopItemType.enShopItemType_Chest_FirstWin or enShopItemType.enShopItemType_Chest_DayTask;

    private void OnExchanged(CMD_EXCHANGE_SOMETHING_SC? reply)
    {
        if (reply is not { iResult: 0 })
        {
            if (reply is not null)
            {
                Log.Error("CMD_DIAMOND_TOGOLD 购买失败!!!!!");
            }

            End(GAMECMD.CMD_EXCHANGE_SOMETHING, reply?.iReqID, null, reply?.iResult ?? 0);
            return;
        }

        if (reply.assets is { } assets)
        {
            Sibling<TankSystem>().RefreshTankSystem(assets);
            Fire(GlobalEventDef.EVENT_GLOBAL_REFRESH_PROPRERTY, new EventArgs_RefreshProperty(
                OPER.OPER_ADD, assets.iDiamond, assets.iGold, assets.iCocoaBeans, Profile.mIron, Profile.mSource));
        }
        else
        {
            Log.Error("msg.scDiamond2Gold.assets 为空!!!!!");
        }

        End(GAMECMD.CMD_EXCHANGE_SOMETHING, reply.iReqID, new(
            reply.iReqID,
            enDraskShopItemType.enDraskShopItemType_VAULT,
            command: reply.iCommand,
            gameRule: reply.iGameRule,
            leftCount: reply.iLeftCount,
            elementID: reply.iElementID,
            kind: PurchaseKind.Exchange));
    }

    /// <summary>Nothing that was asked before a new login gets an answer.</summary>
    private void EndAll()
    {
        var unanswered = _underWay.ToArray();
        _underWay.Clear();
        foreach (var request in unanswered)
        {
            request.OnEnd?.Invoke(null);
        }
    }

    /// <summary>Null for goods that the tables don't have.</summary>
    private ShopItemInfo? MakeGood(GoodInfo offer, enShopItemType type)
    {
        if (ShopFactory.GetInstance().GetShopItem(offer.iId) is not { } row)
        {
            return null;
        }

        var tanks = TankFactory.GetInstance();
        var (icon, name, description) = type switch
        {
            enShopItemType.enShopItemType_Equip when RuneFactory.GetInstance().GetRuneItemByID(row.mItemID) is { } rune =>
                (rune.mArtID, rune.mName, 0),
            enShopItemType.enShopItemType_Shell when tanks.GetTankShellItemByID(row.mItemID) is { } shell =>
                (shell.mUIArtName, shell.mNameLocID, 0),
            enShopItemType.enShopItemType_Skin when tanks.GetTankSkinItemByID(row.mItemID) is { } skin =>
                (skin.mUIArtName, skin.mNameLocID, 0),
            enShopItemType.enShopItemType_Tank when tanks.GetTankItem(row.mItemID) is { } tank =>
                (tanks.GetTankSkinItemByID(tank.mTankDefaultSkinID)?.mUIArtName ?? "", tank.mNameLocID, tank.mDesLocID),
            _ => ((string?)null, 0, 0),
        };
        if (icon is null)
        {
            return null;
        }

        // Heroes are put together from their pieces instead.
        var cost = Cells.Triples(row.mShopCost).FirstOrDefault();
        var isReduced = offer.discount is < 1 and not 0;
        return new()
        {
            mShopID = row.mID,
            mID = row.mItemID,
            mCount = row.mCount,
            mEnShopType = type,
            mTextureIcon = icon,
            mName = LocManager.GetInstance().GetText(name) ?? "",
            mDes = description == 0 ? "" : LocManager.GetInstance().GetText(description) ?? "",
            mOwnCount = type == enShopItemType.enShopItemType_Tank ? CountOf(row.mItemID) : 0,
            mEnMonetaryUnit = UnitOf((enPropId)cost.Id),
            mMoney = cost.Id == 0 ? "" : $"{(isReduced ? Rows.Prices.Reduced(cost.Count, offer.discount) : cost.Count)}",
            mReductionNum = isReduced ? (int)(offer.discount * 10) : 0,
            mTimeLimitDay = isReduced || offer.bIsNew ? 0 : (offer.iRemaindSec + SecondsOfDay - 1) / SecondsOfDay,
            mShopTagType = isReduced ? enShopTagType.enShopTagType_Reduction
                : offer.bIsNew ? enShopTagType.enShopTagType_New
                : offer.iRemaindSec > 0 ? enShopTagType.enShopTagType_TimeLimit
                : enShopTagType.enShopTagType_Default,
        };
    }

    private int CountOf(int tank) => Sibling<TankSystem>().mTankItemInfoList.Count(hero => hero.mIsGet && hero.mTankID == tank);

    private static enMonetaryUnitType UnitOf(enPropId currency) => currency switch
    {
        enPropId.enPropId_Arena => enMonetaryUnitType.enMonetaryUnitType_ArenaMoney,
        enPropId.enPropId_Maze => enMonetaryUnitType.enMonetaryUnitType_MazeMoney,
        enPropId.enPropId_Union => enMonetaryUnitType.enMonetaryUnitType_UnionMoney,
        enPropId.enPropId_Exotic => enMonetaryUnitType.enMonetaryUnitType_ExoticMoney,
        _ => (enMonetaryUnitType)currency,
    };
}
