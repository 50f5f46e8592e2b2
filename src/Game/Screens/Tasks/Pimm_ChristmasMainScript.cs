using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Tasks;

/// <summary>A gift for everybody who is here during the feast.</summary>
public sealed class Pimm_ChristmasMainScript : Component
{
    public Label? mLabelTitle;
    public Label? mLabelNum;
    public SceneObject? mTextureInfo;

    private static int mShopId => PlayerFactory.GetInstance().GetGlobalInt(enGlobal.KEY_CHIRSMAS_ITME1);

    /// <summary>The feast is on, and the player hasn't taken the gift.</summary>
    public static bool IsWaiting(PlayInfoData player) => player.mBlackSmith?.iChristmasLeftTime > 0 && !player.HasBought(mShopId);

    public void Open()
    {
        if (ShopFactory.GetInstance().GetShopItem(mShopId) is { } row)
        {
            mLabelTitle.IfExists()?.Text = ElementFactory.NameOf(ElementFactory.GetInstance().ElementItem(row.mItemID));
            mLabelNum.IfExists()?.Text = $"x{row.mCount}";
            if (mTextureInfo.Exists())
            {
                ElementDisplay.ShowModel(row.mItemID, mTextureInfo);
            }
        }
    }

    public void OnGetReward()
    {
        Own.Shop?.SendBuyShopItemRequest(mShopId, onEnd: static purchase => Gains.Bring(purchase?.awardUnit ?? []));
        OnBack();
    }

    public void OnBack() => Pimm_ChristmasMainSgl.PopHidden();
}

[Screen("PimmChristmasMain", enFuncName.enFuncName_Pimm_ChristmasMain)]
public sealed class Pimm_ChristmasMainSgl : ScreenSgl<Pimm_ChristmasMainSgl, Pimm_ChristmasMainScript>
{
    private static readonly Static<bool> WasOffered = new(() => false);

    public void Open() => Show()?.Open();

    /// <summary>Comes by itself once to who hasn't taken it yet, but never in the player's way.</summary>
    public static void Offer()
    {
        if (Own.Info is { } profile && Pimm_ChristmasMainScript.IsWaiting(profile)
            && GuideManager.GetInstance().IsIdle && UIRootCacheManager.GetInstance().Peek() is null && !UIMessageBoxSgl.IsOpen && !WasOffered.Value)
        {
            WasOffered.Value = true;
            GetInstance().Open();
        }
    }
}
