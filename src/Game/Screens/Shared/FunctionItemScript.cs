using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens.Shared;

/// <summary>A cell that leads to a part of the game.</summary>
public sealed class FunctionItemScript : Component
{
    public Sprite? mSpriteFunctionIcon;
    public Label? mLabelFunctionName;

    /// <summary>Shown where the way is still closed.</summary>
    public SceneObject? mLockObj;

    private Action<int>? mFunctionItemClickEvent;
    private int mFunctionID;

    /// <param name="e">Told the function's id when the player clicks. Without it the cell leads nowhere.</param>
    public void SetDisplay(int iFunctionID, Action<int>? e)
    {
        if (PlayerFactory.GetInstance().GetFunctionOpenItem(iFunctionID) is { } function)
        {
            mLabelFunctionName.IfExists()?.Text = LocManager.GetInstance().GetText(function.mFunctionNameLoc);
            mSpriteFunctionIcon.IfExists()?.Image = function.mFunctionIcon;
            mLockObj.IfExists()?.Active = e is not null && !CoinInfoPanel.IsWayOpen(iFunctionID);
            (mFunctionItemClickEvent, mFunctionID) = (e, iFunctionID);
        }
    }

    public void OnFunctionItemClick() => mFunctionItemClickEvent?.Invoke(mFunctionID);
}
