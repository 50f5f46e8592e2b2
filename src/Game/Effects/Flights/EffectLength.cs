using Pimm.Engine.Drawing;
using Pimm.Game.Ui;

namespace Pimm.Game.Effects;

/// <summary>How long an effect that plays once is to be seen.</summary>
public static class EffectLength
{
    /// <summary>That of effects without particles.</summary>
    public const float Otherwise = 1.5f;

    private static readonly Static<Dictionary<Template, float>> Known = new(() => []);

    /// <summary>Until the last particle has gone out.</summary>
    public static float Of(ZqObjectPoolRes effect)
    {
        if (!Known.Value.TryGetValue(effect.mPrefab!, out var seconds))
        {
            foreach (var part in effect.Object.GetAllBelow<Particles>(hidden: true))
            {
                seconds = MathF.Max(seconds, part.Delay + part.Duration + part.Life.Y);
            }

            seconds = seconds > 0 ? seconds : Otherwise;
            Known.Value.Add(effect.mPrefab!, seconds);
        }

        return seconds;
    }
}
