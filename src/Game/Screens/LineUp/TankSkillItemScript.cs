using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.LineUp;

/// <summary>A cell for a skill of a hero, which the player has or has still to open.</summary>
public sealed class TankSkillItemScript : ZqBaseCellScript
{
    public UITextureInfo? mTextureBorder;
    public UITextureInfo? mUnLockTextureBorder;
    public UITextureInfo? mTextureInfo1;
    public UITextureInfo? mTextureInfo2;
    public Label? mLabelName;
    public Label? mLabelLevelNum;
    public Label? mConsumeLabel;
    public SceneObject? mUnLockObj;
    public SceneObject? mLockObj;
    public SceneObject? mConsumeObj;

    private SkillItemInfo? mSkillItemInfo;

    public int iSkillID { get; private set; }

    public void SetDisPlay(SkillItemInfo? info)
    {
        if (info is null)
        {
            return;
        }

        (mSkillItemInfo, iSkillID) = (info, info.mSkillID);
        mUnLockObj.IfExists()?.Active = info.mIsGet;
        mLockObj.IfExists()?.Active = !info.mIsGet;
        (info.mIsGet ? mTextureInfo1 : mTextureInfo2).IfExists()?.SetDisplay(info.mUIArtName);
        mTextureBorder.IfExists()?.SetDisplay(info.mBorderName);
        mUnLockTextureBorder.IfExists()?.SetDisplay(info.mBorderName);
        if (info.mIsGet)
        {
            var texts = LocManager.GetInstance();
            mLabelName.IfExists()?.Text = texts.GetText(info.mNameLocID);
            mLabelLevelNum.IfExists()?.Text = texts.Format(enLanguage.KEY_HERO_LEVEL_DES, info.mSkillLevel);
            mConsumeLabel.IfExists()?.Text = info.mConsume.ToString(CultureInfo.InvariantCulture);
        }
    }

    public void Refresh() => SetDisPlay(mSkillItemInfo);

    public void ShowmConsumeObj(bool isShow)
    {
        if (mConsumeLabel.Exists() && mConsumeObj.Exists())
        {
            mConsumeLabel.Text = (mSkillItemInfo?.mConsume ?? 0).ToString(CultureInfo.InvariantCulture);
            mConsumeObj.Active = isShow;
        }
    }
}
