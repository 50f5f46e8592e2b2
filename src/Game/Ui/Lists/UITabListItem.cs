using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>One of the choices of a <see cref="UITabList"/>.</summary>
public sealed class UITabListItem : Component
{
    public Label? mTitle;
    public Label? mNum;
    public Sprite? mSprite;
    public Sprite? mSpriteIcon;

    /// <summary>Its place in the list.</summary>
    public int mIndex { get; internal set; }

    public Action<int>? onClickDelegate { get; set; }

    /// <summary>Shows the state in place of the item: its index, the item, whether it is selected, the index that is.</summary>
    public Action<int, UITabListItem, bool, int>? onSetStateDelegate { get; set; }

    /// <summary>Texts that are null leave what the template says.</summary>
    public void SetDisplay(string? strTitle, string? strNum, bool bSelected, int iSelectIndex)
    {
        if (onSetStateDelegate is { } setState)
        {
            setState(mIndex, this, bSelected, iSelectIndex);
            return;
        }

        mSprite.IfExists()?.Image = bSelected ? "anniu_3" : "anniu_4";

        Show(mTitle, strTitle);
        Show(mNum, strNum);

        static void Show(Label? label, string? text)
        {
            if (text is not null)
            {
                label.IfExists()?.Text = text;
            }
        }
    }

    public void OnClickEvent() => onClickDelegate?.Invoke(mIndex);
}
