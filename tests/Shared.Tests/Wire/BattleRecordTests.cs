using System.Buffers.Binary;
using Pimm.Shared.Wire;

namespace Pimm.Shared.Tests.Wire;

public class BattleRecordTests
{
    private static readonly BulletBaseInfo Bullet = new()
    {
        bulletHandle = 1,
        pos = new PBVector3 { x = 2, y = 3, z = 4 },
        rotation = 5,
        speed = 6,
        iSide = 7,
        masterHandle = 8,
        iBulletId = 9,
    };

    [Fact]
    public void Records_have_the_layout_of_the_server()
    {
        Assert.Equal(
            "01000000" + "00000040" + "00004040" + "00008040" + "0000A040" + "0000C040" + "07000000" + "08000000" + "09000000",
            Hex(Bullet));
        Assert.Equal("01000000" + "FEFFFFFF" + "01", Hex(new BulletHitInfo { entityHandle = 1, targetHandle = -2, bHit = true }));
        Assert.Equal(
            "01000000" + "0000003F" + "00000040" + "00004040" + "0400" + "FBFF",
            Hex(new ReplicateItem { entityHandle = 1, deltaTime = 0.5f, posX = 2, posZ = 3, rotation = 4, shootRotation = -5 }));
        Assert.Equal(
            "0000003F" + "02000000" + "03000000" + "04000000" + "00" + "01" + "05000000",
            Hex(new ShotMoveSave { timeStamp = 0.5f, resultX = 2, resultZ = 3, rotation = 4, bFire = true, shootRotation = 5 }));
    }

    [Fact]
    public void A_message_list_sends_only_its_valid_entries()
    {
        var sent = new MessageList<BulletBaseInfo> { m_iCmd = 10007, count = 2, m_dataList = [Bullet, new BulletBaseInfo(), Bullet] };
        var bytes = Write(sent);
        Assert.Equal(8 + (2 * BulletBaseInfo.WireSize), bytes.Length);

        var received = new MessageList<BulletBaseInfo>();
        received.ReadFrom(Reader(bytes));

        Assert.Equal((10007, 2), (received.m_iCmd, received.count));
        Assert.Equal(bytes, Write(received));
    }

    [Fact]
    public void A_shorter_record_reuses_the_entries_of_a_longer_one()
    {
        var message = new BulletHitInfoMsg();
        message.ReadFrom(Reader([3, 0, 0, 0, .. new byte[27]]));
        var first = message.dataList[0];

        // Any byte but 0 is a hit.
        message.ReadFrom(Reader([1, 0, 0, 0, 7, 0, 0, 0, 8, 0, 0, 0, 2]));

        Assert.Equal(1, message.count);
        Assert.Same(first, message.dataList[0]);
        Assert.Equal("01000000" + "07000000" + "08000000" + "01", Hex(message));
    }

    public static TheoryData<ICommonInterface, int, int> WrongCounts => new()
    {
        { new ReplicateMsg(), -1, 0 },
        { new ReplicateMsg(), 101, 101 * ReplicateItem.WireSize },
        { new MoveCSMsg(), 11, 11 * ShotMoveSave.WireSize },
        { new BulletListMsg(), 2, (2 * BulletBaseInfo.WireSize) - 1 },
        { new BulletHitInfoMsg(), int.MaxValue, 100 },
        { new BulletHitInfoMsg(), int.MinValue, 100 },
    };

    [Theory]
    [MemberData(nameof(WrongCounts), DisableDiscoveryEnumeration = true)]
    public void A_count_that_can_not_be_right_is_refused(ICommonInterface record, int count, int bytesBehind)
    {
        var bytes = new byte[4 + bytesBehind];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, count);

        Assert.Throws<InvalidDataException>(() => record.ReadFrom(Reader(bytes)));

        Assert.Equal("00000000", Hex(record));
    }

    [Fact]
    public void A_message_list_with_a_wrong_count_is_left_empty()
    {
        var list = new MessageList<ReplicateItem> { count = 1, m_dataList = [default] };

        Assert.Throws<InvalidDataException>(() => list.ReadFrom(Reader([1, 0, 0, 0, 2, 0, 0, 0, .. new byte[39]])));

        Assert.Equal(0, list.count);
    }

    private static string Hex(ICommonInterface record) => Convert.ToHexString(Write(record));

    private static byte[] Write(ICommonInterface record)
    {
        var stream = new MemoryStream();
        record.WriteTo(new BinaryWriter(stream));
        return stream.ToArray();
    }

    private static BinaryReader Reader(byte[] bytes) => new(new MemoryStream(bytes));
}
