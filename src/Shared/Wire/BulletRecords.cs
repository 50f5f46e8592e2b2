namespace Pimm.Shared.Wire;

/// <summary>A bullet that appears or whose flight is put right.</summary>
public sealed class BulletBaseInfo : IListEntry
{
    public int bulletHandle;
    public PBVector3 pos;

    /// <summary>Heading in radians.</summary>
    public float rotation;

    public float speed;

    /// <summary>Side of the shooter; 0 under rules without sides.</summary>
    public int iSide;

    /// <summary>The shooter.</summary>
    public int masterHandle;

    /// <summary>The shell, which decides how the bullet looks.</summary>
    public int iBulletId;

    public static int WireSize => 36;

    public void ReadFrom(BinaryReader reader)
    {
        bulletHandle = reader.ReadInt32();
        pos.ReadFrom(reader);
        rotation = reader.ReadSingle();
        speed = reader.ReadSingle();
        iSide = reader.ReadInt32();
        masterHandle = reader.ReadInt32();
        iBulletId = reader.ReadInt32();
    }

    public void WriteTo(BinaryWriter writer)
    {
        writer.Write(bulletHandle);
        pos.WriteTo(writer);
        writer.Write(rotation);
        writer.Write(speed);
        writer.Write(iSide);
        writer.Write(masterHandle);
        writer.Write(iBulletId);
    }
}

/// <summary>A bullet that hit something or came to its end.</summary>
public sealed class BulletHitInfo : IListEntry
{
    /// <summary>The bullet.</summary>
    public int entityHandle;

    public int targetHandle;
    public bool bHit;

    public static int WireSize => 9;

    public void ReadFrom(BinaryReader reader)
    {
        entityHandle = reader.ReadInt32();
        targetHandle = reader.ReadInt32();
        bHit = reader.ReadBoolean();
    }

    public void WriteTo(BinaryWriter writer)
    {
        writer.Write(entityHandle);
        writer.Write(targetHandle);
        writer.Write(bHit);
    }
}

/// <summary>Bullets that appear or move. Record and entries are reused: copy what you keep.</summary>
public sealed class BulletListMsg : ICommonInterface
{
    public readonly List<BulletBaseInfo> szBulletList = new(100);

    /// <summary>The number of valid entries; the list may hold more from an earlier record.</summary>
    public int count;

    public void Reset() => count = 0;

    public void ReadFrom(BinaryReader reader)
    {
        count = 0;
        count = ListEntries.Read(reader, szBulletList);
    }

    public void WriteTo(BinaryWriter writer) => ListEntries.Write(writer, count, szBulletList);
}

/// <summary>Bullets that ended. Record and entries are reused: copy what you keep.</summary>
public sealed class BulletHitInfoMsg : ICommonInterface
{
    public readonly List<BulletHitInfo> dataList = new(100);

    /// <inheritdoc cref="BulletListMsg.count"/>
    public int count;

    public void Reset() => count = 0;

    public void ReadFrom(BinaryReader reader)
    {
        count = 0;
        count = ListEntries.Read(reader, dataList);
    }

    public void WriteTo(BinaryWriter writer) => ListEntries.Write(writer, count, dataList);
}
