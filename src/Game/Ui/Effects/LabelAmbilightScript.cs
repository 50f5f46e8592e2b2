using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>A shine that sweeps over a text again and again, with sparkles: the names of those who have something special.</summary>
[Needs(typeof(Label))]
public sealed class LabelAmbilightScript : Component
{
    // Places along the text, in text lengths: between two sweeps it rests.
    private const float First = -0.4f;
    private const float Last = 1.4f;

    /// <summary>Shows the same text under the shine.</summary>
    public Label? mLabelShadow;

    public Color cStartColor = Color.FromBytes(0xFF, 0xD2, 0x4A);

    /// <summary>The colour in the middle of the shine.</summary>
    public Color cEndColor = Color.White;

    /// <summary>Each appears somewhere on the text and fades.</summary>
    public TweenAlpha[] mTweenAlphaGlows = [];

    /// <summary>Text lengths in a second.</summary>
    public float fSpeed = 1;

    /// <summary>Half the width of the shine, in text lengths.</summary>
    public float fWight = 0.5f;

    private float fCurrentAmbilightPos;
    private bool _shines;

    private Label Label => Object.Get<Label>()!;

    /// <summary>Lets the label's text shine, whatever it is by now, or has it be an ordinary one again.</summary>
    public void SetAmbilight(bool shines = true)
    {
        if (!shines)
        {
            StopAmbilight();
            return;
        }

        Enabled = true;
        _shines = true;
        (Label.Color, Label.ShineColor, Label.ShineWidth) = (cStartColor, cEndColor, fWight);
        if (mLabelShadow.Exists())
        {
            mLabelShadow.Text = Label.Text;
            mLabelShadow.Object.Active = true;
        }

        Cancel(LightAnimation);
        Every(0, 1, LightAnimation);
    }

    /// <summary>Has a sparkle that isn't busy appear where the shine is.</summary>
    public void LightAnimation()
    {
        if (fCurrentAmbilightPos is <= -0.2f or >= 0.6f || Array.Find(mTweenAlphaGlows, static glow => !glow.Enabled) is not { } sparkle)
        {
            return;
        }

        var place = new Vector2(fCurrentAmbilightPos + 0.2f, 0.5f + Chance.Range(-0.15f, 0.15f));
        sparkle.Object.LocalPosition = new Vector3(Label.Corner + (place * Label.Extent), -1);
        sparkle.Restart();
    }

    protected override void Created()
    {
        if (mLabelShadow.Exists() && !_shines)
        {
            mLabelShadow.Object.Active = false;
        }
    }

    protected override void EachFrame()
    {
        if (_shines)
        {
            fCurrentAmbilightPos = (fCurrentAmbilightPos >= Last ? First : fCurrentAmbilightPos) + (Clock.FrameTime * fSpeed);
            Label.Shine = (fCurrentAmbilightPos + fWight) / (1 + (2 * fWight));
        }
    }

    private void StopAmbilight()
    {
        if (_shines)
        {
            _shines = false;
            (Label.Color, Label.Shine) = (Color.White, null);
            Cancel(LightAnimation);
            mLabelShadow.IfExists()?.Object.Active = false;
        }
    }
}
