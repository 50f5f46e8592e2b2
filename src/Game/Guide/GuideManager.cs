using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Guide;

/// <summary>
/// Leads new players through the game: one guide after the other, each a row of numbered steps. What a step shows is the business of
/// those who listen to <see cref="StepBegan"/>. Screens report what the player has done, and need not know whether anybody asked for it.
/// </summary>
/// <example><code>
/// // The player has opened the shop, which the second step of its guide may be waiting for.
/// GuideManager.GuideStepFinish(enGuide.GuideShop, 2);
/// </code></example>
public sealed class GuideManager : ZqSingleton<GuideManager>
{
    /// <summary>The bits of all guides.</summary>
    public const int AllGuides = (1 << (int)enGuide.GuideMax) - 1;

    /// <summary>Those before the first one that only shows a part of the game.</summary>
    private const int FirstSteps = (1 << (int)enGuide.GuideDailyGift) - 1;

    /// <summary>Players that came before there were guides know the game. Seconds since 1970.</summary>
    public const int LastPlayerWithoutGuides = 1_605_841_133;

    /// <summary>No guide has so many steps.</summary>
    private const int StepBits = 16;

    private readonly List<enGuide> mGuideList = [];
    private readonly List<enGuide> mFinishGuideList = [];

    /// <summary>The game was stopped for a step.</summary>
    private bool _isPaused;

    /// <summary>The step of the guide that runs; below 1 none does.</summary>
    [NotAValue]
    public int mGuideStep { get; private set; } = -1;

    /// <summary>The guide that was started last, whether or not it still runs: see <see cref="IsRunning"/>.</summary>
    [NotAValue]
    public enGuide mCurrentGuide { get; private set; }

    /// <summary>Nobody leads the player: no guide runs, or only the one that waits until the player comes upon its screen.</summary>
    public bool IsIdle => (mGuideStep < 1 && !IsPending(DoStep)) || IsRunning(enGuide.GuideTemple, 1);

    /// <summary>Told guide and step. Who shows the step may go on with the next one at once.</summary>
    public Listeners<Action<enGuide, int>> StepBegan { get; } = new();

    /// <summary>The player has sent a hero away from the line-up, or looks for another one: those who are left have closed up.</summary>
    public Listeners<Action> HeroesMoved { get; } = new();

    /// <summary>Says whether the player can get to a part of the game yet.</summary>
    [NotAValue]
    public Func<enFunctionOpen, bool> IsFunctionOpen { get; set; } = static _ => false;

    /// <summary>Says whether a lesson shows something, or keeps something out of the player's reach. A guide that only waits doesn't.</summary>
    [NotAValue]
    public Func<bool> IsLeading { get; set; } = static () => false;

    /// <summary>Says whether the view may go to what is new on the island: the player sees it, and nothing else leads or asks him.</summary>
    [NotAValue]
    public Func<bool> IsIslandFree { get; set; } = static () => true;

    /// <summary>The player is still being led through his first steps, from one battle home and into the next.</summary>
    public static bool IsLedThrough => Own.Info is { } profile && (profile.mGuideStep & FirstSteps) != FirstSteps;

    private static Actor? Player => GameManager.GetInstance().GetActor();

    private static string HeardKey => $"P{Own.Info?.mUUID} heard";

    /// <summary>Is the player being led through this guide now?</summary>
    /// <param name="step">The step that it has to be at; 0 for any.</param>
    public static bool IsRunning(enGuide guide, int step = 0) =>
        GetInstanceWithoutCreate() is { mGuideStep: >= 1 } manager && manager.mCurrentGuide == guide && (step == 0 || manager.mGuideStep == step);

    /// <summary>
    /// The player has done what a step asks for. Who may report two steps of a guide at once begins with the higher one, so that one
    /// touch leads one step on.
    /// </summary>
    /// <returns>The player's progress, or 0 when nobody waited for this.</returns>
    public static int GuideStepFinish(enGuide guide, int iStep)
    {
        var manager = GetInstance();
        if (guide != manager.mCurrentGuide || iStep != manager.mGuideStep)
        {
            return 0;
        }

        manager.DoStep();
        return Own.Info?.mGuideStep ?? 0;
    }

    /// <summary>Has a guide go on with a certain step, if it runs.</summary>
    public static void GuideJumpStep(enGuide guide, int iStep)
    {
        if (IsRunning(guide))
        {
            var manager = GetInstance();
            if (iStep > 1)
            {
                manager.mGuideStep = iStep - 1;
            }

            manager.DoStep();
        }
    }

