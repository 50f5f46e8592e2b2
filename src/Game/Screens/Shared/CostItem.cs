using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>One cell of a price, red when the player has less than that.</summary>
public sealed class CostItem : GameItemScript
{
    private const int Buy = 602, BuyTheRest = 1476, DiamondsFillIn = 1477;

    [NotAValue]
    public bool mIsEnough { get; private set; } = true;

    [NotAValue]
    public enPropId mPropId { get; private set; } = enPropId.enPropId_Gold;

    /// <summary>How much is missing.</summary>
    [NotAValue]
    public int iLackValue { get; private set; }

    public override void SetDisplay(object? data, bool bigIcon = false)
    {
        base.SetDisplay(data, bigIcon);
        if (data is not AwardUnit cost || Own.Info is null)
        {
            return;
        }

        var has = 0;
        if (cost.iType == enAwardType.enAwardType_Prop)
        {
            mPropId = (enPropId)cost.iId;
            has = HoldingOf(mPropId);
        }
        else
        {
            Log.Error($"未知类型 {cost.iType}");
        }

        mIsEnough = has >= cost.iVal;
        iLackValue = mIsEnough ? 0 : cost.iVal - has;
        mCount.IfExists()?.Color = mIsEnough ? Color.White : GameTool.Missing;
    }

    /// <summary>
    /// Whether the player can pay all of it. If not, says where to get gold or diamonds; wood and energy can be bought on
    /// the spot, and the callback hears whether the player wants that.
    /// </summary>
    public static bool ExecuteCostDetection(IReadOnlyList<CostItem> items, OnEventCallBack? callback)
    {
        var missing = new List<string>();
        var diamonds = 0;
        foreach (var item in items)
        {
            if (item.mIsEnough)
            {
                continue;
            }

            if (item.mPropId is enPropId.enPropId_Gold or enPropId.enPropId_Diamond)
            {
                UIMessageBoxSgl.GetInstance().Open(
                    item.mPropId == enPropId.enPropId_Gold ? enMessageGetMoreType.enType_Gold : enMessageGetMoreType.enType_Diamond);
                break;
            }

            if (item.mPropId is enPropId.enPropId_CostIron or enPropId.enPropId_CostSource)
            {
                missing.Add($"{(int)enAwardType.enAwardType_Prop}#{(int)item.mPropId}#{item.iLackValue}");
                diamonds += BuildingLvUpFactory.GetInstance().GetNeedDiamondByType(
                    item.iLackValue,
                    item.mPropId == enPropId.enPropId_CostIron ? eChangeDiamondType.eTYPY_Icon : eChangeDiamondType.eTYPY_Source);
            }
        }

        if (missing.Count > 0)
        {
            var texts = LocManager.GetInstance();
            UIMessageBoxSgl.GetInstance().Open(
                new MessageBoxData
                {
                    mMessageBoxType = enMessageBoxType.enType_COST_CANCEL,
                    mMessageBoxShowType = enMessageBoxShowType.enType_Cost,
                    strCostXml = string.Join('#', missing),
                    mTitle = texts.GetText(BuyTheRest),
                    mContent = texts.GetText(DiamondsFillIn),
                    mLeftBtnDes = texts.GetText(enLanguage.KEY_FEEDBACK_CANCEL),
                    mRightBtnDes = texts.GetText(Buy),
                    mCost = diamonds,
                },
                callback);
        }

        return items.All(item => item.mIsEnough);
    }

    private static int HoldingOf(enPropId currency) => currency switch
    {
        enPropId.enPropId_CostSource => GameManager.GetInstance().GetActor()?.GetSource() ?? 0,
        enPropId.enPropId_Gold or enPropId.enPropId_Diamond or enPropId.enPropId_CostIron => Holdings.Of(Currencies.Item(currency) ?? 0),
        _ => 0,
    };
}
