using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

public sealed class FunctionLockPanelScript : Component
{
    public UITextureInfo? mTextureInfo;
    public Label? mLabelDes;
    public Label? mLabelTitle;

    /// <param name="iLevel">From which on it is open.</param>
    public void Open(int iFunctionID, int iLevel)
    {
        if (PlayerFactory.GetInstance().GetFunctionOpenItem(iFunctionID) is { } function)
        {
            mLabelDes.IfExists()?.Text = LocManager.GetInstance().Format(function.mNotice, iLevel);
            mTextureInfo.IfExists()?.SetDisplay(function.mFunctionTexture);
            mLabelTitle.IfExists()?.Text = LocManager.GetInstance().GetText(function.mFunctionNameLoc);
        }
    }

    public void OnCloseClick() => FunctionLockPanelSgel.PopHidden();
}
