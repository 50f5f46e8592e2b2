using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>The buttons are the other way round than in the common box: yes is left.</summary>
public sealed class UIMessageAuthInputScript : Component
{
    /// <summary>Left, middle, right.</summary>
    public List<SceneObject> mBtnArray = [];
    public List<Label> mBtnLabelArray = [];
    public List<Sprite> mBtnSpriteArray = [];
    public InputField? mContent;
    public Label? mTitle;
    public SceneObject? mCloseBtnObj;
    public Sprite? mTipIcon;
    public Motion? mAnimator;

    private MessageBoxData _data = new();
    private OnEventCallBack? onEventCallBack;

    public void Open(MessageBoxData data, OnEventCallBack? callback)
    {
        Refresh(data, callback);
        mAnimator.IfExists()?.Play("OpenWindow");
    }

    public void Refresh(MessageBoxData data, OnEventCallBack? callback)
    {
        (_data, onEventCallBack) = (data, callback);
        mCloseBtnObj.IfExists()?.Active = data.mShowClose;
        mTitle.IfExists()?.Text = data.mTitle;
        mContent.IfExists()?.Value = data.mContent;
        mContent.IfExists()?.Focus();
        mTipIcon.IfExists()?.Image = data.mTipIcon;
        switch (data.mMessageBoxType)
        {
            case enMessageBoxType.enType_YES_NO or enMessageBoxType.enType_OK_CANCEL:
                ShowButton(0, data.mLeftBtnDes, "anniu_1");
                ShowButton(1, null, null);
                ShowButton(2, data.mRightBtnDes, "anniu_2");
                break;
            case enMessageBoxType.enType_OK or enMessageBoxType.enType_CANCEL:
                ShowButton(0, null, null);
                ShowButton(1, data.mMidBtnDes, data.mMessageBoxType == enMessageBoxType.enType_OK ? "anniu_2" : "anniu_1");
                ShowButton(2, null, null);
                break;
        }
    }

    public void OnLeftBtnEvent() => onEventCallBack?.Invoke(enClickType.enType_YES);

    public void OnRightBtnEvent() => onEventCallBack?.Invoke(enClickType.enType_NO);

    public void OnMidBtnEvent()
    {
        if (_data.mMessageBoxType is enMessageBoxType.enType_OK or enMessageBoxType.enType_CANCEL)
        {
            onEventCallBack?.Invoke(_data.mMessageBoxType == enMessageBoxType.enType_OK ? enClickType.enType_YES : enClickType.enType_NO);
        }
    }

    public void OnCloseEvent() => UIMessageAuthInput.PopHidden();

    /// <param name="sprite">Null hides the button.</param>
    private void ShowButton(int slot, string? text, string? sprite)
    {
        mBtnArray.ElementAtOrDefault(slot).IfExists()?.Active = sprite is not null;
        mBtnLabelArray.ElementAtOrDefault(slot).IfExists()?.Text = text;
        mBtnSpriteArray.ElementAtOrDefault(slot).IfExists()?.Image = sprite;
    }
}
