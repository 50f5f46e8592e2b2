using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

public sealed class PimmShowMessageScript : Component
{
    public Label? mLabelTitle;
    public Label? mContext;
    public SceneObject? mPimmRoot;

    private OnEventCallBack? mCallBack;

    public void Open(string strTitle, string strContext, int iBlockID, OnEventCallBack? callback)
    {
        mCallBack = callback;
        mLabelTitle.IfExists()?.Text = strTitle;
        mContext.IfExists()?.Text = strContext;
        if (mPimmRoot.Exists())
        {
            ElementDisplay.Show(iBlockID, mPimmRoot);
        }
    }

    public void OnRightClick() => mCallBack?.Invoke(enClickType.enType_YES);

    public void OnLeftClick() => mCallBack?.Invoke(enClickType.enType_NO);

    public void OnCloseClick() => PimmShowMessageSgl.Hidden();
}
