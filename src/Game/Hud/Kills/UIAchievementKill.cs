using Pimm.Engine.Ui;
using Pimm.Game.Audio;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Ui;

namespace Pimm.Game.Hud;

/// <summary>Praises what the player's side has done: the first hit, a streak, the last of the others.</summary>
public sealed class UIAchievementKill : Component
{
    public Label? mKiller;
    public Label? mBeKiller;

    /// <summary>The word of praise.</summary>
    public Label? mContent;

    public Tween? mTweener;
    public Tween? mTwMulti;
    public UITextureInfo? mKillerTexture;
    public UITextureInfo? mBeKillerTexture;
    public Sprite? mBand;
    public Sprite? mKillerBorder;

    /// <summary>Stands between killer and victim.</summary>
    public SceneObject? mKillObj;

    /// <summary>Marks posts that were taken.</summary>
    public Sprite? mGetIcon;

    public void SetDisplay(DeathTips deathTips)
    {
        var (actor, victim) = (deathTips.FindActor(), deathTips.mDeath ? deathTips.FindVictim() : null);
        mKillerTexture.IfExists()?.SetDisplay(actor?.Art);
        mBeKillerTexture.IfExists()?.SetDisplay(victim?.Art);
        (mBeKillerTexture.IfExists()?.Object)?.Active = deathTips.mDeath;
        mKiller.IfExists()?.Text = actor?.Name ?? "";
        mBeKiller.IfExists()?.Text = deathTips.mDeath ? victim?.Name ?? "" : UIKill.PostOf(deathTips.mFortressID);
        (mGetIcon.IfExists()?.Object)?.Active = !deathTips.mDeath;
        mKillObj.IfExists()?.Active = deathTips.mDeath;
        mBand.IfExists()?.Color = KillStreak.GetKillBgColor(deathTips.mKillCount);
        mKillerBorder.IfExists()?.Color = KillStreak.GetKillHeadBorderColor(deathTips.mKillCount);
        if (mContent.Exists())
        {
            mContent.Text = Praise(deathTips);
            mContent.Object.Active = deathTips.mDeath && deathTips.mKillFlag != Type_KillFlag.Type_KillFlag_None;
        }

        mTweener.IfExists()?.Restart();
        mTwMulti.IfExists()?.Restart();
    }

    /// <summary>The word, with its voice.</summary>
    private static string Praise(DeathTips tips)
    {
        var (word, voice) = tips.mKillFlag switch
        {
            Type_KillFlag.Type_KillFlag_ShutDown => (enLanguage.KEY_MULTIKILL_SHUTDOWN, enSound.KEY_WAR_F_SHUTDOWN),
            Type_KillFlag.Type_KillFlag_Ace => (enLanguage.KEY_MULTIKILL_ACE, null),
            Type_KillFlag.Type_KillFlag_FirstBlood => (enLanguage.KEY_MULTIKILL_FirstBlood, enSound.KEY_WAR_F_FIRSTBLOOD),
            _ => ((enLanguage?)null, (enSound?)null),
        };
        if (voice is { } sound)
        {
            ZqAudioSgl.GetInstance().PlayUISoundEffect(sound);
        }

        if (word is { } text)
        {
            return LocManager.GetInstance().GetText(text) ?? "";
        }

        if (BuildSystemConfig.BUILD_TARGET is BuildSystemConfig.TARGET_google or BuildSystemConfig.TARGET_ios)
        {
            KillStreak.PlayKillSound(tips.mKillCount);
        }

        return KillStreak.GetKillContent(tips.mKillCount);
    }
}
