using Pimm.Engine.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>A row that grows with its text.</summary>
public sealed class UIInfoItem : Component
{
    /// <summary>The ground of the row.</summary>
    public Widget? mWidget;
    public Label? mLabel;

    /// <summary>The line at its lower edge.</summary>
    public Sprite? mSprite;

    /// <summary>How many lines have room in a row of this height.</summary>
    public int mBaseRow = 2;
    public int mBaseHeight = 90;

    [NotAValue]
    public int mIndex { get; set; }

    [NotAValue]
    public int mInfoItemHeight { get; private set; }

    public void SetDisplay(string text)
    {
        if (!mLabel.Exists() || !mWidget.Exists())
        {
            return;
        }

        mLabel.Text = text;
        if (mLabel.LineCount is var rows && rows > mBaseRow)
        {
            mWidget.Height = ((rows - mBaseRow) * ((int)mLabel.Height / rows)) + mBaseHeight;
        }

        mInfoItemHeight = (int)mWidget.Height;
        if (mSprite.Exists())
        {
            mSprite.Object.LocalPosition = mSprite.Object.LocalPosition with { Y = -(mInfoItemHeight / 2) };
        }
    }
}
