using System.Buffers.Binary;
using Pimm.Shared.Wire;

namespace Pimm.Core.Net;

/// <summary>
/// Messages over UDP, whole and in order. A datagram is a row of items, each with a tag in front; numbers are big-endian.
/// What doesn't arrive is asked for again. Nothing opens such a channel yet.
/// </summary>
/// <remarks>It knows neither sockets nor clocks: the caller hands in datagrams and the time, and sends what it is given.</remarks>
/// <param name="mSendDelay">The least time between two rounds of datagrams, in ms.</param>
public sealed class ReliableUdp(int mSendDelay)
{
    /// <summary>The most data that one message holds. Longer blocks are split.</summary>
    public const int MaxMessageSize = 1300;

    private const int MaxHeaderSize = 4;

    /// <summary>Only a message that has a datagram of its own may make it longer, by its header.</summary>
    private const int DatagramSize = 1300;

    private const int WindowSize = 99;
    private const int RequestInterval = 1;
    private const int IdleInterval = 10;
    private const int AckInterval = 10;

    /// <summary>Ids travel as their low 16 bits.</summary>
    private const int IdRange = 0x10000;

    private readonly circle_array<Message> mSendQueue = new(50);

    /// <summary>Slot i holds the message <see cref="mRecvIdMin"/> + i, a placeholder for it, or nothing.</summary>
    private readonly circle_array<Message> mRecvQueue = new(WindowSize + 1);

    /// <summary>What was sent and may be asked for again, from <see cref="mAckId"/> on.</summary>
    private readonly circle_array<Message> mSendHistory = new(WindowSize + 1);

    /// <summary>What the other side asked for.</summary>
    private readonly SortedSet<int> mSendAgain = [];

    private readonly Stack<Message> mFreeMsgList = [];
    private readonly Stack<RudpPackage> mFreeRudpPackage = [];
    private readonly List<RudpPackage> mSendPackage = [];

    private bool mCorrupt;
    private Closing mClose;
    private int mCurrentTick;
    private int mLastSendTick;
    private int mLastIdeTime;
    private int mLastAckTime;

    private int mSendId;
    private int mMaxSendedId = -1;
    private int mAckId;
    private int mRecvIdMin;
    private int mRecvIdMax;

    private enum Tag
    {
        Ignore = 0,
        Corrupt = 1,

        /// <summary>Asks for a message again.</summary>
        Request = 2,

        /// <summary>A message that was asked for is no longer there.</summary>
        Missing = 3,

        /// <summary>All messages below this one have arrived.</summary>
        Acknowledge = 4,

        /// <summary>A message without data; each byte of data adds 1.</summary>
        Message = 5,
    }

    private enum Closing
    {
        Open,
        WhenAllIsSent,
        Closed,
    }

    /// <returns>False when there is no room for the whole block; then none of it is sent.</returns>
    public bool send(ReadOnlySpan<byte> buffer)
    {
        if ((buffer.Length + MaxMessageSize - 1) / MaxMessageSize > mSendQueue.freesize())
        {
            return false;
        }

        while (!buffer.IsEmpty)
        {
            var size = Math.Min(buffer.Length, MaxMessageSize);
            mSendQueue.push(NewMessage(mSendId++, buffer[..size]));
            buffer = buffer[size..];
        }

        return true;
    }

    /// <summary>Takes the next message, which may be empty where the other side lost one.</summary>
    /// <returns>Its length, 0 when there is none, or -1 once after the channel was found corrupt.</returns>
    public int recv(Span<byte> buffer)
    {
        if (mCorrupt)
        {
            mCorrupt = false;
            return -1;
        }

        if (mRecvQueue.get(0) is not { IsPlaceholder: false } message)
        {
            return 0;
        }

        message.Data.CopyTo(buffer);
        mRecvQueue.pop();
        mRecvIdMin++;
        mFreeMsgList.Push(message);
        return message.mSz;
    }

    /// <summary>Takes a datagram that arrived.</summary>
    public void rudp_input(ReadOnlySpan<byte> datagram)
    {
        while (!datagram.IsEmpty)
        {
            if (!TakeItem(ref datagram))
            {
                mCorrupt = true;
                return;
            }
        }
    }

