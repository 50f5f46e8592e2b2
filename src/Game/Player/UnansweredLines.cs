using System.Text.Json;
using Pimm.Core;
using Pimm.Core.Net;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Player;

/// <summary>
/// What an account has written to others and the server hasn't answered yet. It outlives lost connections and the program, and is said
/// again after the next login: the server knows by the numbers what it has heard already.
/// </summary>
internal sealed class UnansweredLines
{
    private readonly string _key;
    private readonly List<CMD_CHAT_CS> _lines;

    /// <summary>Those among them that have to be said on this connection.</summary>
    private readonly List<CMD_CHAT_CS> _unsaid = [];

    private Routine? _saying;

    public UnansweredLines(string account)
    {
        _key = $"{account} unanswered";
        _lines = Read();
    }

    public void Say(string player, string text)
    {
        var line = new CMD_CHAT_CS { strRecvUUID = player, strContent = text, iNumber = Random.Shared.NextInt64(1, long.MaxValue) };
        _lines.Add(line);
        _unsaid.Add(line);
        Keep();
        if (_saying is not { IsOver: false })
        {
            _saying = Coroutiner.StartCoroutine(SayOneByOne());
        }
    }

    /// <summary>After a new login: what was written last may have got lost with the connection.</summary>
    public void SayAgain()
    {
        Rest();
        _unsaid.AddRange(_lines);
        _saying = Coroutiner.StartCoroutine(SayOneByOne());
    }

    /// <summary>Says nothing more until the next login.</summary>
    public void Rest()
    {
        _saying?.Stop();
        _unsaid.Clear();
    }

    /// <summary>The server has answered a line.</summary>
    /// <param name="number">0 from older servers, who answer in turn.</param>
    public void Forget(long number)
    {
        if (_lines.FindIndex(line => number == 0 || line.iNumber == number) is >= 0 and var answered)
        {
            _lines.RemoveAt(answered);
            Keep();
        }
    }

    /// <summary>The server refuses what comes faster, and a refused line is lost.</summary>
    private IEnumerator<Wait> SayOneByOne()
    {
        while (_unsaid.Count > 0)
        {
            // Also during a battle in this program, which would keep it: the line may have broken there.
            PBNetworkWrapper.SendData2Server(new() { iCmd = GAMECMD.CMD_CHAT, csChat = _unsaid[0] });
            _unsaid.RemoveAt(0);
            yield return Wait.RealSeconds(KnownNumbers.SecondsForLine);
        }
    }

    private List<CMD_CHAT_CS> Read()
    {
        try
        {
            return [.. (JsonSerializer.Deserialize<CMD_CHAT_CS?[]>(Preferences.GetString(_key, "[]")) ?? []).OfType<CMD_CHAT_CS>()];
        }
        catch (JsonException exception)
        {
            Log.Warning($"What was written last can't be read: {exception.GetType().Name}");
            return [];
        }
    }

    private void Keep()
    {
        if (_lines.Count > 0)
        {
            Preferences.Set(_key, JsonSerializer.Serialize(_lines));
        }
        else
        {
            Preferences.Delete(_key);
        }
    }
}
