using Pimm.Core;
using Pimm.Engine.Drawing;

namespace Pimm.Game.Hud;

/// <summary>Carries the camera of the battle, and darkens the field while a big skill holds its breath.</summary>
public sealed class CommanderManager : ZqSingleton<CommanderManager>
{
    private const float FadeSeconds = 0.2f;

    /// <summary>Just above the ground: what fights stays bright.</summary>
    public SceneObject? mMask;

    private Camera? mMainCamera;
    private int? _speedBefore;

    public Camera? MainCamera => mMainCamera.IfExists() ?? (mMainCamera = Object.Child("MainCamera")?.Get<Camera>());

    public void SetSuperSkillMaskState(bool isShowMask)
    {
        var isFinish = UIBattle.GetInstanceWithoutCreate() is { bIsFinish: true };
        if (CurrentGame.Now.mArenaFight)
        {
            HoldTime(isShowMask && !isFinish);
        }

        if (!mMask.Exists())
        {
            return;
        }

        if (isFinish)
        {
            mMask.Active = false;
        }
        else if (isShowMask != mMask.Active || !isShowMask)
        {
            Fade(mMask, isShowMask);
        }
    }

    protected override void Destroyed() => HoldTime(false);

    /// <summary>Only a battle that the server plays has nobody else who holds the time. It goes on as fast as before.</summary>
    private void HoldTime(bool isHeld)
    {
        if (isHeld)
        {
            _speedBefore ??= Math.Max(1, Clock.Scale);
            Clock.Scale = 0;
        }
        else if (_speedBefore is { } speed)
        {
            (Clock.Scale, _speedBefore) = (speed, null);
        }
    }

    private void Fade(SceneObject mask, bool isDark)
    {
        if (!mask.Active && !isDark)
        {
            return;
        }

        mask.Active = true;
        var tween = mask.Ensure<TweenAlpha>();
        (tween.From, tween.To, tween.Duration) = (isDark ? 0 : 1, isDark ? 1 : 0, FadeSeconds);
        tween.Restart();
        Cancel(HideMask);
        if (!isDark)
        {
            After(FadeSeconds, HideMask, realTime: true);
        }
    }

    private void HideMask() => mMask.IfExists()?.Active = false;
}
