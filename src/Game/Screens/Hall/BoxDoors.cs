using Pimm.Core.Events;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Screens.Shops;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Hall;

/// <summary>Asks before a box of the island is opened for diamonds, or a temple grows. Boxes that don't stay show their time.</summary>
public sealed class BoxDoors : Component
{
    private const int Title = 94101, Question = 428, Yes = 724;

    protected override void Created()
    {
        TileMapEditorManager.GetInstance().UpgradeSignTapped.Add(OpenTemple, this);
        this.Listen(GlobalEventDef.EVENT_USE_BLOCK_COST_DIAMOND, HandleUseBlockCostDiamond);
    }

    private static void OpenTemple(UpgradeBuild sign) => PimmUpgradeBuildSgl.GetInstance().Open(TileMapEdit.GetBlockId(sign.mBlock), sign.mBlock);

    private static void HandleUseBlockCostDiamond(int iEventID, object? args)
    {
        if (args is EventArgs_UseBlockCostDiamond tapped)
        {
            if (tapped.leftTime >= 0)
            {
                var price = PriceOf(tapped.blockId);
                BoxShopPanelSgl.GetInstance().Open(tapped.blockId, (int)tapped.leftTime, () => Pay(tapped.blockId, price, tapped.box));
            }
            else
            {
                Ask(tapped.blockId, tapped.box);
            }
        }
    }

    private static int PriceOf(int element) => ElementFactory.GetInstance().GetBoxCost(TileMap.KindOf(element));

    private static void Ask(int element, SceneObject? box)
    {
        var texts = LocManager.GetInstance();
        var price = PriceOf(element);
        UIMessageBoxSgl.PayWithDiamonds(
            new MessageBoxData
            {
                mTitle = texts.GetText(Title),
                mContent = texts.Format(Question, price),
                mRightBtnDes = texts.GetText(Yes),
                mCost = price,
            },
            () => Pay(element, price, box));
    }

    private static void Pay(int element, int price, SceneObject? box) =>
        Own.Shop?.SendElementChangeItemRequest(
            price,
            enExchangeCommand.enExchange_DiamondConsume,
            element,
            purchase =>
            {
                if (purchase is not null)
                {
                    TileMapEditorManager.GetInstance().OnCostDiamondSuccessSelectedBlock(element, box);
                }
            });
}
