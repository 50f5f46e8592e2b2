using Pimm.Engine.Drawing;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Guide;

/// <summary>
/// What the guide says and where it points. One thing at a time: a dialog, a finger or the mask that keeps fingers off. The tip in
/// its bubble stays beside it. Places are those of the interface, whose height is 2 and whose middle is 0.
/// </summary>
public sealed class GuidePanelScript : Component
{
    /// <summary>Half of what most fingers point at, in units.</summary>
    private static readonly Vector2 HalfOfHole = new(58, 58);

    /// <summary>Who touches beside it so often wants to go elsewhere.</summary>
    private const int TouchesToGetOut = 3;

    private const float SecondsAfterTouch = 1;

    /// <summary>After that everything has found its place in a window of another size.</summary>
    private const float SecondsToSettle = 0.2f;
    private const float GhostAlpha = 0.45f;

    public RoleDialogScript? mRoleDialog;
    public SceneObject? mMask;
    public SceneObject? mAround;
    public Widget? mMaskLeft;
    public Widget? mMaskRight;
    public Widget? mMaskUp;
    public Widget? mMaskDown;

    /// <summary>Rounds what the others leave free.</summary>
    public Widget? mCorners;

    public SceneObject? mFinger;
    public SceneObject? mDrag;
    public SceneObject? mDragMove;

    /// <summary>Where the drag begins and ends.</summary>
    public SceneObject? mDragStart;
    public SceneObject? mDragGoal;
    public SceneObject? mGhost;

    /// <summary>Holds the model of the block, as large as on the island and seen from the same side.</summary>
    public SceneObject? mGhostModel;

    public SceneObject? mSampleTip;
    public UITextureInfo? mTipTexture;
    public Label? mTipLabel;

    private SceneObject? mCurrentGuideObj;
    private int _missed;

    /// <summary>Shows the finger, or the drag, where its target is now.</summary>
    private Action? _follow;

    /// <summary>Is anything of the guide to be seen?</summary>
    public bool IsShowing => mCurrentGuideObj.Exists() || mSampleTip.IfExists()?.Active == true;

    /// <inheritdoc cref="RoleDialogScript.Open(enGuide, int, Action{enGuide}?, float)"/>
    public void PlayRoleDialog(enGuide guide, int guideDialog, Action<enGuide>? roleDialogFinish, float fWaitTime = 0)
    {
        OnClearSampleTip();
        Show(mRoleDialog.IfExists()?.Object);
        mRoleDialog.IfExists()?.Open(guide, guideDialog, roleDialogFinish, fWaitTime);
    }

    /// <inheritdoc cref="RoleDialogScript.Open(enGuide, string, Action{enGuide}?, float)"/>
    public void PlayRoleDialog(enGuide guide, string strText, Action<enGuide>? roleDialogFinish, float fWaitTime = 0)
    {
        OnClearSampleTip();
        Show(mRoleDialog.IfExists()?.Object);
        mRoleDialog.IfExists()?.Open(guide, strText, roleDialogFinish, fWaitTime);
    }

    /// <summary>Nothing can be touched until something else is shown.</summary>
    public void PlayMask() => Show(mMask);

    public void OnClearCurrentGuideObj()
    {
        mCurrentGuideObj.IfExists()?.Active = false;
        mAround.IfExists()?.Active = false;
        (mCurrentGuideObj, _follow) = (null, null);
    }

    /// <summary>Says the first sentence of a dialog in a bubble.</summary>
    /// <param name="count">For sentences that name a number.</param>
    public void PlaySampleTip(Vector2 position, int guideDialog, int count = 0)
    {
        if (GuideFactory.GetInstance().GetGuideDialogSentenceList(guideDialog) is [var (sentence, _), ..])
        {
            PlaySampleTip(position, LocManager.GetInstance().Format(sentence.mContextID, count), sentence.mTexture);
        }
    }

