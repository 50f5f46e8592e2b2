using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Shared;

/// <summary>What heroes do on stages when the player touches them.</summary>
internal static class HeroMoves
{
    /// <summary>The attack, and after it something else: any of the clips that heroes with so many skills have.</summary>
    public static TankAnimtionType Next(int iTankID, TankAnimtionType last)
    {
        var next = TankAnimtionType.TankBodyAnimtionType_Attack;
        while (next == last)
        {
            next = (TankAnimtionType)Chance.Range(0, TankFactory.GetInstance().GetTankSkillNum(iTankID) + 3);
        }

        return next;
    }

    /// <param name="interrupts">Silences a voice that is still to be heard.</param>
    public static void Speak(TankItemInfo hero, bool interrupts)
    {
        if (TankFactory.GetInstance().GetTankSkinItemByID(hero.iCurSkin) is { mHeroSound.Length: > 0 } skin)
        {
            ZqAudioSgl.GetInstance().PlayVoice(ZqAudioSgl.GetAudioClip(skin.mHeroSound), interrupts);
        }
    }
}
