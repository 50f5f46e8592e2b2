using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Smithy;

/// <content>The piece that goes into the fire, from the bag or from a hero.</content>
public sealed partial class Pimm_BlackSmith
{
    private const int NeedsSpareOne = 2951, Keepsake = 2945, ChooseText = 93651, StarsBurn = 99602, WearsIt = 99603, PieceBurns = 99605;

    /// <summary>Where the player chooses among the pieces that will do.</summary>
    public SceneObject? mMaterialEquipObj;
    public ZqGridScript? mMaterialEquipGrid;

    private List<EquipInfo> mEquipInfoList = [];
    private EquipInfo? mEquipMaterial;

    public void OnMaterialEquipOpenClick()
    {
        if (actionType != BlackSmithActionType.BlackSmithType_Normal)
        {
            if (Work?.itemComposeEquipmentSrc is { } source)
            {
                ShowProperties(source.iItemID, source.iLevel - 1);
            }

            return;
        }

        AskForSource(mSourceQuilty);
    }

    public void OnMaterialEquipCloseClick() => mMaterialEquipObj.IfExists()?.Active = false;

    /// <summary>Lets the player choose a piece, or says beside what he has touched which one he needs.</summary>
    private void AskForSource(Widget? touched)
    {
        mEquipInfoList = SourcesFor(Target);
        if (mEquipInfoList.Count == 0)
        {
            TellWhatIsNeeded(touched);
            return;
        }

        mMaterialEquipObj.IfExists()?.Active = true;
        mMaterialEquipGrid.IfExists()?.SetCount(mEquipInfoList.Count, bResetMode: true);
    }

    /// <summary>What the smith can make a piece of, in the bag and on heroes.</summary>
    private static List<EquipInfo> SourcesFor(int target) =>
        ItemFactory.GetInstance().GetEquipItemByID(target) is { } row && Own.Bag is { } bag
            ? bag.GetMaterialEquipList(EquipmentRules.SourceQuality, row.mEquipPart - 1, row.mEquipType)
            : [];

    private static bool IsSame(EquipInfo piece, EquipInfo other) =>
        (piece.mEquipID, piece.mLevel, piece.mOwnerUUID) == (other.mEquipID, other.mLevel, other.mOwnerUUID);

    /// <summary>What the player loses with a piece that has been worked on, or that a hero wears.</summary>
    private static string WhatBurns(EquipInfo piece)
    {
        var texts = LocManager.GetInstance();
        var name = texts.GetText(ItemFactory.GetInstance().GetEquipItemByID(piece.mEquipID)?.mEquipNameLoc ?? 0) ?? "";
        var loss = piece.mLevel > 0 ? texts.Format(StarsBurn, name, piece.mLevel) : texts.Format(PieceBurns, name);
        return TankSystem.GetTankItemInfoByUUID(piece.mOwnerUUID) is { } hero
            ? $"{texts.Format(WearsIt, texts.GetText(TankFactory.GetInstance().GetTankItem(hero.mTankID)?.mNameLocID ?? 0) ?? "")}\n{loss}"
            : loss;
    }

    private void HandleMaterialSetCallBack(ZqBaseCellScript cell)
    {
        if (cell is Pimm_EquipItem piece)
        {
            piece.SetDisPlay(mEquipInfoList[cell.Index]);
            piece.mLabelOperationBtn.IfExists()?.Text = LocManager.GetInstance().GetText(ChooseText);
        }
    }

    private void HandleMaterialCellClick(int row, int col, SceneObject cell)
    {
        if (cell.Get<Pimm_EquipItem>()?.GetEquipInfo() is { } piece)
        {
            ShowSource(piece);
            OnMaterialEquipCloseClick();
        }
    }

    private void ShowSource(EquipInfo? piece)
    {
        mEquipMaterial = piece;
        var row = ItemFactory.GetInstance().GetEquipItemByID(piece?.mEquipID ?? 0);
        mSourceQuilty.IfExists()?.Image = row is null ? "slot" : GameTool.GetItemQualityBg((itemQuality)row.mEquipQuilty);
        mStateSource.IfExists()?.Active = row is null;
        if (mTextureInfoSource.Exists())
        {
            mTextureInfoSource.Object.Active = row is not null;
            mTextureInfoSource.SetDisplay(row?.mUIArtID);
        }

        for (var star = 0; star < mSourceStars.Count; star++)
        {
            mSourceStars[star].Active = star < piece?.mLevel;
        }
    }

    /// <summary>Says which piece is missing, beside what the player has touched.</summary>
    private void TellWhatIsNeeded(Widget? beside)
    {
        if (!beside.Exists() || ItemFactory.GetInstance().GetEquipItemByID(Target) is not { } row)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        var wanted = ItemFactory.GetInstance().GetEquipItemDic()
            .Where(piece => (piece.mEquipPart, piece.mEquipType, piece.mEquipQuilty) == (row.mEquipPart, row.mEquipType, EquipmentRules.SourceQuality))
            .Select(static piece => piece.mEquipNameLoc).ToList();
        var panel = beside.Object.GetAbove<Panel>();
        InfoShowSgl.GetInstance().Open2(
            texts.Format(NeedsSpareOne, texts.GetText(wanted is [var only] ? only : Keepsake) ?? ""),
            beside.Object.Position,
            beside.Depth,
            (panel?.SortingOrder ?? 0) + 2,
            (panel?.Depth ?? 0) + 1);
    }
}
