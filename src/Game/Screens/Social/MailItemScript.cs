using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Social;

/// <summary>A letter in the list.</summary>
public sealed class MailItemScript : ZqBaseCellScript
{
    /// <summary>The letter itself shows all.</summary>
    private const int MostGifts = 3;

    private const float WidthOfGift = 46;

    private static readonly Color Seen = Color.FromBytes(174, 187, 224);

    public Sprite? mSpriteState;
    public Sprite? mSpriteBg;
    public Label? mTitle;
    public Label? mTime;

    /// <summary>Ticked, to be thrown away with others.</summary>
    public SceneObject? mSelectObj;

    /// <summary>The first of the gifts.</summary>
    public RewardRow? mRewards;
    public Stack? mAttachmentObj;

    private MailUnit mData = new();
    private bool bIsSelect;
    private Action<string>? mOnCellClick;

    public void SetDisplay(MailUnit data, bool isShown, Action<string> callback)
    {
        (mData, mOnCellClick) = (data, callback);
        var isDone = data.bHaveRead && !MailMainScript.IsAttachmentMail(data);
        mSpriteState.IfExists()?.Image = data.bHaveRead ? "ic_mail_big_on" : "ic_mail_big";
        mSpriteBg.IfExists()?.Image = isShown ? "row_on" : isDone ? "bg_txt" : "bg_item";
        mTitle.IfExists()?.Text = MailText.Title(data);
        mTitle.IfExists()?.Color = isDone ? Seen : Color.White;
        mTime.IfExists()?.Text = DateTimeOffset.FromUnixTimeSeconds(data.iSendSec).LocalDateTime.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
        mRewards.IfExists()?.SetDisPlay(data.szAttachment.Take(MostGifts));
        if (mAttachmentObj.Exists())
        {
            mAttachmentObj.Object.Active = MailMainScript.IsAttachmentMail(data);
            mAttachmentObj.Width = WidthOfGift * Math.Min(data.szAttachment.Count, MostGifts);
        }

        SetSelectBoxState(false);
    }

    public MailUnit GetMailUnitData() => mData;

    public bool GetSelectState() => bIsSelect;

    public void OnItemClick() => mOnCellClick?.Invoke(mData.strMailUUID);

    public void OnSelectBoxClick() => SetSelectBoxState(!bIsSelect);

    public void SetSelectBoxState(bool isSelected)
    {
        bIsSelect = isSelected;
        mSelectObj.IfExists()?.Active = isSelected;
    }

    public void SetSelectReadState() => SetSelectBoxState(mData.bHaveRead);
}
