using Pimm.Game.Base;
using Pimm.Game.Guide;
using Pimm.Game.Screens.Shared;
using static Pimm.Game.Guide.GuideHeroes;

namespace Pimm.Game.Screens.Guide;

/// <content>Merging gems into heroes and puddles into a spring, healing the ground, and sending Pimms to work.</content>
public sealed partial class HallGuide
{
    private const int Spring = 1215, WiltedFlower = 423;

    /// <summary>Gems of Boulder, Comet, Cinderella, the Admiral and the Countess.</summary>
    private const int GemOfBoulder = 588, GemOfComet = 589, GemOfCinderella = 590, GemOfAnchovy = 591, GemOfCountess = 592;

    private const int MergesOf = 3;

    private const float UntilNextLook = 0.5f;

    /// <summary>How many times the guide looks for something to merge that isn't there. It may still be on its way.</summary>
    private const int MostLooks = 20;

    /// <summary>Both ends of a long way are to be seen, and neither below the counters.</summary>
    private const float SlackOfWay = 0.5f;

    /// <summary>Blocks may be put down anywhere once the finger has shown the same way so often.</summary>
    private const int MostSameWays = 3;

    private static readonly int[] Puddles = [382, 383, 384], Driftwood = [809, 810, 811, 812, 813, 814, 815], Treasure = [628, 629];

    private const int NewLandTip = 29;

    private const float SecondsForNewLand = 3;

    private int _looks, _sameWays;

    /// <summary>The way that the finger showed last.</summary>
    private ((int X, int Y) From, (int X, int Y) To) _way;

    /// <summary>The middle of the land that the last victory opens, until the player has been shown it.</summary>
    private Vector3? _newLand;

    /// <summary>How many piles there were when the player was asked to have one fetched.</summary>
    private int _piles;

    private void ShowOnIsland(enGuide guide, int step)
    {
        switch (guide, step)
        {
            case (enGuide.GuideComposeHero, 1):
                (TileMapEditorManager.s_EnableComoboCombine, TileMapEditorManager.s_MustOverlapCombine) = (false, false);
                TileMapEditorManager.SaveUserSetting();
                LetMerge();
                Say(guide, 1);
                break;
            case (enGuide.GuideComposeHero, 2):
                AskForMerge(guide, end: 6, tip: 2, !Owns(Boulder) ? [GemOfBoulder] : !Owns(Comet) ? [GemOfComet] : [], Owns(Boulder) && Owns(Comet));
                break;
            case (enGuide.GuideComposeHero, 3):
                PutAway();
                NoticeBoxSgl.GetInstance().Open(9);
                break;
            case (enGuide.GuideComposeHero, 4 or 5):
                Say(guide, step - 1);
                break;

            case (enGuide.GuideComposeSpringWater, 1):
                LetMerge();
                if (FirstOf([WiltedFlower]) is not { } ground || Sees(ground.Position))
                {
                    Wait(3 - FlightSeconds);
                }

                break;
            case (enGuide.GuideComposeSpringWater, 2):
                Say(guide, 11);
                break;
            case (enGuide.GuideComposeSpringWater, 3):
                AskForMerge(guide, end: 4, tip: 12, Puddles, Island.m_tileMapEdit.FindBlockInMap(Spring).Exists());
                break;

            case (enGuide.GuideSpringWaterClick, 1):
                LetTap(tip: 13, Spring);
                break;
            case (enGuide.GuideSpringWaterClick, 2):
                PointAt(tip: 13, Spring);
                break;

            case (enGuide.GuideTreatmentLand1, 1):
                LetTap(tip: 14, WiltedFlower);
                break;
            case (enGuide.GuideTreatmentLand1, 2):
                PointAt(tip: 14, WiltedFlower);
                break;
            case (enGuide.GuideTreatmentLand1, 3):
                // The last hearts find their ground.
                Panel.IfExists()?.OnClearSampleTip();
                Wait(3);
                break;

            case (enGuide.GuideComposeHero2, 1):
                LetMerge();
                Wait(1);
                break;
            case (enGuide.GuideComposeHero2, 2):
                AskForMerge(guide, end: 3, tip: 15, [GemOfCountess], Owns(Countess));
                break;

            case (enGuide.GuideResourcesCollect, 1):
                LetWork(Driftwood);
                if (FirstOf(Driftwood) is not { } wood || Sees(wood.Position))
                {
                    Say(guide, 19);
                }

                break;
            case (enGuide.GuideResourcesCollect, 2):
                AskForWork(tip: 20, Driftwood);
                break;

            case (enGuide.GuideComposeHero3, 1):
                LetMerge();
                Guides.DoStep();
                break;
            case (enGuide.GuideComposeHero3, 2):
                AskForMerge(guide, end: 3, tip: 21, [GemOfCinderella, GemOfAnchovy], Owns(Cinderella) && Owns(Anchovy));
                break;

            case (enGuide.GuideResourcesCollect2, 1):
                LetWork(Treasure);
                Guides.DoStep();
                break;
            case (enGuide.GuideResourcesCollect2, 2):
                AskForWork(tip: 22, Treasure);
                break;
            case (enGuide.GuideResourcesCollect2, 3):
                LetGo();
                Say(guide, 23);
                break;

            default:
                // Behind the last step of each guide.
                Island.MustMergeOnDragEnd = false;
                PutAway();
                Finish(guide);
                break;
        }
    }

