using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens;

/// <content>Parts of the game that have just opened: what they are, and where.</content>
public sealed partial class HallGuide
{
    /// <summary>"Look, something new: {0}!"</summary>
    private const int SomethingNew = 2379;

    private const float ShortestLook = 1;

    private const int LineUpSaved = 6;

    private static void ShowTemple(int step)
    {
        if (step == 2)
        {
            Say(enGuide.GuideTemple, 39);
        }
        else if (step > 2)
        {
            GuidePanelSgl.Hidden();
            Finish(enGuide.GuideTemple);
        }
    }

    private void ShowFunction(enGuide guide, int step)
    {
        var function = GuideManager.FunctionOf(guide) ?? default;
        switch (step)
        {
            case 1 when LeadsHome():
                break;

            case 1 when Guides.HasHeard(guide, step):
                LetGo();
                Guides.HandleRoleDialogFinish(guide);
                break;

            case 1:
                LetGo();
                var name = LocManager.GetInstance().GetText(PlayerFactory.GetInstance().GetFunctionOpenItem((int)function)?.mFunctionNameLoc ?? 0);
                Panel.IfExists()?.PlayRoleDialog(guide, LocManager.GetInstance().Format(SomethingNew, name ?? ""), Guides.HandleRoleDialogFinish, ShortestLook);
                break;

            case 2 when DoorOf(guide) is { } door:
                Panel.IfExists()?.PlayFingerClick(door.Position);
                break;

            case 2:
                // No button in the hall leads there.
                CoinInfoPanel.JumpToFunction((int)function);
                break;

            case 3:
                Say(guide, LastWords(guide));
                break;

            case 4 or 5 or LineUpSaved or 7 when guide == enGuide.GuideArena:
                ShowArena(step);
                break;

            default:
                GuidePanelSgl.Hidden();
                Finish(guide);
                break;
        }
    }

    /// <summary>Whoever wants to attack others needs somebody at home first.</summary>
    private static void ShowArena(int step)
    {
        switch (step)
        {
            case 4 when World.Find("BtnDefensive") is { } defence:
                Panel.IfExists()?.PlayFingerClick(defence.Position);
                break;

            case 5 or 7:
                Say(enGuide.GuideArena, step == 5 ? 34 : 35);
                break;

            default:
                // The player chooses, and saves.
                GuidePanelSgl.Hidden();
                break;
        }
    }

    private static SceneObject? DoorOf(enGuide guide) => guide switch
    {
        enGuide.GuideShop => World.Find("TabShop"),
        enGuide.GuideArena => World.Find("BtnArena"),
        enGuide.GuideMoonTemple => World.Find("BtnResonate"),
        enGuide.GuideFightTeam => World.Find("TabSocial"),
        _ => null,
    };

    private static int LastWords(enGuide guide) => guide switch
    {
        enGuide.GuideDailyGift => 31,
        enGuide.GuideShop => 32,
        enGuide.GuideArena => 33,
        enGuide.GuideExpedition => 36,
        enGuide.GuideMoonTemple => 37,
        enGuide.GuideFightTeam => 38,
        enGuide.GuideExotic => 40,
        _ => 41,
    };
}
