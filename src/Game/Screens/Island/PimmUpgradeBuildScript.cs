using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Island;

/// <summary>A temple, what it grows into, and what that brings: for diamonds.</summary>
public sealed class PimmUpgradeBuildScript : Component
{
    public SceneObject? mRoot1;
    public SceneObject? mRoot2;
    public Label? mName;
    public Label? mName2;
    public Label? mCost;

    /// <summary>What it will bring, each with its number.</summary>
    public SceneObject? mReward;
    public Template? mRewardPrefab;

    private SceneObject? _temple;
    private int mBlockID;
    private int cost;

    public void SetDisplay(int blockID, SceneObject? temple = null)
    {
        _temple = temple;
        var elements = ElementFactory.GetInstance();
        (mBlockID, cost) = (blockID, elements.GetBoxCost(blockID));
        var after = elements.GetElementAfterClick(blockID);
        Show(blockID, mRoot1, mName);
        Show(after, mRoot2, mName2);
        mCost.IfExists()?.Text = cost.ToString(CultureInfo.InvariantCulture);
        mReward.IfExists()?.DestroyChildren();

        // Each entry names what can come at once. Of those that take turns, the best one counts.
        var products = Cells.Groups(elements.ElementItem(after)?.mElementClickGet ?? "")
            .SelectMany(static group => Cells.Ints(group.Split('#')[0].Replace(',', '#')).CountBy(static product => product))
            .GroupBy(static product => product.Key, static product => product.Value);
        foreach (var counts in products)
        {
            mRewardPrefab?.Create(mReward).Get<DraskBagItemScript>()?.SetDisPlay(
                new ShopItemInfo { mID = counts.Key, mOwnCount = counts.Max(), mEnShopType = enShopItemType.enShopItemType_Element });
        }
    }

    public void OnUpgrade()
    {
        var diamonds = ItemFactory.GetInstance().GetItem((int)enPropId.enPropId_Diamond, enAwardType.enAwardType_Prop, 0);
        OnClose();
        if (!CoinInfoPanelSgl.isEnoughItem(diamonds, cost, isShowCoinInfo: true))
        {
            return;
        }

        var (element, temple) = (mBlockID, _temple);
        Own.Shop?.SendElementChangeItemRequest(
            cost,
            enExchangeCommand.enExchange_DiamondConsume,
            element,
            purchase =>
            {
                if (purchase is not null)
                {
                    TileMapEditorManager.GetInstance().OnCostDiamondSuccessSelectedBlock(element, temple);
                }
            });
    }

    public void OnClose() => PimmUpgradeBuildSgl.PopHidden();

    private static void Show(int element, SceneObject? root, Label? name)
    {
        if (root.Exists())
        {
            ElementDisplay.ShowModel(element, root);
        }

        name.IfExists()?.Text = ElementFactory.NameOf(ElementFactory.GetInstance().ElementItem(element));
    }
}

[Screen("UpgradeBuild", enFuncName.enFuncName_Pimm_UpgradeBuildPanel)]
public sealed class PimmUpgradeBuildSgl : ScreenSgl<PimmUpgradeBuildSgl, PimmUpgradeBuildScript>
{
    /// <param name="iItemID">The kind of temple.</param>
    /// <param name="temple">The one that is to grow: there may be others like it.</param>
    public void Open(int iItemID, SceneObject? temple = null) => Show()?.SetDisplay(iItemID, temple);
}
