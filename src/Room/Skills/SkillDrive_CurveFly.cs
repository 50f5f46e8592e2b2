using Pimm.Room.Battle.Field;
using Pimm.Room.Framework;
using static Pimm.Room.Framework.EffectPropDef;
using static Pimm.Room.Framework.EntityPropDef;

namespace Pimm.Room.Skills;

/// <summary>When a missile has flown from the gun to the aim. Arc or straight line, it takes the time of the straight line.</summary>
/// <param name="speed">Units a second.</param>
/// <param name="iAddProp">A property of the caster that makes it quicker; 0 or -1 for none.</param>
internal sealed class SkillDrive_CurveFly(float speed, int iAddProp) : SkillDrive_Delay(0, bDeathInterrupt: false, bBanMove: false)
{
    public override void driveSkill(FastPropset2 ctx)
    {
        if (Master() is { } master)
        {
            var (muzzle, aim) = Way(master, ctx);
            Begin(ctx, FlightTime(master, Vector3.Distance(muzzle, aim), speed, iAddProp));
        }
    }

    public override SkillDrive_Base clone() => new SkillDrive_CurveFly(speed, iAddProp);

    /// <summary>From the end of the gun, when it has turned to the aim, to the aim.</summary>
    public static (Vector3 Muzzle, Vector3 Aim) Way(IEntity master, FastPropset2 ctx)
    {
        var place = master.BodyPosition();
        var aim = new Vector3(ctx.getFloat(PROP_EFFECT_XPOS, 0), place.Y, ctx.getFloat(PROP_EFFECT_ZPOS, 0));
        return (place + Geometry.OnGround(aim - place) * master.getProperty(PROP_ENTITY_GUN_X, 0f)
            + new Vector3(0, master.getProperty(PROP_ENTITY_GUN_Y, 0f), 0), aim);
    }

    /// <summary>Seconds, in whole milliseconds.</summary>
    public static float FlightTime(IEntity master, float distance, float speed, int iAddProp)
    {
        speed += iAddProp > 0 ? master.getProperty(iAddProp, 0f) : 0;
        if (speed > 0)
        {
            return (int)(distance / speed * 1000) * 0.001f;
        }

        Log.WarnOnce("A skill's missile has no speed");
        return 0;
    }
}
