using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Rooms;

/// <summary>All heroes whom the player has, for a battle to which he brings one. A touch takes a hero and leads back to the room.</summary>
public sealed class DraskSelectHeroScript : Component
{
    public ZqGridScript? mGrid;

    /// <summary>What they will fight for.</summary>
    public Label? mFightModelName;

    private List<TankItemInfo> mUseHeroItemInfoList = [];
    private int _chosen;

    /// <param name="chosen">Who would fight now.</param>
    public void Open(BattleKind kind, int chosen)
    {
        _chosen = chosen;
        mFightModelName.IfExists()?.Text = LocManager.GetInstance().GetText(kind.Name);
        Show();
    }

    public void OnCloseEvent() => DraskSelectHeroSgl.PopHidden();

    protected override void Created()
    {
        if (mGrid.Exists())
        {
            mGrid.onSetCell += HandleSetCell;
            mGrid.onCellClick += HandleCellClick;
        }

        this.Listen(GlobalEventDef.EVENT_GLOBAL_CMD_QUERY_ASSETS, (_, _) => Show());
    }

    private void Show()
    {
        mUseHeroItemInfoList = Own.Heroes?.GetHeroesToSend() ?? [];
        mGrid.IfExists()?.SetCount(mUseHeroItemInfoList.Count, bResetMode: false);
    }

    private void HandleSetCell(ZqBaseCellScript cell)
    {
        if (cell is PrepareHeroItemScript item && mUseHeroItemInfoList.ElementAtOrDefault(cell.Index) is { } hero)
        {
            item.SetDisPlay(hero, -1, isResonate: true);
            item.mGrowObj.IfExists()?.Active = false;
            item.SetSelectState(hero.mTankID == _chosen);
        }
    }

    private void HandleCellClick(int row, int col, SceneObject obj)
    {
        if (obj.Get<PrepareHeroItemScript>() is { } item)
        {
            Own.Heroes?.SendRoomSelectTankRequest(item.GetHeroID());
            OnCloseEvent();
        }
    }
}

[Screen("SelectHero", enFuncName.enFuncName_DraskSelectRole, hidesBottom: true)]
public sealed class DraskSelectHeroSgl : ScreenSgl<DraskSelectHeroSgl, DraskSelectHeroScript>
{
    /// <inheritdoc cref="DraskSelectHeroScript.Open"/>
    public void Open(BattleKind kind, int chosen) => Show()?.Open(kind, chosen);
}
