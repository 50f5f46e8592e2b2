using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Stages;

/// <summary>A battle map to choose.</summary>
public sealed class MapSelectItemScript : Component
{
    public UITextureInfo? mMap;
    public SceneObject? mHighLight;

    private Action<int>? onClick;

    public int mIndex { get; private set; }

    /// <param name="f">Told the place of the map in its list.</param>
    public void SetDisplay(int mapId, int index, Action<int> f)
    {
        (onClick, mIndex) = (f, index);
        mMap.IfExists()?.SetDisplay(SceneFactory.GetInstance().GetSceneItem(mapId)?.mIconArtID);
        SetHighLight(true);
    }

    public void SetHighLight(bool b) => mHighLight.IfExists()?.Active = b;

    public void OnClick() => onClick?.Invoke(mIndex);
}
