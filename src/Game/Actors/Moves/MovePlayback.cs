using Pimm.Shared.Wire;

namespace Pimm.Game.Actors;

/// <summary>
/// Plays back the moves that the room tells of something: one after the other, each in its own time, and faster when too many
/// are waiting. It counts the steps of the game, whatever the game's speed, since the room does the same.
/// </summary>
/// <param name="show">Takes each move with its part that has passed; answers where the thing is then.</param>
internal sealed class MovePlayback(Func<ReplicateItem, float, Vector3> show)
{
    /// <summary>Seconds that may wait before it hurries.</summary>
    private const float Backlog = 0.15f, HurryOver = 0.12f;

    private readonly CommonQueue<ReplicateItem> mReplicateList = new(1000);
    private ReplicateItem mCurReplicateMove;
    private float mSimPassTime;

    /// <summary>Where the current move began.</summary>
    public Vector3 Start { get; private set; }

    public bool IsWaiting => mCurReplicateMove.entityHandle == 0 && mReplicateList.GetDataSize() == 0;

    /// <summary>A move to nowhere would hold up all others, and is left out.</summary>
    public void Add(in ReplicateItem move)
    {
        if (float.IsFinite(move.posX + move.posZ + move.deltaTime))
        {
            mReplicateList.Add(move);
        }
        else
        {
            Log.Error($"SimMove X is {move.posX}|mOrgPosition X :{Start.X}, Z is {move.posZ}|mOrgPosition Z :{Start.Z}");
        }
    }

    public void Clear()
    {
        mReplicateList.Reset();
        (mCurReplicateMove, mSimPassTime) = (default, 0);
    }

    /// <summary>Goes on by one step.</summary>
    /// <param name="place">Where the thing is.</param>
    public void Step(Vector3 place)
    {
        if (IsWaiting)
        {
            return;
        }

        var backlog = Waiting();
        mSimPassTime += backlog > Backlog ? backlog * Clock.StepLength / HurryOver : Clock.StepLength;
        while (true)
        {
            if (mCurReplicateMove.entityHandle == 0)
            {
                if (!mReplicateList.Pop(out mCurReplicateMove))
                {
                    return;
                }

                Start = place;
            }

            var move = mCurReplicateMove;
            place = show(move, move.deltaTime > 0 ? Math.Clamp(mSimPassTime / move.deltaTime, 0, 1) : 1);
            if (mSimPassTime < move.deltaTime)
            {
                return;
            }

            mSimPassTime -= Math.Max(move.deltaTime, 0);
            mCurReplicateMove = default;
        }
    }

    /// <summary>Seconds of all moves that haven't been shown yet.</summary>
    private float Waiting()
    {
        var time = mCurReplicateMove.entityHandle == 0 ? 0 : Math.Max(0, mCurReplicateMove.deltaTime - mSimPassTime);
        for (var i = 0; mReplicateList.Get(i, out var move); i++)
        {
            time += move.deltaTime;
        }

        return time;
    }
}
