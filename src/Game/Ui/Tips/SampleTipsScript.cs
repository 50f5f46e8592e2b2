using Pimm.Engine.Input;
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

public sealed class SampleTipsScript : Component
{
    private const float LeaveSeconds = 0.2f;

    private static readonly Color Good = Color.FromBytes(0x8B, 0xE0, 0x66);
    private static readonly Color Bad = Color.FromBytes(0xFF, 0x6A, 0x5A);

    public Label? mContext;
    public Label? mSubtitle;
    public Sprite? mIcon;
    public Motion? mAnimator;

    /// <summary>From then on, whoever touches something has read the text and looks for what is behind it.</summary>
    private double _mayGo;

    /// <summary>True until the time of the last text has run out.</summary>
    [NotAValue]
    public bool mIsShow { get; private set; }

    public void SetDisplay(string strContext, float fTime, TipsType enType, string strSubtitle)
    {
        CancelAll();
        mIsShow = true;
        SetContext(strContext, enType, strSubtitle);
        _mayGo = Clock.RealNow + fTime;
        fTime = Math.Max(fTime, GameTool.SecondsToRead(strContext + strSubtitle));

        // Not a routine, which would end if the screen around the tip were covered, and no tip would ever come again.
        After(fTime, Close, realTime: true);
        After(fTime - LeaveSeconds, () => mAnimator.IfExists()?.Play("CloseWindow"), realTime: true);
    }

    /// <summary>The colour changes with the text: a refusal must not look like good news.</summary>
    public void SetContext(string strContext, TipsType enType, string strSubtitle)
    {
        var (color, icon) = enType switch
        {
            TipsType.Good => (Good, "check_green"),
            TipsType.Normal => (Color.White, "info"),
            _ => (Bad, "warning"),
        };
        if (mContext.Exists())
        {
            (mContext.Text, mContext.Color) = (strContext, color);
        }

        mIcon.IfExists()?.Image = icon;
        if (mSubtitle.Exists())
        {
            (mSubtitle.Text, mSubtitle.Object.Active) = (strSubtitle, strSubtitle.Length > 0);
        }
    }

    /// <summary>The player has asked again and gets an answer that can be seen.</summary>
    public void Nudge() => mAnimator.IfExists()?.Play("Nudge");

    protected override void EachFrame()
    {
        if (mIsShow && Pointer.WasPressed && Clock.RealNow >= _mayGo)
        {
            Close();
        }
    }

    private void Close()
    {
        mIsShow = false;
        SampleTipsSgl.Hidden();
    }
}
