using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Island;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Guide;

/// <summary>
/// Shows the steps of the guides on the island and in the screens over it. What belongs to the island waits until no screen is open, and
/// goes away when the player opens one: nobody has to follow.
/// </summary>
public sealed partial class HallGuide : Component
{
    private const float Zoom = 3, FlightSeconds = 0.6f;

    /// <summary>Where the tip stands while the player works on the island, and in the line-up.</summary>
    private static readonly Vector2 TipOfMerge = new(-1.203f, 0.587f), TipOfTap = new(-1.203f, 0.7093751f);

    /// <summary>From the ground up to what a finger takes hold of.</summary>
    internal static readonly Vector3 MiddleOfBlock = new(0, 0.3f, 0);

    /// <summary>Heroes who have joined show themselves soon after a battle, or after the screen in which they came.</summary>
    private const float SecondsForGreeting = 1;

    private const float SecondsToSettle = 0.2f;

    /// <summary>When the player has last come to the island.</summary>
    private double _begin;

    /// <summary>What it was told last; at first nothing, although a guide may run already.</summary>
    private (enGuide Guide, int Step) _now = (enGuide.GuideMax, 0);
    private bool _isShown;

    /// <summary>Something of the hall or the island is out of the player's reach.</summary>
    private bool _holds;

    /// <summary>Where the guide has turned the view.</summary>
    private Vector2? _lookedAt;

    private bool _isAway;

    /// <summary>What on the island the finger points at, and how far above its place.</summary>
    private (SceneObject Target, Vector3 Up)? _followed;

    /// <summary>The middle of what the player sees first, and half its height.</summary>
    private (Vector2 Middle, float Size) _firstView;

    private static GuideManager Guides => GuideManager.GetInstance();

    private static GuidePanelScript? Panel => GuidePanelSgl.GetInstance().GuidePanelSignleton;

    private static TileMapEditorManager Island => TileMapEditorManager.GetInstance();

    private static CameraHandler? View => Island.EditCameraObject.IfExists()?.Get<CameraHandler>();

    /// <inheritdoc cref="GuideManager.IsLeading"/>
    private bool IsLeading => _holds || Guides.IsPending(Guides.DoStep) || (GuidePanelSgl.HasInstance() && Panel.IfExists()?.IsShowing == true);

    /// <summary>Nothing lies over the island, not even things to build, or a hero who greets the player or is about to.</summary>
    internal bool IsFree => UIRootCacheManager.GetInstance().IsBottomFree && !HomeView.IsBuilding && !DraskRoleUnLockSgl.HasInstance()
        && (PlayerNews.Now.NewHeroes.Count == 0 || Clock.Now > _begin + SecondsForGreeting);

    /// <summary>
    /// The player has nothing in hand, no box lies over the island either, and no guide points at something. Only its first step leaves
    /// time for new land.
    /// </summary>
    private bool MayTurnView => IsFree && !Pointer.IsHeld && !UIMessageBoxSgl.IsOpen && !(_holds && Guides.mGuideStep > 1);

    protected override void Created()
    {
        _begin = Clock.Now;
        Guides.IsFunctionOpen = static function => CoinInfoPanel.IsWayOpen((int)function);
        Guides.IsLeading = static () => World.First<HallGuide>()?.IsLeading == true;
        Guides.IsIslandFree = static () => World.First<HallGuide>()?.MayTurnView == true;
        UIRootCacheManager.GetInstance().BottomShown.Add(_ => _begin = Clock.Now, this);
        Guides.StepBegan.Add(OnStep, this);
        Guides.HeroesMoved.Add(OnHeroesMoved, this);
        this.Listen(GlobalEventDef.EVENT_MAP_DESTROY_BLOCK, (_, _) => OnBlockGone());
        this.Listen(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, (_, _) => OnBlockTapped());

        // Something else has turned the view, such as a merge that began in a screen.
        this.Listen(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, (_, _) => _lookedAt = null);
        this.Listen(GlobalEventDef.EVENT_PIMM_ROLE_ARMY_SAVE, (_, args) => OnLineUpSaved(args));
    }

    protected override void FirstFrame() =>
        _firstView = (View.IfExists()?.Middle ?? Vector2.Zero, Island.EditCamera.IfExists()?.OrthographicSize ?? Zoom);

    protected override void EachFrame()
    {
        if (_followed is var (target, up))
        {
            // The player may look around, until something else is shown.
            if (target.Exists() && IsFree && Panel.IfExists()?.mFinger.IfExists() is { Active: true } finger)
            {
                finger.Position = OnScreen(target.Position + up);
            }
            else
            {
                _followed = null;
            }
        }

        if (_leadsHome)
        {
            LeadHome();
        }
        else if (Guides.IsIdle)
        {
            if (_holds)
            {
                LetGo();
            }
        }
        else if (!GuideManager.IsRunning(_now.Guide, _now.Step) || !(BelongsToIsland(_now.Guide, _now.Step) || BelongsToArena(_now.Guide, _now.Step)))
        {
            CheckLineUp();
        }
        else if (_isShown != HasPlace(_now.Guide, _now.Step))
        {
            _isShown = !_isShown;
            if (_isShown)
            {
                ComeBack();
            }
            else
            {
                Leave();
            }
        }
    }

