using Pimm.Core;
using Pimm.Game.Ui;

namespace Pimm.Game.Maps;

/// <summary>The map that the player builds on: the base, or a battle map of the player's own.</summary>
public sealed class TileMapEditorManager : ZqSingleton<TileMapEditorManager>
{
    private static readonly Static<eMapMode> MapMode = new(() => eMapMode.eMM_DiyChampionship);

    public static eMapMode m_MapMode
    {
        get => MapMode.Value;
        set => MapMode.Value = value;
    }

    /// <summary>The object of the camera that looks at the map.</summary>
    public SceneObject? EditCameraObject { get; set; }

    /// <summary>What may be built on the base, by element. Null while no base is loaded.</summary>
    public Dictionary<int, TileMapCell>? OriginAvailableTiles { get; set; }

    /// <summary>What stands on the base, by element.</summary>
    public Dictionary<int, TileMapCell> UsedAvailableTiles { get; } = [];

    /// <summary>Opens a map with the hall over it. The base is a fixed island as long as nothing can be built on it.</summary>
    public static void LoadSceneSync(eMapMode mode)
    {
        m_MapMode = mode;
        Scenes.Load("hall");
        Scenes.Load("UILogin", onTop: true);
    }

    protected override void Created() => UIRootCacheManager.GetInstance().BottomShown.Add(SetCameraRootState, this);

    protected override void FirstFrame() => EditCameraObject = EditCameraObject.IfExists() ?? World.Find("MainCamera");

    /// <summary>Shows or hides the map, which nobody sees below a screen that fills the window.</summary>
    public void SetCameraRootState(bool isActive)
    {
        if (EditCameraObject.Exists())
        {
            EditCameraObject.Active = isActive;
        }
    }
}
