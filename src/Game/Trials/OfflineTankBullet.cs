using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Drawing;

namespace Pimm.Game.Trials;

/// <summary>A bullet that bounces off the first brick and bursts at the second.</summary>
public sealed class OfflineTankBullet : Component
{
    public int mBulletType;

    /// <summary>The explosion.</summary>
    public Template? mBomb;

    public float mSpeed = 10;

    private bool mEmit;
    private float mBulletRadius;
    private int mReflectCount;

    public void EmitBullet(Quaternion rotation, Vector3 pos)
    {
        (mReflectCount, mEmit) = (0, true);
        Object.JumpTo(pos, rotation);
    }

    protected override void Created() => mBulletRadius = Object.GetBelow<SphereCollider>(hidden: true)?.Radius ?? 0;

    protected override void EachFrame()
    {
        if (!mEmit)
        {
            return;
        }

        var bricks = Object.Space.Overlap(Solid.Sphere(Object.Position, mBulletRadius), Layers.Mask(Layers.Brick));
        if (bricks.Count > 0)
        {
            var contact = PushOut.ClosestPointOn(bricks[0], Object.Position);
            if (mReflectCount > 0)
            {
                Object.Position = PushOut.Move(Object.Position, contact, mBulletRadius);
                Explode();
                return;
            }

            mReflectCount = 1;
            Reflect(contact);
            Object.GetBelow<Particles>()?.Play();
            Sounds.Play(Assets.Get<AudioClip>("hit_brick"));
            Object.Position = PushOut.Move(Object.Position, contact, mBulletRadius);
        }

        Object.Position += Object.Front * (Clock.FrameTime * mSpeed);
    }

    /// <summary>The angle from one direction to another, from 0 to 360.</summary>
    private static float angle_360(Vector3 from, Vector3 to) =>
        Vector3.Cross(from, to).Z > 0 ? Numbers.Angle(from, to) : 360 - Numbers.Angle(from, to);

    private static IEnumerator<Wait> ReleaseBombEffect(SceneObject effect, float time)
    {
        yield return Wait.Seconds(time);
        effect.Destroy();
    }

    /// <summary>Leaves the brick as light leaves a mirror. A bullet that came from inside flies back.</summary>
    private void Reflect(Vector3 contact)
    {
        var (front, forward) = (Object.Front, Object.AxisZ);
        var way = (Object.Position - contact) with { Y = 0 };
        var isInside = way.Length() < 0.001f;
        var normal = Numbers.Normalize(way);
        var leaves = isInside ? -front : Vector3.Dot(front, normal) < 0 ? Vector3.Reflect(front, normal) : front;
        Object.Rotation = Angles3.FromHeading(Angles3.ToHeading(leaves));
        Log.Info(angle_360(forward, leaves).ToString(CultureInfo.InvariantCulture));
    }

    private void Explode()
    {
        Sounds.Play(Assets.Get<AudioClip>("explosion_small"));
        if (mBomb?.Create() is { } effect)
        {
            effect.JumpTo(Object.Position);
            effect.Active = true;
            if (effect.GetBelow<Particles>() is { } particles)
            {
                particles.Play();
                Coroutiner.StartCoroutine(ReleaseBombEffect(effect, 1));
            }
        }

        Object.Destroy();
        mEmit = false;
    }
}
