namespace Pimm.Game.Effects;

/// <summary>Shows a skill on a tank outside of battles, as often as it is asked to.</summary>
public sealed class SkillEffect : Component
{
    private SkillPlayback? _playback;

    public int mTankID { get; set; }

    /// <summary>Its number, for skills that look for others.</summary>
    public int mTankHandleID { get; set; }

    public int mSkillID { get; set; }

    /// <summary>Goes with this component.</summary>
    public SceneObject? mTankObj { get; set; }

    /// <summary>Where the skill goes.</summary>
    public Vector3 mEndPos { get; set; }

    public void SetDisplay()
    {
        _playback?.Stop();
        _playback = new SkillPlayback();
        var way = mEndPos - (mTankObj.IfExists()?.Position ?? Vector3.Zero);
        _playback.Play(SkillActions.Of(mSkillID), new CActionData
        {
            mTankID = mTankID,
            mTankHandleID = mTankHandleID,
            mMainObj = mTankObj,
            mEndPos = mEndPos,
            mSKillID = mSkillID,
            mNeedRotation = way != Vector3.Zero,
            mQuaternion = way != Vector3.Zero ? Numbers.Turn(Vector3.UnitX, way) : default,
        });
    }

    protected override void Destroyed()
    {
        mTankObj.IfExists()?.Destroy();
        _playback?.Stop();
    }
}