    /// <summary>Lets time pass and says what to send now.</summary>
    /// <param name="tick">The time since the last call, in ms.</param>
    /// <returns>Datagrams that may be used until the next call.</returns>
    public IReadOnlyList<RudpPackage> rudp_update(int tick)
    {
        mCurrentTick += tick;
        mSendPackage.ForEach(mFreeRudpPackage.Push);
        mSendPackage.Clear();
        if (mCurrentTick - mLastSendTick >= mSendDelay)
        {
            mLastSendTick = mCurrentTick;
            gen_outpackage();
        }

        return mSendPackage;
    }

    private static int FullId(ushort id, int reference)
    {
        var full = (reference & ~(IdRange - 1)) | id;
        return full - reference > IdRange / 2 ? full - IdRange : reference - full > IdRange / 2 ? full + IdRange : full;
    }

    /// <returns>False when the datagram makes no sense or the other side ends the channel.</returns>
    private bool TakeItem(ref ReadOnlySpan<byte> datagram)
    {
        int tag = datagram[0];
        datagram = datagram[1..];
        if (tag >= 0x80)
        {
            if (datagram.IsEmpty)
            {
                return false;
            }

            tag = ((tag & 0x7F) << 8) | datagram[0];
            datagram = datagram[1..];
        }

        if (tag <= (int)Tag.Corrupt)
        {
            return tag == (int)Tag.Ignore;
        }

        if (!BinaryPrimitives.TryReadUInt16BigEndian(datagram, out var id))
        {
            return false;
        }

        datagram = datagram[sizeof(ushort)..];
        switch ((Tag)tag)
        {
            case Tag.Request:
                TakeRequest(FullId(id, mMaxSendedId));
                return true;

            case Tag.Missing:
                insert_message(FullId(id, mRecvIdMax), []);
                return true;

            case Tag.Acknowledge:
                TakeAcknowledge(FullId(id, mMaxSendedId));
                return true;
        }

        var size = tag - (int)Tag.Message;
        if (size > datagram.Length || size > MaxMessageSize)
        {
            Log.Error($"rcv len error:{datagram.Length} len:{size}");
            return false;
        }

        insert_message(FullId(id, mRecvIdMax), datagram[..size]);
        datagram = datagram[size..];
        return true;
    }

    private void TakeRequest(int id)
    {
        if (id >= mAckId && id <= mMaxSendedId)
        {
            mSendAgain.Add(id);
        }
        else if (id > mMaxSendedId + 1 && mClose == Closing.Open)
        {
            // It waits for what this side never sent: the two don't speak of the same channel.
            mClose = Closing.WhenAllIsSent;
        }
    }

    private void TakeAcknowledge(int id)
    {
        if (id > mAckId && id <= mMaxSendedId + 1)
        {
            for (; mAckId < id; mAckId++)
            {
                mFreeMsgList.Push(mSendHistory.pop()!);
            }
        }
    }

    private void insert_message(int id, ReadOnlySpan<byte> data)
    {
        var slot = id - mRecvIdMin;
        if (slot < 0)
        {
            return;
        }

        if (slot >= WindowSize)
        {
            // Too far ahead. The end of the window makes this side ask for all before it.
            if (mRecvQueue.get(WindowSize - 1) == null)
            {
                mRecvQueue.set(WindowSize - 1, NewMessage(Message.Placeholder, []));
                Log.Info($"Pass Msg:{id}");
            }

            return;
        }

        if (mRecvQueue.get(slot) is { } old)
        {
            if (!old.IsPlaceholder)
            {
                return;
            }

            mFreeMsgList.Push(old);
        }

        mRecvQueue.set(slot, NewMessage(id, data));
        if (!data.IsEmpty)
        {
            mRecvIdMax = Math.Max(mRecvIdMax, id);
        }
    }

