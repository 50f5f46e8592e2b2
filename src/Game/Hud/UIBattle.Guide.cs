using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <content>The battle in which a new player learns to play cards.</content>
public sealed partial class UIBattle
{
    private const int FirstLesson = 11, HandLesson = 12, FieldLesson = 13;
    private const int AboutEnergy = 15, AboutTheAim = 17;
    private const float SecondsToRead = 5;

    public UIBattleGuide? mBattleGuide;

    /// <summary>Where the lesson is: the hand of cards lets the player drag only what it is about.</summary>
    [NotAValue]
    public int mGuideStep { get; private set; }

    /// <summary>Each step comes once.</summary>
    public void DoBattleGuideStep(int iStep)
    {
        if (CardLesson.HasWords && iStep > mGuideStep)
        {
            Run(DoBattleGuide(iStep));
        }
    }

    public void OnBattleGuideChat()
    {
        if (mGuideStep == FirstLesson)
        {
            DoBattleGuideStep(HandLesson);
        }
    }

    public void SendGuideFinish() => PBNetworkWrapper.SendData(new CSMessage { iCmd = GAMECMD.CMD_FINISH_NEW_GUIDE });

    /// <summary>The battle is over, perhaps in the middle of a step, and nobody can do any more what that shows.</summary>
    private void EndLesson()
    {
        StopRoutines();
        mBattleGuide.IfExists()?.Object.Active = false;
    }

    private IEnumerator<Wait> DoBattleGuide(int step)
    {
        mGuideStep = step;
        switch (step)
        {
            case FirstLesson:
                // A tap on the words leads on.
                mBattleGuide.IfExists()?.DoChatLabelDes(true, FirstLesson);
                yield return Wait.Seconds(1);
                break;

            case HandLesson:
                yield return Wait.Seconds(2);
                if (mGuideStep == HandLesson)
                {
                    // Otherwise the player has played a card meanwhile, and reads what comes next.
                    mBattleGuide.IfExists()?.DoStep(9, 0);
                    mBattleGuide.IfExists()?.mChatObj.IfExists()?.Active = false;
                }

                break;

            case FieldLesson:
                mBattleGuide.IfExists()?.Close();
                mBattleGuide.IfExists()?.DoChatLabelDes(true, AboutEnergy);
                yield return Wait.RealSeconds(SecondsToRead);
                mBattleGuide.IfExists()?.DoChatLabelDes(true, AboutTheAim);
                yield return Wait.RealSeconds(SecondsToRead);
                mBattleGuide.IfExists()?.mChatObj.IfExists()?.Active = false;
                break;
        }
    }
}
