using Pimm.Core;

namespace Pimm.Game.Maps;

/// <summary>The map that the player builds on: the base, or a battle map of the player's own.</summary>
public sealed class TileMapEditorManager : ZqSingleton<TileMapEditorManager>
{
    private static readonly Static<eMapMode> MapMode = new(() => eMapMode.eMM_DiyChampionship);

    private readonly Dictionary<int, ActorAI> mPimms = [];

    public static eMapMode m_MapMode
    {
        get => MapMode.Value;
        set => MapMode.Value = value;
    }

    /// <summary>The object of the camera that looks at the map.</summary>
    public SceneObject? EditCameraObject { get; set; }

    /// <summary>The main building of the base, once it stands.</summary>
    public BaseHandler? BaseHandler { get; set; }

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

    /// <summary>The creatures of the base by their uid.</summary>
    public Dictionary<int, ActorAI> GetAllPimms() => mPimms;

    protected override void FirstFrame() => EditCameraObject = EditCameraObject.IfExists() ?? World.Find("MainCamera");

    /// <summary>Shows or hides the map, which nobody sees below a screen that fills the window.</summary>
    public void SetCameraRootState(bool isActive)
    {
        if (EditCameraObject.Exists())
        {
            EditCameraObject.Active = isActive;
        }
    }

    /// <summary>Lets a hero carry a creature of the base. False when there is no such creature, or another hero has it.</summary>
    public bool HeroEquipPimm(int pimmUid, int heroUid)
    {
        if (mPimms.GetValueOrDefault(pimmUid) is not { } creature || creature.IsEquipped())
        {
            return false;
        }

        creature.m_EquippedHeroID = heroUid;
        return true;
    }

    public bool HeroUnquipPimm(int pimmUid)
    {
        if (mPimms.GetValueOrDefault(pimmUid) is not { } creature)
        {
            return false;
        }

        creature.m_EquippedHeroID = -1;
        return true;
    }
}
