using System.ComponentModel;
using Pimm.Shared.Protocol;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>PvE stages: world map, chapters, expedition and fight team boss.</summary>
[Table("PvELevel", nameof(mID))]
[ProtoContract]
public sealed class PvELevelItem
{
    [ProtoMember(1)] public int mID { get; set; }
    /// <summary>Area that the stage belongs to.</summary>
    [ProtoMember(2)] public int mAreaId { get; set; }
    /// <summary>Player level that opens the stage.</summary>
    [ProtoMember(3)] public int mOpenLevel { get; set; }
    /// <summary>List of cost of entering.</summary>
    [ProtoMember(4), DefaultValue("")] public string mCost { get; set; } = "";
    /// <summary>Text id of the area name.</summary>
    [ProtoMember(5)] public int mAreaName { get; set; }
    /// <summary>Opponent (PvERobotItem.mAccoutID).</summary>
    [ProtoMember(6), DefaultValue("")] public string mRobotID { get; set; } = "";
    /// <summary>Hero given on the first win; 0: none.</summary>
    [ProtoMember(7)] public int mFistCardId { get; set; }
    [ProtoMember(8), DefaultValue("")] public string mFistRewerd { get; set; } = "";
    /// <summary>List of reward values shown on the stage panel.</summary>
    [ProtoMember(9), DefaultValue("")] public string mRewerd { get; set; } = "";
    /// <summary>Map style of the battle.</summary>
    [ProtoMember(10)] public int mMapStyle { get; set; }
    /// <summary>Cards of the opponent: hero#quality#level triples.</summary>
    [ProtoMember(11), DefaultValue("")] public string mCards { get; set; } = "";
    /// <summary>Diamonds rewarded.</summary>
    [ProtoMember(12)] public int mRewerdDiamond { get; set; }
    /// <summary>Gold rewarded.</summary>
    [ProtoMember(13)] public int mRewerdGold { get; set; }
    /// <summary>Energy rewarded.</summary>
    [ProtoMember(14)] public int mRewerdSource { get; set; }
    /// <summary>Steel rewarded.</summary>
    [ProtoMember(15)] public int mRewerdiIron { get; set; }
    /// <summary>Read it as <see cref="Kind"/>.</summary>
    [ProtoMember(16)] public int mPvEType { get; set; }
    /// <summary>Second gold reward.</summary>
    [ProtoMember(17)] public int mRewerdGold2 { get; set; }
    [ProtoMember(18)] public int mColdTime { get; set; }
    [ProtoMember(19)] public int mPlayMode { get; set; }
    [ProtoMember(20), DefaultValue("")] public string mGameTime { get; set; } = "";
    [ProtoMember(21), DefaultValue("")] public string mMyBase { get; set; } = "";
    [ProtoMember(22), DefaultValue("")] public string mMyCard { get; set; } = "";
    [ProtoMember(23)] public int mWinExp { get; set; }
    [ProtoMember(24)] public int mDrawExp { get; set; }
    [ProtoMember(25)] public int mLossExp { get; set; }
    /// <summary>Medals rewarded.</summary>
    [ProtoMember(26)] public int mRewerdMedal { get; set; }
    /// <summary>Second medal reward.</summary>
    [ProtoMember(27)] public int mRewerdMedal2 { get; set; }
    /// <summary>Number of challenges allowed.</summary>
    [ProtoMember(28)] public int mFightCount { get; set; }
    /// <summary>List of cost of one challenge.</summary>
    [ProtoMember(29), DefaultValue("")] public string mFightCost { get; set; } = "";
    /// <summary>Recommended fight value: that of the opponents.</summary>
    [ProtoMember(30)] public int mLevelFightValue { get; set; }
    /// <summary>Items rewarded for passing the level.</summary>
    [ProtoMember(31), DefaultValue("")] public string mPassLevelItemReward { get; set; } = "";
    /// <summary>Equipment rewarded for passing the level.</summary>
    [ProtoMember(32), DefaultValue("")] public string mPassLevelEquipReward { get; set; } = "";
    /// <summary>Map of the chapter.</summary>
    [ProtoMember(33), DefaultValue("")] public string mChapterMap { get; set; } = "";
    /// <summary>Damage limit of the fight team boss.</summary>
    [ProtoMember(34)] public int mFightTeamHp { get; set; }
    [ProtoMember(35), DefaultValue("")] public string mFightTeamBossReward { get; set; } = "";
    /// <summary>Cost of opening the fight team boss.</summary>
    [ProtoMember(36)] public int mOpenCost { get; set; }
    /// <summary>Award string of the fight team boss reward as shown.</summary>
    [ProtoMember(37), DefaultValue("")] public string mFightTeamBossRewardClient { get; set; } = "";
    /// <summary>1: the map shows the fight flag.</summary>
    [ProtoMember(38)] public int mFightFlag { get; set; }
    /// <summary>List of races that may fight.</summary>
    [ProtoMember(39), DefaultValue("")] public string mFightRace { get; set; } = "";
    /// <summary>now#max.</summary>
    [ProtoMember(40), DefaultValue("")] public string mFightProgress { get; set; } = "";
    /// <summary>What the opponents' HP differ by, in 1/10000.</summary>
    [ProtoMember(41)] public int mOpponentHp { get; set; }

    public enPVEType Kind => (enPVEType)mPvEType;
}
