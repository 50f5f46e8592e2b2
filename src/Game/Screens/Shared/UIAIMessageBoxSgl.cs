using Pimm.Game.Ui;
namespace Pimm.Game.Screens.Shared;

/// <summary>The message box in another dress, for what the game says by itself.</summary>
[Screen("AIMessageBox")]
public sealed class UIAIMessageBoxSgl : OpenerSgl<UIAIMessageBoxSgl, UIMessageBoxScript>
{
    public void Open(MessageBoxData data, OnEventCallBack? callback = null)
    {
        if (mPrefaObj.Exists())
        {
            Show()?.Refresh(data, callback);
        }
        else if (Show() is { } box)
        {
            box.Close = Hidden;
            box.Open(data, callback);
        }
    }

    protected override SceneObject FindParent(SceneObject root) => MessageBoxRoot.Find(root);
}
