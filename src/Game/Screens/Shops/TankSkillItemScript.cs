using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>A skill that is a thing: bright as long as the player has some of it, else under a lock.</summary>
public sealed class TankSkillItemScript : ZqBaseCellScript
{
    public Label? mLabelName;
    public UITextureInfo? mTextureBorder;
    public UITextureInfo? mTextureInfo1;
    public SceneObject? mLockObj;

    public void SetDisPlay(SkillItemInfo? info)
    {
        if (info is not null)
        {
            mLabelName.IfExists()?.Text = LocManager.GetInstance().GetText(info.mNameLocID);
            mTextureBorder.IfExists()?.SetDisplay(info.mBorderName);
            mTextureInfo1.IfExists()?.SetDisplay(info.mUIArtName);
            mLockObj.IfExists()?.Active = !info.mIsGet;
        }
    }
}
