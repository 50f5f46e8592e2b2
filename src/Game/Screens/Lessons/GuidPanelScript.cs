using Pimm.Engine.Ui;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Lessons;

/// <summary>Points at one place until the player touches it there, or goes back.</summary>
public sealed class GuidPanelScript : Component
{
    public SceneObject? mGuidObj;

    private Action? onGuidCallBack;
    private Vector2 _place;

    /// <param name="position">Pixels of the window.</param>
    /// <param name="onEventCallBack">Called at the touch, as are those of earlier calls.</param>
    public void SetDisplay(Vector2 position, Action onEventCallBack)
    {
        onGuidCallBack += onEventCallBack;
        _place = position / new Vector2(Screen.Width, Screen.Height);
        Point();
    }

    public void Close() => GuidPanelSgl.PopHidden();

    public void OnFinger()
    {
        GuidPanelSgl.PopHidden();
        onGuidCallBack?.Invoke();
    }

    protected override void Created() => Screen.SizeChanged.Add(OnSize);

    protected override void Destroyed() => Screen.SizeChanged.Remove(OnSize);

    private static Vector3 GetObjPosition(Vector2 position) => Interface.ToWorld(position);

    private void OnSize(Vector2 size) => Point();

    private void Point() => mGuidObj.IfExists()?.Position = GetObjPosition(_place * new Vector2(Screen.Width, Screen.Height));
}

[Screen("GuidPanel", enFuncName.enFuncName_GuidPanel)]
public sealed class GuidPanelSgl : ScreenSgl<GuidPanelSgl, GuidPanelScript>
{
    /// <inheritdoc cref="GuidPanelScript.SetDisplay"/>
    public void Open(Vector2 position, Action onEventCallBack) => Show()?.SetDisplay(position, onEventCallBack);
}