    /// <summary>Shows the player something on the island that somebody has asked for. The finger goes with the next touch.</summary>
    public void PointAtFind(SceneObject block)
    {
        GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, block);
        Panel.IfExists()?.PlayFingerClick14(OnScreen(block.Position));
        _followed = (block, Vector3.Zero);
    }

    /// <summary>Nothing of the step is to be seen until the player is back, who may find the view anywhere.</summary>
    private void Leave()
    {
        PutAway();
        _lookedAt = null;
    }

    /// <summary>Goes on where the player has left the guide for another screen.</summary>
    private void ComeBack()
    {
        if (BelongsToArena(_now.Guide, _now.Step))
        {
            // Its buttons find their place only while it comes up.
            Guides.DoStepLater(_now.Step, SecondsToSettle);
            return;
        }

        if (_holds)
        {
            // The screen that was open has given them back.
            ShowButtons(false);
        }

        Show(_now.Guide, _now.Step);
    }

    private static bool BelongsToIsland(enGuide guide, int step) => guide switch
    {
        enGuide.GuideBattle1 => step == 1,
        enGuide.GuideBattle2 => step <= 3,
        < enGuide.GuideDailyGift => true,
        enGuide.GuideTemple => false,
        _ => step <= 2,
    };

    /// <summary>Whether the player sees what a step speaks of.</summary>
    private bool HasPlace(enGuide guide, int step) => BelongsToIsland(guide, step) ? IsFree : !BelongsToArena(guide, step) || IsInArena;

    private void OnStep(enGuide guide, int step)
    {
        if (_now != (guide, step) && step == 1 && BelongsToIsland(guide, step))
        {
            _newLand = Island.AreaSigns.Find(static sign => sign.Exists() && sign.bGet)?.Place.IfExists()?.Position;
        }

        _now = (guide, step);
        _isShown = HasPlace(guide, step);
        if (_isShown)
        {
            Show(guide, step);
        }
        else
        {
            Leave();
        }
    }

    private void Show(enGuide guide, int step)
    {
        switch (guide)
        {
            case var _ when step == 1 && _newLand is { } land:
                ShowNewLand(land);
                break;
            case enGuide.GuideBattle1:
                ShowBattle1(step);
                break;
            case enGuide.GuideBattle2:
                ShowBattle2(step);
                break;
            case enGuide.GuideTemple:
                ShowTemple(step);
                break;
            case >= enGuide.GuideDailyGift:
                ShowFunction(guide, step);
                break;
            default:
                ShowOnIsland(guide, step);
                break;
        }
    }

    private void PutAway()
    {
        _followed = null;
        if (GuidePanelSgl.HasInstance())
        {
            Panel.IfExists()?.ClearInvake();
            Panel.IfExists()?.OnClearCurrentGuideObj();
            Panel.IfExists()?.OnClearSampleTip();
        }
    }

    private static void Finish(enGuide guide, bool isCheck = true)
    {
        Guides.ReMoveGuide(guide);
        Guides.ReMoveGuideClient(guide, isCheck);
    }

    /// <summary>Keeps the view still and the hall's buttons away.</summary>
    private void Hold()
    {
        (_holds, Island.IsAboutBlocks) = (true, true);
        View.IfExists()?.SetInput(false);
        ShowButtons(false);
    }

    private static void ShowButtons(bool isShow)
    {
        MainTapScript.GetInstanceWithoutCreate()?.SetMainUIRoot(isShow);
        DraskEditMapScript.GetInstanceWithoutCreate()?.HideUIBtns(isShow);
        DraskEditMapScript.GetInstanceWithoutCreate()?.OnInfoBtnObj(isShow);
    }

    /// <summary>Gives everything back to the player.</summary>
    private void GiveBack()
    {
        _holds = false;
        (Island.IsAboutBlocks, Island.MustMergeOnDragEnd, Island.TakesSlowDoubleTaps) = (false, false, false);
        Island.SetTouchAction(true);
        View.IfExists()?.SetInput(true);
        ShowButtons(true);
        PutAway();
    }

    /// <summary>Leaves the player where everything began.</summary>
    private void LetGo()
    {
        GiveBack();
        if (_isAway)
        {
            FlyHome();
        }
    }

    private void FlyHome()
    {
        (_isAway, _lookedAt) = (false, null);
        View.IfExists()?.StartMoveCameraToTarget(_firstView.Middle, _firstView.Size, bIsAnimation: true, FlightSeconds);
    }

    /// <summary>Points at something on the island, wherever the player looks.</summary>
    private void Follow(SceneObject target, Vector3 up)
    {
        Panel.IfExists()?.PlayFingerClick(OnScreen(target.Position + up));
        _followed = (target, up);
    }

    /// <summary>Brings a place of the island into view. False while the view is on its way: the step comes once more then.</summary>
    /// <param name="slack">How far beside the middle it may lie when the view is there already.</param>
    private bool Sees(Vector3 place, float slack = 1.5f)
    {
        var goal = new Vector2(place.X, place.Z);
        if (_lookedAt is { } last && Vector2.Distance(last, goal) < slack)
        {
            return true;
        }

        (_lookedAt, _isAway) = (goal, true);
        Panel.IfExists()?.OnClearCurrentGuideObj();
        View.IfExists()?.StartMoveCameraToTarget(goal, Zoom, bIsAnimation: true, FlightSeconds);
        Guides.DoStepLater(Guides.mGuideStep, FlightSeconds);
        return false;
    }

    /// <summary>Where a block on a place of the island is to be seen in the interface.</summary>
    private static Vector3 OnScreen(Vector3 place) =>
        Island.EditCamera.IfExists()?.WorldToScreen(place + MiddleOfBlock) is { } seen ? Interface.ToWorld(new Vector2(seen.X, seen.Y)) : Vector3.Zero;

    private static bool Owns(int hero) => Own.Heroes?.GetTankItemInfoTotal(hero)?.mIsGet == true;
}
