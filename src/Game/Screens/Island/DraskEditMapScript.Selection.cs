using Pimm.Core.Events;
using Pimm.Engine.Input;
using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Guide;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <content>The block, creature or bubble that the player has chosen: what it is, and what can be done with it.</content>
public sealed partial class DraskEditMapScript
{
    private const int BubbleName = 734, BubbleText = 735, LevelText = 1449, CarriedText = 1994, EnergyText = 91110;
    private const int SellTitle = 1102, RemoveTitle = 91104, GoneText = 1103, StopTitle = 1452, StopText = 1453, No = 368, Yes = 369;

    /// <summary>The panel, and what unfolds it.</summary>
    public SceneObject? mInfoBG;
    public SceneObject? mCollectObjBG;

    /// <summary>Shown while something is chosen, and while nothing is.</summary>
    public SceneObject? mBlockObj;
    public SceneObject? mBlockNullObj;

    public Label? mBlockInfoNameLabel;
    public Label? mBlockInfoLvLabel;
    public Label? mBlockInfoDesLabel;

    /// <summary>Sells it, for the price on the label.</summary>
    public SceneObject? mBlockCostObj;
    public Label? mBlockInfoCost;

    /// <summary>Takes away what nobody buys.</summary>
    public SceneObject? mBlockDeleteObj;

    public SceneObject? mCollectObj;

    /// <summary>The family of the element, and what can be done with a building.</summary>
    public SceneObject? mBlockInfoObj;
    public SceneObject? mBtnInfo;
    public SceneObject? mBtnLvUp;
    public SceneObject? mBtnCancelLvUp;

    private EventArgs_BuildingParam _chosen;

    /// <summary>The chosen element, without the amount that it carries.</summary>
    public int mSelectBlockID { get; private set; }

    /// <summary>Is anything chosen?</summary>
    public bool isShowBtn { get; private set; }

    /// <summary>Does a hero carry the chosen creature?</summary>
    public bool isEquipped { get; private set; }

    /// <summary>Folds the panel or unfolds it.</summary>
    public void OnInfoBtnObj(bool isShow)
    {
        mInfoBG.IfExists()?.Active = isShow;
        mCollectObjBG.IfExists()?.Active = !isShow && isShowBtn && !GuideManager.IsLedThrough;
    }

    public void OnInfoBtn() => OnInfoBtnObj(mInfoBG.IfExists()?.Active != true);

    /// <summary>Lets go of what is chosen.</summary>
    public void OnLetGo()
    {
        var island = TileMapEditorManager.GetInstance();
        island.m_freeLayer.CurActor = null;
        island.ExitSelectBlockState();
    }

    /// <summary>Takes out what is in the chosen block, and in all others of its kind.</summary>
    public void OnCollect() => TileMapEditorManager.GetInstance().CollectAll();

    public void OnBtnInfo() => DraskBuildInfoSgl.GetInstance().Open(mSelectBlockID, isUpgrade: false);

    public void OnBtnUpgrade() => DraskBuildInfoSgl.GetInstance().Open(mSelectBlockID, isUpgrade: true);

    public void OnInfo2Btn() => ElementShowSgl.GetInstance().Open(FamilyOf(mSelectBlockID), isNew: false);

    /// <summary>Stops the upgrade of the chosen building.</summary>
    public void OnBtnCancelUpgrade()
    {
        var building = mSelectBlockID;
        Ask(StopTitle, Text(StopText), () => GlobalEventManager.GetInstance().SetEvent(GlobalEventDef.EVENT_MAP_EDIT_SEND_UPGRADE_CANCEL, building));
    }

    /// <summary>Sells the chosen block.</summary>
    public void OnBuildCostBtn()
    {
        if (IsFree() && ElementFactory.GetInstance().ElementItem(mSelectBlockID) is { mBlockCost: > 0 } row)
        {
            if (row.mBlockCostTip != 0)
            {
                AskToRemove(row, () => Remove(row));
            }
            else
            {
                Remove(row);
            }
        }
    }

    /// <summary>Takes away the chosen block, for which nobody pays.</summary>
    public void OnBuildDeleteBtn()
    {
        if (IsFree() && ElementFactory.GetInstance().ElementItem(mSelectBlockID) is { } row)
        {
            AskToRemove(row, () => Remove(row));
        }
    }

    private static void AskToRemove(Rows.ElementItem row, Action onYes) => Ask(
        row.mBlockCost > 0 ? SellTitle : RemoveTitle, LocManager.GetInstance().Format(GoneText, ElementFactory.NameOf(row)), onYes);

    /// <summary>Sells what is chosen, or takes away what has no price.</summary>
    private static void Remove(Rows.ElementItem row)
    {
        var island = TileMapEditorManager.GetInstance();
        if (row.mBlockCost > 0)
        {
            island.SellSelected(row.mBlockID);
        }
        else
        {
            island.RemoveCurrentSelectedBlock();
        }
    }

