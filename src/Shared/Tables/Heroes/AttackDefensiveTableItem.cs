/*
 * Holds a damage matrix with one row per attack kind and one column per defence kind. GameTables
 * indexes the rows by mAttackType, so a caller finds the attacker's row first and then asks
 * Against for the defender's column.
 */
using ProtoBuf;

namespace Pimm.Shared.Tables;

/// <summary>Damage in percent of each attack kind against the twelve defence kinds.</summary>
[Table("AttackDefensiveTable", nameof(mAttackType))]
[ProtoContract]
public sealed class AttackDefensiveTableItem
{
    /// <summary>
    /// A repeated attack kind keeps only its last row, because Index overwrites the earlier one.
    /// </summary>
    [ProtoMember(1)] public int mAttackType { get; set; }
    /// <summary>
    /// Against picks this column for defence kind 1. A column left at 0 gives 0 percent, not the
    /// neutral 100 that kinds outside 1 to 12 get.
    /// </summary>
    [ProtoMember(2)] public int mDefenseType1 { get; set; }
    [ProtoMember(3)] public int mDefenseType2 { get; set; }
    [ProtoMember(4)] public int mDefenseType3 { get; set; }
    [ProtoMember(5)] public int mDefenseType4 { get; set; }
    [ProtoMember(6)] public int mDefenseType5 { get; set; }
    [ProtoMember(7)] public int mDefenseType6 { get; set; }
    [ProtoMember(8)] public int mDefenseType7 { get; set; }
    [ProtoMember(9)] public int mDefenseType8 { get; set; }
    [ProtoMember(10)] public int mDefenseType9 { get; set; }
    [ProtoMember(11)] public int mDefenseType10 { get; set; }
    [ProtoMember(12)] public int mDefenseType11 { get; set; }
    [ProtoMember(13)] public int mDefenseType12 { get; set; }

    /// <summary>Percent of its damage that this kind does to a kind of defence.</summary>
    public int Against(int iDefenseType) => iDefenseType switch
    {
        1 => mDefenseType1,
        2 => mDefenseType2,
        3 => mDefenseType3,
        4 => mDefenseType4,
        5 => mDefenseType5,
        6 => mDefenseType6,
        7 => mDefenseType7,
        8 => mDefenseType8,
        9 => mDefenseType9,
        10 => mDefenseType10,
        11 => mDefenseType11,
        12 => mDefenseType12,
        _ => 100,
    };
}
