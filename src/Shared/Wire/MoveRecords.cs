namespace Pimm.Shared.Wire;

public struct PBVector3 : ICommonInterface
{
    public float x;
    public float y;
    public float z;

    public void ReadFrom(BinaryReader reader)
    {
        x = reader.ReadSingle();
        y = reader.ReadSingle();
        z = reader.ReadSingle();
    }

    public readonly void WriteTo(BinaryWriter writer)
    {
        writer.Write(x);
        writer.Write(y);
        writer.Write(z);
    }
}

/// <summary>One replicated step of a moving entity.</summary>
public struct ReplicateItem : IListEntry
{
    public int entityHandle;
    public float deltaTime;
    public float posX;
    public float posZ;

    /// <summary>Heading of the hull in whole degrees.</summary>
    public short rotation;

    /// <summary>Heading of the gun in whole degrees.</summary>
    public short shootRotation;

    public static int WireSize => 20;

    public void ReadFrom(BinaryReader reader)
    {
        entityHandle = reader.ReadInt32();
        deltaTime = reader.ReadSingle();
        posX = reader.ReadSingle();
        posZ = reader.ReadSingle();
        rotation = reader.ReadInt16();
        shootRotation = reader.ReadInt16();
    }

    public readonly void WriteTo(BinaryWriter writer)
    {
        writer.Write(entityHandle);
        writer.Write(deltaTime);
        writer.Write(posX);
        writer.Write(posZ);
        writer.Write(rotation);
        writer.Write(shootRotation);
    }
}

/// <summary>The steps of several entities. Reused for every record: copy what you keep.</summary>
public sealed class ReplicateMsg : ICommonInterface
{
    public readonly ReplicateItem[] szMoveList = new ReplicateItem[100];

    /// <summary>The number of valid entries.</summary>
    public int count;

    public void Reset() => count = 0;

    public void ReadFrom(BinaryReader reader)
    {
        count = 0;
        count = ListEntries.Read(reader, szMoveList);
    }

    public void WriteTo(BinaryWriter writer) => ListEntries.Write<ReplicateItem>(writer, count, szMoveList);
}

/// <summary>One step of the player's own tank in short form.</summary>
public struct ShotMoveSave : IListEntry
{
    public float timeStamp;

    /// <summary>Position in hundredths of a unit.</summary>
    public int resultX;

    /// <inheritdoc cref="resultX"/>
    public int resultZ;

    /// <summary>Heading of the hull in whole degrees.</summary>
    public int rotation;

    public bool bMove;
    public bool bFire;

    /// <summary>Heading of the gun in whole degrees.</summary>
    public int shootRotation;

    public static int WireSize => 22;

    public void ReadFrom(BinaryReader reader)
    {
        timeStamp = reader.ReadSingle();
        resultX = reader.ReadInt32();
        resultZ = reader.ReadInt32();
        rotation = reader.ReadInt32();
        bMove = reader.ReadBoolean();
        bFire = reader.ReadBoolean();
        shootRotation = reader.ReadInt32();
    }

    public readonly void WriteTo(BinaryWriter writer)
    {
        writer.Write(timeStamp);
        writer.Write(resultX);
        writer.Write(resultZ);
        writer.Write(rotation);
        writer.Write(bMove);
        writer.Write(bFire);
        writer.Write(shootRotation);
    }
}

/// <summary>The client's own steps since the last batch.</summary>
public sealed class MoveCSMsg : ICommonInterface
{
    public readonly ShotMoveSave[] szMoveList = new ShotMoveSave[10];

    /// <summary>The number of valid entries.</summary>
    public int count;

    public void ReadFrom(BinaryReader reader)
    {
        count = 0;
        count = ListEntries.Read(reader, szMoveList);
    }

    public void WriteTo(BinaryWriter writer) => ListEntries.Write<ShotMoveSave>(writer, count, szMoveList);
}

/// <summary>A step that the player's tank made and the server has yet to confirm.</summary>
public struct ClientMoveSave
{
    public ShotMoveSave saveData;

    /// <summary>The frame time of the step.</summary>
    public float deltaTime;
}
