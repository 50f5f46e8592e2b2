using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>Offers diamonds in place of the wood and energy that a building lacks.</summary>
internal static class MaterialOffer
{
    private const int Title = 1476, Question = 1477, Buy = 602, OtherWays = 99220;

    /// <param name="send">The player wants to, and has the diamonds.</param>
    /// <param name="showWays">Shows how to get more without diamonds.</param>
    public static void Open(int wood, int energy, Action send, Action? showWays = null)
    {
        var texts = LocManager.GetInstance();
        var (costs, diamonds) = (new List<string>(), 0);
        Add(wood, enPropId.enPropId_CostIron, eChangeDiamondType.eTYPY_Icon);
        Add(energy, enPropId.enPropId_CostSource, eChangeDiamondType.eTYPY_Source);
        UIMessageBoxSgl.PayWithDiamonds(
            new MessageBoxData
            {
                mMessageBoxShowType = enMessageBoxShowType.enType_Cost,
                strCostXml = string.Join('#', costs),
                mTitle = texts.GetText(Title),
                mContent = texts.GetText(Question),
                mLeftBtnDes = showWays is null ? texts.GetText(enLanguage.KEY_FEEDBACK_CANCEL) : texts.GetText(OtherWays),
                mRightBtnDes = texts.GetText(Buy),
                mCost = diamonds,
            },
            send,
            showWays);

        void Add(int missing, enPropId what, eChangeDiamondType rate)
        {
            if (missing > 0)
            {
                costs.Add($"{(int)enAwardType.enAwardType_Prop}#{(int)what}#{missing}");
                diamonds += BuildingLvUpFactory.GetInstance().GetNeedDiamondByType(missing, rate);
            }
        }
    }
}
