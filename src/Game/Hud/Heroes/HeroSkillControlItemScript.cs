using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>A hero's button: how it is, how angry it is, and its big skill as soon as the anger is full.</summary>
public sealed class HeroSkillControlItemScript : Component
{
    private const string CannotUseSkills = "禁止使用技能";
    private const int NoSkillsHere = 1868;
    private const float FullAnger = 100, AngryScale = 1.1f, SwellSeconds = 0.2f;

    /// <summary>From a hero to where it aims, by the way that it looks.</summary>
    private static readonly Vector3 AimUp = new(0, 0, 10), AimDown = new(0, 0, -1);

    public Button? mSpriteHeroBg;
    public UITextureInfo? mTextureHeroInfo;
    public ProgressBar? mProgressHp;
    public ProgressBar? mProgressAnger;

    /// <summary>Lights up while the skill waits.</summary>
    public SceneObject? mMaxAngerEffect;

    /// <summary>Flashes when it goes off.</summary>
    public SceneObject? mEffectClick;

    /// <summary>The player wants the skill, and the hero comes to it as soon as it would do something.</summary>
    public SceneObject? mWanted;

    public SceneObject? mBanUseSkill;

    private TankActor? mTankActor;
    private bool _hasActor;
    private bool isDead;
    private bool _isWanted;

    /// <summary>How many buffs forbid it skills. One that ends leaves it to the others.</summary>
    private int _bans;

    private SkillControl mType = SkillControl.SkillControl_NoAnger;

    public enum SkillControl
    {
        SkillControl_NoAnger = 0,
        SkillControl_MaxAnger = 1,
        SkillControl_UseSkill = 2,
    }

    public void SetDisplay(int iTankHandle)
    {
        if (TankActorManager.GetPlayer(iTankHandle) is not { } actor)
        {
            return;
        }

        (mTankActor, _hasActor) = (actor, true);
        var tanks = TankFactory.GetInstance();
        var skin = tanks.GetTankSkinItemByID(actor.mSkinID);
        mTextureHeroInfo.IfExists()?.SetDisplay(skin?.mUIArtName);
        if ((tanks.GetTankItem(actor.mTankID) is { } hero ? (int)GameTool.GetHeroCardQuality(hero.mQuilty) : skin?.mQuilty) is { } quality)
        {
            mSpriteHeroBg.IfExists()?.Image = $"bg_hero_battle_2_lv{quality}";
        }
    }

    public void OnUseSkill()
    {
        // In a recording the hero has made up its mind long ago.
        if (CurrentGame.Now.mIsPlayback || isDead || !mTankActor.Exists() || mTankActor.GetAnger() < FullAnger)
        {
            return;
        }

        var aim = mTankActor.Object.Position + (Angles3.Of(mTankActor.GetRotation()).Y < 180 ? AimDown : AimUp);
        PBNetworkWrapper.SendData(new()
        {
            iCmd = GAMECMD.CMD_USE_SKILL,
            useSkill = new()
            {
                iSkillID = SuperSkillOf(mTankActor),
                pos = new() { x = aim.X, y = aim.Y, z = aim.Z },
                iHandle = mTankActor.mEntityHandle,
            },
        });
        _isWanted = true;
        SetMaxAngerEffect(SkillControl.SkillControl_UseSkill);
        GuideManager.GuideStepFinish(enGuide.GuideBattle1, 7);
    }

    public bool HasFallen => _hasActor && !(mTankActor.Exists() && mTankActor.GetHp() > 0);

    public bool IsAngry => mTankActor.Exists() && mTankActor.GetAnger() >= FullAnger;

    public bool IsReady => mType == SkillControl.SkillControl_MaxAnger;

    public void SetMaxAngerEffect(SkillControl type)
    {
        mType = type;
        mMaxAngerEffect.IfExists()?.Active = type == SkillControl.SkillControl_MaxAnger;
        mEffectClick.IfExists()?.Active = type == SkillControl.SkillControl_UseSkill;
        mWanted.IfExists()?.Active = _isWanted;
        if (type == SkillControl.SkillControl_MaxAnger)
        {
            Swell(1, AngryScale);
            GuideManager.GuideStepFinish(enGuide.GuideBattle1, 6);
        }
        else if (type == SkillControl.SkillControl_UseSkill)
        {
            Swell(AngryScale, 1);
            Cancel(OnAnimationFinish);
            After(SwellSeconds, OnAnimationFinish);
        }
    }

