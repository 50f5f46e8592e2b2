using System.Xml.Linq;
using Pimm.Engine;
using Pimm.Engine.Text;

namespace Pimm.Packer;

/// <summary>
/// Finds everything in <c>content/</c> that leads nowhere, before a player does. The packed content must be open.
/// </summary>
public sealed class ContentCheck(Repository repository)
{
    private const string Templates = "content/templates/";

    /// <summary>
    /// The faults, each as "file:line: what". Lines of tables that can't be read come alone, or the cause would drown in a page of rows that
    /// name them.
    /// </summary>
    public IReadOnlyList<string> FindFaults()
    {
        var tables = new TableCheck(repository);
        if (tables.Unreadable.Count > 0)
        {
            return tables.Unreadable;
        }

        Texts.Source = id => tables.HasText(id) ? "" : null;
        return [.. TemplateFaults().Concat(BehaviourFaults()).Concat(ClipFaults()).Concat(MapFaults()).Concat(tables.FindFaults())
            .Concat(new SkillLooks(repository, tables.Rows).FindFaults()).Concat(SameNames()).Concat(EmptyNames())
            .Concat(RoomColumns.FindFaults(repository)).Concat(CodeTexts.FindFaults(repository, tables.HasText)).Distinct()];
    }

    /// <summary>How many texts each language still shows in English. That is no fault.</summary>
    public IReadOnlyList<(string Language, int Count)> CountMissingTexts() => [.. new TableCheck(repository).CountMissingTexts()];

    private List<string> TemplateFaults()
    {
        var faults = new List<string>();
        var kit = new TemplateKit(name => File.Exists(repository.FullPath($"{Templates}{name}.xml")) ? Parse($"{Templates}{name}.xml", faults) : null);
        foreach (var file in repository.Files(Templates, "*.xml"))
        {
            var name = Path.ChangeExtension(file[Templates.Length..], null);
            if (name != TemplateKit.StylesName && Parse(file, faults) is { } root)
            {
                // A kit element is read as other templates use it, with the defaults of its parameters.
                var own = Path.GetFileName(name);
                var isKit = name == "kit/" + own;
                Template.Read(own, isKit ? new XElement(own) : root, kit, (where, fault) =>
                {
                    // Some are for screens of one kind and bind to their script.
                    if (!isKit || !fault.StartsWith("There is no script around", StringComparison.Ordinal))
                    {
                        faults.Add($"{Template.Place(where)}: {fault}");
                    }
                });
            }
        }

        return faults;
    }

    /// <summary>Null, and a fault, for what is no XML.</summary>
    private XElement? Parse(string file, List<string> faults)
    {
        try
        {
            return XmlText.Parse(file, repository.Read(file));
        }
        catch (InvalidDataException exception)
        {
            faults.Add(exception.Message);
            return null;
        }
    }

    private List<string> BehaviourFaults()
    {
        var faults = new List<string>();
        foreach (var file in repository.Files("content/behaviours", "*.xml"))
        {
            if (Parse(file, faults) is { } root)
            {
                BehaviourTree.Read(Path.GetFileNameWithoutExtension(file), root, (where, fault) => faults.Add($"{Template.Place(where)}: {fault}"));
            }
        }

        return faults;
    }

    private IEnumerable<string> ClipFaults()
    {
        foreach (var file in repository.Files("content/skeletons", "*.clips"))
        {
            var fault = "";
            try
            {
                ClipSet.Read(file, repository.ReadText(file));
            }
            catch (InvalidDataException exception)
            {
                fault = exception.Message;
            }

            if (fault.Length > 0)
            {
                yield return fault;
            }
        }
    }

    private List<string> MapFaults()
    {
        try
        {
            var blocks = BattleBlock.ReadAll(repository);
            return [.. repository.Files(BattleMap.Folder, "*.csv").SelectMany(file => new BattleMap(file, repository.ReadText(file), blocks).FindFaults())];
        }
        catch (ContentException exception)
        {
            return [exception.Message];
        }
    }

    /// <summary>Assets are found by their file's name, so two of one kind and name hide each other.</summary>
    private IEnumerable<string> SameNames() =>
        from folder in new[] { Templates, "content/art", "content/maps", "content/skeletons", "content/behaviours" }
        from files in repository.Files(folder).GroupBy(Path.GetFileName, StringComparer.OrdinalIgnoreCase)
        where files.Count() > 1
        select $"{files.Last()}:1: has the same name as {files.First()}";

    /// <summary>Further names of sprites that there aren't.</summary>
    private IEnumerable<string> EmptyNames()
    {
        var sprites = repository.Files("content/art", "*.svg").Select(Path.GetFileNameWithoutExtension).ToHashSet();
        return from file in repository.Files("content/art", "names.csv")
               from row in CsvText.ReadWithLines(repository.ReadText(file)).Skip(1)
               where row.Cells.Length != 2 || !sprites.Contains(row.Cells[1])
               select $"{file}:{row.Line}: there is no sprite {row.Cells.ElementAtOrDefault(1)}";
    }
}
