using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Heroes;

/// <summary>The heroes of one level of the island, and their reward.</summary>
public sealed class DraskTotalCardItemScript : ZqBaseCellScript
{
    private const int IslandLevel = 164, NotYet = 163;
    private const int Coins = 10;

    public Label? mLabelTitel;
    public UITextureInfo? mTextureBase;

    /// <summary>What the heroes stand in.</summary>
    public SceneObject? TopGrid;

    /// <summary>The cell of a hero.</summary>
    public Template? ItemObj;

    /// <summary>What the reward stands in, and its cell.</summary>
    public SceneObject? mSingleObj;
    public Template? mRewardPrefab;

    /// <summary>In place of a reward: the sign of an achievement that is its own.</summary>
    public UITextureInfo? mTextureIcon;

    /// <summary>Locks the reward while heroes are missing.</summary>
    public SceneObject? mSuoObj;

    public SceneObject? mCompleteObj;
    public SceneObject? mGetBtn;
    public SceneObject? mChestEffectObj;

    private bool bFinished;
    private bool _isAsked;
    private Rows.Award _reward;

    /// <summary>There is nothing to be taken but the honour.</summary>
    private bool IsHonour => _reward.Type == 0;

    /// <summary>A chest, whose number is its row of the shop.</summary>
    private bool IsChest => _reward is { Type: (int)enAwardType.enAwardType_Prop, Id: (int)enPropId.enPropId_Chest };

    [NotAValue]
    public Action<int>? Claimed { get; set; }

    public int Achievement { get; private set; }

    public void SetDisPlay(HeroCollection collection, bool isTaken)
    {
        Achievement = collection.Reward.mAchievementID;
        mLabelTitel.IfExists()?.Text = LocManager.GetInstance().Format(IslandLevel, collection.Level.mBuildingLevel);
        mTextureBase.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetBlockItem(collection.Level.mBuildingId)?.mBlockIcon);
        var owned = Own.Heroes?.GetOwnedHeroes().Select(hero => hero.mTankID).ToHashSet() ?? [];
        bFinished = collection.Heroes.All(owned.Contains);
        ShowHeroes(collection, owned);
        ShowReward(collection);
        _isAsked = false;
        Mark(isTaken || (IsHonour && bFinished));
    }

    public void OnReceiveAchievementClick()
    {
        if (!bFinished)
        {
            Feedback.Warn(NotYet);
        }
        else if (!_isAsked)
        {
            _isAsked = true;
            Claimed?.Invoke(Achievement);
        }
    }

    /// <summary>The reward was refused: the player may ask again.</summary>
    public void Release() => _isAsked = false;

    /// <summary>The reward flies to its counter.</summary>
    public void PlayAnimation(SceneObject? counter)
    {
        Mark(isTaken: true);
        if (IsChest)
        {
            Own.Shop?.SendBuyShopItemRequest(_reward.Count);
        }
        else if (counter is not null && mSingleObj.Exists() && _reward.Type == (int)enAwardType.enAwardType_Prop
            && Gains.FlightOf((enPropId)_reward.Id) is { } flight)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(flight.Sound);
            UICommonGoldAnimationSgl.GetInstance().Open(flight.Kind, Coins, mSingleObj, counter);
        }
    }

    private void Mark(bool isTaken)
    {
        mCompleteObj.IfExists()?.Active = isTaken;
        mGetBtn.IfExists()?.Active = !isTaken;
        mGetBtn.IfExists()?.Get<Widget>()?.Grey = !bFinished;
        mChestEffectObj.IfExists()?.Active = bFinished && !isTaken;
        mSuoObj.IfExists()?.Active = !bFinished && !isTaken;
        mSingleObj.IfExists()?.Get<Widget>()?.Grey = !bFinished && !isTaken;
    }

    private void ShowHeroes(HeroCollection collection, HashSet<int> owned)
    {
        if (!TopGrid.Exists())
        {
            return;
        }

        TopGrid.DestroyChildren();
        foreach (var hero in collection.Heroes)
        {
            if (TankFactory.GetInstance().GetTankItem(hero) is { } row && ItemObj?.Create(TopGrid).Get<PrepareHeroItemScript>() is { } cell)
            {
                cell.SetDisPlay(HeroAtlasScript.SetHeroData(row), -1, isResonate: false);
                cell.mLevelObj.IfExists()?.Active = false;
                cell.onCellSelect = (_, _, _) => DraskRoleDetailSgl.ShowAtLarge(hero);
                if (!owned.Contains(hero))
                {
                    cell.SetNoGotTankData();
                }
            }
        }
    }

    private void ShowReward(HeroCollection collection)
    {
        _reward = Cells.Triples(collection.Reward.mReward).FirstOrDefault();
        mTextureIcon.IfExists()?.Object.Active = IsHonour;
        if (IsHonour)
        {
            mTextureIcon.IfExists()?.SetDisplay(collection.Reward.mAchievementIcon);
        }

        if (mSingleObj.Exists())
        {
            mSingleObj.DestroyChildren();
            if (Goods() is { } goods)
            {
                mRewardPrefab?.Create(mSingleObj).Get<DraskBagItemScript>()?.SetDisPlay(goods);
            }
        }
    }

    private ShopItemInfo? Goods()
    {
        if (IsHonour)
        {
            return null;
        }

        if (_reward.Type == (int)enAwardType.enAwardType_Tank)
        {
            return new() { mID = _reward.Id, mOwnCount = _reward.Count, mEnShopType = enShopItemType.enShopItemType_Tank };
        }

        return IsChest
            ? ShopFactory.GetInstance().GetShopItem(_reward.Count) is { } chest ? ShopItemInfo.OfBag(chest.mItemID, 1) : null
            : ItemFactory.GetInstance().GetItem(_reward.Id, (enAwardType)_reward.Type, 0) is { } item ? ShopItemInfo.OfBag(item.mID, _reward.Count) : null;
    }
}
