using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;
using static Pimm.Game.Config.TankAnimtionType;

namespace Pimm.Game.Screens.Advance;

/// <summary>Whoever has risen is celebrated for a moment; then <see cref="AdvanceComplete"/> tells what has changed.</summary>
public sealed class Pimm_RoleAdvanceShow : Component
{
    private const float Seconds = 3, SecondsToLook = 0.5f;

    public UISelectGrid? mSelectGrid;
    public SceneObject? mPimmParent;
    public AdvanceNameScript? mName;

    private AdvanceRole? _before;
    private List<ItemInfo>? _rewards;
    private TankAnimtionType mLastTankAnimationType = TankBodyAnimtionType_None;

    /// <param name="before">As it was before.</param>
    /// <param name="rewards">What came back for those who were given up.</param>
    public void SetDisplay(AdvanceRole? before, List<ItemInfo>? rewards)
    {
        (_before, _rewards) = (before, rewards);
        if (before?.After(1) is { } now)
        {
            AdvanceStage.Show(now, mSelectGrid, mPimmParent);
            mPimmParent.IfExists()?.GetBelow<Skeleton>().IfExists()?.Play("win", loop: true);
            mSelectGrid.IfExists()?.PlayAnimation(TankBodyAnimtionType_Win, isRight: true, isLoop: true);
            mName.IfExists()?.SetDisplay(now);
        }

        After(Seconds, OnCloseClick);
    }

    public void OnAnimationClick()
    {
        if (_before is AdvanceHero { Hero: var hero })
        {
            mLastTankAnimationType = HeroMoves.Next(hero.mTankID, mLastTankAnimationType);
            mSelectGrid.IfExists()?.PlayAnimation(mLastTankAnimationType, isRight: true, isLoop: false);
        }
    }

    /// <summary>Also when the time is over. What came over it meanwhile goes first, or all of this would happen once more.</summary>
    public void OnCloseClick()
    {
        Cancel(OnCloseClick);
        if (UIRootCacheManager.GetInstance().Peek()?.mFunc != enFuncName.enFuncName_Pimm_RoleAdvanceShow)
        {
            After(SecondsToLook, OnCloseClick);
            return;
        }

        Pimm_RoleAdvanceShowSgl.PopHidden();
        if (_before is not null)
        {
            Pimm_AdvanceCompleteSgl.GetInstance().Open(_before, _rewards);
        }
    }
}

[Screen("RoleAdvanceShow", enFuncName.enFuncName_Pimm_RoleAdvanceShow)]
public sealed class Pimm_RoleAdvanceShowSgl : ScreenSgl<Pimm_RoleAdvanceShowSgl, Pimm_RoleAdvanceShow>
{
    /// <summary>Shows a hero that has risen.</summary>
    public void Open(stSeniorTankUpgrade upgrade, List<ItemInfo> rewards) => Show()?.SetDisplay(
        TankSystem.GetTankItemInfoByUUID(upgrade.iTankUUID) is { } hero ? new AdvanceHero(hero, upgrade.iOldLv - upgrade.iNewLv) : null, rewards);

    /// <summary>Shows what has become of three creatures.</summary>
    /// <param name="blockId">What they were.</param>
    public void Open(int blockId) => Show()?.SetDisplay(new AdvancePimm(blockId), null);
}
