using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rooms;

/// <summary>A battle map to choose.</summary>
public sealed class MapSelectItemScript : Component
{
    public UITextureInfo? mMap;
    public SceneObject? mHighLight;
    public Label? mName;

    /// <summary>What is fought there.</summary>
    public Label? mKind;

    private Action<int>? onClick;

    public int mIndex { get; private set; }

    /// <param name="f">Told the place of the map in its list.</param>
    public void SetDisplay(int mapId, int index, Action<int> f)
    {
        (onClick, mIndex) = (f, index);
        var map = SceneFactory.GetInstance().GetSceneItem(mapId);
        mMap.IfExists()?.SetDisplay(map?.mIconArtID);
        mName.IfExists()?.Text = LocManager.GetInstance().GetText(map?.mName ?? 0);
        mKind.IfExists()?.Text = LocManager.GetInstance().GetText(map is null ? 0 : BattleKinds.Of((RoomGameRule)map.mRule, mapId)?.Name ?? 0);
        SetHighLight(true);
    }

    public void SetHighLight(bool b) => mHighLight.IfExists()?.Active = b;

    public void OnClick() => onClick?.Invoke(mIndex);
}