    public void OnBanUseSkillClick() => Feedback.Warn(NoSkillsHere);

    public void OnAnimationFinish()
    {
        if (mType == SkillControl.SkillControl_UseSkill)
        {
            SetMaxAngerEffect(SkillControl.SkillControl_NoAnger);
        }
    }

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_USE_SKILL, (_, args) => OnSkillUsed(args));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_ADDBUFF, (_, args) => OnBuff(args, isOn: true));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_REMOVEBUFF, (_, args) => OnBuff(args, isOn: false));
    }

    protected override void EachFrame()
    {
        if (GameManager.GetInstance().mGameOver || !_hasActor)
        {
            ForgetWish();
            return;
        }

        // A dead hero's tank may be gone before anybody has looked. In teams it comes back.
        var isAlive = mTankActor.Exists() && mTankActor.GetHp() > 0;
        if (isAlive == isDead)
        {
            SetDead(!isAlive);
        }

        if (isDead || !mTankActor.Exists())
        {
            return;
        }

        mProgressHp.IfExists()?.Value = mTankActor.GetMaxHp() > 0 ? mTankActor.GetHp() / (float)mTankActor.GetMaxHp() : 0;
        mProgressAnger.IfExists()?.Value = mTankActor.GetAnger() / FullAnger;
        if (mTankActor.GetAnger() < FullAnger && _isWanted)
        {
            ForgetWish();
        }
        else if (mTankActor.GetAnger() >= FullAnger && !_isWanted && mType == SkillControl.SkillControl_NoAnger)
        {
            SetMaxAngerEffect(SkillControl.SkillControl_MaxAnger);
        }
    }

    private static int SuperSkillOf(TankActor actor) => SkillFactory.GetSuperSkillByTankID(actor.mTankID, actor.mTankLevel);

    private void OnSkillUsed(object? args)
    {
        if (args is CMD_USE_SKILL_SC use && mTankActor.Exists() && !isDead && use.iHandle == mTankActor.mEntityHandle
            && use.iSkillID == SuperSkillOf(mTankActor))
        {
            ForgetWish();
            SetMaxAngerEffect(SkillControl.SkillControl_UseSkill);
        }
    }

    private void ForgetWish()
    {
        _isWanted = false;
        mWanted.IfExists()?.Active = false;
    }

    private void OnBuff(object? args, bool isOn)
    {
        if (args is string text && text.Split('#') is [CannotUseSkills, var handle, ..] && mTankActor.Exists() && Cells.Int(handle) == mTankActor.mEntityHandle)
        {
            SetBans(Math.Max(_bans + (isOn ? 1 : -1), 0));
        }
    }

    private void SetBans(int count)
    {
        _bans = count;
        mBanUseSkill.IfExists()?.Active = count > 0;
    }

    private void SetDead(bool isSo)
    {
        isDead = isSo;
        if (!isSo && mTankActor.Exists())
        {
            // Perhaps as another hero.
            SetDisplay(mTankActor.mEntityHandle);
        }

        ForgetWish();
        SetMaxAngerEffect(SkillControl.SkillControl_NoAnger);
        mProgressHp.IfExists()?.Object.Active = !isSo;
        mProgressAnger.IfExists()?.Object.Active = !isSo;
        SetBans(0);
        mSpriteHeroBg.IfExists()?.Usable = !isSo;
        Swell(1, 1);
    }

    private void Swell(float from, float to)
    {
        if (mTextureHeroInfo.Exists())
        {
            var tween = mTextureHeroInfo.Object.Ensure<TweenScale>();
            (tween.From, tween.To, tween.Duration) = (new Vector3(from), new Vector3(to), SwellSeconds);
            tween.Restart();
        }
    }
}
