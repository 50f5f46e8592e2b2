using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Actors;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Hud;

/// <summary>
/// A bar of hit points. What was lost shows for a moment behind it, hits flash, and who is about to die blinks.
/// </summary>
public sealed class UIHp : Component
{
    private const string Friend = "top_hp_battle_1", Foe = "top_hp_battle_1_red";
    private const float Third = 0.333f, TwoThirds = 0.666f;
    private const float FastBlink = 0.1f, SlowBlink = 0.2f;

    /// <summary>Below this part, the player's own bar pulses.</summary>
    private const float Worrying = 0.4f;

    /// <summary>Grows and shrinks from its left end.</summary>
    public Sprite? mHpSprite;

    /// <summary>What was lost: it follows the bar.</summary>
    public SceneObject? mRedSprite;

    /// <summary>The bar blinks when little is left.</summary>
    public bool bOpenDiscolor;

    public Color mNormColor = Color.White;

    /// <summary>The colours to blink in: up to two thirds, and up to one third.</summary>
    public Color[] mDisColor = [];

    private TweenAlpha? mTweenAlphaWhiteHp;
    private ColorState mColorState;
    private Color mChengeColor;
    private bool isDiscolor;
    private int iCurHp;
    private JumpNumType _lastNumber;

    private enum ColorState
    {
        Norm,
        DiscolorRed,
        DiscolorYellow,
    }

    /// <summary>Where its numbers go.</summary>
    [NotAValue]
    public Action<JumpNumData>? mAddJumpNumTask { get; set; }

    /// <summary>The enemy's look.</summary>
    public void SetTarget() => mHpSprite.IfExists()?.Image = Foe;

    /// <summary>The look of the player's side.</summary>
    public void SetAttack() => mHpSprite.IfExists()?.Image = Friend;

    /// <param name="attType">How the hit points have changed.</param>
    public void SetDisplay(TankActor? tankActor, enClientAtt attType)
    {
        if (!tankActor.Exists())
        {
            return;
        }

        var (hp, max, before) = (tankActor.GetHp(), tankActor.GetMaxHp(), iCurHp);
        var part = max > 0 ? Math.Clamp(hp / (float)max, 0, 1) : 0;
        mHpSprite.IfExists()?.Object.LocalScale = new Vector3(part, 1, 1);
        Discolor(part);
        iCurHp = hp;
        var isDodge = attType == enClientAtt.enClientAtt_HP_Damage_Dodge;
        if (isDodge || (hp != before && before > 0))
        {
            ShowChange(part, attType);
            if (before != 0)
            {
                _lastNumber = NumberOf(attType, before - hp);
                mAddJumpNumTask?.Invoke(new JumpNumData(_lastNumber, TextOf(Math.Abs(before - hp)), Object.Position));
            }
        }

        if (tankActor.mLocalPlayer && mHpSprite.Exists() && mHpSprite.Object.Has<TweenAlpha>(out var pulse))
        {
            pulse.Enabled = part is > 0 and < Worrying;
            mHpSprite.Alpha = pulse.Enabled ? mHpSprite.Alpha : 1;
        }
    }

    /// <summary>The trail has caught up.</summary>
    public void RedHpFinish() => mRedSprite.IfExists()?.Active = false;

    internal static string TextOf(int value) => value.ToString(CultureInfo.InvariantCulture);

    protected override void FirstFrame()
    {
        if (CurrentGame.Now.mGameSecondType == GameSecondType.GameSecondType_KillingDown)
        {
            Object.Active = false;
        }
    }

    private JumpNumType NumberOf(enClientAtt attType, int lost) => attType switch
    {
        enClientAtt.enClientAtt_HP_Damage_Crit or enClientAtt.enClientAtt_HP_Damage_MustKnock or enClientAtt.enClientAtt_HP_Damage_KNOCK =>
            JumpNumType.JumpNumType_Kock,
        enClientAtt.enClientAtt_HP_Damage_Self => JumpNumType.JumpNumType_Demage_Self,
        enClientAtt.enClientAtt_HP_Damage_Dodge => JumpNumType.JumpNumType_HP_Damage_Dodge,
        enClientAtt.enClientAtt_HP => lost > 0 ? JumpNumType.JumpNumType_HP_Damage_Normal : JumpNumType.JumpNumType_HP_Damage_Treatment,
        _ => _lastNumber,
    };

    private void ShowChange(float part, enClientAtt attType)
    {
        if (attType != enClientAtt.enClientAtt_HP_Damage_Self)
        {
            if (!mTweenAlphaWhiteHp.Exists())
            {
                mTweenAlphaWhiteHp = FindFlash();
            }

            mTweenAlphaWhiteHp.IfExists()?.Restart();
            mRedSprite.IfExists()?.Active = true;
        }

        if (mRedSprite.Exists() && mRedSprite.Has<TweenScale>(out var trail))
        {
            (trail.From, trail.To) = (mRedSprite.LocalScale, new Vector3(part, 1, 1));
            trail.Restart();
        }
    }

    /// <summary>Lies on the bar; the bar's own fading is its pulse.</summary>
    private TweenAlpha? FindFlash()
    {
        if (mHpSprite.Exists())
        {
            foreach (var child in mHpSprite.Object.Children)
            {
                if (child.Has<TweenAlpha>(out var flash))
                {
                    return flash;
                }
            }
        }

        return null;
    }

    private void Discolor(float part)
    {
        var state = !bOpenDiscolor || mDisColor.Length < 2 ? ColorState.Norm : part switch
        {
            > 0 and <= Third => ColorState.DiscolorRed,
            > 0 and <= TwoThirds => ColorState.DiscolorYellow,
            _ => ColorState.Norm,
        };
        if (state == mColorState)
        {
            return;
        }

        Cancel(Blink);
        (mColorState, isDiscolor) = (state, false);
        if (state == ColorState.Norm)
        {
            mHpSprite.IfExists()?.Color = mNormColor;
            return;
        }

        var isRed = state == ColorState.DiscolorRed;
        mChengeColor = mDisColor[isRed ? 1 : 0];
        Every(0, isRed ? FastBlink : SlowBlink, Blink);
    }

    private void Blink()
    {
        isDiscolor = !isDiscolor;
        mHpSprite.IfExists()?.Color = isDiscolor ? mChengeColor : mNormColor;
    }
}
