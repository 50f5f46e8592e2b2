using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;

namespace Pimm.Game.Screens.Island;

/// <content>Tools beside the things to build: one clears the island block by block, the other puts away what was just built.</content>
public sealed partial class DraskEditMapScript
{
    private const int Stays = 97501;

    /// <summary>Switches the tool for clearing on, and off again.</summary>
    public SceneObject? mBtnEraseOff;
    public SceneObject? mBtnEraseOn;

    /// <summary>Says what to do with it.</summary>
    public SceneObject? mEraseHint;

    /// <summary>On both sides of what was just built: whether it stays.</summary>
    public Pinned? mPlaced;

    public void OnBtnEraseOff() => TileMapEditorManager.GetInstance().SetEraseState(true);

    public void OnBtnEraseOn() => TileMapEditorManager.GetInstance().SetEraseState(false);

    /// <param name="isKept">Otherwise it waits in a bubble for a better place.</param>
    public void OnChooseBuilding(bool isKept) =>
        GlobalEventManager.GetInstance().SetEvent(isKept ? GlobalEventDef.EVENT_BUILD_BLOCK_CONFIRM : GlobalEventDef.EVENT_BUILD_BLOCK_CANCEL);

    private static void EndClearing()
    {
        if (TileMapEditorManager.GetInstanceWithoutCreate() is { EraseState: true } island)
        {
            island.SetEraseState(false);
        }
    }

    private void ListenToTools()
    {
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_ERASE_ON_OFF, HandleErase);
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_BUILDING_CHOOSE_POS_SYNC, HandlePlaced);
        TileMapEditorManager.GetInstance().ClearingAsked.Add(AskToClear, this);
    }

    private void HandleErase(int iEventID, object? args)
    {
        mBtnEraseOff.IfExists()?.Active = args is false;
        mBtnEraseOn.IfExists()?.Active = args is true;
        mEraseHint.IfExists()?.Active = args is true;
    }

    private void HandlePlaced(int iEventID, object? args)
    {
        if (!mPlaced.Exists())
        {
            return;
        }

        var block = args is > 0 ? TileMapEditorManager.GetInstance().CurBlock : null;
        mPlaced.Object.Active = block.Exists();
        if (block.Exists())
        {
            mPlaced.Target = block;
            mPlaced.Offset = TileMapEditorManager.getBlockCenterPos(block) - block.Position + new Vector3(0, (block.Get<OrientedBlock>()?.Height ?? 0) / 2, 0);
        }
    }

    private void AskToClear(SceneObject block)
    {
        var element = TileMap.KindOf(TileMapEdit.GetBlockId(block));
        if (IsKept(element))
        {
            Feedback.Warn(Stays);
        }
        else if (ElementFactory.GetInstance().ElementItem(element) is { } row)
        {
            AskToRemove(row, () =>
            {
                // The map may have come anew since.
                if (TileMapEditorManager.GetInstance().CurBlock == block)
                {
                    Remove(row);
                }
            });
        }
    }
}
