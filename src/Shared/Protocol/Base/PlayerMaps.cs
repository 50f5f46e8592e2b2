using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_QUERY_PLAYER_DIY_MAP_CS : Extensible
{
    [ProtoMember(1)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(2), DefaultValue("")] public string strQueryUUID { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_QUERY_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iDefaultIndex { get; set; }
    /// <summary>Health, buildings, clouds, health of the blocks.</summary>
    [ProtoMember(2)] public List<stPlayerDIYMap> lstPlayerMap { get; } = [];
    [ProtoMember(3)] public List<stBlockCapacity> lstBlockCapacity { get; } = [];
    [ProtoMember(4)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(5)] public stUpgradeItem? upgradingItem { get; set; }
    /// <summary>The main building.</summary>
    [ProtoMember(6)] public int iCrystalID { get; set; }
    [ProtoMember(7)] public uint iLastSaveTime { get; set; }
    /// <summary>The server's clock.</summary>
    [ProtoMember(8)] public uint iNowTime { get; set; }
    /// <summary>When the creatures were saved last, by the server's clock.</summary>
    [ProtoMember(9)] public uint ilastExterninfotypePIMMSavetime { get; set; }
    /// <summary>An stExternInfo in gzip.</summary>
    [ProtoMember(10)] public byte[]? byCompressedExternInfo { get; set; }
    [ProtoMember(11), DefaultValue("")] public string strQueryUUID { get; set; } = "";
    /// <summary>How far the base is open.</summary>
    [ProtoMember(12)] public int iUnlockBlockValue { get; set; }
    /// <summary>What was given to the player and is in this map for the first time.</summary>
    [ProtoMember(180)] public List<stMapGift> lstGift { get; } = [];
}

[ProtoContract]
public sealed class stMapGift : Extensible
{
    /// <summary>The kind of block or creature, without its amount.</summary>
    [ProtoMember(1, IsRequired = true)] public int iBlockID { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iCount { get; set; }
}

/// <summary>
/// All gifts that have been put onto the map since it was loaded, with those that it brought. The server gives again what is missing
/// here when the map is fetched the next time.
/// </summary>
[ProtoContract]
public sealed class stMapGifts : Extensible
{
    /// <summary>Another number for each time the map is loaded. Counts rise as long as it stays the same.</summary>
    [ProtoMember(1, IsRequired = true)] public int iLoadID { get; set; }
    [ProtoMember(2)] public List<stMapGift> lstGift { get; } = [];
}

[ProtoContract]
public sealed class CMD_SAVE_PLAYER_DIY_MAP_CS : Extensible
{
    /// <summary>Which layer.</summary>
    [ProtoMember(1, IsRequired = true)] public int iIndex { get; set; }
    [ProtoMember(2, IsRequired = true)] public stPlayerDIYMap? stPlayerMap { get; set; }
    /// <summary>Goes with the last part of those that are saved together.</summary>
    [ProtoMember(180)] public stMapGifts? gifts { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iIndex { get; set; }
    /// <summary>Which map it was; 0 if the server doesn't say.</summary>
    [ProtoMember(520)] public RoomGameRule iGameRule { get; set; }
}

[ProtoContract]
public sealed class CMD_ACTIVE_PLAYER_DIY_MAP_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iActiveIndex { get; set; }
    [ProtoMember(2)] public RoomGameRule iGameRule { get; set; }
}

[ProtoContract]
public sealed class CMD_ACTIVE_PLAYER_DIY_MAP_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iActiveIndex { get; set; }
    [ProtoMember(3)] public RoomGameRule iGameRule { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO_CS : Extensible
{
    [ProtoMember(1)] public enSaveMapExternInfoType eSaveType { get; set; }
    /// <summary>An stExternInfo in gzip, which holds only the part to save.</summary>
    [ProtoMember(2, IsRequired = true)] public byte[] byExternBuf { get; set; } = [];
    /// <summary>Goes with the last part of those that are saved together.</summary>
    [ProtoMember(180)] public stMapGifts? gifts { get; set; }
}

[ProtoContract]
public sealed class CMD_SAVE_PLAYER_DIY_MAP_EXTERNINFO_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public enSaveMapExternInfoType eSaveType { get; set; }
}

[ProtoContract]
public sealed class stPlayerDIYMap : Extensible
{
    /// <summary>One layer's text in gzip.</summary>
    [ProtoMember(1, IsRequired = true)] public byte[] strMap { get; set; } = [];
    [ProtoMember(2)] public RoomGameRule iGameRule { get; set; }
    [ProtoMember(3)] public int iCrystalID { get; set; }
    [ProtoMember(4)] public stMapAddtion? mapAddtion { get; set; }
}

[ProtoContract]
public sealed class stMapAddtion : Extensible
{
    [ProtoMember(1)] public List<stClickGetListInfo> lstClickGetListInfo { get; } = [];
}

[ProtoContract]
public sealed class stClickGetListInfo : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int x { get; set; }
    [ProtoMember(2, IsRequired = true)] public int y { get; set; }
    [ProtoMember(3)] public List<int> OutputList { get; } = [];
    [ProtoMember(4, IsRequired = true)] public int Index { get; set; }
}

/// <summary>What moves about on a base.</summary>
[ProtoContract]
public sealed class stExternInfo : Extensible
{
    [ProtoMember(1)] public List<stBubble> lstBubble { get; } = [];
    [ProtoMember(2)] public List<stPimm> lstPimm { get; } = [];
    [ProtoMember(3)] public List<uint> lstElementFlag { get; } = [];
    [ProtoMember(4)] public List<int> lstUnlockFlag { get; } = [];
}

/// <summary>An element on the base that stands on no tile.</summary>
[ProtoContract]
public sealed class stBubble : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBlockID { get; set; }
    /// <summary>Of this one on the map.</summary>
    [ProtoMember(2, IsRequired = true)] public int iUID { get; set; }
    [ProtoMember(3, IsRequired = true)] public float fPosX { get; set; }
    [ProtoMember(4, IsRequired = true)] public float fPosZ { get; set; }
    [ProtoMember(5)] public List<int> iBlockIDs { get; } = [];
}

