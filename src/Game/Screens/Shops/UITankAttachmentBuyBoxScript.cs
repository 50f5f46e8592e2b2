using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shops;

/// <summary>Asks whether a skin, shells or a rune shall be bought, and says what it brings.</summary>
public sealed class UITankAttachmentBuyBoxScript : Component
{
    public Label? mLabelTitle;
    public UITextureInfo? mTextureInfo;
    public Label? mName;
    public Label? mContextDes;
    public Sprite? mSpriteCost;
    public Label? mMoney;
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
        mLabelTitle.IfExists()?.Text = messageBoxData.mTitle;
        mTextureInfo.IfExists()?.SetDisplay(messageBoxData.mTankTexture);
        mName.IfExists()?.Text = messageBoxData.mContent;
        mContextDes.IfExists()?.Text = messageBoxData.mDes;
        mSpriteCost.IfExists()?.Image = ShopFactory.GetInstance().GetStrMonetarySprite(messageBoxData.mEnMonetaryUnitType);
        mMoney.IfExists()?.Text = GameTool.Grouped(messageBoxData.mCost);
    }

    public void OnMidBtnEvent()
    {
        if (mMessageBoxData?.mMessageBoxType is enMessageBoxType.enType_OK or enMessageBoxType.enType_CANCEL)
        {
            onEventCallBack?.Invoke(mMessageBoxData.mMessageBoxType == enMessageBoxType.enType_OK ? enClickType.enType_YES : enClickType.enType_NO);
        }
    }

    public void OnCloseEvent() => UITankAttachmentBuyBoxSgl.PopHidden();
}

[Screen("TankAttachmentBuyBox", enFuncName.enFuncName_BuyTankAttachment)]
public sealed class UITankAttachmentBuyBoxSgl : ScreenSgl<UITankAttachmentBuyBoxSgl, UITankAttachmentBuyBoxScript>
{
    public void Open(MessageBoxData messageBoxData, OnEventCallBack callback) => Show()?.Open(messageBoxData, callback);

    protected override SceneObject FindParent(SceneObject root) => MessageBoxRoot.Find(root);
}
