using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Smithy;

/// <summary>What can be done with a place in the tower of harmony.</summary>
public enum enResonateItemType
{
    /// <summary>It is the next one to be opened.</summary>
    enResonate_Open,
    enResonate_Lock,

    /// <summary>Somebody can be put in.</summary>
    enResonate_Up,

    /// <summary>Somebody can be taken out.</summary>
    enResonate_Down,

    /// <summary>It rests.</summary>
    enResonate_ResetTime,
}

/// <summary>A place in the tower of harmony.</summary>
public sealed class ResonateItemScript : ZqBaseCellScript
{
    private static readonly Color FaintGround = Color.FromBytes(255, 255, 255, 65), FaintLock = Color.FromBytes(255, 255, 255, 116);

    public PrepareHeroItemScript? mHero;
    public Sprite? mBg;
    public SceneObject? mAddSprite;
    public Sprite? mLockSprite;

    /// <summary>Shown in a place without a hero.</summary>
    public SceneObject? mNullObj;
    public Label? mLabelLeftTime;
    public SceneObject? mLockLevelObj;
    public Label? mLabelLockLevel;

    private TankInfoResonate? mData;
    private int mIndex;
    private int mResonateCount;
    private enResonateItemType mType = enResonateItemType.enResonate_Lock;

    private int LeftTime => mData is { iTankUUID: 0, iLeftTime: > 0 } ? Math.Max(TankSystem.GetResonateLeftTime(mIndex), 0) : 0;

    public TankInfoResonate? GetResonateData() => mData;

    public enResonateItemType GetResonateItemType() => mType;

    public int GetResonateItemIndex() => mIndex;

    /// <summary>What it costs to use the place at once.</summary>
    public int GetLeftTimeNeedDiamond() => GameTool.GetInstance().GetResetTimeNeedDiamond(LeftTime);

    /// <param name="data">Null for a place that isn't open.</param>
    /// <param name="count">How many are open.</param>
    public void SetDisplay(TankInfoResonate? data, int index, int count)
    {
        (mData, mIndex, mResonateCount) = (data, index, count);
        mType = data switch
        {
            null => index == count ? enResonateItemType.enResonate_Open : enResonateItemType.enResonate_Lock,
            { iTankUUID: > 0 } => enResonateItemType.enResonate_Down,
            _ => LeftTime > 0 ? enResonateItemType.enResonate_ResetTime : enResonateItemType.enResonate_Up,
        };

        var hero = mType == enResonateItemType.enResonate_Down ? TankSystem.GetTankItemInfoByUUID(data!.iTankUUID) : null;
        if (hero is not null)
        {
            mHero.IfExists()?.SetDisPlay(hero, -1, isResonate: true);
        }

        mHero.IfExists()?.Object.Active = hero is not null;
        mNullObj.IfExists()?.Active = hero is null;
        mAddSprite.IfExists()?.Active = mType == enResonateItemType.enResonate_Up;
        mLockSprite.IfExists()?.Object.Active = data is null;
        var isFar = mType == enResonateItemType.enResonate_Lock;
        mLockSprite.IfExists()?.Color = isFar ? FaintLock : Color.White;
        mBg.IfExists()?.Color = isFar ? FaintGround : Color.White;
        var level = TankFactory.GetInstance().GetCrystalLatticeItem(index + 1)?.mOpenLv ?? 0;
        mLockLevelObj.IfExists()?.Active = mType == enResonateItemType.enResonate_Open && level > 0;
        mLabelLockLevel.IfExists()?.Text = GameTool.ShortLevel(level);

        Cancel(WaitTime);
        mLabelLeftTime.IfExists()?.Object.Active = mType == enResonateItemType.enResonate_ResetTime;
        if (mType == enResonateItemType.enResonate_ResetTime)
        {
            Every(0, 1, WaitTime);
        }
    }

    protected override void Created()
    {
        base.Created();
        mHero.IfExists()?.onCellSelect = (_, _, _) => OnCellOnClick();
    }

    private void WaitTime()
    {
        if (LeftTime is > 0 and var left)
        {
            mLabelLeftTime.IfExists()?.Text = GameTool.GetInstance().GetFreeChestDscTimeBySecond(left);
        }
        else
        {
            SetDisplay(mData, mIndex, mResonateCount);
        }
    }
}
