using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>
/// Before something leads the player elsewhere, he is asked about what he would lose by it: his place in a room, which ends with its screen,
/// and what another screen hasn't saved.
/// </summary>
public static class GoingAway
{
    private const int LeavesRoom = 94812;

    private static readonly Static<Action<Action, Action?>?> Asker = new(static () => null);

    /// <summary>
    /// Set by a screen as long as something in it can get lost. It does the first thing, or asks the player; the second one is for whoever stays.
    /// </summary>
    public static Action<Action, Action?>? Unsaved
    {
        get => Asker.Value;
        set => Asker.Value = value;
    }

    /// <summary>For whatever closes all screens.</summary>
    public static void Ask(Action go)
    {
        if (UIRootCacheManager.GetInstance().isUIExist(enFuncName.enFuncName_DraskRoom))
        {
            Question.Ask(LocManager.GetInstance().GetText(LeavesRoom), () => AskAboutUnsaved(go), isLoss: true);
        }
        else
        {
            AskAboutUnsaved(go);
        }
    }

    /// <summary>For whatever leads into a room, and from there into a battle.</summary>
    public static void AskAboutUnsaved(Action go, Action? stay = null)
    {
        if (Unsaved is { } ask)
        {
            ask(go, stay);
        }
        else
        {
            go();
        }
    }
}
