using Pimm.Game.Config;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

public sealed class UICommonGoldAnimationScript : Component
{
    /// <summary>The name of an icon that has left the burst for its counter.</summary>
    private const string Flying = "ff";

    public SceneObject? mPrefabObj;
    public SceneObject? mStart;
    public SceneObject? mTarget;

    public int iMaxNum = 30;
    public float fMaxR = 10;
    public float fMinR = 5;

    // The burst, with the delay from each icon to the next
    public float fMaxAnimationDuration1 = 0.3f;
    public float fMinAnimationDuration1 = 0.3f;
    public float fMaxAnimationDelay1 = 0.3f;
    public float fMinAnimationDelay1 = 0.3f;

    // The flight
    public float fMaxAnimationDuration2 = 0.5f;
    public float fMinAnimationDuration2 = 0.5f;
    public float fMaxAnimationDelay2 = 0.5f;
    public float fMinAnimationDelay2 = 0.5f;

    private readonly List<SceneObject> mGoldGameObjList = [];
    private OnCommonGoldFinish? mOnCommonGoldFinish;
    private OnCommonGoldFinish? mOnCommonOneGoldFinish;

    /// <summary>Takes what <see cref="UICommonGoldAnimationSgl"/> is opened with.</summary>
    public void Open(
        enTypeCommonGoldAnimation enType,
        int iNum,
        Vector3 start,
        Vector3 target,
        OnCommonGoldFinish? onFinish,
        float maxRadius,
        float minRadius,
        OnCommonGoldFinish? onOneFinish,
        string? artName)
    {
        Enabled = true;
        (fMaxR, fMinR) = (maxRadius, minRadius);
        (mOnCommonGoldFinish, mOnCommonOneGoldFinish) = (onFinish, onOneFinish);
        ShowArt(enType, artName);
        if (mPrefabObj.Exists() && mStart.Exists() && mTarget.Exists())
        {
            (mStart.Position, mTarget.Position) = (start, target);
            for (var i = 0; i < Math.Min(iMaxNum, iNum); i++)
            {
                Burst(mPrefabObj, mStart.LocalPosition, mTarget.LocalPosition, i);
            }
        }

        EndIfAllArrived();
    }

    /// <summary>Sends an icon on its way, or takes it in once it has arrived.</summary>
    public void GoldAnimationFinish(SceneObject icon)
    {
        if (icon.Get<TweenPosition>() is { Enabled: false } move)
        {
            if (icon.Name != Flying && icon.Has<UICommonGoldAnimationItemScript>(out var item))
            {
                icon.Name = Flying;
                var (duration, delay) = (
                    Chance.Range(fMinAnimationDuration2, fMaxAnimationDuration2), Chance.Range(fMinAnimationDelay2, fMaxAnimationDelay2));
                Play(move, icon.LocalPosition, item.vTargetPos, duration, delay, Easing.Out);
                if (icon.Get<TweenAlpha>() is { } fade)
                {
                    Play(fade, 1, 0, duration / 3, delay + duration / 3, Easing.In);
                }
            }
            else
            {
                mOnCommonOneGoldFinish?.Invoke();
                icon.Active = false;
            }
        }
    }

    /// <summary>Ends the flight at once.</summary>
    public void OnCloseClick()
    {
        Enabled = false;

        // First, so that the next flight can begin in the callback.
        UICommonGoldAnimationSgl.Hidden();
        mOnCommonGoldFinish?.Invoke();
    }

    protected override void EachFrame()
    {
        foreach (var icon in mGoldGameObjList.ToArray())
        {
            if (icon is { Active: true } && icon.Exists())
            {
                GoldAnimationFinish(icon);
            }
        }

        EndIfAllArrived();
    }

    private static string? FindArt(enTypeCommonGoldAnimation enType, string? artName)
    {
        enPropId? prop = enType switch
        {
            enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Gold => (enPropId)1,
            enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Diamond => (enPropId)2,
            enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Chip => (enPropId)7,
            enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Stone => (enPropId)10,
            enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Wood => (enPropId)9,
            enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Activity => (enPropId)11,
            _ => null,
        };
        return prop is { } id ? ItemFactory.GetInstance().GetItem((int)id, enAwardType.enAwardType_Prop, 0)?.mSmallArtID : artName;
    }

    private static void Play<T>(Tween<T> tween, T from, T to, float duration, float delay, Easing easing)
        where T : unmanaged
    {
        (tween.From, tween.To, tween.Duration, tween.Delay, tween.Easing) = (from, to, duration, delay, easing);
        tween.Restart();
    }

    private void ShowArt(enTypeCommonGoldAnimation enType, string? artName)
    {
        if (mPrefabObj.IfExists()?.GetBelow<UITextureInfo>(hidden: true) is { } picture)
        {
            picture.SetDisplay(FindArt(enType, artName));
        }
    }

    private void Burst(SceneObject original, Vector3 start, Vector3 target, int i)
    {
        var icon = original.Clone(original.Parent);
        mGoldGameObjList.Add(icon);
        icon.Ensure<UICommonGoldAnimationItemScript>().vTargetPos = target;
        (icon.Active, icon.LocalScale) = (true, new Vector3(0.8f));

        var (duration, delay) = (
            Chance.Range(fMinAnimationDuration1, fMaxAnimationDuration1), i * Chance.Range(fMinAnimationDelay1, fMaxAnimationDelay1));
        var (radius, angle) = (Chance.Range(fMinR, fMaxR), Chance.Range(0f, 2 * MathF.PI));
        var place = new Vector3(start.X + radius * MathF.Cos(angle), start.Y + radius * MathF.Sin(angle), icon.LocalPosition.Z);
        Play(icon.Ensure<TweenPosition>(), start, place, duration, delay, Easing.InOut);
        Play(icon.Ensure<TweenAlpha>(), 0, 1, duration / 3, delay, Easing.InOut);
    }

    private void EndIfAllArrived()
    {
        if (!mGoldGameObjList.Exists(icon => icon.Exists() && icon.Active))
        {
            OnCloseClick();
        }
    }
}
