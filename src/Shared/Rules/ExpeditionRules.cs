using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Shared.Rules;

/// <summary>What expeditions ask of the heroes who leave, for client and server alike.</summary>
public static class ExpeditionRules
{
    /// <summary>How many heroes it takes.</summary>
    public const int Team = 5;

    /// <summary>Players of lower levels may send whom they like; then each three levels ask for more.</summary>
    public const int FirstLevel = 20;

    private const int LevelsPerStep = 3, StepsInFirstRow = 16, Steps = 27;

    /// <summary>What teams must be worth for a player of this level, with '#' between the numbers and the weakest demand first.</summary>
    public static string Needs(GameTables tables, int level)
    {
        if (level < FirstLevel)
        {
            return "";
        }

        var step = Math.Min((level - FirstLevel) / LevelsPerStep, Steps - 1);
        return tables.Global(step < StepsInFirstRow ? enGlobal.KEY_POWER_NEED1 + step : enGlobal.KEY_POWER_NEED17 + (step - StepsInFirstRow));
    }

    /// <summary>What the team of one expedition must be worth.</summary>
    /// <param name="place">In the list of all, the highest number first: whoever asks for more comes later.</param>
    public static int Need(string needs, int place) => Cells.Ints(needs).ElementAtOrDefault(place < 3 ? 0 : place < 5 ? 1 : 2);

    /// <summary>Why a team can't leave; 0 when it can.</summary>
    /// <param name="heroes">How many kinds of heroes there are in it, as two of a kind never travel together.</param>
    public static ErrorCode RefusalFor(int heroes, int worth, int need) =>
        heroes != Team ? ErrorCode.en_ErrorCode_NeedFiveMember
        : worth < need ? ErrorCode.en_ErrorCode_HeroesTooWeak
        : 0;
}
