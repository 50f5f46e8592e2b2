using System.Collections;
using System.Globalization;
using System.Reflection;

namespace Pimm.Engine;

/// <summary>
/// Reads the values of template attributes: numbers, true and false, words of enumerations, colours by name or as
/// RRGGBB, vectors with blanks between their parts, lists with commas between their entries, assets by name.
/// </summary>
internal static class TemplateText
{
    private static readonly MethodInfo GetAsset = typeof(Assets).GetMethod(nameof(Assets.Get))!;
    private static readonly MethodInfo ReadItself = typeof(TemplateText).GetMethod(nameof(ParseItself), BindingFlags.NonPublic | BindingFlags.Static)!;
    private static readonly MethodInfo MakeKeys = typeof(TemplateText).GetMethod(nameof(ParseKeys), BindingFlags.NonPublic | BindingFlags.Static)!;

    public static object? Parse(string text, Type type, IReadOnlyDictionary<string, Color> colors, out string? fault)
    {
        fault = null;
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string) || type == typeof(object))
        {
            return text;
        }

        if (type.IsArray || (type.IsGenericType && typeof(IList).IsAssignableFrom(type)))
        {
            return ParseItems(text, type, colors, out fault);
        }

        if (type.IsSubclassOf(typeof(Keys)))
        {
            object?[] arguments = [text, colors, null];
            var keys = MakeKeys.MakeGenericMethod(type.GetGenericArguments()).Invoke(null, arguments);
            fault = (string?)arguments[2];
            return keys;
        }

        if (type.IsSubclassOf(typeof(Asset)))
        {
            var asset = text.Length == 0 ? null : GetAsset.MakeGenericMethod(type).Invoke(null, [text]);
            fault = asset is null && text.Length > 0 ? $"There is no {type.Name} {text}" : null;
            return asset;
        }

        var value = ParseOne(text, type, colors);
        if (value is null)
        {
            fault = type.IsEnum ? $"\"{text}\" is none of {string.Join(", ", Enum.GetNames(type))}"
                : type == typeof(bool) ? $"\"{text}\" is neither true nor false"
                : $"\"{text}\" is no {WordFor(type)}";
            return type.IsValueType ? Activator.CreateInstance(type) : null;
        }

        return value;
    }

    private static string WordFor(Type type) =>
        type == typeof(int) ? "whole number"
        : type == typeof(float) || type == typeof(double) || type == typeof(long) ? "number"
        : type == typeof(Color) ? "colour"
        : type == typeof(Vector2) ? "row of 1 or 2 numbers"
        : type == typeof(Vector3) ? "row of 1 to 3 numbers"
        : type == typeof(Vector4) ? "row of 1 or 4 numbers"
        : type.Name;

    private static object? ParseOne(string text, Type type, IReadOnlyDictionary<string, Color> colors)
    {
        var culture = CultureInfo.InvariantCulture;
        if (type == typeof(int))
        {
            return int.TryParse(text, culture, out var number) ? number : null;
        }

        if (type == typeof(float))
        {
            return float.TryParse(text, NumberStyles.Float, culture, out var number) ? number : null;
        }

        if (type == typeof(bool))
        {
            return bool.TryParse(text, out var answer) ? answer : text is "1" or "0" ? text == "1" : null;
        }

        if (type == typeof(Color))
        {
            return colors.TryGetValue(text, out var named) || Color.TryParse(text, out named) ? named : null;
        }

        if (type.IsEnum)
        {
            return Enum.TryParse(type, text, ignoreCase: true, out var word) && !char.IsDigit(text.Trim()[0]) ? word : null;
        }

        if (type == typeof(double) || type == typeof(long))
        {
            return double.TryParse(text, NumberStyles.Float, culture, out var number) ? Convert.ChangeType(number, type, culture) : null;
        }

        return type.GetInterface("IParsable`1") is null ? ParseVector(text, type) : ReadItself.MakeGenericMethod(type).Invoke(null, [text]);
    }

    /// <summary>For small values with a text form of their own.</summary>
    private static object? ParseItself<T>(string text)
        where T : IParsable<T> => T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : null;

    private static object? ParseVector(string text, Type type)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
        {
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
            {
                return null;
            }
        }

        // One number stands for all parts: scale="2".
        return (numbers, type.Name) switch
        {
            ([var all], nameof(Vector2)) => new Vector2(all),
            ([var x, var y], nameof(Vector2)) => new Vector2(x, y),
            ([var all], nameof(Vector3)) => new Vector3(all),
            ([var x, var y], nameof(Vector3)) => new Vector3(x, y, 0),
            ([var x, var y, var z], nameof(Vector3)) => new Vector3(x, y, z),
            ([var all], nameof(Vector4)) => new Vector4(all),
            ([var x, var y, var z, var w], nameof(Vector4)) => new Vector4(x, y, z, w),
            _ => null,
        };
    }

    /// <summary>Reads "0: 0.6, 0.2: 1.05 out, 0.3: 1": time, value, and how the value comes there.</summary>
    private static Keys<T> ParseKeys<T>(string text, IReadOnlyDictionary<string, Color> colors, out string? fault)
        where T : unmanaged
    {
        fault = null;
        var keys = new List<Key<T>>();
        foreach (var word in text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var colon = word.IndexOf(':');
            var value = word[(colon + 1)..].Trim();
            var easing = Easing.InOut;
            if (value.LastIndexOf(' ') is > 0 and var blank && char.IsLetter(value[blank + 1])
                && Enum.TryParse(value[(blank + 1)..], ignoreCase: true, out easing))
            {
                value = value[..blank];
            }

            if (colon < 0 || !float.TryParse(word[..colon], NumberStyles.Float, CultureInfo.InvariantCulture, out var time))
            {
                fault ??= $"\"{word}\" is no key: write time: value";
                continue;
            }

            keys.Add(new Key<T>(time, (T)Parse(value, typeof(T), colors, out var valueFault)!, easing));
            fault ??= valueFault;
        }

        return new Keys<T>([.. keys]);
    }

    private static object ParseItems(string text, Type type, IReadOnlyDictionary<string, Color> colors, out string? fault)
    {
        fault = null;
        var itemType = type.IsArray ? type.GetElementType()! : type.GetGenericArguments()[0];
        var words = text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        var items = Array.CreateInstance(itemType, words.Length);
        for (var i = 0; i < words.Length; i++)
        {
            items.SetValue(Parse(words[i], itemType, colors, out var itemFault), i);
            fault ??= itemFault;
        }

        return type.IsArray ? items : Activator.CreateInstance(type, items)!;
    }
}
