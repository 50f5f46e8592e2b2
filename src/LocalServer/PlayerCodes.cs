using System.Buffers.Binary;
using System.Globalization;
using System.Security.Cryptography;

namespace Pimm.LocalServer;

/// <summary>
/// The eight letters by which players find and invite each other: an id has 32 digits, which nobody types. Whoever knows somebody's code
/// becomes his friend, but everybody sees ids, so codes are made of them with a secret of this server. They say the first ten digits, so there
/// is no list of codes.
/// </summary>
internal sealed class PlayerCodes(byte[] secret)
{
    private const int Letters = 8, Digits = 10, BitsOfLetter = 5, BitsOfHalf = Letters * BitsOfLetter / 2, Rounds = 8;

    /// <summary>Without those that look like others.</summary>
    private const string Alphabet = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    public string Of(string id)
    {
        var number = long.Parse(id.AsSpan(0, Digits), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
        var (left, right) = Halves(number);
        for (var round = 0; round < Rounds; round++)
        {
            (left, right) = (right, left ^ Mix(round, right));
        }

        number = left << BitsOfHalf | right;
        return string.Concat(Enumerable.Range(1, Letters).Select(place => Alphabet[(int)(number >> BitsOfLetter * (Letters - place)) & Alphabet.Length - 1]));
    }

    /// <summary>The beginning of the id; null for what is no code.</summary>
    public string? Read(string typed)
    {
        // Whoever reads it to somebody else does so in groups.
        typed = string.Concat(typed.Where(letter => !char.IsWhiteSpace(letter))).ToUpperInvariant();
        if (typed.Length != Letters || !typed.All(Alphabet.Contains))
        {
            return null;
        }

        var (left, right) = Halves(typed.Aggregate(0L, (number, letter) => number << BitsOfLetter | (long)Alphabet.IndexOf(letter)));
        for (var round = Rounds - 1; round >= 0; round--)
        {
            (left, right) = (right ^ Mix(round, left), left);
        }

        return (left << BitsOfHalf | right).ToString("x10", CultureInfo.InvariantCulture);
    }

    private static (long Left, long Right) Halves(long number) => (number >> BitsOfHalf, number & (1 << BitsOfHalf) - 1);

    /// <summary>As many bits as a half has, which nobody knows without the secret.</summary>
    private long Mix(int round, long half)
    {
        Span<byte> asked = stackalloc byte[sizeof(long)];
        BinaryPrimitives.WriteInt64LittleEndian(asked, (long)round << BitsOfHalf | half);
        return Halves(BinaryPrimitives.ReadInt64LittleEndian(HMACSHA256.HashData(secret, asked))).Right;
    }
}
