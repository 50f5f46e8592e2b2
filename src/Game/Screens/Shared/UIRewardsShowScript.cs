using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

public sealed class UIRewardsShowScript : Component
{
    private const float SecondsBetweenCells = 0.2f;

    private const int MostInRow = 8;

    public Grid? mRewardRoot;
    public ScrollView? mView;
    public Template? mRewardItemPrefab;
    public Sprite? mSpriteTitle;
    public Label? mLabelTitle;

    private List<ItemInfo>? mRewardData;

    /// <summary>Whoever has opened the window hears when it closes, also those before the last.</summary>
    private Action? _closed;

    private static bool KnowsPlayer => Own.Info is not null;

    public void Open(List<AwardUnit> rewards, string strTitle, RewardsOperaEvent? e)
    {
        Show(rewards, strTitle, Close, Describe, needsPlayer: true);

        void Close()
        {
            Gains.OpenChests(rewards);
            e?.Invoke(rewards);
        }
    }

    public void Open(List<ItemInfo> rewards, string strTitle, RewardsOperaEvent? e) =>
        Show(
            rewards,
            strTitle,
            () => e?.Invoke(null),
            item => GameTool.GetShopItemInfo(TypeOf(item.iItemID), item.iItemID, item.iCount, item.iLevel - 1),
            needsPlayer: true);

    public void Open(List<ShopItemInfo> rewards, string strTitle, RewardsOperaEvent? e) =>
        Show(rewards, strTitle, () => e?.Invoke(null), item => item, needsPlayer: false);

    /// <summary>What is shown once these rewards have been seen.</summary>
    public void SetRewardData(List<ItemInfo> data) => mRewardData = [.. mRewardData ?? [], .. data];

    /// <summary>Adds a cell, which springs up after those before it. What doesn't fit into the first row comes at once: nobody waits for 50.</summary>
    public DraskBagItemScript? AddBagItem(ShopItemInfo info)
    {
        if (!mRewardRoot.Exists() || mRewardItemPrefab?.Create(mRewardRoot.Object).Get<DraskBagItemScript>() is not { } cell)
        {
            return null;
        }

        cell.SetDisPlay(info);
        var tween = cell.Object.Ensure<TweenScale>();
        (tween.From, tween.To, tween.Duration) = (Vector3.Zero, Vector3.One, 0.2f);
        (tween.Delay, tween.Easing) = (Math.Min(mRewardRoot.Object.Children.Count - 1, MostInRow) * SecondsBetweenCells, Easing.Overshoot);
        tween.Restart();
        return cell;
    }

    public void OnClose()
    {
        UIRewardsShowSgl.PopHidden();
        InfoShowSgl.Hidden();
        if (mRewardData is not null)
        {
            UIRewardsShowSgl.GetInstance().Open(mRewardData);
        }

        _closed?.Invoke();
    }

    public void OnConfirm() => OnClose();

    private static enShopItemType TypeOf(int item) => item < KnownNumbers.FirstEquip ? enShopItemType.enShopItemType_Item : enShopItemType.enShopItemType_Equip;

    /// <summary>Null for what no table knows.</summary>
    internal static ShopItemInfo? Describe(AwardUnit award)
    {
        var (type, id) = award.iType switch
        {
            enAwardType.enAwardType_Skin => (enShopItemType.enShopItemType_Skin, award.iId),
            enAwardType.enAwardType_Shell => (enShopItemType.enShopItemType_Shell, award.iId),
            enAwardType.enAwardType_Tank => (enShopItemType.enShopItemType_Tank, award.iId),
            enAwardType.enAwardType_Item => (TypeOf(award.iId), award.iId),
            enAwardType.enAwardType_Element => (enShopItemType.enShopItemType_Element, award.iId),
            enAwardType.enAwardType_Prop => (enShopItemType.enShopItemType_Item, ItemFactory.GetInstance().GetItem(award.iId, award.iType, 0)?.mID ?? 0),
            _ => (enShopItemType.enShopItemType_Item, award.iId),
        };
        if (id != 0)
        {
            var info = GameTool.GetShopItemInfo(type, id, award.iVal, 0);
            info.IsRune = award.iType == enAwardType.enAwardType_Rune;
            return info;
        }

        Log.Warning($"No item shows the award {award.iType} {award.iId}");
        return null;
    }

    /// <summary>Equal things share a cell.</summary>
    private static IEnumerable<ShopItemInfo> Merge(IEnumerable<ShopItemInfo> rewards) =>
        rewards.GroupBy(reward => (reward.mEnShopType, reward.IsRune, reward.mID, reward.iLevel, reward.iQuilty)).Select(equal =>
        {
            var shown = equal.First();
            shown.mOwnCount = equal.Sum(reward => Math.Max(reward.mOwnCount, 1));
            return shown;
        });

    private void Show<T>(List<T> rewards, string strTitle, Action onClose, Func<T, ShopItemInfo?> describe, bool needsPlayer)
    {
        if (rewards.Count == 0)
        {
            Log.Warning("空奖励");
            if (_closed is null)
            {
                UIRewardsShowSgl.PopHidden();
            }

            return;
        }

        var isReward = strTitle.Length == 0;
        mSpriteTitle.IfExists()?.Image = isReward ? "txt_reward" : "txt_purchase";
        mLabelTitle.IfExists()?.Text = LocManager.GetInstance().GetText(isReward ? enLanguage.KEY_GETREWARDS : enLanguage.KEY_SHOP_PURCHASED);
        _closed += onClose;
        if (!needsPlayer || KnowsPlayer)
        {
            foreach (var info in Merge(rewards.Select(describe).OfType<ShopItemInfo>()))
            {
                if (DraskBagItemScript.Knows(info))
                {
                    AddBagItem(info);
                }
                else
                {
                    Log.Warning($"No table has the reward {info.mEnShopType} {info.mID}");
                }
            }
        }

        if (mRewardRoot.Exists())
        {
            // As few rows as there can be, all about equally long.
            var cells = mRewardRoot.Object.Children.Count;
            var rows = (cells + MostInRow - 1) / MostInRow;
            mRewardRoot.Columns = rows > 0 ? (cells + rows - 1) / rows : 0;
            mView.IfExists()?.Width = (mRewardRoot.Columns * (mRewardRoot.Cell.X + mRewardRoot.Gap.X))
                - mRewardRoot.Gap.X + mRewardRoot.Padding.GetValueOrDefault().Size.X;
        }
    }
}
