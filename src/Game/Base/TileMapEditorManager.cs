using Pimm.Core;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>The map that the player builds on: the base, or a battle map of the player's own.</summary>
public sealed partial class TileMapEditorManager : ZqSingleton<TileMapEditorManager>, ITileMapEditor
{
    private static readonly Static<bool> EnablesCombo = new(() => true);
    private static readonly Static<bool> MustOverlap = new(() => false);

    public static eMapMode m_MapMode
    {
        get => TileMap.EditedMap;
        set => TileMap.EditedMap = value;
    }

    /// <summary>An option: what a merge has made may merge again where it lands.</summary>
    public static bool s_EnableComoboCombine
    {
        get => EnablesCombo.Value;
        set => EnablesCombo.Value = value;
    }

    /// <summary>An option: a block only merges when it is put down on one like it.</summary>
    public static bool s_MustOverlapCombine
    {
        get => MustOverlap.Value;
        set => MustOverlap.Value = value;
    }

    public TileMapEdit m_tileMapEdit { get; private set; } = null!;

    public TileMapEdit m_tileClouds { get; private set; } = null!;

    public TileMapEdit m_tileHealth { get; private set; } = null!;

    public FreeLayer m_freeLayer { get; private set; } = null!;

    public TileGround Ground { get; private set; } = null!;

    public Flights m_Uneditables { get; } = new();

    bool ITileMapEditor.EnableComoboCombine => s_EnableComoboCombine;

    bool ITileMapEditor.MustOverlapCombine => s_MustOverlapCombine;

    [NotAValue]
    public SceneObject? CurBlock { get; set; }

    /// <summary>Is this another player's base?</summary>
    [NotAValue]
    public bool IsGuest { get; set; }

    /// <summary>How far the visited base is open.</summary>
    [NotAValue]
    public int m_GuestUnlockBlockLV { get; set; } = 1;

    /// <summary>What is to be saved.</summary>
    [NotAValue]
    public SaveMapFlags m_SaveMapFlag { get; set; }

    /// <summary>The object of the camera that looks at the map.</summary>
    public SceneObject? EditCameraObject { get; set; }

    /// <summary>The main building of the base, once it stands.</summary>
    [NotAValue]
    public BaseHandler? BaseHandler { get; set; }

    /// <summary>What may be built on the base, by element. Null while no base is loaded.</summary>
    public Dictionary<int, TileMapCell>? OriginAvailableTiles { get; set; }

    /// <summary>Opens a map with the hall over it. The base is a fixed island as long as nothing can be built on it.</summary>
    public static void LoadSceneSync(eMapMode mode)
    {
        m_MapMode = mode;
        Scenes.Load("hall");
        Scenes.Load("UILogin", onTop: true);
    }

    protected override void Created()
    {
        ListenToBlocks();
        ListenToAwards();
        InitTileMapEdit(m_MapMode);
        UIRootCacheManager.GetInstance().BottomShown.Add(SetCameraRootState, this);
    }

    protected override void FirstFrame() => EditCameraObject = EditCameraObject.IfExists() ?? World.Find("MainCamera");

    /// <summary>Makes the layers, with nothing on them.</summary>
    public void InitTileMapEdit(eMapMode mode)
    {
        Ground = new TileGround(mode);
        m_tileMapEdit = TileMapEdit.Create<TileMapEdit>("TileMapEdit", Object, this, mode, TileMapEdit.BlockLayer);
        m_tileClouds = TileMapEdit.Create<TileMapEdit>("TileClouds", Object, this, mode, TileMapEdit.CloudLayer);
        m_tileHealth = TileMapEdit.Create<TileMapEdit>("TileHealth", Object, this, mode, TileMapEdit.HealthLayer);
        m_freeLayer = TileMapEdit.Create<FreeLayer>("FreeLayer", Object, this, mode, TileMapEdit.BlockLayer);
        InitFreeLayerChildRoots();
    }

    /// <summary>Shows or hides the map, which nobody sees below a screen that fills the window.</summary>
    public void SetCameraRootState(bool isActive)
    {
        if (EditCameraObject.Exists())
        {
            EditCameraObject.Active = isActive;
        }
    }

    /// <summary>Wants parts of the map to be saved.</summary>
    public void SaveMap(SaveMapFlags flags) => m_SaveMapFlag |= flags;

    public int GetBlockUnlockLV() => Math.Max(IsGuest ? m_GuestUnlockBlockLV : Profile?.m_unlockBlockLV ?? 1, 1);

    public int GetPlayerLV() => Math.Max(Profile?.mPlayerLevel ?? 1, 1);

    private static PlayInfoData? Profile => GameManager.GetInstance().GetActor()?.GetPlayInfoData();
}
