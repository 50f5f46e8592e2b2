using System.Text.RegularExpressions;
using Pimm.Engine;
using Pimm.Engine.Drawing;
using Pimm.Shared.Protocol;
using Pimm.Shared.Tables;

namespace Pimm.Packer;

/// <summary>
/// Finds cells of tables that name something which isn't there, things that no player can ever get, and translations that don't fit.
/// </summary>
internal sealed partial class TableCheck
{
    private const string English = "English";

    private readonly GameTables _rows;
    private readonly Dictionary<string, Table> _tables;
    private readonly List<Table> _languages;
    private readonly List<string> _unreadable = [];

    public TableCheck(Repository repository)
    {
        _rows = GameTables.FromCsv(repository.FullPath("content/tables"), _ => { });
        _tables = repository.Files("content/tables", "*.csv").GroupBy(file => Path.GetFileNameWithoutExtension(file))
            .Where(files => TableInfo.All.ContainsKey(files.Key))
            .ToDictionary(files => files.Key, files => new Table(repository, files.Key, TableInfo.All[files.Key], files, _unreadable.Add));
        _languages = [.. repository.Files("content/texts", "*.csv").GroupBy(ContentKinds.LanguageOf)
            .Select(files => new Table(repository, files.Key, TableInfo.All["Language"], files, _unreadable.Add))];
    }

    /// <summary>The lines that can't be read. Until they are mended, whatever names their rows only seems to be at fault.</summary>
    public IReadOnlyList<string> Unreadable => _unreadable;

    public IEnumerable<string> FindFaults() => TableLink.All.SelectMany(FindFaults).Concat(OutOfReach())
        .Concat(new TableRules(_rows, PlaceOf).FindFaults()).Concat(WrongTranslations()).Concat(RepeatedRows());

    /// <summary>The tables as the game reads them.</summary>
    public GameTables Rows => _rows;

    public bool HasText(int id) => _languages.Exists(language => language.Name == English && language.Keys.Contains(id));

    /// <summary>How many texts each language still shows in English.</summary>
    public IEnumerable<(string Language, int Count)> CountMissingTexts() =>
        from language in _languages
        where language.Name != English
        select (language.Name, _languages.Where(other => other.Name == English).SelectMany(english => english.Keys).Except(language.Keys).Count());

    private IEnumerable<string> FindFaults(TableLink link)
    {
        if (TableInfo.All[link.Table].RowType.GetProperty(link.Column) is not { } column)
        {
            return [$"tools/Packer/Check/TableLinks.cs:1: {link.Table} has no column {link.Column}"];
        }

        return from row in _tables.GetValueOrDefault(link.Table)?.Rows ?? []
               let cell = $"{column.GetValue(row.Cells)}"
               where cell.Length > 0
               from what in link.Target == TableLink.Awards ? MissingAwards(cell) : Missing(link, cell)
               select $"{row.Place}: {link.Column} names {what}, which doesn't exist";
    }

    private IEnumerable<string> Missing(TableLink link, string cell) =>
        from name in link.Names(cell)
        let exists = link.Target switch
        {
            TableLink.Text => Cells.Int(name) is var id && (id <= 0 || HasText(id)),
            TableLink.Picture => Assets.Data(Texture.Folder, name) is not null || IsSprite(name),
            TableLink.SoundName => Assets.Data(AudioClip.Folder, name) is not null,
            TableLink.Template => Assets.Data(Template.Folder, name) is not null,
            // Above a million, an element has an amount in its last six digits.
            "Element" when Cells.Int(name) is > 1_000_000 and var pile => HasRow(link.Target, pile / 1_000_000 * 1_000_000),
            _ => Cells.Int(name) <= 0 || HasRow(link.Target, Cells.Int(name)),
        }
        where !exists
        select $"{link.Target} {name}";

    /// <summary>Also finds what is no number: the game would leave out all that it belongs to, a price as well.</summary>
    private IEnumerable<string> MissingAwards(string cell) =>
        Cells.List(cell).Where(static part => Cells.Int(part, fallback: -1) < 0).Concat(
            from award in Cells.Awards(cell)
            let tables = TableLink.TablesOfAward(award.Type)
            where tables.Length > 0 && !Array.Exists(tables, table => HasRow(table, award.Id))
            select $"{tables[0]} {award.Id}");

