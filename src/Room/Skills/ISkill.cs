using Pimm.Room.Framework;

namespace Pimm.Room.Skills;

/// <summary>One skill: what the table says of it, or the copy that an entity casts.</summary>
public interface ISkill
{
    bool initlize(HEntity hEntity);

    bool useSkill(FastPropset2 ctx);

    ISkill clone();

    void continueSkill(FastPropset2 ctx);

    HEntity? getMaster();

    int getSkillType();

    void undoSkill();

    bool canUseSkill(FastPropset2 ctx);

    bool isBigSkill();

    // What the skill adds to its tank's bullets. Only the table's own skill knows it, no copy.
    float getBulletDisLimit();

    int getBulletDamage();

    int getInitBullet();

    float getBulletBaseSpeed();

    void release();
}