    public void PlaySampleTip(Vector2 position, string strText, string strHeroArt)
    {
        if (mSampleTip.Exists())
        {
            mTipTexture.IfExists()?.SetDisplay(strHeroArt);
            mTipLabel.IfExists()?.Text = strText;
            mSampleTip.Active = true;
            mSampleTip.JumpTo(new Vector3(KeepInside(position, mSampleTip), 0));
        }
    }

    /// <summary>Places are those of a wide window. In a narrow one a bubble there would be cut, or gone.</summary>
    private static Vector2 KeepInside(Vector2 position, SceneObject bubble)
    {
        const float Margin = 10;
        if (bubble.Get<Widget>() is not { } box || bubble.Parent.IfExists() is not { } panel)
        {
            return position;
        }

        var most = Interface.ToWorld(new Vector2(Screen.Width, Screen.Height)).AsVector2() - (((box.Extent / 2) + new Vector2(Margin)) * panel.Scale.X);
        return Vector2.Max(Vector2.Min(position, most), -most);
    }

    public void OnClearSampleTip() => mSampleTip.IfExists()?.Active = false;

    /// <summary>Forgets what was to come after the player's last touch.</summary>
    public void ClearInvake()
    {
        CancelAll();
        StopListening();
    }

    /// <summary>Points at something. The player may do anything else as well.</summary>
    public void PlayFingerClick(Vector3 position)
    {
        Show(mFinger);
        var target = new GuideTarget(position);
        _follow = () => mFinger.IfExists()?.Position = target.Position;
        mFinger.IfExists()?.Position = position;
    }

    /// <summary>Points at something that is to be touched now. Everything else is dark.</summary>
    /// <param name="half">Half its size, if it is larger than others.</param>
    public void PlayFingerClick13(Vector3 position, Vector2? half = null)
    {
        PlayFingerClick(position);
        _missed = 0;
        _follow += () =>
        {
            if (mFinger.Exists() && mAround.IfExists()?.Active == true)
            {
                DarkenAround(mFinger.Position, half ?? HalfOfHole);
            }
        };
        DarkenAround(position, half ?? HalfOfHole);
    }

    private void DarkenAround(Vector3 position, Vector2 hole)
    {
        if (mAround.Exists() && mAround.Get<Widget>() is { } window)
        {
            mAround.Active = true;
            var (place, size) = (mAround.ToLocal(position).AsVector2(), new Vector2(window.Width, window.Height));
            var (low, high) = ((size / 2) + place - hole, (size / 2) - place - hole);
            Stretch(mMaskLeft, 0, size.X - low.X, 0, 0);
            Stretch(mMaskRight, size.X - high.X, 0, 0, 0);
            Stretch(mMaskUp, low.X, high.X, 0, size.Y - high.Y);
            Stretch(mMaskDown, low.X, high.X, size.Y - low.Y, 0);
            Stretch(mCorners, low.X, high.X, high.Y, low.Y);
        }
    }

    /// <summary>Points at something until the next touch. A while after that the guide looks what has come of it.</summary>
    public void PlayFingerClick14(Vector3 position)
    {
        PlayFingerClick(position);
        ListenToTouch();
    }

    /// <summary>Shows how something is carried from one place to another.</summary>
    public void PlayFinger4Click(Vector3 from, Vector3 to)
    {
        Show(mDrag);
        mGhost.IfExists()?.Active = false;
        var (start, goal) = (new GuideTarget(from), new GuideTarget(to));
        _follow = () =>
        {
            ShowDrag(start.Position, goal.Position);
            mGhost.IfExists()?.Position = goal.Position;
        };
        ShowDrag(from, to);
    }

    private void ShowDrag(Vector3 from, Vector3 to)
    {
        mDragStart.IfExists()?.Position = from;
        mDragGoal.IfExists()?.Position = to;
        if (mDragMove.IfExists()?.Get<TweenPosition>() is { } move && mDrag.Exists())
        {
            (move.From, move.To) = (mDrag.ToLocal(from), mDrag.ToLocal(to));
            move.Restart();
        }
    }

