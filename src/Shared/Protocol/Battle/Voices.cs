using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_EMOTION_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iMotionID { get; set; }
}

[ProtoContract]
public sealed class CMD_EMOTION_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iMotionID { get; set; }
}

[ProtoContract]
public sealed class CMD_FIGHT_COMMAND_CS : Extensible
{
    /// <summary>Which of the ready-made texts.</summary>
    [ProtoMember(2, IsRequired = true)] public int iCommandId { get; set; }
}

[ProtoContract]
public sealed class CMD_FIGHT_COMMAND_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int entityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public int iCommandId { get; set; }
}

[ProtoContract]
public sealed class CMD_REQUEST_MIC_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int speakerHandle { get; set; }
    [ProtoMember(2)] public int iHoldTime { get; set; }
}

[ProtoContract]
public sealed class CMD_VOICE_MSG_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public byte[] voiceData { get; set; } = [];
}

[ProtoContract]
public sealed class CMD_VOICE_MSG_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int speakerHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public byte[] voiceData { get; set; } = [];
}

[ProtoContract]
public sealed class CMD_BAN_VOICE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iEntityHandle { get; set; }
    [ProtoMember(2, IsRequired = true)] public bool bBan { get; set; }
}

[ProtoContract]
public sealed class CMD_BAN_VOICE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    [ProtoMember(2)] public int iEntityHandle { get; set; }
    [ProtoMember(3)] public bool bBan { get; set; }
}
