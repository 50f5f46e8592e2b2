using System.Collections;
using System.Reflection;
using Pimm.Shared.Protocol;
using ProtoBuf;
using ProtoBuf.Meta;

namespace Pimm.Shared.Tests.Protocol;

public class MessageTests
{
    private static readonly Type[] Messages = [.. typeof(SCMessage).Assembly.GetTypes()
        .Where(type => type.Namespace == typeof(SCMessage).Namespace && type.IsDefined(typeof(ProtoContractAttribute)))];

    /// <summary>What peers must find on the wire, rule by rule.</summary>
    public static TheoryData<string, object, string> WireRules => new()
    {
        { "a bare envelope is its command", new SCMessage { iCmd = GAMECMD.CMD_PING }, "089C4E" },
        { "the command comes first", new SCMessage { scPing = new() { iTimeMilliseconds = 5 }, iCmd = GAMECMD.CMD_PING }, "089C4E F20F020805" },
        { "required members are written at 0, false and empty too", new CM_SET_ACCOUNT_PROFILE_CS { profile = new() }, "0A0A 0A00 1000 1800 2000 2A00 1000" },
        { "a required record is written once it is set", new CM_SET_ACCOUNT_PROFILE_CS(), "1000" },
        { "optional members are left out at their default", new RoomListItem(), "0800 1000 1800 2200 2800 3000 3800" },
        { "also where the default isn't 0", new AccountAssets(), "0800 1000 1800" },
        { "where it isn't 0, 0 is written", new AccountAssets { iAssetVersion = 0 }, "0800 1000 1800 D00200" },
        { "a negative number takes ten bytes", new AccountAssets { iGold = -1 }, "08FFFFFFFFFFFFFFFFFF01 1000 1800" },
        { "an enumeration is such a number", new RoomMember { iSide = RoomSide.enRoomSide_None }, "0800 1200 2000 28FFFFFFFFFFFFFFFFFF01" },
        { "some members are zigzag", new ShotMoveSave { resultX = -2 }, "0D00000000 1003" },
        { "repeated numbers are not packed", new AccountSegment { alreadyFuncOpenList = { 1, 300 } }, "0800 1000 1800 2000 C80101 C801AC02" },
    };

    [Theory]
    [MemberData(nameof(WireRules))]
    public void Messages_follow_the_wire_rules(string rule, object message, string bytes)
    {
        Assert.Equal((rule, bytes.Replace(" ", "")), (rule, Convert.ToHexString(Write(message))));
    }

    [Fact]
    public void What_a_peer_leaves_out_reads_as_its_default()
    {
        var segment = MessageCodec.Read<AccountSegment>([]);

        Assert.Equal((1, 1, 4, ""), (segment.iTeamSegment, segment.iGamePVENodeID, segment.teamSegRight, segment.strTeamName));
        Assert.Empty(segment.lstInvitationList);
        Assert.Null(segment.RankRecord);
    }

    [Fact]
    public void Unknown_members_are_kept_aside()
    {
        byte[] ping = [0x08, 0x9C, 0x4E, 0xFA, 0x7F, 0x02, 0x01, 0x02];

        var read = MessageCodec.Read<CSMessage>(ping);

        Assert.Equal(GAMECMD.CMD_PING, read.iCmd);
        Assert.Equal(ping, Write(read));
    }

    [Theory]
    [InlineData("a text longer than the message", "12 05 0A FF FF FF 7F")]
    [InlineData("the same, with its length outside of its record", "12 01 0A FF FF FF 7F")]
    [InlineData("as long as can be", "12 01 0A FF FF FF FF 07")]
    public void A_false_length_costs_no_memory(string what, string bytes)
    {
        byte[] message = [0x08, 0x9C, 0x4E, .. Convert.FromHexString(bytes.Replace(" ", ""))];
        MessageCodec.WarmUp();
        var before = GC.GetAllocatedBytesForCurrentThread();

        Assert.ThrowsAny<Exception>(() => MessageCodec.Read<CSMessage>(message));

        Assert.True(GC.GetAllocatedBytesForCurrentThread() - before < 10_000_000, what);
    }

