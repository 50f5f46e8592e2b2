using Pimm.Core.Events;
using Pimm.Game.Config;

namespace Pimm.Game.Base;

/// <summary>The main building of the base. What the rest of the game may do depends on its level.</summary>
public sealed class BaseHandler : Component
{
    public EventArgs_LoadBase BaseParam { get; set; }

    /// <summary>Is the next level being built?</summary>
    public bool Upgrading { get; set; }

    /// <summary>The next level stands.</summary>
    public void onUpgradeFinish()
    {
        var levels = BuildingLvUpFactory.GetInstance();
        if (levels.BuildingLvUpItem(BaseParam.base_id) is not { mNextBuildingId: > 0 and var next })
        {
            return;
        }

        if (levels.BuildingLvUpItem(next) is not { } row)
        {
            Log.Error($"Building {BaseParam.base_id} becomes {next}, which doesn't exist");
            return;
        }

        (BaseParam, Upgrading) = (BaseParam with { base_id = next, base_lv = row.mBuildingLevel }, false);
    }

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_LOAD_BASE, HandleLoadBaseEvent);

    private void HandleLoadBaseEvent(int iEventID, object? args)
    {
        if (args is EventArgs_LoadBase home)
        {
            BaseParam = home;
            TileMapEditorManager.GetInstanceWithoutCreate()?.BaseHandler = this;
        }
    }
}
