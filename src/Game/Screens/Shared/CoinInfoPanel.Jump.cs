using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <content>The way to any part of the game by its function id, which links, tasks and battle results name.</content>
public sealed partial class CoinInfoPanel
{
    private const int NoFunction = -1;
    private const int NotOpenYet = 1814;

    /// <summary>Conditions in the table: never open, and open from a level of the player on.</summary>
    private const int Closed = 0, NeedsLevel = 3;

    private static readonly Static<int> Remembered = new(() => NoFunction);

    /// <summary>What the hall opens when the player is back from a battle; -1 for nothing.</summary>
    public static int functionID => Remembered.Value;

    /// <summary>Closes all screens and goes to another part of the game. If that isn't open yet, the player hears why, and stays where he is.</summary>
    public static void JumpToFunction(int iFunctionID)
    {
        // What has no place of its own is built.
        var function = Doors.Has((enFunctionOpen)iFunctionID) ? (enFunctionOpen)iFunctionID : enFunctionOpen.KEY_FUNCTION_BUILD;
        if (Doors.IsClosed(function))
        {
            Doors.Open(function);
        }
        else if (LetsIn(function, isTips: true))
        {
            GoingAway.Ask(() => Jump(function));
        }
    }

    private static void Jump(enFunctionOpen function)
    {
        UIRootCacheManager.DoClear();
        foreach (var listener in Doors.Leaving)
        {
            listener();
        }

        Doors.Open(function);
    }

    /// <summary>Whether the player has come far enough for a function.</summary>
    /// <param name="isTips">Tells the player what is still missing.</param>
    public static bool isFuncitonOpen(int iFunctionID, bool isTips)
    {
        var row = PlayerFactory.GetInstance().GetFunctionOpenItem(iFunctionID);
        switch (Cells.Ints(row?.mOpenCondition ?? ""))
        {
            case [NeedsLevel, var level, ..] when Own.Info?.mPlayerLevel < level:
                if (isTips)
                {
                    FunctionLockPanelSgel.GetInstance().Open(iFunctionID, level);
                }

                return false;

            case [Closed, _, ..]:
                if (isTips)
                {
                    Feedback.Warn(LocManager.GetInstance().Format(NotOpenYet, NameOf(iFunctionID)));
                }

                return false;

            default:
                return true;
        }
    }

    /// <summary>Whether a jump would lead somewhere now.</summary>
    public static bool IsWayOpen(int iFunctionID) =>
        Doors.Has((enFunctionOpen)iFunctionID) && LetsIn((enFunctionOpen)iFunctionID, isTips: false);

    /// <summary>Only the hall's own buttons to these two wait for a level.</summary>
    private static bool LetsIn(enFunctionOpen function, bool isTips) =>
        function is enFunctionOpen.KEY_FUNCTION_CATHEDRAL or enFunctionOpen.KEY_FUNCTION_HERO_TALENT || isFuncitonOpen((int)function, isTips);

    /// <summary>Remembers where to go after the battle. The last one counts.</summary>
    public static void AddJumpToFunction(int iFunctionID) => Remembered.Value = iFunctionID;

    /// <summary>Goes where <see cref="AddJumpToFunction"/> said, once.</summary>
    public static void ExecuteJumpToFunction()
    {
        var function = Remembered.Value;
        Remembered.Value = NoFunction;
        if (function > 0)
        {
            JumpToFunction(function);
        }
    }

    /// <summary>What players call a part of the game; "" for a place without a row.</summary>
    internal static string NameOf(int function) =>
        LocManager.GetInstance().GetText(PlayerFactory.GetInstance().GetFunctionOpenItem(function)?.mFunctionNameLoc ?? 0) ?? "";
}