    private string PlaceOf(string table, int key) => _tables[table].Rows.Last(row => row.Key == key).Place;

    private bool HasRow(string table, int key) => _tables.TryGetValue(table, out var found) && found.Keys.Contains(key);

    private static bool IsSprite(string name) =>
        Assets.List(Atlas.Folder).Any(atlas => Assets.Get<Atlas>(atlas)?.Sprites.ContainsKey(name) == true);

    private IEnumerable<string> OutOfReach()
    {
        var reach = new Reach(_rows);
        (string Table, enAwardType Type)[] things = [
            ("Tank", enAwardType.enAwardType_Tank), ("Item", enAwardType.enAwardType_Item), ("Equip", enAwardType.enAwardType_Item),
            ("TankSkin", enAwardType.enAwardType_Skin), ("BuildingLvUp", enAwardType.enAwardType_Element)];
        return from thing in things
               from row in _tables.GetValueOrDefault(thing.Table)?.Rows ?? []
               let hero = row.Cells is TankSkinItem skin ? _rows.Find<TankItem>(skin.mTankID) : row.Cells
               where hero is not TankItem { mIsHero: 0 } && !reach.Has(thing.Type, row.Key)
                   // Special bullets may wait for a hero who fires them.
                   && row.Cells is not ItemItem { mGoldPrice: > 0 }
               select $"{row.Place}: no player can ever get {thing.Table} {row.Key}";
    }

    /// <summary>Code fills the places of a text in every language, and tags and lines belong to its looks.</summary>
    private IEnumerable<string> WrongTranslations()
    {
        var originals = _languages.Where(language => language.Name == English).SelectMany(language => language.Rows)
            .DistinctBy(row => row.Key).ToDictionary(row => row.Key, row => ((LanguageItem)row.Cells).mValue);
        foreach (var row in _languages.Where(language => language.Name != English).SelectMany(language => language.Rows))
        {
            var text = ((LanguageItem)row.Cells).mValue;
            if (!originals.TryGetValue(row.Key, out var original))
            {
                yield return $"{row.Place}: there is no English text {row.Key}";
            }
            else if ((text.Length == 0) != (original.Length == 0) || !MarksOf(text).SequenceEqual(MarksOf(original)))
            {
                yield return $"{row.Place}: text {row.Key} needs the same places, tags and lines as \"{original.ReplaceLineEndings("\\n")}\"";
            }
        }

        static IEnumerable<string> MarksOf(string text) => Marks().Matches(text).Select(mark => mark.Value).Order(StringComparer.Ordinal);
    }

    /// <summary>Several people write these files, and of rows with the same number the last one would win without a word.</summary>
    private IEnumerable<string> RepeatedRows() =>
        from table in _tables.Values.Where(table => TableInfo.All[table.Name].Key.Count == 1).Concat(_languages)
        let what = _languages.Contains(table) ? TableLink.Text : table.Name
        from rows in table.Rows.GroupBy(row => row.Key)
        where rows.Count() > 1
        select $"{rows.Last().Place}: {what} {rows.Key} stands also at {rows.First().Place}";

    /// <summary>{0}, [ffa23c], [-], and the ends of lines, also as they are written in tables.</summary>
    [GeneratedRegex("""\{[^}]*\}|\[[^\]]*\]|\\n|\n""")]
    private static partial Regex Marks();

    private sealed class Table
    {
        public Table(Repository repository, string name, TableInfo info, IEnumerable<string> files, Action<string> report)
        {
            Name = name;
            var key = info.Key.Count > 0 ? info.Key[0] : null;
            foreach (var file in files)
            {
                Rows.AddRange(info.Read(repository.ReadText(file), file, report)
                    .Select(row => ($"{file}:{row.Line}", (int)(key?.GetValue(row.Row) ?? 0), row.Row)));
            }

            Keys = [.. Rows.Select(row => row.Key)];
        }

        public string Name { get; }

        public List<(string Place, int Key, object Cells)> Rows { get; } = [];

        public HashSet<int> Keys { get; }
    }
}
