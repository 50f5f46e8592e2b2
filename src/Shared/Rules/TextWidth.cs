namespace Pimm.Shared.Rules;

/// <summary>How much room typed text takes, where Chinese characters count twice. Limits of names and notices are meant so.</summary>
public static class TextWidth
{
    public static int Of(string text) => text.Sum(Of);

    public static int Of(char letter) => letter is >= '\u4E00' and <= '\u9FA5' ? 2 : 1;
}
