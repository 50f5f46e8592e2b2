/*
 * Messages about waiting for a battle, alone or with a group: the server (_SC) reports the seconds
 * waited or the result of leaving the queue, and the client (_CS) asks to join a match or to take
 * up a state again. Nothing is computed here; the classes only fix the shape on the wire. There a
 * member is known by its ProtoMember number and not by its name, so a number must keep its meaning
 * and type for as long as a peer uses it.
 */
using System.ComponentModel;
using ProtoBuf;

namespace Pimm.Shared.Protocol;

[ProtoContract]
public sealed class CMD_TEAM_QUEUE_SC : Extensible
{
    /// <summary>Seconds waited so far.</summary>
    [ProtoMember(1, IsRequired = true)] public int iWaitedSecond { get; set; }
    /// <summary>The friends who haven't said yet whether they want another battle.</summary>
    [ProtoMember(480), DefaultValue("")] public string strWaitsFor { get; set; } = "";
    /// <summary>The group that is about to fight in a championship, and who of it has come.</summary>
    [ProtoMember(900)] public List<FightActor> szActorList { get; } = [];
}

[ProtoContract]
public sealed class CMD_QUIT_TEAMQUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_ONEPKONE_QUEUE_SC : Extensible
{
    /// <summary>
    /// IsRequired writes the number even when it is 0, so the report at the very start of a wait
    /// still carries it.
    /// </summary>
    [ProtoMember(1, IsRequired = true)] public int iWaitedSecond { get; set; }
}

[ProtoContract]
public sealed class CMD_ONEPKONE_QUITQUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_MISC_QUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iWaitedSecond { get; set; }
}

[ProtoContract]
public sealed class CMD_MISC_QUIT_QUEUE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}

[ProtoContract]
public sealed class CMD_TEAM_JOIN_MATCH_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public string strMatchId { get; set; } = "";
    [ProtoMember(2, IsRequired = true)] public int iFrom { get; set; }
    [ProtoMember(3), DefaultValue(""), Secret] public string strKey { get; set; } = "";
}

[ProtoContract]
public sealed class CMD_TEAM_JOIN_MATCH_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
    /// <summary>
    /// Has the same number, 2, as iFrom in CMD_TEAM_JOIN_MATCH_CS; both are IsRequired, so a 0 is
    /// in the bytes too.
    /// </summary>
    [ProtoMember(2, IsRequired = true)] public int iFrom { get; set; }
}

[ProtoContract]
public sealed class CMD_ONEPKONE_RESUMESTATE_CS : Extensible
{
    [ProtoMember(1, IsRequired = true)] public PlayerState iPlayerState { get; set; }
}

[ProtoContract]
public sealed class CMD_ONEPKONE_RESUMESTATE_SC : Extensible
{
    [ProtoMember(1, IsRequired = true)] public int iResult { get; set; }
}
