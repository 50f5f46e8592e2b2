using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Smithy;

/// <summary>Who comes into an empty place of the tower.</summary>
public sealed class ResonateChoose : Component
{
    public ZqGridScript? mHeroGrid;

    private List<TankItemInfo> mHeroList = [];
    private int mIndex;

    public void SetDisPlay(List<TankItemInfo> heroes, int index)
    {
        (mHeroList, mIndex) = ([.. heroes], index);
        Object.Active = true;
        mHeroGrid.IfExists()?.SetCount(mHeroList.Count, bResetMode: true);
    }

    public void Cancel() => Object.Active = false;

    protected override void Created()
    {
        if (mHeroGrid.Exists())
        {
            mHeroGrid.onSetCell += cell => (cell as PrepareHeroItemScript)?.SetDisPlay(mHeroList[cell.Index], -1, isResonate: false);
            mHeroGrid.onCellClick += (row, col, _) => Choose(mHeroList[mHeroGrid.IndexOf(row, col)]);
        }
    }

    private void Choose(TankItemInfo hero)
    {
        Own.Heroes?.SendHeroResonate(enResonate.enResonate_UP, hero.mTankUUID, mIndex);
        Cancel();
    }
}
