using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_FAST_JOINGAME_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strName { get; set; } = "";
    [ProtoMember(2), DefaultValue("")] public string strUserUUID { get; set; } = "";
    [ProtoMember(3)] public GameAccount? accountInfo { get; set; }
    [ProtoMember(4)] public int iVersion { get; set; }
    [ProtoMember(5)] public RoomGameRule iRule { get; set; }
    [ProtoMember(6)] public GameSecondType iGameSecondType { get; set; }
}

/// <summary>
/// All that a battle holds when a player joins it. Everything in it goes by a handle, a number that the battle room gives it; 0 is none.
/// </summary>
[ProtoContract]
public sealed class CMD_FAST_JOINGAME_SC : Extensible
{
    /// <summary>Only 1 is a failure.</summary>
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public PlayerBase? playerInfo { get; set; }
    [ProtoMember(3)] public List<PlayerAppear> otherPlayerList { get; } = [];
    [ProtoMember(4)] public List<BulletBaseInfo> szBulletList { get; } = [];
    [ProtoMember(5)] public GameScene? gameScene { get; set; }
    [ProtoMember(6)] public int regionID { get; set; }
    [ProtoMember(7)] public RoomGameRule iRule { get; set; }
    [ProtoMember(8)] public int iRedScore { get; set; }
    [ProtoMember(9)] public int iBlueScore { get; set; }
    [ProtoMember(10)] public List<FortressState> szFortressList { get; } = [];
    [ProtoMember(11)] public int iHoldParam { get; set; }
    [ProtoMember(12)] public List<SceneEntityBase> szSceneEntityList { get; } = [];
    [ProtoMember(13)] public bool bSpectator { get; set; }
    /// <summary>Row of the scene table.</summary>
    [ProtoMember(14)] public int iSceneID { get; set; }
    [ProtoMember(15)] public bool bGuide { get; set; }
    [ProtoMember(16)] public bool bGuideFinish { get; set; }
    [ProtoMember(17)] public GameSecondType iSecondRule { get; set; }
    [ProtoMember(18)] public List<SceneNpcBase> szNpcList { get; } = [];
    /// <summary>Tiles destroyed so far.</summary>
    [ProtoMember(19)] public List<stTilePos> tilePosList { get; } = [];
    [ProtoMember(20)] public CMD_RECEIVE_SHRINK_CIRCLE_SC? scReceiveShrinkCircle { get; set; }
    /// <summary>A map made by a player, as map text.</summary>
    [ProtoMember(21), DefaultValue("")] public string strDIYMap { get; set; } = "";
    /// <summary>Who made the map of the receiver's side.</summary>
    [ProtoMember(22), DefaultValue("")] public string strDIYMapPlayerUUID { get; set; } = "";
    /// <summary>The cards in the player's hand.</summary>
    [ProtoMember(23)] public List<TankInfoCommander> lstTankCommander { get; } = [];
    /// <summary>The card drawn next.</summary>
    [ProtoMember(24)] public TankInfoCommander? nextTankCommander { get; set; }
    [ProtoMember(25)] public int iEnergy { get; set; }
    [ProtoMember(26)] public List<SkillInfo> lstTalentSkill { get; } = [];
    [ProtoMember(27)] public bool bGuideBattle { get; set; }
    [ProtoMember(28)] public List<Fixbuilding> lstFixbuilding { get; } = [];
    /// <summary>2001 is the arena.</summary>
    [ProtoMember(29)] public int iGamePVENodeID { get; set; }
    [ProtoMember(30)] public bool bPlayback { get; set; }
}

[ProtoContract]
public sealed class CMD_PLAYER_APPEAR_SC : Extensible
{
    [ProtoMember(1)] public List<PlayerAppear> szPlayerList { get; } = [];
}

[ProtoContract]
public sealed class CMD_RESUME_PLAYCONTROL_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public PBVector3? pos { get; set; }
    /// <summary>Heading in degrees.</summary>
    [ProtoMember(2, IsRequired = true)] public float rotation { get; set; }
    /// <summary>Heading of the gun in degrees.</summary>
    [ProtoMember(3, IsRequired = true)] public float shootRotation { get; set; }
}

[ProtoContract]
public sealed class CMD_SET_PLAYERCOUNTRY_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iEntityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strCountry { get; set; } = "";
    [ProtoMember(3), DefaultValue("")] public string strRegion { get; set; } = "";
    /// <summary>Empty: stays as it is.</summary>
    [ProtoMember(4), DefaultValue("")] public string strNickName { get; set; } = "";
}

