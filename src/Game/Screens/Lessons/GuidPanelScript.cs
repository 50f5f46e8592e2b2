using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Lessons;

/// <summary>A hand that points at a place of the window until it is tapped.</summary>
public sealed class GuidPanelScript : Component
{
    public SceneObject? mGuidObj;

    /// <summary>Everybody who has opened the window hears of the tap.</summary>
    public Action? onGuidCallBack { get; private set; }

    /// <param name="position">In pixels.</param>
    public void SetDisplay(Vector2 position, Action? onEventCallBack)
    {
        onGuidCallBack += onEventCallBack;
        mGuidObj.IfExists()?.Position = GetObjPosition(position);
    }

    public static Vector3 GetObjPosition(Vector2 position) => Interface.ToWorld(position);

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
