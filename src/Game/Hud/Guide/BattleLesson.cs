using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Screens.Guide;
using Pimm.Game.Startup;

namespace Pimm.Game.Hud;

/// <summary>The part of the first two guided battles that is fought: the first one stops until the player has let a big skill go.</summary>
public sealed class BattleLesson : Component
{
    private const int InBattle = 6, SkillTip = 10;

    /// <summary>From the middle of a skill to that of the tip, which leaves the skill and its neighbours to be seen.</summary>
    private static readonly Vector2 UpToTip = new(0, 0.33f);

    private static readonly Vector2 HalfOfSkill = new(49, 56);

    private static GuideManager Guides => GuideManager.GetInstance();

    protected override void Created() => Guides.StepBegan.Add(OnStep, this);

    protected override void FirstFrame() => After(0, Begin);

    private static void Begin()
    {
        foreach (var battle in (enGuide[])[enGuide.GuideBattle1, enGuide.GuideBattle2])
        {
            // Whoever was faster than the guide is here before its last step in the line-up.
            if (GuideManager.IsRunning(battle) && Guides.mGuideStep < InBattle)
            {
                GuideManager.GuideJumpStep(battle, InBattle);
            }
        }
    }

    /// <summary>The battle may end, or the connection, while it stands still.</summary>
    protected override void Destroyed() => GuideManager.GetInstanceWithoutCreate()?.GoOn();

    private static void OnStep(enGuide guide, int step)
    {
        switch (guide, step)
        {
            case (enGuide.GuideBattle1, InBattle):
                Own.Commander?.SendTankGameCtrlReq(false, false, false);
                UIBattle.GetInstanceWithoutCreate()?.OnFinishBtnHidden();
                HeroSkillControlScript.GetInstanceWithoutCreate()?.OnBtnHidden();
                break;

            case (enGuide.GuideBattle1, 7):
                Guides.Pause();
                var panel = GuidePanelSgl.GetInstance().GuidePanelSignleton;
                var skill = HeroSkillControlScript.GetInstanceWithoutCreate()?.GetReadySkillPos() ?? Vector3.Zero;
                panel.IfExists()?.PlaySampleTip(skill.AsVector2() + UpToTip, SkillTip);
                panel.IfExists()?.PlayFingerClick13(skill, HalfOfSkill);
                break;

            case (enGuide.GuideBattle1, 8):
                GuidePanelSgl.Hidden();
                Guides.GoOn();
                LoginManager.GetInstance().SetPongTimeByGuide();
                break;

            case (enGuide.GuideBattle2, InBattle):
                UIBattle.GetInstanceWithoutCreate()?.OnFinishBtnHidden();
                break;

            case (enGuide.GuideBattle1, 9) or (enGuide.GuideBattle2, 7):
                Guides.ReMoveGuide(guide);
                break;

            case (enGuide.GuideBattle1, 10) or (enGuide.GuideBattle2, 8):
                Guides.ReMoveGuideClient(guide, isCheck: false);
                break;
        }
    }
}