/// <summary>The receiving player's own tank.</summary>
[ProtoContract]
public sealed class PlayerBase : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strUserUUID { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(3, IsRequired = true)] public string strNickName { get; set; } = "";
    [ProtoMember(4, IsRequired = true)] public PBVector3? pos { get; set; }
    /// <summary>Heading in radians.</summary>
    [ProtoMember(5, IsRequired = true)] public float rotation { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iHP { get; set; }
    [ProtoMember(7, IsRequired = true)] public int iMaxHP { get; set; }
    /// <summary>Heading of the gun in radians.</summary>
    [ProtoMember(8)] public float shootRotation { get; set; }
    [ProtoMember(9)] public float speed { get; set; }
    [ProtoMember(10)] public int killCount { get; set; }
    /// <summary>Seconds until the tank revives, while it is dead.</summary>
    [ProtoMember(11)] public int reliveTime { get; set; }
    /// <summary>Seconds.</summary>
    [ProtoMember(12)] public int gameLeftTime { get; set; }
    [ProtoMember(13)] public int deathCount { get; set; }
    [ProtoMember(14)] public int colorID { get; set; }
    /// <summary>Left in the magazine.</summary>
    [ProtoMember(15)] public int bulletCount { get; set; }
    [ProtoMember(16)] public int maxBulletCount { get; set; }
    /// <summary>Milliseconds left of the protection after a start.</summary>
    [ProtoMember(17)] public int invincibleTime { get; set; }
    [ProtoMember(18)] public RoomSide iSide { get; set; }
    /// <summary>Hold points taken.</summary>
    [ProtoMember(19)] public int iHoldCount { get; set; }
    [ProtoMember(20)] public List<SkillInfo> szSkillList { get; } = [];
    [ProtoMember(21)] public List<BuffInfo> szBuffList { get; } = [];
    [ProtoMember(22)] public int iTankID { get; set; }
    [ProtoMember(23)] public int iBulletResume { get; set; }
    /// <summary>Seconds since the game began.</summary>
    [ProtoMember(24)] public int iGamePassTime { get; set; }
    [ProtoMember(25)] public int iSelfSpectatorCnt { get; set; }
    [ProtoMember(26)] public int iGameSpectatorCnt { get; set; }
    [ProtoMember(27)] public int iLiveState { get; set; }
    [ProtoMember(28), DefaultValue("")] public string strCountry { get; set; } = "";
    [ProtoMember(29), DefaultValue("")] public string strRegion { get; set; } = "";
    [ProtoMember(30)] public int iAssistantCnt { get; set; }
    [ProtoMember(31)] public int iSkinId { get; set; }
    /// <summary>Look of the bullets.</summary>
    [ProtoMember(32)] public int iBulletId { get; set; }
    [ProtoMember(33)] public bool bInVisible { get; set; }
    /// <summary>In this battle.</summary>
    [ProtoMember(34)] public int iLevel { get; set; }
    /// <summary>In this battle.</summary>
    [ProtoMember(35)] public int iCurExp { get; set; }
    [ProtoMember(36)] public float fBulletMaxDistance { get; set; }
    /// <summary>The skill in each temporary slot, or 0.</summary>
    [ProtoMember(37)] public List<int> szTmpSkillList { get; } = [];
    [ProtoMember(38)] public int iBulletDamage { get; set; }
    [ProtoMember(39)] public int iValiantPoint { get; set; }
    [ProtoMember(40)] public int iTankPropLevel { get; set; }
    [ProtoMember(41)] public bool bOverTimeGame { get; set; }
    /// <summary>The line-up in use: 0 against players, 1 for levels, 2 against bosses.</summary>
    [ProtoMember(42)] public int iCommanderListIndex { get; set; }
    /// <summary>From 100 on the big skill is ready.</summary>
    [ProtoMember(490)] public int iAnger { get; set; }
}

/// <summary>A tank as the other players see it.</summary>
[ProtoContract]
public sealed class PlayerAppear : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int objectHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public string strNickName { get; set; } = "";
    [ProtoMember(3, IsRequired = true)] public PBVector3? pos { get; set; }
    /// <summary>Heading in radians.</summary>
    [ProtoMember(4, IsRequired = true)] public float rotation { get; set; }
    [ProtoMember(5, IsRequired = true)] public int iHP { get; set; }
    [ProtoMember(6, IsRequired = true)] public int iMaxHP { get; set; }
    /// <summary>Heading of the gun in radians.</summary>
    [ProtoMember(7)] public float shootRotation { get; set; }
    [ProtoMember(8)] public int killCount { get; set; }
    [ProtoMember(9)] public int deathCount { get; set; }
    [ProtoMember(10)] public int colorID { get; set; }
    /// <summary>Milliseconds left of the protection after a start.</summary>
    [ProtoMember(11)] public int invincibleTime { get; set; }
    [ProtoMember(12)] public RoomSide iSide { get; set; }
    /// <summary>Hold points taken.</summary>
    [ProtoMember(13)] public int iHoldCount { get; set; }
    [ProtoMember(14)] public List<BuffInfo> szBuffList { get; } = [];
    [ProtoMember(15)] public int iTankID { get; set; }
    [ProtoMember(16), DefaultValue("")] public string strUUID { get; set; } = "";
    [ProtoMember(17)] public int iLiveState { get; set; }
    [ProtoMember(18), DefaultValue("")] public string strCountry { get; set; } = "";
    [ProtoMember(19), DefaultValue("")] public string strRegion { get; set; } = "";
    [ProtoMember(20)] public int iAssistantCnt { get; set; }
    [ProtoMember(21)] public int iSkinId { get; set; }
    /// <summary>Look of the bullets.</summary>
    [ProtoMember(22)] public int iBulletId { get; set; }
    [ProtoMember(23)] public bool bInVisible { get; set; }
    /// <summary>In this battle.</summary>
    [ProtoMember(24)] public int iLevel { get; set; }
    /// <summary>In this battle.</summary>
    [ProtoMember(25)] public int iCurExp { get; set; }
    /// <summary>The skill in each temporary slot, or 0.</summary>
    [ProtoMember(26)] public List<int> szTmpSkillList { get; } = [];
    [ProtoMember(27)] public List<SkillInfo> szSkillList { get; } = [];
    [ProtoMember(28)] public int iValiantPoint { get; set; }
    [ProtoMember(29)] public int iTankPropLevel { get; set; }
    [ProtoMember(30)] public bool bTokenChest { get; set; }
    /// <summary>From 100 on the big skill is ready.</summary>
    [ProtoMember(490)] public int iAnger { get; set; }
}
