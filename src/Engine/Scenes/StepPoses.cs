namespace Pimm.Engine;

/// <summary>
/// Steps and frames have different rates. What steps move is shown to frame code where it is at the frame's own time,
/// between its last two steps; before the next step it stands exactly where steps left it. Without this, name plates
/// and follow cameras would tremble against their tanks.
/// </summary>
internal static class StepPoses
{
    private static readonly Static<State> Current = new(() => new State());

    public static bool AreBlended => Current.Value.Blended;

    /// <summary>Called before the pose of an object changes.</summary>
    public static void BeforeMove(SceneObject mover)
    {
        if (Clock.InStep && mover.StepPose is null)
        {
            mover.StepPose = new StepPose(mover);
            Current.Value.Movers.Add(mover.StepPose);
        }
    }

    /// <summary>Puts all back to where the last step left them.</summary>
    public static void BeforeSteps()
    {
        var state = Current.Value;
        foreach (var pose in state.Movers)
        {
            pose.BackToExact();
        }

        state.Blended = false;
    }

    public static void BeforeStep()
    {
        foreach (var pose in Current.Value.Movers)
        {
            pose.BeforeStep();
        }
    }

    public static void AfterStep()
    {
        var movers = Current.Value.Movers;
        for (var i = movers.Count - 1; i >= 0; i--)
        {
            if (!movers[i].AfterStep())
            {
                movers[i] = movers[^1];
                movers.RemoveAt(movers.Count - 1);
            }
        }
    }

    /// <param name="part">How far the frame's time lies between the last two steps, from 0 to 1.</param>
    public static void ShowToFrame(float part)
    {
        var state = Current.Value;
        state.Blended = state.Movers.Count > 0;
        foreach (var pose in state.Movers)
        {
            pose.Show(part);
        }
    }

    private sealed class State
    {
        public readonly List<StepPose> Movers = [];
        public bool Blended;
    }
}

/// <summary>Where the last two steps left an object, in its parent's space.</summary>
internal sealed class StepPose(SceneObject mover)
{
    private Vector3 _positionBefore = mover.LocalPosition;
    private Quaternion _rotationBefore = mover.LocalRotation;
    private Vector3 _shownPosition = mover.LocalPosition;
    private Quaternion _shownRotation = mover.LocalRotation;
    private int _stillSteps;

    public Vector3 Position { get; private set; } = mover.LocalPosition;

    public Quaternion Rotation { get; private set; } = mover.LocalRotation;

    /// <summary>Where the object stands exactly while frame code sees it on its way: where frame code put it since, or where the last step did.</summary>
    public Vector3 ExactPosition => mover.LocalPosition != _shownPosition ? mover.LocalPosition : Position;

    public Quaternion ExactRotation => mover.LocalRotation != _shownRotation ? mover.LocalRotation : Rotation;

    public void Jump()
    {
        (Position, Rotation) = (mover.LocalPosition, mover.LocalRotation);
        (_positionBefore, _rotationBefore) = (Position, Rotation);
        (_shownPosition, _shownRotation) = (Position, Rotation);
    }

    /// <summary>Undoes what <see cref="Show"/> did. What frame code has set itself since then counts.</summary>
    public void BackToExact()
    {
        if (mover.LocalPosition != _shownPosition)
        {
            _positionBefore = Position = mover.LocalPosition;
        }

        if (mover.LocalRotation != _shownRotation)
        {
            _rotationBefore = Rotation = mover.LocalRotation;
        }

        mover.ShowPose(Position, Rotation);
    }

    public void BeforeStep() => (_positionBefore, _rotationBefore) = (mover.LocalPosition, mover.LocalRotation);

    /// <summary>False when the object has come to rest and needs no more care.</summary>
    public bool AfterStep()
    {
        (Position, Rotation) = (mover.LocalPosition, mover.LocalRotation);
        if (mover.JumpedInFrame == Clock.Frame)
        {
            (_positionBefore, _rotationBefore) = (Position, Rotation);
        }

        var still = Position == _positionBefore && Rotation == _rotationBefore;
        _stillSteps = still ? _stillSteps + 1 : 0;
        if (_stillSteps < 2 && mover.Exists())
        {
            return true;
        }

        mover.StepPose = null;
        return false;
    }

    public void Show(float part)
    {
        _shownPosition = Vector3.Lerp(_positionBefore, Position, part);
        _shownRotation = Quaternion.Slerp(_rotationBefore, Rotation, part);
        mover.ShowPose(_shownPosition, _shownRotation);
    }
}
