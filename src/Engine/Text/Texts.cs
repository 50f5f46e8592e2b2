namespace Pimm.Engine.Text;

/// <summary>The texts that templates name by number: <c>text="#1938"</c>.</summary>
public static class Texts
{
    private static readonly Static<Func<int, string?>?> Finder = new(() => null);

    /// <summary>Gives a text in the current language. The game sets this once its tables are there, and again when the language changes.</summary>
    public static Func<int, string?>? Source
    {
        get => Finder.Value;
        set
        {
            Finder.Value = value;
            foreach (var label in World.FindAll<IShowsTexts>(hidden: true))
            {
                label.TextsChanged();
            }
        }
    }

    /// <summary>The text of a number; the number itself where there is none, so that it is seen.</summary>
    public static string Find(int id) => Finder.Value?.Invoke(id) ?? $"#{id}";
}

/// <summary>Shows texts by number and takes them anew when the language changes.</summary>
internal interface IShowsTexts
{
    void TextsChanged();
}
