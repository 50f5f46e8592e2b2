using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Shared;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Island;

/// <content>What was taken out of a block flies to where the player has it.</content>
public sealed partial class DraskEditMapScript
{
    private const int Pieces = 10;

    private static void HandleResourceCollect(int iEventID, object? args)
    {
        if (args is not EventArgs_ResourceCollectInfo { award: { } award, pos: var point } || MainTapScript.GetInstanceWithoutCreate() is not { } hall)
        {
            return;
        }

        var (kind, target, art) = award switch
        {
            { iType: enAwardType.enAwardType_Prop, iId: (int)enPropId.enPropId_Gold } =>
                (enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Gold, hall.GetGoldObj(), null),
            { iType: enAwardType.enAwardType_Prop, iId: (int)enPropId.enPropId_Diamond } =>
                (enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Diamond, hall.GetDiamondObj(), null),
            { iType: enAwardType.enAwardType_Prop, iId: (int)enPropId.enPropId_CostIron } =>
                (enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Wood, hall.GetWoodObj(), null),
            { iType: enAwardType.enAwardType_Item } => (enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Item, BagOf(hall), ArtOf(award.iId)),
            _ => (default, (SceneObject?)null, null),
        };
        if (award.iType is not (enAwardType.enAwardType_Prop or enAwardType.enAwardType_Item))
        {
            Log.Error($"未知类型 {award.iType}");
        }
        else if (award.iType == enAwardType.enAwardType_Prop && target is null)
        {
            Log.Error($"未知类型--- {(enPropId)award.iId}");
        }
        else if (target.Exists() && (award.iType == enAwardType.enAwardType_Prop || art is not null))
        {
            UICommonGoldAnimationSgl.GetInstance().Open(kind, Pieces, Interface.ToWorld(new Vector2(point.X, point.Y)), target.Position, artName: art);
        }
    }

    /// <summary>The bag, or the arrow that the player has folded it behind.</summary>
    private static SceneObject? BagOf(MainTapScript hall) =>
        hall.mBtnFirstRoot.IfExists()?.mArrowIcon.IfExists() is { } arrow && arrow.LocalScale != Vector3.One ? arrow : hall.GetBagObj();

    private static string? ArtOf(int item) =>
        ItemFactory.GetInstance().GetItem(item)?.mSmallArtID ?? ItemFactory.GetInstance().GetEquipItemByID(item)?.mUIArtID;
}
