using System.Globalization;
using Pimm.Core;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rooms;

/// <summary>One seat: who has it, or that it waits for somebody.</summary>
public sealed class UIOnBattleInfoItem : Component
{
    private const int SeatsOfDuel = 2;

    private static readonly Color EmptySeat = Color.FromBytes(153, 191, 230);

    public Label? mBattleID;
    public Sprite? mDuanwei;
    public Label? mBattleName;
    public Label? mBattleScore;

    /// <summary>The tier of the team.</summary>
    public Sprite? mJunxian;

    public SceneObject? mScoreIcon;
    public SceneObject? mBorderIcon;
    public Label? mNone;

    public void SetDisplay(BattlePlayerItem seat)
    {
        foreach (var part in new[] { mScoreIcon, mBorderIcon, mBattleName.IfExists()?.Object, mBattleScore.IfExists()?.Object })
        {
            part.IfExists()?.Active = seat.mAdd;
        }

        if (mBattleID.Exists())
        {
            (mBattleID.Text, mBattleID.Color) = (Text(seat.mIndex), seat.mAdd ? Color.White : EmptySeat);
        }

        var isClosed = CurrentGame.Now.mFightRule == RoomGameRule.enRoomGameRule_OnePKOne && seat.mIndex > SeatsOfDuel;
        if (mNone.Exists())
        {
            mNone.Text = LocManager.GetInstance().GetText(isClosed ? enLanguage.KEY_INVITE_CLOSE_JOIN : enLanguage.KEY_INVITE_WAIT_JOIN);
            mNone.Object.Active = !seat.mAdd;
        }

        mBattleName.IfExists()?.Text = seat.mName;
        mBattleScore.IfExists()?.Text = Text(seat.mScore);
        ShowTier(mDuanwei, seat.mAdd && BattlePlayerItem.UsesOwnTier, SegmentManager.GetInstance().GetSegmentItem(seat.mDuanweiID)?.mSegmentIcon);
        ShowTier(mJunxian, seat.mAdd && BattlePlayerItem.UsesTeamTier, TeamSegmentManager.GetInstance().GetSegmentItem(seat.mDuanweiID)?.mSegmentIcon);
    }

    /// <summary>A tier that the tables don't know has no sign.</summary>
    internal static void ShowTier(Sprite? sign, bool isWanted, string? picture)
    {
        if (sign.Exists())
        {
            (sign.Image, sign.Object.Active) = (picture, isWanted && !string.IsNullOrEmpty(picture));
        }
    }

    private static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
