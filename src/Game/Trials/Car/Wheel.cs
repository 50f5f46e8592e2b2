using Pimm.Engine.Drawing;

namespace Pimm.Game.Trials;

/// <summary>What a wheel of a car shows: it stands on the ground, leaves marks when it skids and throws up what it drives over.</summary>
public sealed class Wheel : Component
{
    private const int OnSky = -1, OnRoad = 0, OnLawn = 1, OnDesert = 2;
    private const float SkidFrom = 50, SkidUntil = 30, SecondsBeforeSkid = 0.25f;
    private const float SecondsOfMark = 10, SecondsOfTrail = 1;

    public WheelCollider? wheelCollider;
    public SceneObject? wheelModel;
    public Template? wheelTrail_Prefab;
    public Template? lawnTrail_Prefab;
    public Template? desertTrail_Prefab;

    /// <summary>The sound of its brakes, while there is one.</summary>
    public SceneObject? brake_AudioSource;

    private float rayLength;
    private float suspensionDistance;
    private bool isGrounded;
    private int OnWhat = OnSky;
    private int OnWhat_Old = OnSky;
    private bool isBrake;
    private bool isSkid;
    private double skidActiveTime;
    private bool visible = true;
    private SceneObject? wheelTrail;
    private SceneObject? nowTrail;

    /// <summary>Called in every step, with the car's speed.</summary>
    public void UpdateWheel(bool isBrake, float currentVelocity, float currentSteerAngle)
    {
        var speed = MathF.Abs(currentVelocity);
        if (speed > SkidFrom)
        {
            if (currentSteerAngle == 0)
            {
                (skidActiveTime, isSkid) = (Clock.Now, false);
            }
            else if (isGrounded && Clock.Now - skidActiveTime > SecondsBeforeSkid)
            {
                isSkid = true;
            }
        }

        isSkid &= speed >= SkidUntil && currentSteerAngle != 0 && isGrounded;
        this.isBrake = isBrake;
    }

    public void BeDestroy()
    {
        LetGo(ref wheelTrail, SecondsOfMark);
        brake_AudioSource.IfExists()?.Destroy();
    }

    public bool IsGrounded() => isGrounded = wheelCollider.IfExists()?.IsGrounded == true;

    protected override void Created() => Every(1, 1, () => visible = Sight.IsInPicture(Object.Position));

    protected override void FirstFrame()
    {
        if (wheelCollider.Exists())
        {
            rayLength = wheelCollider.Radius + wheelCollider.SuspensionDistance - wheelCollider.Center.Y;
        }
    }

    protected override void EachFrame()
    {
        if (visible)
        {
            FeelGround();
            PlaceModel();
        }

        ShowMark();
        ShowTrail();
    }

    private static void LetGo(ref SceneObject? effect, float seconds)
    {
        if (effect.Exists())
        {
            effect.SetParent(null, keepWorld: true);
            effect.DestroyAfter(seconds);
        }

        effect = null;
    }

    private void FeelGround()
    {
        var car = Object.GetAbove<RigidBody>();
        var hit = Object.Space.CastAll(new Ray(Object.Position, -Object.AxisY), rayLength)
            .Find(hit => !car.Exists() || !hit.Collider.Object.IsBelow(car.Object));
        isGrounded = hit.Collider.Exists();
        if (!isGrounded)
        {
            OnWhat = OnSky;
            return;
        }

        suspensionDistance = hit.Distance;
        OnWhat = hit.Collider!.Object.Tag switch
        {
            "Road" => OnRoad,
            "Lawn" or "Mountain" => OnLawn,
            "Desert" or "Sandbeach" => OnDesert,
            _ => OnWhat,
        };
    }

    private void PlaceModel()
    {
        if (wheelModel.Exists() && wheelCollider.Exists())
        {
            var down = isGrounded ? suspensionDistance - wheelCollider.Radius
                : wheelCollider.Radius - wheelCollider.SuspensionDistance - wheelCollider.Center.Y;
            wheelModel.Position = Object.Position - new Vector3(0, down, 0);
        }
    }

    private void ShowMark()
    {
        if (visible && isGrounded && (isBrake || isSkid))
        {
            if (!wheelTrail.Exists())
            {
                wheelTrail = Begin(wheelTrail_Prefab, Object.Rotation);
            }

            return;
        }

        BeDestroy();
    }

    private void ShowTrail()
    {
        if (!visible)
        {
            LetGo(ref nowTrail, SecondsOfTrail);
        }
        else if (OnWhat != OnWhat_Old)
        {
            OnWhat_Old = OnWhat;
            LetGo(ref nowTrail, SecondsOfTrail);
            nowTrail = Begin(OnWhat switch { OnDesert => desertTrail_Prefab, OnLawn => lawnTrail_Prefab, _ => null }, rotation: null);
        }
    }

    private SceneObject? Begin(Template? template, Quaternion? rotation)
    {
        var effect = template?.Create();
        if (effect is not null)
        {
            effect.JumpTo(Object.Position, rotation ?? effect.Rotation);
            effect.SetParent(Object, keepWorld: true);
        }

        return effect;
    }
}

/// <summary>What the camera has in its picture.</summary>
internal static class Sight
{
    public static bool IsInPicture(Vector3 point) => World.First<Camera>()?.WorldToScreen(point) is { } pixel
        && pixel.X >= 0 && pixel.Y >= 0 && pixel.X <= Screen.Width && pixel.Y <= Screen.Height;
}
