using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

public delegate void OnCommonGoldFinish();

/// <summary>Has coins, diamonds and the like burst out of a place and fly to where they are counted.</summary>
[Screen("GoldAnimation")]
public sealed class UICommonGoldAnimationSgl : OpenerSgl<UICommonGoldAnimationSgl, UICommonGoldAnimationScript>
{
    /// <summary>Counts as closed from this call on.</summary>
    public static new void Hidden() => GetInstanceWithoutCreate()?.Object.DestroyNow();

    /// <inheritdoc cref="Open(enTypeCommonGoldAnimation, int, Vector3, Vector3, OnCommonGoldFinish?, float, float, OnCommonGoldFinish?, string?)"/>
    public void Open(
        enTypeCommonGoldAnimation enType,
        int iNum,
        SceneObject start,
        SceneObject target,
        OnCommonGoldFinish? onFinish = null,
        float fMaxR = 150,
        float fMinR = 50,
        OnCommonGoldFinish? onOneFinish = null) => Open(enType, iNum, start.Position, target.Position, onFinish, fMaxR, fMinR, onOneFinish);

    /// <param name="start">A place in the world of the interface, as the next.</param>
    /// <param name="onFinish">Told once all have arrived.</param>
    /// <param name="fMaxR">How far they burst at most, in units.</param>
    /// <param name="onOneFinish">Told at each arrival.</param>
    /// <param name="artName">For what has no picture of its own.</param>
    public void Open(
        enTypeCommonGoldAnimation enType,
        int iNum,
        Vector3 start,
        Vector3 target,
        OnCommonGoldFinish? onFinish = null,
        float fMaxR = 150,
        float fMinR = 50,
        OnCommonGoldFinish? onOneFinish = null,
        string? artName = null) => Show()?.Open(enType, iNum, start, target, onFinish, fMaxR, fMinR, onOneFinish, artName);
}