    /// <summary>Shows how a block is dragged to another tile, until the next touch.</summary>
    public void PlayFingerClick10(int iBlockID, Vector3 from, Vector3 to)
    {
        PlayFinger4Click(from, to);
        ListenToTouch();
        if (mGhost.Exists() && mGhostModel.Exists() && TileMapEditorManager.GetInstance().EditCamera.IfExists() is { } camera)
        {
            (mGhost.Position, mGhost.Active) = (to, true);
            mGhostModel.DestroyChildren();
            mGhostModel.LocalRotation = Quaternion.Conjugate(camera.Object.Rotation);
            FitGhost();
            _follow += FitGhost;
            if (TileMapEdit.BlockIcon(iBlockID, mGhostModel) is { } model)
            {
                model.LocalPosition = -HallGuide.MiddleOfBlock;

                // It must not be taken for one more block.
                model.GetAllBelow<Renderer>().ForEach(static part => part.Alpha = GhostAlpha);
            }
        }

        void FitGhost()
        {
            if (TileMapEditorManager.GetInstance().EditCamera.IfExists() is { } camera)
            {
                mGhostModel.IfExists()?.LocalScale = new Vector3(Interface.Height / (2 * camera.OrthographicSize));
            }
        }
    }

    /// <summary>The player touches what the guide doesn't point at.</summary>
    public void OnMissed()
    {
        if (++_missed >= TouchesToGetOut)
        {
            mAround.IfExists()?.Active = false;
        }
    }

    protected override void Created() => Screen.SizeChanged.Add(FollowSoon);

    protected override void Destroyed()
    {
        Screen.SizeChanged.Remove(FollowSoon);
        StopListening();
    }

    private void FollowSoon(Vector2 size)
    {
        Cancel(Follow);
        After(SecondsToSettle, Follow, realTime: true);
    }

    private void Follow()
    {
        _follow?.Invoke();
        if (mSampleTip.Exists())
        {
            mSampleTip.Position = new Vector3(KeepInside(mSampleTip.Position.AsVector2(), mSampleTip), 0);
        }
    }

    private void Show(SceneObject? next)
    {
        StopListening();
        OnClearCurrentGuideObj();
        mCurrentGuideObj = next;
        next.IfExists()?.Active = true;
    }

    private static void Stretch(Widget? strip, float left, float right, float top, float bottom)
    {
        if (strip.Exists())
        {
            (strip.Left, strip.Right, strip.Top, strip.Bottom) = (left, right, top, bottom);
        }
    }

    private void ListenToTouch()
    {
        Gestures.TouchStart.Add(On_TouchDown);
        Gestures.TouchUp.Add(On_TouchUp);
    }

    private void StopListening()
    {
        Gestures.TouchStart.Remove(On_TouchDown);
        Gestures.TouchUp.Remove(On_TouchUp);
    }

    private void On_TouchDown(Gesture gesture)
    {
        Gestures.TouchStart.Remove(On_TouchDown);
        OnClearCurrentGuideObj();
    }

    private void On_TouchUp(Gesture gesture)
    {
        Gestures.TouchUp.Remove(On_TouchUp);
        After(SecondsAfterTouch, TouchUpEvent);
    }

    /// <summary>Only the guide that runs shows its hint again, or goes on.</summary>
    private static void TouchUpEvent()
    {
        foreach (var (guide, hint) in ((enGuide, int)[])[
            (enGuide.GuideComposeSpringWater, 3),
            (enGuide.GuideComposeHero, 2),
            (enGuide.GuideComposeHero2, 2),
            (enGuide.GuideComposeHero3, 2),
            (enGuide.GuideResourcesCollect, 2),
            (enGuide.GuideResourcesCollect2, 2)])
        {
            if (GuideManager.IsRunning(guide, hint))
            {
                GuideManager.GuideJumpStep(guide, hint);
                return;
            }
        }
    }
}