/// <summary>A creature that lives on the base.</summary>
[ProtoContract]
public sealed class stPimm : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iBlockID { get; set; }
    /// <summary>Of this one on the map.</summary>
    [ProtoMember(2, IsRequired = true)] public int iUID { get; set; }
    [ProtoMember(3, IsRequired = true)] public float fPosX { get; set; }
    [ProtoMember(4, IsRequired = true)] public float fPosZ { get; set; }
    /// <summary>What it carries.</summary>
    [ProtoMember(5, IsRequired = true)] public int iCollectedItemID { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iCurEnergy { get; set; }
    /// <summary>Seconds.</summary>
    [ProtoMember(7, IsRequired = true)] public float fSleepingLeftTime { get; set; }
    /// <summary>The hero that it accompanies, or 0.</summary>
    [ProtoMember(8)] public int iEquippedHeroID { get; set; }
}

public enum enSaveMapExternInfoType
{
    enSaveMapExternInfoType_Bubble = 0,
    enSaveMapExternInfoType_Pimm = 1,
    enSaveMapExternInfoType_ElementFlag = 2,
    enSaveMapExternInfoType_UnlockFlag = 3,
}

[ProtoContract]
public sealed class storePlayerDIYMaps : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iDefaultIndex { get; set; }
    [ProtoMember(2)] public List<stPlayerDIYMap> lstPlayerMap { get; } = [];
    [ProtoMember(3)] public List<stBlockCapacity> lstBlockCapacity { get; } = [];
    [ProtoMember(4)] public List<stUpgradeItem> lstUpgradingItem { get; } = [];
    [ProtoMember(5)] public int iVersion { get; set; }
    [ProtoMember(6)] public List<stResourceItem> lstResourceItem { get; } = [];
    [ProtoMember(8)] public uint iLastSaveTime { get; set; }
    [ProtoMember(10)] public uint ilastExterninfotypePIMMSavetime { get; set; }
    [ProtoMember(12)] public stExternInfo? externInfo { get; set; }
}
