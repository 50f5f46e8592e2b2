using System.Globalization;
using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>A switch. Each time it goes on it can think of a code of three digits: the key to a room.</summary>
public sealed class UISwitchBtn : Component
{
    public Sprite? mSprite;
    public Label? mDes;

    /// <summary>The knob at the end where it is off.</summary>
    public Sprite? mSpriteLeft;
    public Sprite? mSpriteRight;
    public Label? mPasswd;

    private bool mIsOpen;

    public bool IsOpen() => mIsOpen;

    /// <summary>The code that is shown; 0 for none.</summary>
    public int GetPasswd() => mPasswd.Exists() && int.TryParse(mPasswd.Text, CultureInfo.InvariantCulture, out var code) ? code : 0;

    public void OnOpenEvent()
    {
        mIsOpen = !mIsOpen;
        Show();
        if (mPasswd.Exists())
        {
            mPasswd.Text = mIsOpen ? Chance.Range(100, 999).ToString(CultureInfo.InvariantCulture) : mPasswd.Text;
            mPasswd.Object.Active = mIsOpen;
        }
    }

    /// <summary>Sets the switch without a new code.</summary>
    public void SetDesplay(bool bOpen, string? strDes)
    {
        mIsOpen = bOpen;
        Show();
        mDes.IfExists()?.Text = strDes;
    }

    private void Show()
    {
        mSprite.IfExists()?.Image = mIsOpen ? "xuanze_2" : "xuanze_1";

        mSpriteLeft.IfExists()?.Object.Active = !mIsOpen;

        mSpriteRight.IfExists()?.Object.Active = mIsOpen;
    }
}
