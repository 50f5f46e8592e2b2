using System.Security.Cryptography;
using System.Text;
using Pimm.Core.Net;
using Pimm.Shared.Wire;

namespace Pimm.Room.Tests;

public sealed class RepeatTests : BattleTest
{
    private readonly List<string> _said = [];

    public RepeatTests()
    {
        PBNetworkWrapper.mRecvEvent += message => Note($"{message.iCmd}", stream => MessageCodec.Write(stream, message));
        PBNetworkWrapper.mReplicateEvent += record => Note("moves", record);
        PBNetworkWrapper.mBulletAppearEvent += record => Note("shots", record);
        PBNetworkWrapper.mBulletMoveEvent += record => Note("flights", record);
        PBNetworkWrapper.mBulletDisappearEvent += record => Note("hits", record);
    }

    [Fact]
    public void The_same_battle_twice_says_the_same_byte_for_byte()
    {
        var first = Record();
        Assert.True(first.Count > 100, $"It said {first.Count} things only");
        Assert.Equal(first, Record());
    }

    /// <summary>
    /// What C libraries reckon, such as MathF.Sin, differs from system to system, and the battle takes another course. Whoever changes rules,
    /// minds or heroes finds another number here, too, and puts it in. If it only differs on one system, something needs
    /// <see cref="Angles3.SinCos"/> or Math in place of MathF.
    /// </summary>
    [Fact]
    public void A_battle_takes_the_same_course_on_all_systems() =>
        Assert.Equal("F308CCBA01647A2D", Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', Record()))))[..16]);

    private List<string> Record()
    {
        _said.Clear();
        Start(blue: [new(1), new(3), new(13)], red: [new(1), new(5), new(10)], seed: 7);
        Fight(seconds: 60);
        return [.. _said];
    }

    private void Note(string kind, ICommonInterface record) => Note(kind, stream => record.WriteTo(new BinaryWriter(stream)));

    private void Note(string kind, Action<Stream> write)
    {
        using var bytes = new MemoryStream();
        write(bytes);
        _said.Add($"{kind} {Convert.ToHexString(bytes.ToArray())}");
    }
}
