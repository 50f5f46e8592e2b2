using System.Globalization;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>Over a building that is getting better: which one it is, how long it still takes, and what it costs to wait no longer.</summary>
public sealed class DraskLvUpInfoScript : Component
{
    public Label? mName;
    public Label? mTime;
    public ProgressBar? mUpgradeBar;
    public Label? mLabelSpeedUpDiamond;

    private int leftTime;
    private int mTotleTime;
    private int lockID;

    /// <summary>Does the countdown run, with its end not yet told?</summary>
    [NotAValue]
    public bool isUpgrade { get; private set; }

    /// <param name="time">Seconds that are left.</param>
    public void SetDisplay(int blockID, int time, int totleTime)
    {
        (lockID, isUpgrade, leftTime, mTotleTime) = (blockID, true, time, totleTime);
        ShowName();
        Draw();
        var countdowns = TimeManager.GetInstance();
        if (countdowns.GetLeftTimeById(blockID) <= 0)
        {
            // It was over before the sign came, which tells the map all the same.
            countdowns.Register(blockID, Math.Max(time, 1));
        }

        countdowns.AddEvent(blockID, OnTime);
        countdowns.AddEndEvent(blockID, OnTime);
    }

    public void SetLeftTime(float v)
    {
        if (!isUpgrade)
        {
            return;
        }

        leftTime = Math.Max((int)v, 0);
        Draw();
        if (leftTime < 1)
        {
            OnFinishTime();
        }
    }

    /// <summary>Tells the map once that the time is over.</summary>
    public void OnFinishTime()
    {
        if (isUpgrade)
        {
            isUpgrade = false;
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_LOCAL_UPGRADE_FINISH);
        }
    }

    public int GetLeftTimeNeedDiamond() => BuildingLvUpFactory.GetInstance().GetNeedDiamondByType(leftTime, eChangeDiamondType.eTYPY_Time);

    /// <summary>Pays for the time that is left.</summary>
    public void OnBtnSpeedUp()
    {
        if (!GameManager.GetInstance().CheckMoney(enMonetaryUnitType.enMonetaryUnitType_GEM, GetLeftTimeNeedDiamond()))
        {
            UIMessageBoxSgl.GetInstance().Open(enMessageGetMoreType.enType_Diamond);
        }
        else if (isUpgrade)
        {
            GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_IMMEDIATE, lockID);
        }
    }

    protected override void Created() => this.Listen(GlobalEventDef.EVENT_LANGUAGE_CONFIG_CHANGE, (_, _) => ShowName());

    protected override void Destroyed()
    {
        if (TimeManager.GetInstanceWithoutCreate().IfExists() is { } countdowns)
        {
            countdowns.RemoveEvent(lockID, OnTime);
            countdowns.RemoveEndEvent(lockID, OnTime);
        }
    }

    private void OnTime(int building, float left)
    {
        if (building == lockID && (int)left != leftTime)
        {
            SetLeftTime(left);
        }
    }

    private void ShowName() => mName.IfExists()?.Text = BuildingLvUpFactory.GetInstance().TitleOf(lockID);

    private void Draw()
    {
        mTime.IfExists()?.Text = BuildingLvUpFactory.GetInstance().GetTimeStr(leftTime);
        mUpgradeBar.IfExists()?.Value = mTotleTime > 0 ? Math.Clamp((float)(mTotleTime - leftTime) / mTotleTime, 0, 1) : 1;
        mLabelSpeedUpDiamond.IfExists()?.Text = GetLeftTimeNeedDiamond().ToString(CultureInfo.InvariantCulture);
    }
}

/// <summary>Hangs the countdown over the building whose next level is being built.</summary>
public sealed class UpgradeSigns : Component
{
    private SceneObject? _sign;

    protected override void Created()
    {
        this.Listen(GlobalEventDef.EVENT_MAP_EDIT_BUILDING_LVUP, (_, args) => Show(args as EventArgs_BuildingLvUpInfo?));

        // The island may have come before the hall.
        Show(TileMapEditorManager.GetInstanceWithoutCreate()?.RunningUpgrade);
    }

    private void Show(EventArgs_BuildingLvUpInfo? upgrade)
    {
        _sign.IfExists()?.Destroy();
        _sign = null;
        if (upgrade is { bShow: true } shown && TileMapEditorManager.GetInstance().m_UpgradingBlock.IfExists() is { } building)
        {
            var sign = Templates.Create("LvUpInfo", Object);
            if (sign?.Get<Pinned>() is { } place)
            {
                place.Target = building;

                // Larger buildings reach away from their first tile.
                place.Offset = TileMapEditorManager.getBlockCenterPos(building) - building.Position
                    + new Vector3(0, building.Get<OrientedBlock>()?.Height ?? 0, 0);
            }

            sign?.Get<DraskLvUpInfoScript>()?.SetDisplay(shown.blockID, shown.curTime, shown.maxTime);
            _sign = sign;
        }
    }
}
