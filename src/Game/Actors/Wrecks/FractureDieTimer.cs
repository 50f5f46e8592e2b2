namespace Pimm.Game.Actors;

/// <summary>Lets a piece lie for a while, then sink into the ground.</summary>
public sealed class FractureDieTimer : Component
{
    private const float Depth = 3;

    /// <summary>Until it sinks.</summary>
    public float SecondsToDie { get; set; } = 2;

    protected override void FirstFrame() => After(SecondsToDie, FadeAniamtion);

    private void FadeAniamtion()
    {
        Object.Get<RigidBody>()?.IsKinematic = true;
        var sink = Object.Ensure<TweenPosition>();
        (sink.From, sink.To, sink.GameTime) = (Object.LocalPosition, Object.LocalPosition - new Vector3(0, Depth, 0), true);
        sink.Finished.Set(_ => Object.Destroy());
        sink.Restart();
    }
}
