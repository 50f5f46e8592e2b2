using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Base;

/// <summary>The map that the player builds on: the base, or a battle map of the player's own.</summary>
public sealed partial class TileMapEditorManager : ZqSingleton<TileMapEditorManager>, ITileMapEditor
{
    internal const string IslandScene = "campsite";

    private const string HallScene = "UILogin";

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

    /// <summary>The block that the player has chosen.</summary>
    [NotAValue]
    public SceneObject? CurBlock
    {
        get;
        set
        {
            if (field != value)
            {
                ShowChosen(field, false);
                field = value;
                ShowChosen(field, true);
            }
        }
    }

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

    /// <summary>Opens a map with the hall over it.</summary>
    public static void LoadSceneSync(eMapMode mode)
    {
        GetInstanceWithoutCreate()?.SaveNow();
        m_MapMode = mode;
        if (Scenes.Coming == HallScene)
        {
            // A server that repeats its answer within a frame would have it built each time.
            return;
        }

        Scenes.Load(IslandScene);
        Scenes.Load(HallScene, onTop: true);
    }

    protected override void Created()
    {
        PlayerIsland.Now = this;
        ListenToBlocks();
        ListenToAwards();
        ListenToBuilding();
        ListenToCommands();
        ListenToEnds();
        this.Listen(OnReceivePlayerDiyMapMsg);
        InitTileMapEdit(m_MapMode);
        QueryMyDiyMap(m_MapMode);
        UIRootCacheManager.GetInstance().BottomShown.Add(SetCameraRootState, this);
    }

    protected override void FirstFrame()
    {
        EditCameraObject = EditCameraObject.IfExists() ?? World.Find("Editor/Camera/EidtCamera");
        LoadUserSetting();
        SetTouchAction(true);
        StartChecks();
    }

    protected override void EachFrame()
    {
        if (m_bDragBlock)
        {
            LeaveBehind(_behind * Lag);
        }

        CheckCurBlockVilid();
        UpdateGenerateWaterDrop();
    }

    protected override void FrameEnd()
    {
        if (m_UpgradingBlock.Exists())
        {
            GlobalEventManager.GetInstance().SetEvent(
                GlobalEventDef.EVENT_MAP_EDIT_BUILDING_POS_SYNC,
                new EventArgs_UpgradingBuildingPosSync(PointOf(getBlockCenterPos(m_UpgradingBlock))));
        }

        if (IsGuest)
        {
            (m_SaveMapFlag, m_CurSaveMapStat) = (0, 0);
        }
        else
        {
            SaveMapImplement();
        }
    }

    /// <summary>The map is about to go with its scene.</summary>
    protected override void SwitchedOff()
    {
        SetTouchAction(false);
        Scenes.Leaving.Remove(SaveBeforeLeaving);
        Device.FocusChanged.Remove(SaveBeforeSleep);
        Device.Paused.Remove(SaveAfterSleep);
    }

    /// <summary>Reads what the player has chosen for merges.</summary>
    public static void LoadUserSetting()
    {
        s_EnableComoboCombine = Chosen(LocalConstKey.EnableComoboCombine, 1) == 1;
        s_MustOverlapCombine = Chosen(LocalConstKey.MustOverlapCombine, 0) == 1;

        // Earlier versions have kept one choice for all who play here.
        static int Chosen(string key, int atFirst) => Preferences.GetInt(MyUUID + key, Preferences.GetInt(key, atFirst));
    }

    public static void SaveUserSetting()
    {
        Preferences.Set(MyUUID + LocalConstKey.EnableComoboCombine, s_EnableComoboCombine ? 1 : 0);
        Preferences.Set(MyUUID + LocalConstKey.MustOverlapCombine, s_MustOverlapCombine ? 1 : 0);
    }

    /// <summary>Makes the layers, with nothing on them.</summary>
    public void InitTileMapEdit(eMapMode mode)
    {
        Ground = new TileGround(mode);
        m_tileMapEdit = TileMapEdit.Create<TileMapEdit>("TileMapEdit", Object, this, mode, KnownNumbers.BlockLayer);
        m_tileClouds = TileMapEdit.Create<TileMapEdit>("TileClouds", Object, this, mode, KnownNumbers.CloudLayer);
        m_tileHealth = TileMapEdit.Create<TileMapEdit>("TileHealth", Object, this, mode, KnownNumbers.HealthLayer);
        m_freeLayer = TileMapEdit.Create<FreeLayer>("FreeLayer", Object, this, mode, KnownNumbers.BlockLayer);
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

    public int GetBlockUnlockLV() => Math.Max(IsGuest ? m_GuestUnlockBlockLV : Own.Info?.m_unlockBlockLV ?? 1, 1);

    public int GetPlayerLV() => Math.Max(Own.Info?.mPlayerLevel ?? 1, 1);

    private void ShowChosen(SceneObject? block, bool isChosen)
    {
        if (block.Exists())
        {
            block.Get<OrientedBlock>()?.SetHighlight(isChosen);

            // What is in the hand needs no arrow.
            block.Ensure<SceneBase>().SetEditState(isChosen && !m_bDragBlock);
        }
    }
}