    /// <summary>A battle has ended.</summary>
    /// <returns>The player's progress if the battle was a lesson, else 0. The server gets it with the result.</returns>
    public static int GuideBattleGuideFinish() =>
        GuideStepFinish(enGuide.GuideBattle1, 8) is not 0 and var progress ? progress : GuideStepFinish(enGuide.GuideBattle2, 6);

    public static void SendUpdateGuide(int iGuideStep) => PBNetworkWrapper.SendData(
        new CSMessage { iCmd = GAMECMD.CMD_UPDATE_GUIDESTEP, csUpdateGuideStep = new() { iGuideStep = iGuideStep } }, true);

    /// <summary>Forgets everything, for another player.</summary>
    public void Init()
    {
        Clear();
        (mGuideStep, mCurrentGuide) = (-1, enGuide.GuideComposeHero);
    }

    /// <summary>Lets go of all guides. The next <see cref="CheckGuide"/> begins them anew.</summary>
    public void Clear()
    {
        CancelAll();
        GoOn();
        mGuideList.Clear();
        mFinishGuideList.Clear();
    }

    /// <summary>Looks which guides the player needs, and begins the first of them.</summary>
    public void CheckGuide()
    {
        mGuideList.RemoveAll(guide => !IsNeedGuide(guide));
        for (var guide = enGuide.GuideComposeHero; guide < enGuide.GuideMax; guide++)
        {
            AddGuide(guide);
        }

        if (mGuideList is [enGuide.GuideTemple, _, ..])
        {
            // It waits until the player opens its screen, and the others needn't.
            mGuideList.RemoveAt(0);
            mGuideList.Add(enGuide.GuideTemple);
        }

        GoOn();
        mGuideStep = 0;
        if (mGuideList is [var first, ..])
        {
            mCurrentGuide = first;
            DoStep();
        }
    }

    /// <summary>Guides that show a part of the game wait until the player can get there.</summary>
    public bool IsNeedGuide(enGuide type) =>
        Own.Info is { } profile && (profile.mGuideStep & Bit(type)) == 0 && (FunctionOf(type) is not { } function || IsFunctionOpen(function));

    public bool AddGuide(enGuide type)
    {
        if (!IsNeedGuide(type) || mFinishGuideList.Contains(type))
        {
            return false;
        }

        if (!mGuideList.Contains(type))
        {
            mGuideList.Add(type);
            mGuideList.Sort();
        }

        return true;
    }

    /// <summary>Goes on to the next step.</summary>
    public void DoStep()
    {
        // Whoever wanted to go on later has been overtaken.
        CancelAll();
        if (mGuideList is not [var guide, ..])
        {
            return;
        }

        var step = ++mGuideStep;
        AnalyticsManager.GetInstance().Event("guidectrl_step", ("Type", $"{guide}"), ("step", $"{step}"));
        foreach (var show in StepBegan)
        {
            show(guide, step);
        }
    }

    /// <summary>Runs a step in a while, unless the guide has gone on by then.</summary>
    public void DoStepLater(int step, float seconds)
    {
        CancelAll();
        mGuideStep = step - 1;
        After(seconds, DoStep);
    }

    /// <summary>Stops the game while the player reads. Whatever becomes of the guide, it goes on again.</summary>
    public void Pause() => (_isPaused, Clock.Scale) = (true, 0);

    public void GoOn()
    {
        if (_isPaused)
        {
            (_isPaused, Clock.Scale) = (false, 1);
        }
    }

    /// <summary>Notes that the player has been through a guide. The progress of lessons in battles goes to the server with the result.</summary>
    public void ReMoveGuide(enGuide type)
    {
        if (Player is { } player && player.GetPlayInfoData() is { } profile)
        {
            profile.mGuideStep |= Bit(type);
            player.SetPlayInfoData(profile);
            if (type is not (enGuide.GuideBattle1 or enGuide.GuideBattle2))
            {
                SendUpdateGuide(profile.mGuideStep);
            }
        }
    }

    /// <summary>Leaves a guide.</summary>
    /// <param name="isCheck">Begins the next one; else that waits until the player is back on the island.</param>
    public void ReMoveGuideClient(enGuide type, bool isCheck)
    {
        CancelAll();
        mGuideStep = 0;
        mGuideList.Remove(type);
        mFinishGuideList.Add(type);
        if (isCheck)
        {
            CheckGuide();
        }
    }

