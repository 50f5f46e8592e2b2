using System.Globalization;

namespace Pimm.Shared.Rules;

/// <summary>
/// The eight letters by which players find and invite each other: an id has 32 digits, which nobody types. They say its first ten digits, so
/// there is no list of codes.
/// </summary>
public static class PlayerCode
{
    private const int Letters = 8, Digits = 10, BitsOfLetter = 5;

    /// <summary>Without those that look like others.</summary>
    private const string Alphabet = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    /// <returns>Empty for an id that isn't made of digits.</returns>
    public static string Of(string id)
    {
        return !long.TryParse(id.AsSpan(0, Math.Min(id.Length, Digits)), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var number) ? ""
            : string.Concat(Enumerable.Range(1, Letters).Select(place => Alphabet[(int)(number >> BitsOfLetter * (Letters - place)) & Alphabet.Length - 1]));
    }

    /// <summary>The beginning of the id; null for what is no code.</summary>
    public static string? Read(string typed)
    {
        typed = typed.Trim().ToUpperInvariant();
        return typed.Length == Letters && typed.All(Alphabet.Contains)
            ? typed.Aggregate(0L, (number, letter) => number << BitsOfLetter | (long)Alphabet.IndexOf(letter)).ToString("x10", CultureInfo.InvariantCulture)
            : null;
    }
}
