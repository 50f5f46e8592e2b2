using System.Text;
using System.Xml;
using System.Xml.Linq;
using Pimm.Game.Effects;
using XmlText = Pimm.Engine.XmlText;

namespace Pimm.Packer;

/// <summary>
/// What skills show, written for people: a file holds those of a hero, and skills of several levels share their actions.
/// The game finds an action file for each skill.
/// </summary>
internal static class SkillFile
{
    public const string Folder = "content/skills";

    private static readonly XNamespace Schema = "http://www.w3.org/2001/XMLSchema-instance";

    public static IEnumerable<PackedEntry> Pack(string file, byte[] data) =>
        from skill in Read(file, data)
        from id in skill.Ids
        select new PackedEntry($"{SkillActions.Folder}/{SkillActions.NameOf(id)}", Encoding.UTF8.GetBytes(ToActionFile(skill.Actions).ToString()));

    /// <summary>The skills of a file with the line of each.</summary>
    public static IEnumerable<(int[] Ids, int Line, XElement[] Actions)> Read(string file, byte[] data) =>
        from skill in XmlText.Parse(file, data).Elements("Skill")
        let line = ((IXmlLineInfo)skill).LineNumber
        select (IdsOf(file, line, (string?)skill.Attribute("id") ?? ""), line, skill.Elements().ToArray());

    private static XElement ToActionFile(XElement[] actions) => new(
        "CActionSaveBase",
        new XAttribute(XNamespace.Xmlns + "xsi", Schema.NamespaceName),
        new XElement("mTankID", 0),
        new XElement("mActionList", actions.Select(static action => new XElement(
            nameof(CAction),
            new XAttribute(Schema + "type", action.Name.LocalName),
            action.Attributes().Select(static value => new XElement(value.Name, value.Value))))));

    /// <summary>"1020", or "1020..1022" for all levels of a skill.</summary>
    private static int[] IdsOf(string file, int line, string text) =>
        Array.ConvertAll(text.Split(".."), static end => int.TryParse(end, out var id) ? id : -1) switch
        {
            [> 0 and var id] => [id],
            [> 0 and var first, var last] when first < last => [.. Enumerable.Range(first, last - first + 1)],
            _ => throw new ContentException(file, line, $"\"{text}\" is no skill"),
        };
}