    /// <summary>Spares a player all guides.</summary>
    public void ReMoveAllGuide() => SendUpdateGuide(AllGuides);

    /// <summary>The player knows the game: nobody leads him from this moment on.</summary>
    public void SkipAll()
    {
        if (Player is { } player && player.GetPlayInfoData() is { } profile)
        {
            profile.mGuideStep |= AllGuides;
            player.SetPlayInfoData(profile);
        }

        Init();
        ReMoveAllGuide();
    }

    /// <summary>Has the player heard what somebody says in a step of the guide that runs? Nobody hears it again after a new start.</summary>
    public bool HasHeard(enGuide guide, int step) => (HeardIn(guide) & 1 << step) != 0;

    /// <summary>The player has heard all that somebody had to say.</summary>
    public void HandleRoleDialogFinish(enGuide guide)
    {
        if (guide == mCurrentGuide && mGuideStep >= 1)
        {
            Preferences.Set(HeardKey, (int)guide << StepBits | HeardIn(guide) | 1 << mGuideStep);
        }

        switch (guide, mGuideStep)
        {
            case (enGuide.GuideComposeHero2, 3):
            case (enGuide.GuideComposeHero, 4 or 5):
                GuideJumpStep(guide, 2);
                break;

            case var _ when guide == mCurrentGuide:
                DoStep();
                break;
        }
    }

    protected override void Created()
    {
        CurrentGame.Now.GuideBattleGuideFinish = GuideBattleGuideFinish;
        CurrentGame.Now.IsSkillLesson = static () => IsRunning(enGuide.GuideBattle1);
        this.Listen(OnRecvPackage);
        this.Listen(GlobalEventDef.EVENT_MAP_CLICK_BLOCK, (_, _) => HandleClickBlockEvent());
    }

    private static int Bit(enGuide type) => 1 << (int)type;

    /// <summary>The steps, each a bit. Only the last guide is remembered: what is behind the player doesn't come again.</summary>
    private static int HeardIn(enGuide guide) =>
        Preferences.GetInt(HeardKey) is var heard && heard >> StepBits == (int)guide ? heard & (1 << StepBits) - 1 : 0;

    /// <summary>The part of the game that a guide shows; null for those of the first hour.</summary>
    public static enFunctionOpen? FunctionOf(enGuide type) => type switch
    {
        enGuide.GuideDailyGift => enFunctionOpen.KEY_FUNCTION_DAILYGIFT,
        enGuide.GuideShop => enFunctionOpen.KEY_FUNCTION_PIMM_SHOP,
        enGuide.GuideArena => enFunctionOpen.KEY_FUNCTION_ARENA,
        enGuide.GuideExpedition => enFunctionOpen.KEY_FUNCTION_EXPEDITION,
        enGuide.GuideMoonTemple => enFunctionOpen.KEY_FUNCTION_RESONANCE,
        enGuide.GuideFightTeam => enFunctionOpen.KEY_FUNCTION_UNION,
        enGuide.GuideExotic => enFunctionOpen.KEY_FUNCTION_EXOTIC,
        enGuide.GuideBlackSmith => enFunctionOpen.KEY_FUNCTION_IRON_SMITHY,
        _ => null,
    };

    private void HandleClickBlockEvent()
    {
        const int Tap = 2;
        const float UntilHealed = 2.5f, UntilWatered = 2;
        if (IsRunning(enGuide.GuideSpringWaterClick, Tap))
        {
            // The player sees what the water does before the view leaves.
            DoStepLater(Tap + 1, UntilWatered);
        }
        else if (IsRunning(enGuide.GuideTreatmentLand1, Tap))
        {
            // The same for the next piece of land, once the player has seen this one turn green.
            DoStepLater(Tap, UntilHealed);
        }
    }

    private static void OnRecvPackage(SCMessage msg)
    {
        if (msg is not { iCmd: GAMECMD.CMD_UPDATE_GUIDESTEP, scUpdateGuideStep: { } reply })
        {
            return;
        }

        UINetTipsSgl.Hidden();
        if (reply.iResult == 0 && Player is { } player)
        {
            Log.Info($"msg.scUpdateGuideStep.iGuideStep:{reply.iGuideStep}");
            if (player.GetPlayInfoData() is { } profile)
            {
                profile.mGuideStep |= reply.iGuideStep;
                player.SetPlayInfoData(profile);
            }
        }
    }
}
