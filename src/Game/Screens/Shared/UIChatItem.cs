using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>A line of a chat: the player's own at the right, those of others at the left, and what the game says across.</summary>
public sealed class UIChatItem : Component
{
    /// <summary>The text that calls the clan to a boss.</summary>
    private const int BossIsAwake = 1597;

    public ChatSide? mLeft;
    public ChatSide? mRight;

    /// <summary>What the game says in the name of a member.</summary>
    public ChatSide? mSystem;

    private ChatItemData mChatItemData = new();

    /// <summary>It calls the player to a boss.</summary>
    private bool _isCall;

    /// <summary>What somebody wrote as a rich text, with the pictures of its expressions.</summary>
    public static string ToRichText(string written) => FightTeamFactory.GetInstance().GetChatExpressionItemList()
        .Aggregate(UIRichText.Plain(written), (text, row) => text.Replace(row.mExpressionID, $"<{row.mExpressionIcon}>"));

    public void SetDisPlay(ChatItemData? line)
    {
        if (line is null)
        {
            return;
        }

        mChatItemData = line;
        FindWriter(line);
        var side = line.isSysteMessage ? mSystem : line.isSelf ? mRight : mLeft;
        foreach (var other in (ReadOnlySpan<ChatSide?>)[mLeft, mRight, mSystem])
        {
            other.IfExists()?.Object.Active = other == side;
        }

        var text = line.strChatItemContext;
        _isCall = line.isSysteMessage && text == $"{GameMark.Text}{BossIsAwake}";
        if (line.isSysteMessage)
        {
            var isMarked = text.Contains(GameMark.Text, StringComparison.Ordinal);
            text = text.Replace(GameMark.Text, "");

            // The server names a text, so that each player reads it in his language.
            text = isMarked && int.TryParse(text, CultureInfo.InvariantCulture, out var id) ? LocManager.GetInstance().GetText(id) ?? text : text;
            mSystem.IfExists()?.mBubble.IfExists()?.Image = isMarked ? "bg_chat_3" : "bg_chat_4";
        }

        side.IfExists()?.Show(line, text);
        side.IfExists()?.mWay.IfExists()?.Active = _isCall;
    }

    /// <summary>Shows who wrote it. Own lines name nobody.</summary>
    public void OnHeadClick() => RichLink.Show("card", mChatItemData.strUUID, mLeft.IfExists()?.mHead.IfExists()?.Object);

    public void OnLinkClick()
    {
        if (_isCall)
        {
            Doors.Ask(enFunctionOpen.KEY_FUNCTION_TEAMBOSS);
        }
        else
        {
            RichLink.Follow(mChatItemData.strUrl);
        }
    }

    /// <summary>Old lines come without a portrait and rank: the team's list of members has them.</summary>
    private static void FindWriter(ChatItemData line)
    {
        var writer = line.isSelf ? Own.Info?.mUUID : line.strUUID;
        if (line.HeadPortrait == 0 && Own.Clan?.mMates.Find(member => member.strUUID == writer) is { } found)
        {
            (line.memberRight, line.HeadPortrait) = (found.iMemberRight, found.iHeadID);
        }
    }
}

/// <summary>One of the looks that a line can have.</summary>
public sealed class ChatSide : Component
{
    private const int MonthAndDay = 1594;

    public UITextureInfo? mHead;
    public Label? mName;

    /// <summary>The writer's rank in the team.</summary>
    public Label? mDuty;
    public Label? mTime;
    public Sprite? mBubble;
    public UIRichText? mText;
    public Color mTextColor = Color.White;

    /// <summary>Shown when a touch leads somewhere.</summary>
    public SceneObject? mWay;

    public void Show(ChatItemData line, string text)
    {
        mHead.IfExists()?.SetDisplay(PlayerFactory.GetInstance().GetHeadPortraitIcon(line.HeadPortrait));
        mName.IfExists()?.Text = line.strName;
        mDuty.IfExists()?.Text = FightTeamFactory.GetJobNameByType(line.memberRight);
        mTime.IfExists()?.Text = TimeOf(line.iTime);
        mText.IfExists()?.Set(UIChatItem.ToRichText(text), mTextColor);
    }

    /// <summary>What wasn't written today has its day, too.</summary>
    internal static string TimeOf(DateTime written)
    {
        var time = written.ToString("HH:mm", CultureInfo.InvariantCulture);
        return written.Date == Clock.WallTime.ToLocalTime().Date
            ? time
            : $"{LocManager.GetInstance().Format(MonthAndDay, written.Month, written.Day)} {time}";
    }
}

/// <summary>One of the pictures that can be put into a line.</summary>
public sealed class UIChatExpressionItem : ZqBaseCellScript
{
    public Sprite? mSprite;

    public void SetDisPlay(Rows.ChatExpressionItem? row)
    {
        if (row is not null)
        {
            mSprite.IfExists()?.Image = row.mExpressionIcon;
        }
    }
}

/// <summary>Something that the game has told the player, such as who follows him now.</summary>
public sealed class UISystemNoticeItem : ZqBaseCellScript
{
    public UIRichText? mLabelContext;
    public Sprite? mSpriteBg;

    private string _link = "";

    public void SetDisPlay(ChatItemData? line, int iIndex)
    {
        if (line is not null)
        {
            _link = line.strUrl;
            mLabelContext.IfExists()?.Set(line.strChatItemContext, Color.White);
        }

        mSpriteBg.IfExists()?.Image = iIndex % 2 == 0 ? "diban_liaotian3" : "diban_liaotian4";
    }

    public void OnLinkClick() => RichLink.Follow(_link);
}
