using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_EXCHANGE_SOMETHING_CS : Extensible
{
    /// <summary>What it means depends on the command.</summary>
    [ProtoMember(1, IsRequired = true)] public int iReqID { get; set; }
    [ProtoMember(2)] public enExchangeCommand iCommand { get; set; }
    [ProtoMember(3)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(4)] public int iElementID { get; set; }
    /// <summary>The expedition that is paid for. It sets out with the payment or not at all.</summary>
    [ProtoMember(5)] public CMD_ACTIVE_ARCHIVE_CS? csActiveArchive { get; set; }
    /// <summary>The creatures that are woken for it.</summary>
    [ProtoMember(6)] public List<int> lstPimmUID { get; } = [];
}

[ProtoContract]
public sealed class CMD_EXCHANGE_SOMETHING_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public enExchangeCommand iCommand { get; set; }
    [ProtoMember(3)] public int iReqID { get; set; }
    [ProtoMember(4)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(5)] public AccountAssets? assets { get; set; }
    [ProtoMember(6)] public int iLeftCount { get; set; }
    [ProtoMember(7)] public int iElementID { get; set; }
}

public enum enExchangeCommand
{
    /// <summary>iReqID is the offer.</summary>
    enExchange_DiamondToGold = 0,
    /// <summary>Pays for the materials that the building iReqID lacks, and begins.</summary>
    enExchange_DiamondToMaterial_BeginUpgradeItem = 1,
    /// <summary>iReqID is the building.</summary>
    enExchange_DiamondToMaterial_ImmediatelyUpgradeItem = 2,
    /// <summary>iReqID is the block.</summary>
    enExchange_DiamondToMaterial_ImmediatelyCreateItem = 3,
    /// <summary>One more fight against a boss.</summary>
    enExchange_DiamondToBossBattleCapability = 4,
    enExchange_DiamondToElement = 5,
    /// <summary>Pays iReqID diamonds, for a speed-up of the block iElementID or for something else.</summary>
    enExchange_DiamondConsume = 6,
}
