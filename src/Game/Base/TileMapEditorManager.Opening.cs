using Pimm.Core.Events;
using Pimm.Game.Guide;
using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Base;

/// <summary>Clouds go by themselves when the player's level has driven them away, tile by tile.</summary>
public sealed partial class TileMapEditorManager
{
    private const float TimeOfTile = 0.2f, UntilNextLook = 0.3f;

    /// <summary>The view needs so long to the new land, and rests there before it goes on.</summary>
    private const float TimeOfFlight = 0.5f, TimeToRest = 2.5f;

    /// <summary>Has the player been shown since the login where it goes on?</summary>
    private static readonly OfPlayer<bool> HasLookedAhead = new(static () => false);

    /// <summary>Has the player touched the map since an area began to open?</summary>
    private bool _hasTouched;

    /// <summary>Opens what the player's level allows, and shows where it goes on. New land waits until the player sees it appear.</summary>
    public void CheckUnlockBlocks()
    {
        Cancel(CheckUnlockBlocks);
        var closed = ClosedLevels().ToList();
        if (IsGuest || closed.Count == 0)
        {
            return;
        }

        if (!GuideManager.GetInstance().IsIslandFree())
        {
            After(UntilNextLook, CheckUnlockBlocks);
            return;
        }

        var isFirst = !HasLookedAhead.Value;
        HasLookedAhead.Value = true;
        var opened = closed.Where(level => level <= GetPlayerLV()).DefaultIfEmpty(0).Max();
        if (opened > 0)
        {
            RequstUnlockBlock(opened);
            if (m_tileClouds.GetBlocksInMap(IslandRules.FirstCloud + opened) is [var (x, y), ..] && m_tileClouds.GetBlock(x, y) is { } cloud)
            {
                GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, cloud);
            }
        }
        else if (isFirst && AreaSigns is [{ Place: { } next }, ..] && FindHome() is { } home)
        {
            EditCamera.IfExists()?.Object.Get<CameraHandler>()?.LookAround(next, home);
        }
    }

    private IEnumerable<int> ClosedLevels() =>
        m_tileClouds.GetBlockTypes().Select(static cloud => cloud - IslandRules.FirstCloud).Where(level => level > GetBlockUnlockLV());

    private void OnUnlocked(CMD_SAVE_UNLOCKBLOCK_SC reply)
    {
        // Whoever has gone to see somebody else meanwhile finds his new land when he is back.
        if (reply.iResult != 0 || IsGuest || reply.iValue <= GetBlockUnlockLV())
        {
            return;
        }

        var areas = ClosedLevels().Where(level => level <= reply.iValue).Order()
            .Select(level => m_tileClouds.GetBlocksInMap(IslandRules.FirstCloud + level)).ToList();
        Own.Info?.m_unlockBlockLV = reply.iValue;
        areas.ForEach(tiles => Run(UnlockBlocks(tiles)));
        _hasTouched = false;
        InitUnlockBlockState();
        After(0.1f, CheckUnlockBlocks);
    }

    private IEnumerator<Wait> UnlockBlocks(List<(int X, int Y)> tiles)
    {
        var loads = Loads;
        yield return Wait.Seconds(TimeOfFlight);
        foreach (var (x, y) in tiles)
        {
            if (Loads != loads)
            {
                // Another map lies here now.
                yield break;
            }

            m_tileHealth.unlockBlock(x, y);
            m_tileMapEdit.unlockBlock(x, y);
            m_tileClouds.unlockBlock(x, y);
            yield return Wait.Seconds(TimeOfTile);
        }

        // Whoever only watched is shown where it goes on.
        yield return Wait.Seconds(TimeToRest);
        if (Loads == loads && !_hasTouched && GuideManager.GetInstance() is { IsIdle: true } guides
            && guides.IsIslandFree() && AreaSigns is [{ Place: { } next }, ..])
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_EDIT_MAP_CAMERA_FOCUS_ON, next);
        }
    }
}
