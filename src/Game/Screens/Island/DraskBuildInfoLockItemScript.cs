using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>A building that another one needs for its next level, with the way to it while it is missing.</summary>
public sealed class DraskBuildInfoLockItemScript : Component
{
    public Label? mLabelName;
    public Label? mLabelLevel;
    public SceneObject? mTexture;
    public SceneObject? mEnoughObj;
    public SceneObject? mButtonObj;

    /// <summary>The building that is needed.</summary>
    [NotAValue]
    public int mBlockId { get; private set; }

    /// <summary>One of its kind on the map; 0 when there is none.</summary>
    public int curBlockId { get; private set; }

    public void SetDisPlay(int blockId, bool isEnough)
    {
        (mBlockId, curBlockId) = (blockId, 0);
        if (mTexture.Exists())
        {
            ElementDisplay.ShowModel(blockId, mTexture);
        }

        var row = BuildingLvUpFactory.GetInstance().BuildingLvUpItem(blockId);
        Write(mLabelName, BuildingLvUpFactory.NameOf(blockId), isEnough);
        Write(mLabelLevel, row is null ? "" : LocManager.GetInstance().Format(1449, row.mBuildingLevel), isEnough);
        mEnoughObj.IfExists()?.Active = isEnough;
        mButtonObj.IfExists()?.Active = !isEnough;
        if (!isEnough && TileMapEditorManager.GetInstanceWithoutCreate() is { } island)
        {
            curBlockId = row?.mBuildingType == IslandRules.Home
                ? island.BaseHandler.IfExists()?.BaseParam.base_id ?? 0
                : island.UsedAvailableTiles.LastOrDefault(used => used.Value.m_num > 0 && Family(used.Key) == Family(blockId)).Key;
        }
    }

    /// <summary>Shows the building on the map, or leads to where it is sold.</summary>
    public void Click()
    {
        DraskBuildInfoSgl.PopHidden();
        if (curBlockId != 0)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_JUMP_TO_BUILDING, new EventArgs_JumpToBuilding(curBlockId));
        }
        else
        {
            CoinInfoPanel.JumpToFunction((int)enFunctionOpen.KEY_FUNCTION_BUILD);
        }
    }

    private static void Write(Label? label, string text, bool isEnough)
    {
        if (label.Exists())
        {
            (label.Text, label.Color) = (text, isEnough ? Color.White : GameTool.Missing);
        }
    }

    /// <summary>The first two digits are the same at all levels of a building.</summary>
    private static string Family(int building) => $"{building}"[..Math.Min(2, $"{building}".Length)];
}
