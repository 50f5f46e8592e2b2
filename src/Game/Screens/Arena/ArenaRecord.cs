using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Arena;

/// <summary>The player's last fights in the arena, with those in which somebody else attacked.</summary>
public sealed class ArenaRecord : Component
{
    public ZqGridScript? mGrid;

    /// <summary>Says what will stand here, as long as nothing does.</summary>
    public SceneObject? mNoRecordObj;

    private readonly List<stBattleHistoryInfo> list = [];

    public void SetDisPlay()
    {
        Object.Active = true;
        Query();
    }

    public void ShowPrices()
    {
        foreach (var cell in mGrid.IfExists()?.GetListData().OfType<Pimm_ArenaItem>() ?? [])
        {
            cell.ShowPrice();
        }
    }

    public void OnClose() => Object.Active = false;

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_PIMM_QUERY_ARENA_RECORD_LIST, (_, args) => HandleCurrencyRefreshEvent((CMD_QUERY_BATTLE_HISTORY_SC)args!));
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) =>
        {
            if (Object.IsShown)
            {
                Query();
            }
        });
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
        }
    }

    private static void Query() => Own.Profile?.SendQueryArenaRecordList(0);

    private void HandleCurrencyRefreshEvent(CMD_QUERY_BATTLE_HISTORY_SC reply)
    {
        list.Clear();
        list.AddRange(reply.lstHistory.Order(new CompareArenaRecord()));
        mNoRecordObj.IfExists()?.Active = list.Count == 0;
        mGrid.IfExists()?.SetCount(list.Count, bResetMode: false);
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is Pimm_ArenaItem item && list.ElementAtOrDefault(cell.Index) is { } record)
        {
            item.SetDisPlay(record);
        }
    }
}
