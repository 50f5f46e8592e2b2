using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Island;

/// <summary>A step on the way to something: an element of the island, or a part of the game.</summary>
public sealed class ElementForConditionsItemScript : Component
{
    public Label? mLabelItemName;
    public Sprite? mSpriteFunction;

    /// <summary>Where an element stands.</summary>
    public SceneObject? mModel;

    public void SetDisplay(bool isFunction, int iID)
    {
        var texts = LocManager.GetInstance();
        mSpriteFunction.IfExists()?.Object.Active = isFunction;
        mModel.IfExists()?.Active = !isFunction;
        if (isFunction)
        {
            var function = PlayerFactory.GetInstance().GetFunctionOpenItem(iID);
            mSpriteFunction.IfExists()?.Image = function?.mFunctionIcon;
            mLabelItemName.IfExists()?.Text = texts.GetText(function?.mFunctionNameLoc ?? 0);
            return;
        }

        if (mModel.Exists())
        {
            ElementDisplay.ShowModel(iID, mModel);
        }

        var element = ElementFactory.GetInstance().ElementItem(iID);
        mLabelItemName.IfExists()?.Text = element is null ? "" : texts.Format(element.mElementColor, ElementFactory.NameOf(element));
    }
}
