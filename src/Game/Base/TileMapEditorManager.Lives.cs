using Pimm.Core;

namespace Pimm.Game.Base;

/// <summary>
/// Blocks that don't stay go on where they were when the island comes back. The server doesn't know how long they have been there, so it is
/// kept on this computer; as blocks of a kind are all alike, only the kinds are noted.
/// </summary>
public sealed partial class TileMapEditorManager
{
    private const float SecondsBetweenNotes = 10;

    private readonly List<(int Kind, float Left)> _keptLives = [];

    private static string LivesKey => MyUUID + LocalConstKey.ShortLives;

    /// <summary>The seconds that a block of a kind has yet to live: on a map that has just come as many as before, else all of them.</summary>
    private float LifeOf(int kind, float whole)
    {
        var place = IsOpen || IsGuest ? -1 : _keptLives.FindIndex(life => life.Kind == kind);
        if (place < 0)
        {
            return whole;
        }

        var left = _keptLives[place].Left;
        _keptLives.RemoveAt(place);
        return Math.Clamp(left, 0, whole);
    }

    private void KeepLives()
    {
        if (IsOpen && !IsGuest)
        {
            Preferences.Set(
                LivesKey, string.Join('|', m_tileMapEdit.Object.GetAllBelow<TimerDisappear>().Select(static end => $"{end.Kind}#{(int)end.m_Timer}")));
        }
    }

    private void ReadLives()
    {
        _keptLives.Clear();
        _keptLives.AddRange(Cells.Groups(Preferences.GetString(LivesKey)).Select(Cells.Ints)
            .Where(life => life.Length == 2).Select(life => (life[0], (float)life[1])));
    }
}
