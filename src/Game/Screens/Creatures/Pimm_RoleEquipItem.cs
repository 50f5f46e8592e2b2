using Pimm.Engine.Drawing;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Creatures;

/// <summary>A place for equipment: locked, empty, or with a piece in it.</summary>
public sealed class Pimm_RoleEquipItem : Component
{
    private const string Empty = "bg_equip", Fits = "ic_equip_add", NothingFits = "ic_equip_add2";

    public UITextureInfo? mTextureInfoEquipIcon;
    public Sprite? mSpriteQuilty;
    public SceneObject? mLockObj;

    /// <summary>On an open place without a piece.</summary>
    public Sprite? mWearObj;
    public List<SceneObject> mStarObjs = [];
    public Particles? mParticleSys;

    /// <summary>The bag has something better.</summary>
    public SceneObject? mRedObj;

    private Action<int>? mEquipBtnEvent;
    private int mIndex;
    private bool mIsLock;

    /// <summary>The place is open and empty, and the bag has something for it.</summary>
    [NotAValue]
    public bool CanWear { get; private set; }

    /// <param name="equipInfo">Null when nothing is worn.</param>
    /// <param name="equipBtnEvent">Told the place when the player touches it. Locked places explain themselves.</param>
    public void SetDisplay(EquipInfo? equipInfo, int index, Action<int> equipBtnEvent, bool bIsLock, TankItemInfo hero)
    {
        (mIndex, mEquipBtnEvent, mIsLock) = (index, equipBtnEvent, bIsLock);
        var isOpen = equipInfo is null && !bIsLock;
        CanWear = isOpen && Own.Bag?.GetWearEquipInfoListInBag(hero.mTankUUID, index).Count > 0;
        mLockObj.IfExists()?.Active = bIsLock;
        if (mWearObj.Exists())
        {
            (mWearObj.Image, mWearObj.Object.Active) = (CanWear ? Fits : NothingFits, isOpen);
        }

        mRedObj.IfExists()?.Active =
            CanWear || (!bIsLock && equipInfo is not null && EquipSystem.GetWearStrongerEquipList(hero, equipInfo, index, null));
        ShowPiece(bIsLock ? null : equipInfo);
    }

    public void OnBtnClick()
    {
        if (mIsLock)
        {
            Feedback.Warn(GameTool.NeedsQuality(EquipSystem.GetQualityOfPart(mIndex)));
        }
        else
        {
            mEquipBtnEvent?.Invoke(mIndex);
        }
    }

    public void PlayEffectAnimation() => mParticleSys.IfExists()?.Play();

    private void ShowPiece(EquipInfo? piece)
    {
        var row = ItemFactory.GetInstance().GetEquipItemByID(piece?.mEquipID ?? 0);
        mSpriteQuilty.IfExists()?.Image = row is null ? Empty : GameTool.GetItemQualityBg((itemQuality)row.mEquipQuilty);
        mTextureInfoEquipIcon.IfExists()?.SetDisplay(row?.mUIArtID);
        mTextureInfoEquipIcon.IfExists()?.Object.Active = row is not null;
        for (var star = 0; star < mStarObjs.Count; star++)
        {
            mStarObjs[star].IfExists()?.Active = star < piece?.mLevel;
        }
    }
}
