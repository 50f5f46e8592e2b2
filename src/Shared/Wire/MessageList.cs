namespace Pimm.Shared.Wire;

/// <summary>A list of battle records with its command in front, as the battle room sends it.</summary>
public sealed class MessageList<T> : ICommonInterface
    where T : IListEntry, new()
{
    public int m_iCmd;

    /// <summary>The number of valid entries; the list may hold more from earlier use.</summary>
    public int count;

    public List<T> m_dataList = [];

    public void Reset() => count = 0;

    /// <exception cref="InvalidDataException">The count can't be right. The list is then empty.</exception>
    public void ReadFrom(BinaryReader reader)
    {
        count = 0;
        m_iCmd = reader.ReadInt32();
        var length = ListEntries.ReadCount<T>(reader);
        for (; count < length; count++)
        {
            var entry = new T();
            entry.ReadFrom(reader);
            if (count < m_dataList.Count)
            {
                m_dataList[count] = entry;
            }
            else
            {
                m_dataList.Add(entry);
            }
        }
    }

    public void WriteTo(BinaryWriter writer)
    {
        writer.Write(m_iCmd);
        ListEntries.Write(writer, count, m_dataList);
    }
}
