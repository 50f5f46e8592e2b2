using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Buffs.</summary>
[Table("Buff", nameof(mID))]
[ProtoContract]
public sealed class BuffItem
{
    [ProtoMember(1)] public int mID { get; set; }
    [ProtoMember(2), DefaultValue("")] public string mName { get; set; } = "";
    /// <summary>Duration: the first number, in ms.</summary>
    [ProtoMember(3), DefaultValue("")] public string mTime { get; set; } = "";
    [ProtoMember(4)] public int mCanClientVisible { get; set; }
    [ProtoMember(5), DefaultValue("")] public string mInitEffect1 { get; set; } = "";
    [ProtoMember(6), DefaultValue("")] public string mInitEffect2 { get; set; } = "";
    [ProtoMember(7), DefaultValue("")] public string mInitEffect3 { get; set; } = "";
    [ProtoMember(8), DefaultValue("")] public string mInitEffect4 { get; set; } = "";
    /// <summary>Effect cell: a keyword for the kind of effect, then its arguments.</summary>
    [ProtoMember(9), DefaultValue("")] public string mNormalEffect1 { get; set; } = "";
    /// <summary>As mNormalEffect1.</summary>
    [ProtoMember(10), DefaultValue("")] public string mNormalEffect2 { get; set; } = "";
    /// <summary>As mNormalEffect1.</summary>
    [ProtoMember(11), DefaultValue("")] public string mNormalEffect3 { get; set; } = "";
    /// <summary>As mNormalEffect1.</summary>
    [ProtoMember(12), DefaultValue("")] public string mNormalEffect4 { get; set; } = "";
    [ProtoMember(13), DefaultValue("")] public string mStateCondition1 { get; set; } = "";
    [ProtoMember(14), DefaultValue("")] public string mStateCondition2 { get; set; } = "";
    [ProtoMember(15), DefaultValue("")] public string mStateCondition3 { get; set; } = "";
    [ProtoMember(16), DefaultValue("")] public string mStateCondition4 { get; set; } = "";
    /// <summary>As mNormalEffect1.</summary>
    [ProtoMember(17), DefaultValue("")] public string mSpecialEffect1 { get; set; } = "";
    /// <summary>As mNormalEffect1.</summary>
    [ProtoMember(18), DefaultValue("")] public string mSpecialEffect2 { get; set; } = "";
    /// <summary>As mNormalEffect1.</summary>
    [ProtoMember(19), DefaultValue("")] public string mSpecialEffect3 { get; set; } = "";
    /// <summary>As mNormalEffect1.</summary>
    [ProtoMember(20), DefaultValue("")] public string mSpecialEffect4 { get; set; } = "";
    /// <summary>Effect object shown while the buff lasts.</summary>
    [ProtoMember(21), DefaultValue("")] public string mEffectShow { get; set; } = "";
    /// <summary>Effect object shown when the buff starts or is renewed.</summary>
    [ProtoMember(22), DefaultValue("")] public string mStartEffect { get; set; } = "";
    /// <summary>Effect object shown when the buff ends.</summary>
    [ProtoMember(23), DefaultValue("")] public string mEndEffect { get; set; } = "";
    /// <summary>Small icon in the buff bar; empty: not shown.</summary>
    [ProtoMember(24), DefaultValue("")] public string mMiniIcon { get; set; } = "";
    /// <summary>Where the effect object is attached.</summary>
    [ProtoMember(25)] public int mEffectShowPos { get; set; }
    [ProtoMember(26)] public int mEffectShowLoID { get; set; }
    [ProtoMember(27)] public int isEffectShow { get; set; }
    [ProtoMember(28), DefaultValue("")] public string mBuffSound { get; set; } = "";
    [ProtoMember(29)] public int mEffectType { get; set; }
    /// <summary>Interval of a repeating effect in ms.</summary>
    [ProtoMember(31)] public int mIntervalTime { get; set; }
    [ProtoMember(32)] public int mEffectMechanism { get; set; }
    [ProtoMember(33)] public int mSuperpositionCeiling { get; set; }
    [ProtoMember(34), DefaultValue("")] public string mSpecialEffect5 { get; set; } = "";
    [ProtoMember(35), DefaultValue("")] public string mSpecialEffect6 { get; set; } = "";
    [ProtoMember(36), DefaultValue("")] public string mDeleteEffect1 { get; set; } = "";
    [ProtoMember(37), DefaultValue("")] public string mDeleteEffect2 { get; set; } = "";
    [ProtoMember(38), DefaultValue("")] public string mDeleteEffect3 { get; set; } = "";
    [ProtoMember(39), DefaultValue("")] public string mDeleteEffect4 { get; set; } = "";
    [ProtoMember(40), DefaultValue("")] public string mDeleteCondition1 { get; set; } = "";
    [ProtoMember(41), DefaultValue("")] public string mDeleteCondition2 { get; set; } = "";
    [ProtoMember(42), DefaultValue("")] public string mDeleteCondition3 { get; set; } = "";
    [ProtoMember(43), DefaultValue("")] public string mDeleteCondition4 { get; set; } = "";
    [ProtoMember(44), DefaultValue("")] public string mDeleteCondition5 { get; set; } = "";
    [ProtoMember(45), DefaultValue("")] public string mSpecialEffect7 { get; set; } = "";
    [ProtoMember(46), DefaultValue("")] public string mSpecialEffect8 { get; set; } = "";
    [ProtoMember(47), DefaultValue("")] public string mSpecialEffect9 { get; set; } = "";
    [ProtoMember(48), DefaultValue("")] public string mSpecialEffect10 { get; set; } = "";
}
