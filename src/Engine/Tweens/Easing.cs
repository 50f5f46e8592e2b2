namespace Pimm.Engine;

/// <summary>How a value comes from its start to its end.</summary>
public enum Easing
{
    Linear,

    /// <summary>Starts slowly and arrives at full speed.</summary>
    In,

    /// <summary>Starts at full speed and arrives slowly.</summary>
    Out,

    /// <summary>Starts and arrives slowly.</summary>
    InOut,

    /// <summary>Goes back a little before it starts.</summary>
    WindUp,

    /// <summary>Goes a little too far and comes back.</summary>
    Overshoot,

    /// <summary>Swings around the end until it rests.</summary>
    Spring,

    /// <summary>Falls onto the end and bounces.</summary>
    Bounce,

    /// <summary>Stays at the start and jumps to the end at the last moment.</summary>
    Hold,

    /// <summary>For keys: passes through the value on a smooth curve, without stopping there. Between two values, linear.</summary>
    Through,
}

public static class Easings
{
    private const float TooFar = 1.70158f;

    /// <summary>The part of the way made after a part of the time. Some leave 0 to 1 in between; all begin at 0 and end at 1.</summary>
    public static float At(this Easing easing, float time)
    {
        if (time <= 0)
        {
            return 0;
        }

        if (time >= 1)
        {
            return 1;
        }

        var left = 1 - time;
        return easing switch
        {
            Easing.In => time * time,
            Easing.Out => 1 - left * left,
            Easing.InOut => time * time * (3 - 2 * time),
            Easing.WindUp => time * time * ((TooFar + 1) * time - TooFar),
            Easing.Overshoot => 1 - left * left * ((TooFar + 1) * left - TooFar),
            Easing.Spring => 1 - MathF.Exp(-6 * time) * MathF.Cos(3 * MathF.PI * time),
            Easing.Bounce => Bounce(time),
            Easing.Hold => 0,
            _ => time,
        };
    }

    private static float Bounce(float time)
    {
        // A fall, then three bounces, each half as long as the one before.
        const float Steep = 7.5625f;
        const float Part = 1 / 2.75f;
        return time switch
        {
            < Part => Steep * time * time,
            < 2 * Part => Hop(time - 1.5f * Part, 0.75f),
            < 2.5f * Part => Hop(time - 2.25f * Part, 0.9375f),
            _ => Hop(time - 2.625f * Part, 0.984375f),
        };

        static float Hop(float fromTop, float top) => Steep * fromTop * fromTop + top;
    }
}
