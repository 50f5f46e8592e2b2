namespace Pimm.Game.Ui;

/// <summary>A glow that drifts from place to place.</summary>
public sealed class TokenLightEffect3Script : Component
{
    private const float SecondsOfMove = 3;
    private const float SecondsBetweenMoves = 4;

    public Vector3[] mPoses = [];

    private int iIndex;

    public void PlayAnimation(float delay)
    {
        Cancel(Move);
        Every(delay, SecondsBetweenMoves, Move);
    }

    public void Move()
    {
        if (mPoses.Length == 0)
        {
            return;
        }

        iIndex = (iIndex + 1) % mPoses.Length;
        var drift = Object.Ensure<TweenPosition>();
        (drift.From, drift.To, drift.Duration) = (Object.LocalPosition, mPoses[iIndex], SecondsOfMove);
        drift.Restart();
    }
}
