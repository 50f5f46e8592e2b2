using System.Globalization;
using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Shared;

/// <summary>A piece of equipment in a list, with the hero who wears it.</summary>
public sealed class Pimm_EquipItem : ZqBaseCellScript
{
    private const int PutOn = 373, TakeOver = 374;

    public Sprite? mSpriteItemQuilty;
    public UITextureInfo? mTextureItemIcon;
    public Label? mLabelItemName;

    /// <summary>What the piece is worth to the hero for whom the list is.</summary>
    public Label? mLabelFightValue;
    public SceneObject? mFightValueObj;
    public List<SceneObject> mStarObjs = [];

    /// <summary>Shown while a hero wears it.</summary>
    public SceneObject? mWearObj;
    public DraskHeroItemScript? mHeroItem;
    public Sprite? mSpriteBtn;
    public Label? mLabelOperationBtn;
    public Label? mLabelNum;

    private EquipInfo? mEquipInfo;

    public EquipInfo? GetEquipInfo() => mEquipInfo;

    public void SetDisPlay(EquipInfo? equipInfo)
    {
        mEquipInfo = equipInfo;
        for (var star = 0; star < mStarObjs.Count; star++)
        {
            mStarObjs[star].IfExists()?.Active = star < equipInfo?.mLevel;
        }

        if (equipInfo is null)
        {
            return;
        }

        if (ItemFactory.GetInstance().GetEquipItemByID(equipInfo.mEquipID) is { } row)
        {
            mSpriteItemQuilty.IfExists()?.Image = GameTool.GetItemQualityBg((itemQuality)row.mEquipQuilty);
            mTextureItemIcon.IfExists()?.SetDisplay(row.mUIArtID);
            mLabelItemName.IfExists()?.Text = LocManager.GetInstance().GetText(row.mEquipNameLoc);
            mLabelFightValue.IfExists()?.Text = GameTool.Grouped(equipInfo.mFightValue);
            mFightValueObj.IfExists()?.Active = equipInfo.mFightValue >= 1;
        }

        ShowOwner(equipInfo.mOwnerUUID);
        if (mLabelNum.Exists())
        {
            mLabelNum.Text = equipInfo.mNum.ToString(CultureInfo.InvariantCulture);
            mLabelNum.Object.Active = equipInfo.mNum > 1;
        }
    }

    /// <summary>The button says the same as a click on the cell.</summary>
    public void OnWearClick() => OnCellOnClick();

    /// <summary>Says what the piece gives.</summary>
    public void OnEquipIconClick()
    {
        if (mEquipInfo is not { } piece || ItemFactory.GetEquipPropertyDic(piece.mEquipID, piece.mLevel) is not { Count: > 0 } properties)
        {
            return;
        }

        var name = LocManager.GetInstance().GetText(ItemFactory.GetInstance().GetEquipItemByID(piece.mEquipID)?.mEquipNameLoc ?? 0);
        var panel = Object.GetAbove<Panel>();
        InfoShowSgl.GetInstance().Open(
            $"{name}\n",
            mTextureItemIcon.IfExists()?.Object.Position ?? Object.Position,
            0,
            (panel?.SortingOrder ?? 0) + 2,
            (panel?.Depth ?? 0) + 2,
            enType: InfoShowType.InfoShowType_Property,
            dic: properties);
    }

    private void ShowOwner(int hero)
    {
        var isWorn = hero > 0;
        var owner = isWorn ? TankSystem.GetTankItemInfoByUUID(hero) : null;
        if (owner is not null)
        {
            mHeroItem.IfExists()?.SetDisPlay(owner, -1);
        }

        mWearObj.IfExists()?.Active = owner is not null;
        mSpriteBtn.IfExists()?.Image = isWorn ? "btn_blue" : "btn_green";
        mLabelOperationBtn.IfExists()?.Text = LocManager.GetInstance().GetText(isWorn ? TakeOver : PutOn);
    }
}
