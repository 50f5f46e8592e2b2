using Pimm.Game.Guide;
using Pimm.Game.Screens.Hall;
using Pimm.Game.Screens.LineUp;
using Pimm.Game.Ui;
using static Pimm.Game.Guide.GuideHeroes;

namespace Pimm.Game.Screens.Guide;

/// <content>From the island over the line-up into the first two battles. In the battle BattleLesson goes on.</content>
public sealed partial class HallGuide
{
    private const int FirstLineUpStep = 2, ChoiceOfCountess = 4, LastLineUpStep = 5;

    private static readonly Vector2 TipOfLineUp = new(-1.1581f, 0.65104f), TipOfStart = new(0.4375001f, -0.521875f), TipOfArea = new(-1.08125f, -0.11875f);

    /// <summary>Below the heroes, who have to be seen.</summary>
    private static readonly Vector2 TipOfRow = new(-0.3f, -0.3f);

    /// <summary>The middle of an area's sign above its place.</summary>
    private static readonly Vector3 UpToSign = new(0, 1.13f, 0);

    /// <summary>What the battle button needs around the finger.</summary>
    private static readonly Vector2 SizeOfStart = new(104, 50);

    private static TeamToPrepareSgl LineUp => TeamToPrepareSgl.GetInstance();

    private void ShowBattle1(int step)
    {
        switch (step)
        {
            case 1:
                PointAtArea(tip: 5);
                break;
            case 2 or 3 when IsMissing(Boulder):
                AskForHero(tip: 6, Boulder);
                break;
            case 2 or 3 when IsMissing(Comet):
                AskForHero(tip: 7, Comet);
                break;
            case 2 or 3:
            case 4 when LineUp.GetRemoteGuideRolePos(Boulder) == Vector3.Zero:
                // The player has done it before, and has lost the battle or left.
                Guides.DoStep();
                break;
            case 4:
                Panel.IfExists()?.PlaySampleTip(TipOfRow, 8);
                LineUp.SetSecneRoleClick(false);
                Panel.IfExists()?.PlayFinger4Click(LineUp.GetRemoteGuideRolePos(Boulder), LineUp.GetFrontRowPos());
                break;
            case 5:
                LineUp.SetSecneRoleClick(true);
                AskForStart(tip: 9);
                break;
        }
    }

    private void ShowBattle2(int step)
    {
        switch (step)
        {
            case 1:
                GuideManager.GuideJumpStep(enGuide.GuideBattle2, 3);
                break;
            case 3:
                PointAtArea(tip: 16);
                break;
            case ChoiceOfCountess when !IsMissing(Countess):
                Guides.DoStep();
                break;
            case ChoiceOfCountess:
                AskForHero(tip: 17, Countess);
                break;
            case 5:
                AskForStart(tip: 18);
                break;
        }
    }

    /// <summary>Points at the sign of the next area, which leads into the next battle.</summary>
    private void PointAtArea(int tip)
    {
        Hold();
        Island.SetTouchAction(false);
        if (Island.AreaSigns.Find(static sign => sign.Exists() && sign.bFightingLV)?.Place.IfExists() is not { } area)
        {
            // All land is open. The way over the map is as good.
            MainTapScript.GetInstanceWithoutCreate()?.SetMainUIRoot(true);
            Panel.IfExists()?.PlaySampleTip(TipOfArea, tip);
            Panel.IfExists()?.PlayFingerClick(MainTapScript.GetInstanceWithoutCreate()?.mBattleObj.IfExists()?.Position ?? Vector3.Zero);
        }
        else if (Sees(area.Position))
        {
            Panel.IfExists()?.PlaySampleTip(TipOfArea, tip);
            Panel.IfExists()?.PlayFingerClick(OnScreen(area.Position + UpToSign));
        }
    }

    /// <summary>Could the player choose a hero who isn't in the line-up?</summary>
    private static bool IsMissing(int hero) => Owns(hero) && !LineUp.IsChosen(hero);

    private static void AskForHero(int tip, int hero)
    {
        Panel.IfExists()?.PlaySampleTip(TipOfLineUp, tip);
        Panel.IfExists()?.PlayFingerClick13(LineUp.GetPrepareHeroItemPos(LineUp.IndexOf(hero)));
    }

    private static void AskForStart(int tip)
    {
        Panel.IfExists()?.PlaySampleTip(TipOfStart, tip);
        Panel.IfExists()?.PlayFingerClick13(LineUp.GetBattleBtnPos(), SizeOfStart);
    }

    /// <summary>The finger may point at nobody now.</summary>
    private void OnHeroesMoved()
    {
        var (wanted, choice) = _now.Guide == enGuide.GuideBattle1 ? (Boulder, FirstLineUpStep) : (Countess, ChoiceOfCountess);
        if (_now is (enGuide.GuideBattle1 or enGuide.GuideBattle2, <= LastLineUpStep) && GuideManager.IsRunning(_now.Guide, _now.Step))
        {
            GuideManager.GuideJumpStep(_now.Guide, IsMissing(wanted) ? choice : _now.Step);
        }
    }

    /// <summary>Who has left the line-up again, perhaps to the map from which he has come, is led to it once more.</summary>
    private void CheckLineUp()
    {
        if (_now is (enGuide.GuideBattle1 or enGuide.GuideBattle2, >= FirstLineUpStep and <= LastLineUpStep) && _isShown
            && GuideManager.IsRunning(_now.Guide, _now.Step) && !UIRootCacheManager.GetInstance().isUIExist(enFuncName.enFuncName_TeamToPrepare))
        {
            _isShown = false;
            PutAway();

            // At once: with Escape and Enter he is back in the line-up within a moment.
            Guides.DoStepLater(_now.Guide == enGuide.GuideBattle1 ? 1 : 3, 0);
        }
    }
}