    private void gen_outpackage()
    {
        if (mClose == Closing.Closed)
        {
            mCorrupt = true;
            return;
        }

        if (mClose == Closing.WhenAllIsSent && mSendHistory.datasize() == 0 && mSendQueue.datasize() == 0)
        {
            Reserve(1)[0] = (byte)Tag.Corrupt;
            mClose = Closing.Closed;
            return;
        }

        request_missing();
        reply_request();
        send_message();
        if (mCurrentTick - mLastIdeTime >= IdleInterval)
        {
            mLastIdeTime = mCurrentTick;
            Pack(Tag.Request, mRecvIdMin);
        }

        if (mCurrentTick - mLastAckTime >= AckInterval)
        {
            mLastAckTime = mCurrentTick;
            Pack(Tag.Acknowledge, mRecvIdMin);
        }
    }

    private void request_missing()
    {
        for (var i = 0; i < mRecvQueue.datasize(); i++)
        {
            var message = mRecvQueue.get(i);
            if (message == null)
            {
                message = NewMessage(Message.Placeholder, []);
                mRecvQueue.set(i, message);
            }
            else if (!message.IsPlaceholder || mCurrentTick - message.mTick < RequestInterval)
            {
                continue;
            }

            message.mTick = mCurrentTick;
            Pack(Tag.Request, mRecvIdMin + i);
        }
    }

    private void reply_request()
    {
        foreach (var id in mSendAgain)
        {
            if (id < mAckId)
            {
                continue;
            }

            if (mSendHistory.get(id - mAckId) is { } message)
            {
                Pack(message);
            }
            else
            {
                Pack(Tag.Missing, id);
            }
        }

        mSendAgain.Clear();
    }

    private void send_message()
    {
        while (mSendHistory.freesize() > 0 && mSendQueue.pop() is { } message)
        {
            Pack(message);
            mSendHistory.push(message);
            mMaxSendedId = message.mId;
        }
    }

    private void Pack(Tag tag, int id)
    {
        var item = Reserve(3);
        item[0] = (byte)tag;
        BinaryPrimitives.WriteUInt16BigEndian(item[1..], (ushort)id);
    }

    private void Pack(Message message)
    {
        var tag = (int)Tag.Message + message.mSz;
        var tagSize = tag < 0x80 ? 1 : 2;
        var item = Reserve(tagSize + sizeof(ushort) + message.mSz);
        item[0] = (byte)tag;
        if (tagSize == 2)
        {
            BinaryPrimitives.WriteUInt16BigEndian(item, (ushort)(tag | 0x8000));
        }

        BinaryPrimitives.WriteUInt16BigEndian(item[tagSize..], (ushort)message.mId);
        message.Data.CopyTo(item[(tagSize + sizeof(ushort))..]);
    }

    /// <summary>Room for an item in the last datagram, or in a new one when that is full.</summary>
    private Span<byte> Reserve(int size)
    {
        if (mSendPackage is not [.., var package] || package.mSz + size > DatagramSize)
        {
            package = mFreeRudpPackage.TryPop(out var free) ? free : new RudpPackage();
            package.mSz = 0;
            mSendPackage.Add(package);
        }

        package.mSz += size;
        return package.mBuffer.AsSpan(package.mSz - size, size);
    }

    private Message NewMessage(int id, ReadOnlySpan<byte> data)
    {
        var message = mFreeMsgList.TryPop(out var free) ? free : new Message();
        data.CopyTo(message.mBuffer);
        message.mSz = data.Length;
        message.mId = id;
        message.mTick = mCurrentTick;
        return message;
    }

    /// <summary>A datagram to send.</summary>
    public sealed class RudpPackage
    {
        public readonly byte[] mBuffer = new byte[MaxMessageSize + MaxHeaderSize];
        public int mSz;
    }

    private sealed class Message
    {
        public const int Placeholder = -1;

        public readonly byte[] mBuffer = new byte[MaxMessageSize];
        public int mSz;
        public int mId;

        /// <summary>When it was made or, for a placeholder, last asked for.</summary>
        public int mTick;

        public bool IsPlaceholder => mId == Placeholder;

        public ReadOnlySpan<byte> Data => mBuffer.AsSpan(0, mSz);
    }
}
