using System.Text;
using System.Xml;
using System.Xml.Linq;
using System.Xml.Serialization;

namespace Pimm.Engine;

/// <summary>Reads XML that may come from anywhere: no DTD, nothing fetched, no types named by the file.</summary>
public static class XmlText
{
    /// <summary>
    /// The outermost element. A missing element reads as null, an empty one as "": <c>(string?)element.Element("Name")</c>.
    /// Throws <see cref="InvalidDataException"/> with file and line.
    /// </summary>
    public static XElement Parse(string fileName, ReadOnlyMemory<byte> data) =>
        Read(fileName, data, reader => XElement.Load(reader, LoadOptions.SetLineInfo | LoadOptions.SetBaseUri));

    /// <summary>
    /// A plain object whose public fields are named like the elements. Lists of several kinds of items name those
    /// kinds with <see cref="XmlIncludeAttribute"/>. Throws <see cref="InvalidDataException"/> with file and line.
    /// </summary>
    public static T Read<T>(string fileName, ReadOnlyMemory<byte> data)
        where T : class => Read(fileName, data, reader => (T)new XmlSerializer(typeof(T)).Deserialize(reader)!);

    private static T Read<T>(string fileName, ReadOnlyMemory<byte> data, Func<XmlReader, T> read)
    {
        var settings = new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null };
        using var text = new StreamReader(new MemoryStream(data.ToArray()), Encoding.UTF8);
        using var reader = XmlReader.Create(text, settings, fileName);
        try
        {
            return read(reader);
        }
        catch (Exception exception) when (exception is XmlException or InvalidOperationException)
        {
            var line = Math.Max((reader as IXmlLineInfo)?.LineNumber ?? 1, 1);
            throw new InvalidDataException($"{fileName}:{line}: {exception.InnerException?.Message ?? exception.Message}", exception);
        }
    }
}
