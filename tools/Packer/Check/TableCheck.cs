using System.Globalization;
using Pimm.Engine;
using Pimm.Engine.Audio;
using Pimm.Engine.Drawing;
using Pimm.Shared.Tables;

namespace Pimm.Packer;

/// <summary>Finds cells of tables that name something which isn't there, and texts that a language lacks.</summary>
internal sealed class TableCheck
{
    private readonly Dictionary<string, Table> _tables;
    private readonly List<Table> _languages;

    public TableCheck(Repository repository)
    {
        _tables = repository.Files("content/tables", "*.csv").Select(file => new Table(repository, file)).ToDictionary(table => table.Name);
        _languages = [.. repository.Files("content/texts", "*.csv").Select(file => new Table(repository, file))];
    }

    public IEnumerable<string> FindFaults() => TableLink.All.SelectMany(FindFaults).Concat(MissingTexts());

    public bool HasText(int id) => _languages.Exists(language => language.Keys.Contains(id.ToString(CultureInfo.InvariantCulture)));

    private IEnumerable<string> FindFaults(TableLink link)
    {
        if (TableInfo.All[link.Table].RowType.GetProperty(link.Column) is null)
        {
            return [$"tools/Packer/Check/TableLinks.cs:1: {link.Table} has no column {link.Column}"];
        }

        if (!_tables.TryGetValue(link.Table, out var table) || !table.Columns.TryGetValue(link.Column, out var column))
        {
            return [];
        }

        return from row in table.Rows
               where column < row.Cells.Length && row.Cells[column].Length > 0
               from what in link.Target == TableLink.Awards ? MissingAwards(row.Cells[column]) : Missing(link, row.Cells[column])
               select $"{table.File}:{row.Line}: {link.Column} names {what}, which doesn't exist";
    }

    private IEnumerable<string> Missing(TableLink link, string cell) =>
        from name in link.IsList ? Cells.List(cell) : [cell]
        let exists = link.Target switch
        {
            TableLink.Text => Cells.Int(name) is var id && (id <= 0 || HasText(id)),
            TableLink.Picture => Assets.Data(Texture.Folder, name) is not null || IsSprite(name),
            TableLink.SoundName => Assets.Data(AudioClip.Folder, name) is not null,
            TableLink.Template => Assets.Data(Template.Folder, name) is not null,
            _ => Cells.Int(name) <= 0 || HasRow(link.Target, name),
        }
        where !exists
        select $"{link.Target} {name}";

    private IEnumerable<string> MissingAwards(string cell) =>
        from award in Cells.Awards(cell)
        let tables = TableLink.TablesOfAward(award.Type)
        where tables.Length > 0 && !Array.Exists(tables, table => HasRow(table, $"{award.Id}"))
        select $"{tables[0]} {award.Id}";

    private bool HasRow(string table, string key) => _tables.TryGetValue(table, out var found) && found.Keys.Contains(key);

    private static bool IsSprite(string name) =>
        Assets.List(Atlas.Folder).Any(atlas => Assets.Get<Atlas>(atlas)?.Sprites.ContainsKey(name) == true);

    /// <summary>A text of one language that another one lacks would show as nothing there.</summary>
    private IEnumerable<string> MissingTexts() =>
        from language in _languages
        from other in _languages
        from row in other.Rows
        where row.Cells.Length > 0 && !language.Keys.Contains(row.Cells[0])
        select $"{other.File}:{row.Line}: {language.File} has no text {row.Cells[0]}";

    private sealed class Table
    {
        public Table(Repository repository, string file)
        {
            File = file;
            Name = Path.GetFileNameWithoutExtension(file);
            var rows = CsvText.ReadWithLines(repository.ReadText(file));
            Columns = rows.Count == 0 ? [] : rows[0].Cells.Index().DistinctBy(column => column.Item).ToDictionary(column => column.Item, column => column.Index);
            Rows = rows.Skip(1).ToList();
            if (Columns.TryGetValue(TableInfo.All.GetValueOrDefault(Name)?.Key.FirstOrDefault()?.Name ?? "mID", out var key))
            {
                Keys = [.. Rows.Where(row => key < row.Cells.Length).Select(row => row.Cells[key])];
            }
        }

        public string File { get; }

        public string Name { get; }

        public Dictionary<string, int> Columns { get; }

        public List<(int Line, string[] Cells)> Rows { get; }

        public HashSet<string> Keys { get; } = [];
    }
}
