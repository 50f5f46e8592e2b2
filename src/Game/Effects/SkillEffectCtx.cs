namespace Pimm.Game.Effects;

/// <summary>One use of a skill, as it is to be shown.</summary>
public sealed class SkillEffectCtx
{
    public int mSkillID { get; set; }

    /// <summary>The hero who uses it.</summary>
    public int mTankID { get; set; }

    public int mTankHandleID { get; set; }

    /// <summary>Where it goes.</summary>
    public Vector3 mPos { get; set; }

    /// <summary>From where it is shown.</summary>
    public SceneObject? mTankObj { get; set; }

    /// <summary>The way there; all zero when the skill has none.</summary>
    public Quaternion mQuaternion { get; set; }

    /// <summary>Heading of the gun in degrees.</summary>
    public float fShootRotation { get; set; }
}
