using Pimm.Engine.Ui;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Smithy;

/// <summary>Something that can go into the forge, and how many of it do.</summary>
public sealed class Pimm_EquipForgeItem : ZqBaseCellScript
{
    public DraskBagItemScript? mBagItem;

    /// <summary>Shown as soon as one is chosen, with the button that gives one back.</summary>
    public SceneObject? mSelectObj;
    public Label? mLabelNum;

    private bool _isLess;

    public void SetDisPlay(ShopItemInfo material, int chosen)
    {
        mBagItem.IfExists()?.SetDisPlay(material);
        mBagItem.IfExists()?.mLabelName.IfExists()?.Object.Active = false;
        mSelectObj.IfExists()?.Active = chosen > 0;
        mLabelNum.IfExists()?.Text = material.mOwnCount > 1 ? $"{GameTool.Grouped(chosen)}/{GameTool.Grouped(material.mOwnCount)}" : "";
    }

    public void OnReduceClick()
    {
        _isLess = true;
        OnCellOnClick();
    }

    /// <summary>Whether the click that is being told of asks for one more.</summary>
    public bool TakeOperation()
    {
        var isMore = !_isLess;
        _isLess = false;
        return isMore;
    }
}
