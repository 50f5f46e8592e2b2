using Pimm.Engine.Ui;
using Pimm.Game.Languages;

namespace Pimm.Game.Ui;

/// <summary>One number that jumps off something. Hidden, it waits to be used again.</summary>
public sealed class DraskBattleDemageNumScript : Component
{
    private const int Dodged = 1593, EnergyGained = 2597;
    private const float HitScale = 0.8f, DodgeScale = 0.5f;
    private const string KillPicture = "txt_kill_";
    private const int MostKillsShown = 9;

    private static readonly Vector3 High = new(0, 65, 0), Higher = new(0, 100, 0), Low = new(0, 20, 0);
    private static readonly Color Gain = Color.FromBytes(45, 239, 45), Shrinking = Color.FromBytes(255, 0, 255);
    private static readonly Color Critical = Color.FromBytes(244, 45, 45), Energy = Color.FromBytes(109, 203, 254);
    private static readonly Color DarkBrown = Color.FromBytes(82, 57, 45), DarkBlue = Color.FromBytes(12, 19, 96), Black = Color.FromBytes(0, 0, 0);
    private static readonly Color[] Fresh = [Color.FromBytes(187, 239, 71), Color.FromBytes(106, 191, 10)];

    public Label? mLabelNum;

    /// <summary>Marks critical hits.</summary>
    public Sprite? mSpriteCrit;

    /// <summary>Counts kills, in place of the text.</summary>
    public Sprite? mSpriteKill;

    public TweenPosition? mTweenPosition;
    public TweenAlpha? mTweenAlpha;

    /// <summary>Lets critical hits spring out of the tank.</summary>
    public TweenScale? mTweenScale;

    /// <summary>The template's own time, which numbers have that say none. The one who flew last may have taken longer.</summary>
    private float? _usualSeconds;

    /// <summary>How the template lets critical hits spring out.</summary>
    private Keys<float>? _spring;

    public void SetDisplay(string strText, JumpNumType enType, float fDelay, float fDuration)
    {
        if (!mLabelNum.Exists() || enType == JumpNumType.JumpNumType_Demage_Self)
        {
            Object.Active = false;
            return;
        }

        Object.Active = true;
        mSpriteCrit.IfExists()?.Object.Active = enType == JumpNumType.JumpNumType_Kock;
        mSpriteKill.IfExists()?.Object.Active = enType == JumpNumType.JumpNumType_Kill;
        mTweenScale.IfExists()?.Enabled = false;
        Look(mLabelNum, enType, GameTool.Grouped(strText));
        Fly(enType, fDelay, fDuration);

        // Those that wait would lie on top of each other.
        mLabelNum.Enabled = fDelay <= 0;
        if (fDelay > 0)
        {
            After(fDelay, () => mLabelNum.IfExists()?.Enabled = true, realTime: true);
        }
    }

    /// <summary>The flight is over.</summary>
    public void AnimationFinish()
    {
        CancelAll();
        Object.Active = false;
    }

    private void Look(Label label, JumpNumType type, string text)
    {
        (label.Color, label.Gradient, label.Italic, label.Object.LocalScale) = (Gain, null, false, Vector3.One);
        switch (type)
        {
            case JumpNumType.JumpNumType_Narrow:
                label.Color = Shrinking;
                break;

            case JumpNumType.JumpNumType_Kock:
                (text, label.Color, label.EffectColor) = ("-" + text, Critical, Black);
                break;

            case JumpNumType.JumpNumType_HP_Damage_Dodge:
                text = LocManager.GetInstance().GetText(Dodged) ?? "";
                (label.Color, label.EffectColor, label.Gradient) = (Color.White, Black, Fresh);
                break;

            case JumpNumType.JumpNumType_HP_Damage_Normal:
                (text, label.Color, label.EffectColor) = ("-" + text, Color.White, DarkBrown);
                break;

            case JumpNumType.JumpNumType_HP_Damage_Treatment:
                (text, label.Color, label.EffectColor, label.Gradient) = ("+" + text, Color.White, Black, Fresh);
                break;

            case JumpNumType.JumpNumType_KillEnergy:
                (text, label.Color, label.EffectColor) = (LocManager.GetInstance().Format(EnergyGained, text), Energy, DarkBlue);
                break;

            case JumpNumType.JumpNumType_Kill:
                mSpriteKill.IfExists()?.Image = int.TryParse(text, out var kills) && kills > 0 ? KillPicture + Math.Min(kills, MostKillsShown) : "";
                text = "";
                break;
        }

        if (type >= JumpNumType.JumpNumType_Kock && type != JumpNumType.JumpNumType_Kill)
        {
            label.Italic = true;
            label.Object.LocalScale = new Vector3(type == JumpNumType.JumpNumType_HP_Damage_Dodge ? DodgeScale : HitScale);
        }

        label.Text = text;
    }

    private void Fly(JumpNumType type, float delay, float duration)
    {
        if (!mTweenPosition.Exists() || !mTweenAlpha.Exists())
        {
            return;
        }

        if (_usualSeconds is null)
        {
            (_usualSeconds, _spring) = (mTweenPosition.Duration, mTweenScale.IfExists()?.Curve);
        }

        var saysHowLong = type is < JumpNumType.JumpNumType_Narrow or > JumpNumType.JumpNumType_HP_Damage_Treatment && duration > 0;
        mTweenPosition.To = type switch
        {
            JumpNumType.JumpNumType_HeroProperty => Higher,
            JumpNumType.JumpNumType_HP_Damage_Dodge => Low,
            _ => High,
        };
        (mTweenPosition.Delay, mTweenAlpha.Delay) = (delay, delay);
        mTweenPosition.Duration = mTweenAlpha.Duration = saysHowLong ? duration : _usualSeconds.Value;
        mTweenPosition.Restart();
        mTweenAlpha.Restart();
        if (mTweenScale.Exists() && type is (JumpNumType.JumpNumType_Kock or JumpNumType.JumpNumType_Narrow))
        {
            var isHit = type == JumpNumType.JumpNumType_Kock;
            (mTweenScale.From, mTweenScale.To) = isHit ? (Vector3.Zero, new Vector3(2)) : (Vector3.One, Vector3.Zero);
            (mTweenScale.Delay, mTweenScale.Duration, mTweenScale.Curve) = (delay, mTweenPosition.Duration, isHit ? _spring : null);
            mTweenScale.Restart();
        }
    }
}
