using Pimm.Core;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rooms;

/// <summary>A seat of a room, and who has it.</summary>
public sealed class BattlePlayerItem
{
    public BattlePlayerItem()
    {
    }

    public BattlePlayerItem(RoomMember? member)
    {
        if (member is not null)
        {
            (mIsOwner, mMemberID, mName, mSide) = (member.bOwner, member.iMemberID, member.strName, member.iSide);
            mScore = member.segmentInfo?.iCup ?? 0;
            mDuanweiID = UsesOwnTier ? member.segmentInfo?.iSegment ?? 0 : UsesTeamTier ? member.segmentInfo?.iTeamSegment ?? 0 : 0;
        }
    }

    /// <summary>Whoever fights for himself shows his own tier, and so do those who fight a boss.</summary>
    internal static bool UsesOwnTier => CurrentGame.Now.Kind is { HasSides: false } or { Rule: RoomGameRule.enRoomGameRule_BossFight };

    /// <summary>All others that of the team.</summary>
    internal static bool UsesTeamTier => CurrentGame.Now.Kind is { HasSides: true } && !UsesOwnTier;

    /// <summary>The number of the seat.</summary>
    public int mIndex { get; set; }

    public int mDuanweiID { get; set; }

    public string mName { get; set; } = "";

    /// <summary>Cups.</summary>
    public int mScore { get; set; }

    /// <summary>Somebody has the seat.</summary>
    public bool mAdd { get; set; }

    public bool mIsOwner { get; set; }

    public int mMemberID { get; set; }

    public RoomSide mSide { get; set; }
}