    [Fact]
    public void Every_message_comes_back_whole()
    {
        // The library's other serializer, older and slower to start, must agree with the compiled one.
        var reflecting = RuntimeTypeModel.Create();
        reflecting.AutoCompile = false;
        foreach (var type in Messages)
        {
            var message = Fill(type);
            using var expected = new MemoryStream();
            reflecting.Serialize(expected, message);

            var bytes = Write(message);
            var copy = Codec(nameof(MessageCodec.Read), type, new ArraySegment<byte>(bytes))!;

            Assert.True(expected.ToArray().AsSpan().SequenceEqual(bytes), type.Name);
            Assert.True(bytes.AsSpan().SequenceEqual(Write(copy)), type.Name);
        }
    }

    [Fact]
    public void The_envelopes_carry_the_bodies_of_all_commands()
    {
        // These have a body that no envelope has room for.
        string[] homeless =
        [
            "CMD_ADD_GRABITEM_SC", "CMD_DEL_GRABITEM_SC", "CMD_CHANGE_TEAMSIDE_CS", "CMD_CHAMPIONSHIP_INVITE_CS",
            "CMD_MAIL_LIST_CS", "CMD_MAIL_RED_NOTICE_CS", "CMD_TEAM_FIGHTTEAM_ROOMLIST_CS",
        ];
        var carried = new[] { typeof(CSMessage), typeof(SCMessage) }
            .SelectMany(envelope => envelope.GetProperties())
            .Select(member => member.PropertyType.Name)
            .Where(name => name != nameof(GAMECMD));

        var bodies = Enum.GetNames<GAMECMD>()
            .SelectMany(command => new[] { command + "_CS", command + "_SC" })
            .Intersect(Messages.Select(type => type.Name));

        Assert.Equal(bodies.Except(homeless).Order(), carried.Order());
    }

    [Fact]
    public void Logs_show_no_secrets()
    {
        var login = new CSMessage
        {
            iCmd = GAMECMD.CMD_RS_AUTH,
            reqAuth = new() { strToken = "secret", accountInfo = new() { strUUID = "7", googleAccount = new() { strID = "secret", strIDToken = "secret" } } },
        };

        Assert.Equal("""{"iCmd":"CMD_RS_AUTH","reqAuth":{"accountInfo":{"strUUID":"7","googleAccount":{}}}}""", MessageText.Describe(login));
    }

    private static byte[] Write(object message)
    {
        using var stream = new MemoryStream();
        Codec(nameof(MessageCodec.Write), message.GetType(), stream, message);
        return stream.ToArray();
    }

    private static object? Codec(string operation, Type message, params object[] arguments) =>
        typeof(MessageCodec).GetMethod(operation)!.MakeGenericMethod(message).Invoke(null, arguments);

    private static object Fill(Type type)
    {
        var message = Activator.CreateInstance(type)!;
        foreach (var member in type.GetProperties())
        {
            if (member.GetValue(message) is IList list and not Array)
            {
                list.Add(Value(member.PropertyType.GetGenericArguments()[0], member));
                list.Add(Value(member.PropertyType.GetGenericArguments()[0], member));
            }
            else
            {
                member.SetValue(message, Value(member.PropertyType, member));
            }
        }

        return message;
    }

    /// <summary>Something other than the default, and other than what the neighbours hold.</summary>
    private static object Value(Type type, PropertyInfo member)
    {
        var number = -100 - member.GetCustomAttribute<ProtoMemberAttribute>()!.Tag;
        return type switch
        {
            _ when type == typeof(string) => member.Name,
            _ when type == typeof(byte[]) => new byte[] { 0, (byte)number },
            _ when type == typeof(bool) => true,
            _ when type.IsEnum => Enum.ToObject(type, number),
            _ when type.IsPrimitive => Convert.ChangeType(type == typeof(uint) || type == typeof(ulong) ? -number : number, type),
            _ => Fill(type),
        };
    }
}