    /// <summary>Before anything else the player sees the clouds go.</summary>
    private void ShowNewLand(Vector3 land)
    {
        Hold();
        if (Sees(land))
        {
            _newLand = null;
            Panel.IfExists()?.PlaySampleTip(TipOfMerge, NewLandTip);
            Guides.DoStepLater(1, SecondsForNewLand);
        }
    }

    /// <summary>The player sees what comes of the well or a flower, before the finger shows him the next one.</summary>
    private static void OnBlockTapped()
    {
        if (GuideManager.IsRunning(enGuide.GuideSpringWaterClick, 2)
            || GuideManager.IsRunning(enGuide.GuideTreatmentLand1, 1) || GuideManager.IsRunning(enGuide.GuideTreatmentLand1, 2))
        {
            Panel.IfExists()?.OnClearCurrentGuideObj();
        }
    }

    /// <summary>A pile is gone: Pimms have done what was asked for.</summary>
    private void OnBlockGone()
    {
        if (GuideManager.IsRunning(enGuide.GuideResourcesCollect, 2) || GuideManager.IsRunning(enGuide.GuideResourcesCollect2, 2))
        {
            Guides.DoStepLater(2, UntilNextLook);
        }
    }

    private void Say(enGuide guide, int dialog)
    {
        PutAway();
        if (Guides.HasHeard(guide, Guides.mGuideStep))
        {
            Guides.HandleRoleDialogFinish(guide);
        }
        else
        {
            Panel.IfExists()?.PlayRoleDialog(guide, dialog, Guides.HandleRoleDialogFinish);
        }
    }

    /// <summary>Keeps the player's fingers off for a moment, then goes on.</summary>
    private static void Wait(float seconds)
    {
        Panel.IfExists()?.PlayMask();
        Guides.DoStepLater(Guides.mGuideStep + 1, seconds);
    }

    /// <summary>Blocks can be dragged, but only to where they merge.</summary>
    private void LetMerge()
    {
        Hold();
        Island.MustMergeOnDragEnd = true;
        Island.SetTouchAction(true);
        Island.SetTouchClickAction(false);
        _looks = 0;
    }

    private void LetWork(int[] kinds)
    {
        Hold();
        Island.SetTouchAction(true);
        Island.TakesSlowDoubleTaps = true;
        (_looks, _piles) = (0, CountOf(kinds));
    }

