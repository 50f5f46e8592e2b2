using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Smithy;

/// <summary>Asks before a hero leaves the tower: its place then has to rest.</summary>
public sealed class ResonateRemove : Component
{
    private const int GoesBack = 1358;

    /// <summary>The hero as it is now, and below as it will be.</summary>
    public PrepareHeroItemScript? mHero;
    public PrepareHeroItemScript? mHero2;
    public Label? mDes;

    private TankItemInfo? mData;
    private int mIndex;

    public void SetDisPlay(TankItemInfo hero, int index)
    {
        (mData, mIndex) = (hero, index);
        Object.Active = true;
        mHero.IfExists()?.SetDisPlay(hero, -1, isResonate: true);
        mHero2.IfExists()?.SetDisPlay(hero, -1, isResonate: false);
        var rest = TankFactory.GetInstance().GetCrystalLatticeItem(index + 1)?.mWaitTime ?? 0;
        mDes.IfExists()?.Text = LocManager.GetInstance().Format(GoesBack, GameTool.GetInstance().GetFreeChestDscTimeBySecond(rest));
    }

    public void OnRemove()
    {
        Own.Heroes?.SendHeroResonate(enResonate.enResonate_Down, mData?.mTankUUID ?? 0, mIndex);
        Cancel();
    }

    public void Cancel() => Object.Active = false;
}
