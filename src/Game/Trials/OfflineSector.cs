namespace Pimm.Game.Trials;

/// <summary>A turret that fires fans of three bullets, once a second, until its ammunition is spent.</summary>
public sealed class OfflineSector : Component
{
    public Template? bullet;

    /// <summary>How far it reaches.</summary>
    public float distance = 30;

    private static readonly int[] Fan = [1, 5, -5];

    /// <summary>Ammunition.</summary>
    private float timer;
    private double useTime;
    private bool isBulet;

    protected override void FirstFrame() => timer = 100;

    protected override void EachFrame()
    {
        CheckRange();
        isBulet = timer > 0 && useTime < Clock.Now;
        if (isBulet)
        {
            useTime = Clock.Now + 1;
            timer -= 2;
        }
    }

    private void CheckRange()
    {
        if (isBulet)
        {
            Object.GetBelow<Skeleton>()?.Play("attack", track: 1);
        }

        foreach (var y in isBulet ? Fan : [])
        {
            var made = bullet?.Create();
            made?.JumpTo(Object.LocalPosition);
            made?.Get<OfflineSectorBullet>()?.GetY(y);
        }
    }
}

/// <summary>Flies on for ever, drifting to its side.</summary>
public sealed class OfflineSectorBullet : Component
{
    private const float Speed = 10;

    private int y;

    public void GetY(int y) => this.y = y;

    protected override void EachFrame()
    {
        if (y != 0)
        {
            Object.Position += Object.DirectionToWorld(new Vector3(Speed, 0, -y) * Clock.FrameTime);
        }
    }
}
