using Pimm.Engine.Drawing;

namespace Pimm.Game.Trials;

/// <summary>Follows a body and sees more of the world the faster it goes.</summary>
public sealed class GameCamera : Component
{
    /// <summary>Stays right on the body instead of looking ahead of it.</summary>
    public bool oldEffect;

    /// <summary>The camera that widens its view.</summary>
    public Camera? myCamera;

    public float followSpeed = 1;
    public float maxSize = 36;

    /// <summary>The size of the view while the body rests. Scenes with a smaller world set it once the camera is active.</summary>
    public float minSize { get; private set; } = SmallestSize;

    private const float SmallestSize = 18;
    private const string Followed = "Phy_Player_1";

    private float size = SmallestSize;
    private SceneObject? player;
    private Vector3 oldPosition;

    [NotAValue]
    public bool blurStart { get; private set; }

    /// <summary>The speed of the followed body.</summary>
    public int kmh { get; private set; }

    /// <summary>Looks for the body to follow until there is one.</summary>
    public void Active()
    {
        minSize = SmallestSize;
        Every(0.1f, 0.1f, FindPlayer);
    }

    public void SetMinSize(float minSize) => this.minSize = minSize;

    public void SetPosition(Vector3 position) => Object.JumpTo(position);

    public void Reset()
    {
        if (myCamera.Exists())
        {
            myCamera.OrthographicSize = SmallestSize;
        }
    }

    public void OpenBlur() => blurStart = true;

    public void CloseBlur() => blurStart = false;

    protected override void Created() => Active();

    protected override void EachStep()
    {
        if (player.Exists())
        {
            FollowPlayer(player);
        }
    }

    private void FindPlayer()
    {
        Log.Info("FindPlayer");
        if (World.Find(Followed) is { } found)
        {
            (player, oldPosition) = (found, found.Position);
            Cancel(FindPlayer);
        }
    }

    private void FollowPlayer(SceneObject body)
    {
        var target = body.Position;
        if (!oldEffect)
        {
            target += body.Front * (float)(kmh * 0.31);
        }

        target.Y = Math.Max(target.Y, 0);
        Object.Position = oldEffect ? target : Numbers.Blend(Object.Position, target, Clock.FrameTime * followSpeed);
        CalculateSpeed(body);
    }

    private void CalculateSpeed(SceneObject body)
    {
        if (Clock.FrameTime <= 0)
        {
            return;
        }

        kmh = (int)(1 / Clock.FrameTime * Vector3.Distance(oldPosition, body.Position) * 3.6);
        oldPosition = body.Position;
        size = Math.Max(Math.Min(minSize + minSize / 120 * kmh, maxSize), minSize);
        if (myCamera.Exists())
        {
            myCamera.OrthographicSize = Numbers.Blend(myCamera.OrthographicSize, size, Clock.FrameTime);
        }
    }
}
