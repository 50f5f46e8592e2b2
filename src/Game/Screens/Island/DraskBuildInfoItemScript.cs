using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Shared;

namespace Pimm.Game.Screens.Island;

/// <summary>A hero whom a building brings.</summary>
public sealed class DraskBuildInfoItemScript : Component
{
    public SceneObject? mTankObj;
    public PrepareHeroItemScript? mCard;
    public Label? mLabelName;
    public SceneObject? mLabelBottom;

    [NotAValue]
    public int m_TankID { get; private set; }

    [NotAValue]
    public bool mIsLock { get; private set; }

    public void SetDisPlay(int tankID, bool isLock)
    {
        (m_TankID, mIsLock) = (tankID, isLock);
        if (TankFactory.GetInstance().GetTankItem(tankID) is not { } row)
        {
            mTankObj.IfExists()?.Active = false;
            return;
        }

        if (mCard.Exists())
        {
            mCard.SetDisPlay(HeroAtlasScript.SetHeroData(row), -1, isResonate: false);
            mCard.mLevelObj.IfExists()?.Active = false;
            if (isLock)
            {
                mCard.SetNoGotTankData();
            }
        }

        mLabelBottom.IfExists()?.Active = isLock;
        var texts = LocManager.GetInstance();
        mLabelName.IfExists()?.Text = isLock && texts.GetText(row.mUnLockHeroDes) is { Length: > 0 } how ? how.Split('#')[0] : texts.GetText(row.mNameLocID);
    }

    public void Click() => DraskRoleDetailSgl.ShowAtLarge(m_TankID);

    /// <summary>The card takes the touches that are meant for what is around it.</summary>
    protected override void Created() => mCard.IfExists()?.onCellSelect = (_, _, _) => Click();
}
