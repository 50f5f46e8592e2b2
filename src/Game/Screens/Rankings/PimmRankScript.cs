using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Rankings;

/// <summary>The best of the arena, and nothing else: <see cref="RankingListScript"/> and <see cref="DraskRankingListScript"/> rank by all the rest.</summary>
public sealed class PimmRankScript : Component
{
    public ZqGridScript? mGrid;
    public SceneObject? mNoRankObj;

    private CMD_RANK_SC mRankData = new();

    public void Open() => Own.Profile?.SendRankRequest(RankType.enRankType_Valiant, 0, RankStatPeriod.enRankStatPeriod_forever);

    public void OnCloseClick() => PimmRankSgl.PopHidden();

    protected override void Created()
    {
        mNoRankObj.IfExists()?.Active = false;
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_RANKUPDATE, (_, _) => HandleRankRefreshEvent());
        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Open());
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
            mGrid.onCellClick += HandleCellClick;
        }
    }

    private void HandleRankRefreshEvent()
    {
        if (Own.Profile?.mRankListData is { iRankType: RankType.enRankType_Valiant } reply)
        {
            mRankData = reply;
            mNoRankObj.IfExists()?.Active = reply.szRankList.Count == 0;
            mGrid.IfExists()?.SetCount(reply.szRankList.Count, bResetMode: false);
        }
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is PimmArenaRankItemScript item)
        {
            item.SetDisplay(mRankData.szRankList[cell.Index]);
        }
    }

    private static void HandleCellClick(int row, int col, SceneObject obj) => Pimm_PlayerSampleInfoSgl.GetInstance().Open(
        obj.Get<PimmArenaRankItemScript>()?.strUUID ?? "", obj, PimmPlayerSampleInfoShowMode.PimmPlayerSampleInfoShowMode_Arena);
}

[Screen("PimmRank", enFuncName.enFuncName_Pimm_Rank)]
public sealed class PimmRankSgl : ScreenSgl<PimmRankSgl, PimmRankScript>
{
    public void Open() => Show()?.Open();
}
