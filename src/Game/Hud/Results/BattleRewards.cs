using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>What a battle has brought, as things to show.</summary>
internal static class BattleRewards
{
    private const int NothingToCarry = 90203, JustForFun = 94901, PrizeInLetter = 99550, NoRoomForPrize = 99551, NotKept = 99552, NotYetKept = 99553;

    /// <summary>Says that a battle has brought nothing, which is no reason for winners to be sad, or what the player has no room for.</summary>
    public static void SayMissing(SceneObject? label, PlayerGameResult result, bool isNothing, bool isWon)
    {
        if (label.Exists())
        {
            label.Active = isNothing || result.iWithoutRoom != enPrizeWithoutRoom.enPrizeWithoutRoom_None;
            label.Get<Label>()?.TextId = result.iWithoutRoom switch
            {
                enPrizeWithoutRoom.enPrizeWithoutRoom_InLetter => PrizeInLetter,
                enPrizeWithoutRoom.enPrizeWithoutRoom_Gone => NoRoomForPrize,
                // What this program has played, it tells again.
                enPrizeWithoutRoom.enPrizeWithoutRoom_DiskFull => CurrentGame.Now is { mPVEFight: true, mArenaFight: false } ? NotYetKept : NotKept,
                _ => isWon ? JustForFun : NothingToCarry,
            };
        }
    }

    public static List<ShopItemInfo> Of(PlayerGameResult result)
    {
        (enPropId Currency, int Count)[] money =
        [
            (enPropId.enPropId_Gold, result.iGetGold), (enPropId.enPropId_Diamond, result.iGetDiamond),
            (enPropId.enPropId_CostIron, result.iIron), (enPropId.enPropId_CostSource, result.iSource),
        ];
        List<ShopItemInfo> rewards = [];
        foreach (var (currency, count) in money)
        {
            if (count > 0 && ItemFactory.GetInstance().GetItem((int)currency, enAwardType.enAwardType_Prop, 0) is { } item)
            {
                Add(enShopItemType.enShopItemType_Item, item.mID, count);
            }
        }

        if (result.iMedalCount > 0)
        {
            Add(enShopItemType.enShopItemType_Item, KnownNumbers.Medal, result.iMedalCount);
        }

        // A new hero comes as a bare number.
        if (int.TryParse(result.strAward, out var hero))
        {
            Add(enShopItemType.enShopItemType_Tank, hero, 1);
        }
        else
        {
            rewards.AddRange(ItemFactory.GetInstance().CSVStringToShopItemList(result.strAward));
        }

        rewards.AddRange(ItemFactory.GetInstance().CSVStringToShopItemList(result.strAwardItem));
        rewards.AddRange(ItemFactory.GetInstance().CSVStringToShopItemList(result.strAwardEquipment));
        return [.. rewards.GroupBy(reward => (reward.mEnShopType, reward.mID, reward.iLevel)).Select(equal =>
        {
            var shown = equal.First();
            shown.mOwnCount = equal.Sum(reward => Math.Max(reward.mOwnCount, 1));
            return shown;
        })];

        void Add(enShopItemType type, int id, int count) => rewards.Add(GameTool.GetShopItemInfo(type, id, count, 0));
    }
}
