using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

public sealed partial class GameTool
{
    /// <summary>Lies over everything else in the world.</summary>
    private const string EffectLayer = "ParticleLayer";

    /// <summary>Gives everything that is shown here a colour, and texts one of their own.</summary>
    public static void SetUIColor(SceneObject transform, Color color, Color labelColor)
    {
        foreach (var widget in transform.GetAllBelow<Widget>())
        {
            widget.Color = widget.Object.Has<Label>(out _) ? labelColor : color;
        }
    }

    /// <summary>Tints models.</summary>
    public static void SetElementColor(SceneObject transform, Color color) =>
        transform.GetAllBelow<Renderer>().ForEach(renderer => renderer.Color = color);

    /// <summary>Plays an effect at a place in the world and removes it at its end. An unknown one does nothing.</summary>
    public static void PlayParticle(string effectStr, SceneObject? bindObj, Vector3 pos, int sortOrder)
    {
        if (Templates.Create(effectStr, bindObj) is { } effect)
        {
            effect.JumpTo(pos);
            Play(effect, null, sortOrder, bAutoDestroy: true);
        }
    }

    /// <summary>Plays an effect just above a sorting order.</summary>
    public static void PlayParticle(SceneObject effectObj, int iSortOrder, bool bAutoDestroy) =>
        Play(effectObj, EffectLayer, iSortOrder + 1, bAutoDestroy);

    /// <summary>Plays an effect just before or behind its owner.</summary>
    public static void PlayParticle(SceneObject effectObj, SceneObject ower, bool bFront, bool bAutoDestroy) =>
        Play(effectObj, null, OrderBeside(ower, bFront), bAutoDestroy);

    /// <summary>Plays a pooled effect at a bone and gives it back at its end. Null when there is no such effect.</summary>
    public static SceneObject? PlayParticle(string effectStr, SceneObject bindObj, string boneName, bool isFront)
    {
        var effect = PlayParticleNotDestroy(effectStr, bindObj, boneName, isFront, bRotation: true);
        effect?.Get<ZqObjectPoolRes>()?.DelayRelease(LengthOf(effect));
        return effect;
    }

    /// <summary>Plays a pooled effect at a bone, where it stays until the caller releases it. Null when there is no such effect.</summary>
    public static SceneObject? PlayParticleNotDestroy(string effectStr, SceneObject bindObj, string boneName, bool isFront, bool bRotation) =>
        ZqObjectPoolManager.GetInstance().Aquire(effectStr) is { } pooled
            ? PlayParticleNotDestroy(pooled.Object, bindObj, boneName, isFront, bRotation)
            : null;

    public static SceneObject PlayParticleNotDestroy(SceneObject effectObj, SceneObject bindObj, string boneName, bool isFront, bool bRotation)
    {
        // Whatever has no such bone carries the effect itself.
        effectObj.SetParent(bindObj.Get<Skeleton>()?.Follow(boneName, bRotation) ?? bindObj, keepWorld: false);
        (effectObj.LocalPosition, effectObj.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        Play(effectObj, EffectLayer, OrderBeside(bindObj, isFront), bAutoDestroy: false);
        return effectObj;
    }

    public static SceneObject PlayParticleNotDestroy(SceneObject effectObj, Vector3 position, int iSortOrder)
    {
        effectObj.JumpTo(position);
        Play(effectObj, EffectLayer, iSortOrder, bAutoDestroy: false);
        return effectObj;
    }

    /// <summary>Without a layer or an order the effect keeps its own.</summary>
    private static void Play(SceneObject effect, string? layer, int? order, bool bAutoDestroy)
    {
        effect.Active = true;
        foreach (var renderer in effect.GetAllBelow<Renderer>(hidden: true))
        {
            (renderer.SortingLayer, renderer.SortingOrder) = (layer ?? renderer.SortingLayer, order ?? renderer.SortingOrder);
        }

        effect.GetBelow<Particles>()?.Play();
        if (bAutoDestroy)
        {
            effect.DestroyAfter(LengthOf(effect));
        }
    }

    /// <summary>Until the last particle has gone out.</summary>
    private static float LengthOf(SceneObject effect) =>
        effect.GetAllBelow<Particles>().Select(particles => particles.Delay + particles.Duration + particles.Life.Y).DefaultIfEmpty().Max();

    private static int? OrderBeside(SceneObject owner, bool isFront) =>
        (owner.Get<Skeleton>()?.SortingOrder ?? owner.Get<Renderer>()?.SortingOrder) + (isFront ? 1 : -1);
}
