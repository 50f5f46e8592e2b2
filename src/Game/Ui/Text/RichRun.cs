namespace Pimm.Game.Ui;

internal enum RunType
{
    None,

    /// <summary>Words.</summary>
    Str,

    /// <summary>An icon, by the name of its sprite.</summary>
    Pic,

    /// <summary>A link, as labels write it.</summary>
    Url,
}

/// <summary>A part of a rich text that is shown by one widget, unless it has to be broken.</summary>
internal readonly record struct RichRun(string Text, RunType Type)
{
    private const string Link = "[url=";

    public static IEnumerable<RichRun> Split(string text)
    {
        while (text.Length > 0)
        {
            var open = text.IndexOf('<');
            var close = open < 0 ? -1 : text.IndexOf('>', open);
            if (open != 0)
            {
                var end = open < 0 ? text.Length : open;
                yield return new RichRun(text[..end], RunType.Str);
                text = text[end..];
            }
            else if (close < 0)
            {
                Log.Warning($"富文本标签配置错误：{text}");
                yield return new RichRun(text, RunType.Str);
                yield break;
            }
            else
            {
                var tag = text[1..close];
                yield return new RichRun(tag, tag.StartsWith(Link, StringComparison.Ordinal) ? RunType.Url : RunType.Pic);
                text = text[(close + 1)..];
            }
        }
    }
}