    /// <summary>Blocks can only be tapped.</summary>
    private void LetTap(int tip, int block)
    {
        Hold();
        Panel.IfExists()?.ClearInvake();
        Island.SetTouchAction(false);
        Island.SetTouchClickAction(true);
        if (Island.m_tileMapEdit.FindBlockInMap(block) is { } first && !Sees(first.Position))
        {
            return;
        }

        Panel.IfExists()?.PlaySampleTip(TipOfTap, tip, CountOf([block]));
        Wait(UntilNextLook);
    }

    /// <param name="end">The step for who has done it all.</param>
    private void AskForMerge(enGuide guide, int end, int tip, int[] kinds, bool isDone)
    {
        Panel.IfExists()?.ClearInvake();
        Panel.IfExists()?.OnClearCurrentGuideObj();
        var map = Island.m_tileMapEdit;
        foreach (var kind in kinds)
        {
            if (MergeHint.Find(map, kind) is not var (from, to, isLast))
            {
                continue;
            }

            // Gems that the player has strewn about come closer one by one. Who is shown the same way again and again may try others.
            _sameWays = (from, to) == _way ? _sameWays + 1 : 0;
            (_looks, _way) = (0, (from, to));
            Island.MustMergeOnDragEnd = isLast && _sameWays < MostSameWays;
            var (start, goal) = (map.Object.ToWorld(map.getTilePos(from.X, from.Y)), map.Object.ToWorld(map.getTilePos(to.X, to.Y)));
            if (Sees((start + goal) / 2, SlackOfWay))
            {
                Panel.IfExists()?.PlaySampleTip(TipOfMerge, tip);
                Panel.IfExists()?.PlayFingerClick10(kind, OnScreen(start), OnScreen(goal));
            }

            return;
        }

        if (isDone || ++_looks > MostLooks)
        {
            GuideManager.GuideJumpStep(guide, end);
            return;
        }

        if (Array.Exists(kinds, kind => map.GetBlockNumInMap(kind) >= MergesOf))
        {
            // The player finds out without a finger, has all the time for it, and may make room first.
            _looks = 0;
            Island.MustMergeOnDragEnd = false;
            View.IfExists()?.SetInput(true);
            Panel.IfExists()?.PlaySampleTip(TipOfMerge, tip);
        }

        Guides.DoStepLater(Guides.mGuideStep, UntilNextLook);
    }

    private void PointAt(int tip, int block)
    {
        if (Island.m_tileMapEdit.FindBlockInMap(block) is not { } found)
        {
            Guides.DoStep();
        }
        else if (Sees(found.Position))
        {
            // It is gone when the player comes back from somewhere else.
            Panel.IfExists()?.PlaySampleTip(TipOfTap, tip, CountOf([block]));
            Panel.IfExists()?.PlayFingerClick(OnScreen(found.Position));
        }
    }

    private static int CountOf(int[] kinds) => kinds.Sum(Island.m_tileMapEdit.GetBlockNumInMap);

    private static bool IsSomebodyOnTheWay =>
        Island.m_freeLayer.m_Pimms.Values.Any(static creature => creature.m_ManualActionTarget.Exists() || creature.IsCollecting());

    private static SceneObject? FirstOf(int[] kinds) => kinds.Select(Island.m_tileMapEdit.FindBlockInMap).FirstOrDefault(static block => block.Exists());

    /// <summary>One pile is enough to know how it is done.</summary>
    private void AskForWork(int tip, int[] kinds)
    {
        if (CountOf(kinds) < _piles || FirstOf(kinds) is not { } found)
        {
            Guides.DoStep();
        }
        else if (IsSomebodyOnTheWay || Island.m_freeLayer.FindIdlePimm() is null)
        {
            // When all have other things to do for long, the player isn't kept waiting for them.
            _looks = IsSomebodyOnTheWay ? 0 : _looks + 1;
            PutAway();
            Guides.DoStepLater(_looks > MostLooks ? Guides.mGuideStep + 1 : Guides.mGuideStep, UntilNextLook);
        }
        else if (Sees(found.Position))
        {
            Panel.IfExists()?.PlaySampleTip(TipOfMerge, tip);
            Panel.IfExists()?.PlayFingerClick14(OnScreen(found.Position));
        }
    }
}
