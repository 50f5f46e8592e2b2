using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Creatures;

/// <summary>Shows a piece of equipment, and what else a hero could wear in its place.</summary>
[Screen("EquipDetail", enFuncName.enFuncName_Pimm_EquipDetail)]
public sealed class Pimm_EquipDetailSgl : ScreenSgl<Pimm_EquipDetailSgl, Pimm_EquipDetail>
{
    /// <param name="equipInfo">Null for an empty place.</param>
    /// <param name="iRoleUUID">The hero who wears it; 0 for a piece of the bag or a shop.</param>
    /// <param name="iPos">The place, from 0.</param>
    /// <param name="e">Hears that the player buys it.</param>
    public void Open(
        EquipInfo? equipInfo,
        int iRoleUUID,
        int iPos,
        EquipOperation operation = EquipOperation.EquipOperation_None,
        OnEventCallBack? e = null) => Show()?.Open(equipInfo, iRoleUUID, iPos, operation, e);

    /// <summary>Shows a piece that a shop sells, and buys it if the player wants it.</summary>
    /// <inheritdoc cref="Purchases.Buy"/>
    internal void Offer(Rows.EquipItem piece, int shop, PurchaseEnd? onEnd)
    {
        var info = new EquipInfo
        {
            mEquipID = piece.mID, mQuilty = piece.mEquipQuilty, mFightValue = GameTool.CalculateFightValue(ItemFactory.GetEquipPropertyDic(piece.mID, 0)),
        };
        Open(info, 0, piece.mEquipPart - 1, EquipOperation.EquipOperation_Buy, _ =>
        {
            PopHidden();
            Purchases.Buy(shop, onEnd);
        });
        Show()?.mPrice.IfExists()?.SetDisplay(Purchases.PriceOf(shop));
    }
}
