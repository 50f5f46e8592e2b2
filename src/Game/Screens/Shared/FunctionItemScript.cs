using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;

namespace Pimm.Game.Screens;

/// <summary>A cell that leads to a part of the game.</summary>
public sealed class FunctionItemScript : Component
{
    public Sprite? mSpriteFunctionIcon;
    public Label? mLabelFunctionName;

    private Action<int>? mFunctionItemClickEvent;
    private int mFunctionID;

    /// <param name="e">Told the function's id when the player clicks.</param>
    public void SetDisplay(int iFunctionID, Action<int>? e)
    {
        if (PlayerFactory.GetInstance().GetFunctionOpenItem(iFunctionID) is { } function)
        {
            mLabelFunctionName.IfExists()?.Text = LocManager.GetInstance().GetText(function.mFunctionNameLoc);
            mSpriteFunctionIcon.IfExists()?.Image = function.mFunctionIcon;
            (mFunctionItemClickEvent, mFunctionID) = (e, iFunctionID);
        }
    }

    public void OnFunctionItemClick() => mFunctionItemClickEvent?.Invoke(mFunctionID);
}