    private void HandleShowDeleteBtn(int iEventID, object? args)
    {
        if (args is not EventArgs_BuildingParam chosen)
        {
            return;
        }

        // A finger that is still down may be about to drag the block, and the panel would lie in its way.
        var comesLater = Pointer.IsHeld && chosen.blockID != _chosen.blockID;
        _chosen = chosen;
        (isShowBtn, isEquipped) = (chosen.blockID >= 1 || chosen.bBubble, chosen.bEquipped);
        mBlockObj.IfExists()?.Active = isShowBtn && !comesLater && !HomeView.IsBuilding;
        mBlockNullObj.IfExists()?.Active = !isShowBtn;
        mCollectObj.IfExists()?.Active = isShowBtn && !chosen.bBubble && chosen.bShowCollectBtn;
        mCollectObjBG.IfExists()?.Active = isShowBtn && mInfoBG.IfExists()?.Active == false && !GuideManager.IsLedThrough;
        if (chosen.bBubble)
        {
            Describe(Text(BubbleName), "", Text(BubbleText));
            ShowWaysOut(price: 0, canRemove: false);
            ShowWaysOn(0);
        }
        else if (isShowBtn)
        {
            ShowBlock(chosen);
        }
    }

    /// <summary>The things to build would cover it.</summary>
    private void ShowChosen(Gesture gesture) => mBlockObj.IfExists()?.Active = isShowBtn && !HomeView.IsBuilding;

    private void ShowBlock(EventArgs_BuildingParam chosen)
    {
        mSelectBlockID = TileMap.KindOf(chosen.blockID);
        if (ElementFactory.GetInstance().ElementItem(mSelectBlockID) is not { } row)
        {
            return;
        }

        var texts = LocManager.GetInstance();
        var name = ElementFactory.NameOf(row);
        Describe(
            name,
            row.mBlockLv == 0 ? "" : texts.Format(LevelText, row.mBlockLv),
            mSelectBlockID switch
            {
                < KnownNumbers.FirstCreature => texts.Format(row.mBlockDes, name),
                < KnownNumbers.FirstPile => $"{Text(row.mBlockDes)}\n{texts.Format(EnergyText, chosen.curEnergy, chosen.maxEnergy)}",
                _ => texts.Format(row.mBlockDes, TileMap.AmountOf(chosen.blockID)),
            });

        // Lessons need the very blocks that lie there.
        ShowWaysOut(row.mBlockCost, canRemove: !IsKept(mSelectBlockID) && !GuideManager.IsLedThrough);
        ShowWaysOn(mSelectBlockID);
    }

    private void Describe(string name, string level, string text)
    {
        mBlockInfoNameLabel.IfExists()?.Text = name;
        mBlockInfoLvLabel.IfExists()?.Text = level;
        mBlockInfoDesLabel.IfExists()?.Text = text;
    }

    private void ShowWaysOut(int price, bool canRemove)
    {
        mBlockCostObj.IfExists()?.Active = price > 0 && canRemove;
        mBlockInfoCost.IfExists()?.Text = GameTool.Grouped(price);
        mBlockDeleteObj.IfExists()?.Active = price <= 0 && canRemove;
    }

    private void ShowWaysOn(int element)
    {
        var building = BuildingLvUpFactory.GetInstance().BuildingLvUpItem(element);
        var isUpgrading = building is not null && IsUpgrading;
        var canGrow = building is { mNextBuildingId: > 0 };
        mBlockInfoObj.IfExists()?.Active = FamilyOf(element) > 0;
        mBtnInfo.IfExists()?.Active = building is not null;
        mBtnLvUp.IfExists()?.Active = canGrow && !isUpgrading;
        mBtnCancelLvUp.IfExists()?.Active = isUpgrading;
    }

    /// <summary>The element whose family tells of this one; 0 for none.</summary>
    private static int FamilyOf(int element) => ElementFactory.GetInstance().ElementItem(element) switch
    {
        { mTypeId: < 1000 } => element,
        { mTypeId: > 1000, mIsotopeId: > 0 and < 1000 and var other } => other,
        _ => 0,
    };

    private static bool IsUpgrading => TileMapEditorManager.GetInstanceWithoutCreate() is { } island && island.IsUpgrading(island.CurBlock);

    /// <summary>Nobody can do without a home, and what is being improved is paid for.</summary>
    private static bool IsKept(int element) =>
        BuildingLvUpFactory.GetInstance().BuildingLvUpItem(element)?.mBuildingType == IslandRules.Home || IsUpgrading;

    /// <summary>A creature that a hero carries stays. If so, says it.</summary>
    private bool IsFree()
    {
        if (isEquipped && mSelectBlockID > KnownNumbers.FirstCreature)
        {
            Feedback.Warn(CarriedText);
        }

        return !isEquipped || mSelectBlockID <= KnownNumbers.FirstCreature;
    }

    private static void Ask(int title, string question, Action onYes) =>
        Question.Ask(question, onYes, isLoss: true, title, No, Yes, enMessageBoxShowType.enType_MapEdit);

    private static string Text(int id) => LocManager.GetInstance().GetText(id) ?? "";
}
