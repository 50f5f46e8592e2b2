using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Pimm.Engine.Desktop;
using Pimm.LocalServer;

namespace Pimm.Client;

/// <summary>What the command line asks for.</summary>
internal sealed class Options
{
    public const string Help = """
        Usage: pimm [options]

          --config URL          play on another server: the address of its start-up configuration
          --account NAME        log in as a player whom only this option knows; a new one is made if need be
          --room LINK           come into a friend's room, who has got the link there
          --seasoned            players who are new from now on know the game: no guide leads them
          --server              run the local server alone and print the address of its start-up configuration
          --server ADDRESS      the same for friends at other computers: an address of this one, such as 192.168.1.5
          --battle              play one battle for a game server, which speaks over standard input and output
          --gallery             list the gallery
          --gallery NAME        show one screen, model, effect or sound of the gallery
          --script FILE         let the scripted player play; with - he does what is typed
          --frames              tell in the end which ten frames took longest
          --seconds N           end after N seconds
          --picture FILE        write a PNG of the last frame; alone, a gallery entry ends once it has settled
          --size WIDTHxHEIGHT   size of the window; otherwise the one it had last, 1136x640 at first
          --quality LEVEL       low, middle or high
          --help                show this text
        """;

    public bool WantsHelp { get; private set; }

    public Uri? Config { get; private set; }

    public string? Account { get; private set; }

    /// <summary>A link to a room: numbers with &amp; between them.</summary>
    public string? Room { get; private set; }

    public bool Seasoned { get; private set; }

    public bool Server { get; private set; }

    /// <summary>Where others find the server.</summary>
    public IPAddress? Address { get; private set; }

    public bool Battle { get; private set; }

    public bool Gallery { get; private set; }

    public string? GalleryEntry { get; private set; }

    public string? Script { get; private set; }

    public bool Frames { get; private set; }

    public double? Seconds { get; private set; }

    public string? Picture { get; private set; }

    /// <summary>Null for the one that the player left the window with.</summary>
    public (int Width, int Height)? Size { get; private set; }

    public Quality? Quality { get; private set; }

    /// <summary>Somebody sits before a window and plays, rather than a script or a tool.</summary>
    public bool HasPlayer => !WantsHelp && !Server && !Battle && Script is null && Picture is null && Seconds is null && (!Gallery || GalleryEntry is not null);

    /// <summary>Throws <see cref="FormatException"/> with a sentence for the user.</summary>
    public static Options Parse(IReadOnlyList<string> words)
    {
        var options = new Options();
        for (var i = 0; i < words.Count; i++)
        {
            var option = words[i];
            switch (option)
            {
                case "--help":
                    options.WantsHelp = true;
                    break;
                case "--seasoned":
                    options.Seasoned = true;
                    break;
                case "--server":
                    options.Server = true;
                    if (i + 1 < words.Count && !words[i + 1].StartsWith('-'))
                    {
                        options.Address = IPAddress.TryParse(Next(), out var own) && own.AddressFamily == AddressFamily.InterNetwork
                            ? own
                            : throw Wrong("an address of this computer, such as 192.168.1.5");
                    }

                    break;
                case "--battle":
                    options.Battle = true;
                    break;
                case "--gallery":
                    options.Gallery = true;
                    options.GalleryEntry = i + 1 < words.Count && !words[i + 1].StartsWith('-') ? words[++i] : null;
                    break;
                case "--config":
                    options.Config = Uri.TryCreate(Next(), UriKind.Absolute, out var address) && address.Scheme is "http" or "https"
                        ? address
                        : throw Wrong("a web address");
                    break;
                case "--account":
                    // It also names a folder. There are letters that show nothing, and the server takes no name of these.
                    options.Account = TypedText.IsName(Next()) && words[i].All(letter => char.IsLetterOrDigit(letter) || letter is '-' or '_')
                        ? words[i]
                        : throw Wrong("a name of letters, digits, - and _");
                    break;
                case "--room":
                    options.Room = Next().Split('&') is { Length: 2 or 3 } parts
                        && parts.All(part => int.TryParse(part, NumberStyles.None, CultureInfo.InvariantCulture, out _))
                        ? words[i]
                        : throw Wrong("a link such as \"1&20&345\", with its quotation marks");
                    break;
                case "--script":
                    options.Script = Next() == "-" || File.Exists(words[i]) ? words[i] : throw Wrong("a file that exists");
                    break;
                case "--frames":
                    options.Frames = true;
                    break;
                case "--seconds":
                    options.Seconds = double.TryParse(Next(), NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds) && seconds is >= 0 and < 1e9
                        ? seconds
                        : throw Wrong("a number of seconds");
                    break;
                case "--picture":
                    options.Picture = Next();
                    break;
                case "--size":
                    options.Size = Next().Split('x') is [var width, var height]
                        && int.TryParse(width, CultureInfo.InvariantCulture, out var x) && int.TryParse(height, CultureInfo.InvariantCulture, out var y)
                        && x is > 0 and <= 8192 && y is > 0 and <= 8192
                            ? (x, y)
                            : throw Wrong("a size such as 1136x640");
                    break;
                case "--quality":
                    options.Quality = Enum.TryParse<Quality>(Next(), ignoreCase: true, out var quality) && Enum.IsDefined(quality)
                        ? quality
                        : throw Wrong("low, middle or high");
                    break;
                default:
                    throw new FormatException($"There is no option {option}.");
            }

            string Next() => ++i < words.Count ? words[i] : throw new FormatException($"{option} wants a value.");

            FormatException Wrong(string wanted) => new($"{option} wants {wanted}, not \"{words[i]}\".");
        }

        return options;
    }
}
