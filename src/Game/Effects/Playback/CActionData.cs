namespace Pimm.Game.Effects;

/// <summary>Who uses which skill where, for every action that shows it.</summary>
public readonly record struct CActionData
{
    public int mTankID { get; init; }

    public int mTankHandleID { get; init; }

    /// <summary>The tank that uses it.</summary>
    public SceneObject? mMainObj { get; init; }

    /// <summary>Where it goes, on the ground.</summary>
    public Vector3 mEndPos { get; init; }

    /// <summary>Effects look along <see cref="mQuaternion"/>.</summary>
    public bool mNeedRotation { get; init; }

    /// <summary>The way of the gun.</summary>
    public Quaternion mQuaternion { get; init; }

    public int mSKillID { get; init; }
}
