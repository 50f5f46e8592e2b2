using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Lessons;

/// <summary>Points at one place until the player touches it there, or goes back.</summary>
public sealed class GuidPanelScript : Component
{
    public SceneObject? mGuidObj;

    private Action? onGuidCallBack;

    /// <param name="position">Pixels of the window.</param>
    /// <param name="onEventCallBack">Called at the touch, as are those of earlier calls.</param>
    public void SetDisplay(Vector2 position, Action? onEventCallBack)
    {
        onGuidCallBack += onEventCallBack;
        mGuidObj.IfExists()?.Position = Interface.ToWorld(position);
    }

    public void Close() => GuidPanelSgl.PopHidden();

    public void OnFinger()
    {
        GuidPanelSgl.PopHidden();
        onGuidCallBack?.Invoke();
    }
}

[Screen("GuidPanel", enFuncName.enFuncName_GuidPanel)]
public sealed class GuidPanelSgl : ScreenSgl<GuidPanelSgl, GuidPanelScript>
{
    /// <inheritdoc cref="GuidPanelScript.SetDisplay"/>
    public void Open(Vector2 position, Action? onEventCallBack) => Show()?.SetDisplay(position, onEventCallBack);
}
