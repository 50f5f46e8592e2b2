namespace Pimm.Game.Ui;

/// <summary>Lights that belong together. They begin after the same random time, so that groups on one screen are out of step.</summary>
public sealed class TokenLightEffectScript : Component
{
    private const float LongestDelay = 10;

    public TokenLightEffect2Script[] mEffect2s = [];
    public TokenLightEffect3Script? mEffect3;

    protected override void Created()
    {
        var delay = Chance.Range(0, LongestDelay);
        foreach (var streak in mEffect2s)
        {
            streak.mStartTime += delay;
        }

        mEffect3.IfExists()?.PlayAnimation(delay);
    }
}
