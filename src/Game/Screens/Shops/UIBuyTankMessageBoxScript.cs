using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>Asks whether a hero shall be bought.</summary>
public sealed class UIBuyTankMessageBoxScript : Component
{
    /// <summary>Left, middle and right.</summary>
    public SceneObject[] mBtnArray = [];
    public Label[] mBtnLabelArray = [];
    public Label? mTitle;
    public Label? mName;
    public UITextureInfo? mTextureInfo;
    public Label? mCostNum;
    public Sprite? mSpriteCost;
    public SceneObject? mCloseBtnObj;
    public Motion? mAnimator;

    private MessageBoxData? mMessageBoxData;
    private OnEventCallBack? onEventCallBack;

    public void Open(MessageBoxData messageBoxData, OnEventCallBack callback)
    {
        Refresh(messageBoxData, callback);
        mAnimator.IfExists()?.Play("OpenWindow");
    }

    public void Refresh(MessageBoxData messageBoxData, OnEventCallBack callback)
    {
        (mMessageBoxData, onEventCallBack) = (messageBoxData, callback);
        mCloseBtnObj.IfExists()?.Active = messageBoxData.mShowClose;
        mTitle.IfExists()?.Text = messageBoxData.mTitle;
        mName.IfExists()?.Text = messageBoxData.mContent;
        mTextureInfo.IfExists()?.SetDisplay(messageBoxData.mTankTexture);
        mCostNum.IfExists()?.Text = GameTool.Grouped(messageBoxData.mCost);
        mSpriteCost.IfExists()?.Image = ShopFactory.GetInstance().GetStrMonetarySprite(messageBoxData.mEnMonetaryUnitType);
        var hasChoice = messageBoxData.mMessageBoxType is enMessageBoxType.enType_YES_NO or enMessageBoxType.enType_OK_CANCEL;
        string?[] texts = [messageBoxData.mLeftBtnDes, messageBoxData.mMidBtnDes, messageBoxData.mRightBtnDes];
        for (var place = 0; place < mBtnArray.Length; place++)
        {
            mBtnArray[place].Active = hasChoice == (place != 1);
            mBtnLabelArray[place].Text = texts[place];
        }
    }

    public void OnLeftBtnEvent() => onEventCallBack?.Invoke(enClickType.enType_NO);

    public void OnMidBtnEvent() =>
        onEventCallBack?.Invoke(mMessageBoxData?.mMessageBoxType == enMessageBoxType.enType_OK ? enClickType.enType_YES : enClickType.enType_NO);

    public void OnRightBtnEvent() => onEventCallBack?.Invoke(enClickType.enType_YES);

    public void OnCloseEvent() => UIBuyTankMessageBoxSgl.PopHidden();
}

[Screen("TankBuyMessageBox", enFuncName.enFuncName_BuyTankMessage)]
public sealed class UIBuyTankMessageBoxSgl : ScreenSgl<UIBuyTankMessageBoxSgl, UIBuyTankMessageBoxScript>
{
    public void Open(MessageBoxData messageBoxData, OnEventCallBack callback) => Show()?.Open(messageBoxData, callback);
}
