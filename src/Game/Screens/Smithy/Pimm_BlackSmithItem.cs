using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Smithy;

/// <summary>Something that the smith can make.</summary>
public sealed class Pimm_BlackSmithItem : ZqBaseCellScript
{
    public Sprite? mSpriteItemQuilty;
    public UITextureInfo? mTextureItemIcon;

    /// <summary>The player has all that it takes.</summary>
    public SceneObject? mRedObj;
    public SceneObject? mSelectObj;

    internal void SetDisplay(Pimm_BlackSmith.TargetEquip target)
    {
        if (ItemFactory.GetInstance().GetEquipItemByID(target.iEquipID) is { } row)
        {
            mSpriteItemQuilty.IfExists()?.Image = GameTool.GetItemQualityBg((itemQuality)row.mEquipQuilty);
            mTextureItemIcon.IfExists()?.SetDisplay(row.mUIArtID);
        }

        mRedObj.IfExists()?.Active = target.isCanCast;
    }

    internal void Mark(bool isSelected) => mSelectObj.IfExists()?.Active = isSelected;
}
