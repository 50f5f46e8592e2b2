using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>The box of <see cref="UIMessageBoxSgl"/> for questions in the heat of a battle: it has gone as soon as it is answered.</summary>
[Screen("AIMessageBox")]
public sealed class UIAIMessageBoxSgl : OpenerSgl<UIAIMessageBoxSgl, UIMessageBoxScript>
{
    /// <param name="callback">Closes the box itself.</param>
    public void Open(MessageBoxData data, OnEventCallBack? callback)
    {
        if (Show() is { } box)
        {
            box.Close = Hidden;
            box.Open(data, callback);
        }
    }

    protected override SceneObject FindParent(SceneObject root) => MessageBoxRoot.Find(root);
}
