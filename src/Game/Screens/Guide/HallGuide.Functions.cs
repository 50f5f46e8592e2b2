using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Guide;

/// <content>Parts of the game that have just opened: what they are, and where.</content>
public sealed partial class HallGuide
{
    /// <summary>"Look, something new: {0}!"</summary>
    private const int SomethingNew = 2379;

    /// <summary>"Now you know your way. Win stage {0} next ..."</summary>
    private const int NextAim = 98002;

    private const float ShortestLook = 1;

    private const int FirstInArena = 3, LineUpSaved = 6, LastInArena = 7;

    private static readonly Vector3 MiddleOfDoor = new(0, 0.6f, 0);

    private void ShowTemple(int step)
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
        switch (step)
        {
            case 1 when LeadsHome():
                break;

            case 1:
                Hold();
                Island.ExitSelectBlockState();
                Island.SetTouchAction(false);
                if (DoorOf(guide) is { } building && !Sees(building.Position))
                {
                    break;
                }

                if (Guides.HasHeard(guide, step))
                {
                    Guides.HandleRoleDialogFinish(guide);
                    break;
                }

                var function = (int)(GuideManager.FunctionOf(guide) ?? default);
                var name = LocManager.GetInstance().GetText(PlayerFactory.GetInstance().GetFunctionOpenItem(function)?.mFunctionNameLoc ?? 0);
                Panel.IfExists()?.PlayRoleDialog(guide, LocManager.GetInstance().Format(SomethingNew, name ?? ""), Guides.HandleRoleDialogFinish, ShortestLook);
                break;

            case 2 when DoorOf(guide) is { } door:
                // From here on the player can go anywhere else as well.
                GiveBack();
                if (Sees(door.Position))
                {
                    Follow(door, MiddleOfDoor);
                }

                break;

            case 3 when guide == enGuide.GuideShop && !Guides.HasHeard(guide, step) && StageBeforeNewLand() is { } stage:
                // From here on nobody leads the player, so he hears what to aim for.
                Panel.IfExists()?.PlayRoleDialog(guide, HarbourOf(guide).LastWords, _ => Panel.IfExists()?.PlayRoleDialog(
                    guide, LocManager.GetInstance().Format(NextAim, stage), Guides.HandleRoleDialogFinish));
                break;

            case 3:
                Say(guide, HarbourOf(guide).LastWords);
                break;

            case 4 or 5 or LineUpSaved or 7 when guide == enGuide.GuideArena:
                ShowArena(step);
                break;

            default:
                LetGo();
                GuidePanelSgl.Hidden();
                Finish(guide);
                break;
        }
    }

    /// <summary>The name of the last stage that keeps the next land closed; null when all is open.</summary>
    private static string? StageBeforeNewLand() =>
        Island.AreaSigns.Find(static sign => sign.Exists() && sign.bFightingLV) is { } next
        && PVEFactory.GetInstance().LastStageBefore(next.m_UnlockRequirePlayerLV) is { } stage ? PVEFactory.GetInstance().NameOf(stage) : null;

    /// <summary>The arena lies on top, or the choice of those who defend there.</summary>
    private static bool IsInArena => UIRootCacheManager.GetInstance().Peek()?.mFunc switch
    {
        enFuncName.enFuncName_Pimm_Arena => true,
        enFuncName.enFuncName_TeamToPrepare => LineUp.IsDefence,
        _ => false,
    };

    private static bool BelongsToArena(enGuide guide, int step) => guide == enGuide.GuideArena && step is >= FirstInArena and <= LastInArena;

    private static void OnLineUpSaved(object? kind)
    {
        const enSaveCommanderType Defence = enSaveCommanderType.enSaveCommanderType_Arena;
        if (kind is Defence && Own.Heroes?.GetFightArmyInfoList(Defence).Exists(hero => hero.mTankID > 0) == true)
        {
            GuideManager.GuideStepFinish(enGuide.GuideArena, LineUpSaved);
        }
    }

    /// <summary>Whoever wants to attack others needs somebody at home first.</summary>
    private void ShowArena(int step)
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

    /// <summary>The building of the harbour that leads there.</summary>
    private static SceneObject? DoorOf(enGuide guide) => World.Find(HarbourOf(guide).Door);

    private static (string Door, int LastWords) HarbourOf(enGuide guide) => guide switch
    {
        enGuide.GuideDailyGift => ("GiftDoor", 31),
        enGuide.GuideShop => ("ShopDoor", 32),
        enGuide.GuideArena => ("ArenaDoor", 33),
        enGuide.GuideExpedition => ("ExpeditionDoor", 36),
        enGuide.GuideMoonTemple => ("HarmonyDoor", 37),
        enGuide.GuideFightTeam => ("ClanDoor", 38),
        enGuide.GuideExotic => ("ShoresDoor", 40),
        _ => ("SmithyDoor", 41),
    };
}
