using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>What a building does better at its next level.</summary>
/// <param name="Icon">What it is about: gold, wood, sleep.</param>
/// <param name="Title">The number of a text that says it in words.</param>
internal sealed record BuildingGain(string Icon, string Before, string After, int Title);

internal static class BuildingGains
{
    private const int MillisecondsPerSecond = 1000;
    private const int RoomForGold = 93900, RoomForWood = 93901, NapTakes = 93902, OneMoreEvery = 93903, KeepsUpTo = 93904;

    public static IEnumerable<BuildingGain> Of(int building, int next)
    {
        var elements = ElementFactory.GetInstance();
        if (elements.ElementItem(building) is not { } now || elements.ElementItem(next) is not { } then)
        {
            return [];
        }

        return new[]
        {
            Gain("gold", now.mAddGoldLimit, then.mAddGoldLimit, Number, RoomForGold),
            Gain("wood", now.mAddWoodLimit, then.mAddWoodLimit, Number, RoomForWood),
            Gain("sleep", now.mSleepTime, then.mSleepTime, Time, NapTakes),
            Gain("clock", now.mElementClickGetInterval / MillisecondsPerSecond, then.mElementClickGetInterval / MillisecondsPerSecond, Time, OneMoreEvery),
            Gain(now.mElementIcon, now.mElementClickGetMax, then.mElementClickGetMax, Number, KeepsUpTo),
            Gain("clock", now.mElementAutoOutputTimer / MillisecondsPerSecond, then.mElementAutoOutputTimer / MillisecondsPerSecond, Time, OneMoreEvery),
        }.OfType<BuildingGain>();
    }

    private static BuildingGain? Gain(string icon, int before, int after, Func<int, string> say, int title) =>
        before == after ? null : new(icon, say(before), say(after), title);

    private static string Number(int value) => GameTool.Grouped(value);

    private static string Time(int seconds) => BuildingLvUpFactory.GetInstance().GetTimeStr(seconds);
}

/// <summary>One line of what the next level does better.</summary>
public sealed class BuildingGainScript : Component
{
    public Sprite? mIcon;
    public Label? mTitle;
    public Label? mBefore;
    public Label? mAfter;

    public void SetDisplay(string icon, string before, string after, int title = 0)
    {
        mIcon.IfExists()?.Image = icon;
        mTitle.IfExists()?.Text = title > 0 ? LocManager.GetInstance().GetText(title) : "";
        mBefore.IfExists()?.Text = before;
        mAfter.IfExists()?.Text = after;
    }
}
