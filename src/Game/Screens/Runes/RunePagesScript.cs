using Pimm.Core.Net;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>The board of a page: the player chooses a place, and beside it a rune for it.</summary>
public sealed class RunePagesScript : Component
{
    private const int JustToBeSure = 571, TakeAllOut = 3107, OpenSlot = 1317, NotNow = 1312, Buy = 1311, OpenAnother = 1356, NoneFree = 1357;

    public RuneInstallScript? mRuneInstallScript;
    public RunePosScript? mRunePosScript;
    public RunePageRightSideScript? mRunePageRightSideScript;

    private int autoMoveLastHighLightSlotId;

    /// <summary>The chosen place; 0 for none.</summary>
    [NotAValue]
    public int highLightSlotId { get; set; }

    private static RuneFactory Tables => RuneFactory.GetInstance();

    private int Page => mRuneInstallScript.IfExists()?.pageId ?? 0;

    public void RefreshUI()
    {
        if (Own.Runes is not { } runes || !mRunePosScript.Exists())
        {
            return;
        }

        foreach (var unit in mRunePosScript.mUnits)
        {
            var rune = runes.GetRuneIdInSlot(unit.slotid, Page);
            unit.RefreshUI(
                runes.isSlotDataExist(unit.slotid, Page) ? rune > 0 ? SlotState.Fill : SlotState.Empty
                    : shouldLimit(unit.slotid) ? SlotState.Limiting
                    : SlotState.Close,
                rune);
        }

        mRunePosScript.SetHighLight(highLightSlotId);
        mRunePageRightSideScript.IfExists()?.RefreshUI(RightSightItemClick, ShouldResetRightSideBagPos());
    }

    public void OnSlotClick(int slotId)
    {
        mRunePageRightSideScript.IfExists()?.isUnHighlightBagMode = false;
        switch (mRunePosScript.IfExists()?.GetSlotState(slotId))
        {
            case SlotState.Empty or SlotState.Fill:
                highLightSlotId = slotId;
                break;

            case SlotState.Limiting:
                Sell(slotId);
                break;
        }

        RefreshUI();
    }

    /// <summary>Places a rune where the player has chosen, else in the first free place of its colour.</summary>
    public void RightSightItemClick(RuneItem item)
    {
        if (highLightSlotId > 0)
        {
            Put(item, highLightSlotId);
            highLightNextEmptySlot();
            return;
        }

        var colour = Tables.GetRuneItemByID(item.iRuneItemID)?.mType ?? 0;
        if (FindSlot(colour, SlotState.Empty) is { } slot)
        {
            Put(item, slot.mID);
        }
        else
        {
            Feedback.Warn(FindSlot(colour, SlotState.Limiting) is null ? NoneFree : OpenAnother);
        }
    }

    public void OnRuneDown() => Send(new()
    {
        iCmd = GAMECMD.CMD_RUNE_DOWN_ITEM,
        csRuneDownItem = new() { iRunePageID = Page, iRuneSlotID = highLightSlotId },
    });

    public void OneKeyDown()
    {
        var (texts, page) = (LocManager.GetInstance(), Page);
        UIMessageBoxSgl.GetInstance().Open(
            new MessageBoxData
            {
                mMessageBoxType = enMessageBoxType.enType_OK_CANCEL,
                mTitle = texts.GetText(JustToBeSure),
                mContent = texts.GetText(TakeAllOut),
                mLeftBtnDes = texts.GetText(enLanguage.KEY_FEEDBACK_CANCEL),
                mRightBtnDes = texts.GetText(1),
            },
            answer =>
            {
                if (answer == enClickType.enType_YES)
                {
                    Send(new() { iCmd = GAMECMD.CMD_ONEKEY_RUNE_DOWN_ITEM, csOneKeyRuneDownItem = new() { iRunePageId = page } });
                }

                UIMessageBoxSgl.PopHidden();
            });
    }

    public void RefreshRightSideUIBagMode() => mRunePageRightSideScript.IfExists()?.RefreshUIBagMode(RightSightItemClick);

    public void OnBackToTotal()
    {
        highLightSlotId = 0;
        RefreshUI();
    }

    public int GetHighLightRuneId() => Own.Runes?.GetRuneIdInSlot(highLightSlotId, Page) ?? 0;

    public SlotState GetSelectSlotState() => highLightSlotId < 1 ? SlotState.None : mRunePosScript.IfExists()?.GetSlotState(highLightSlotId) ?? SlotState.None;

    private static void Send(CSMessage message) => PBNetworkWrapper.SendData(message);

    private static int GetSlotCost(int slotId)
    {
        var settings = PlayerFactory.GetInstance();
        return RuneRules.SlotPrice(
            settings.GetGlobalInt(enGlobal.KEY_RUNESLOTCOSTVAR1),
            settings.GetGlobalInt(enGlobal.KEY_RUNESLOTCOSTVAR2),
            Tables.GetRuneSlotItemByID(slotId)?.mLimitLevel ?? 0,
            Own.Info?.mPlayerLevel ?? 0);
    }

    private void Sell(int slotId)
    {
        var (texts, page, price) = (LocManager.GetInstance(), Page, GetSlotCost(slotId));
        UIMessageBoxSgl.PayWithDiamonds(
            new MessageBoxData
            {
                mTitle = texts.GetText(JustToBeSure),
                mContent = texts.Format(OpenSlot, price),
                mLeftBtnDes = texts.GetText(NotNow),
                mRightBtnDes = texts.GetText(Buy),
                mCost = price,
            },
            () => Send(new() { iCmd = GAMECMD.CMD_OPEN_RUNE_SLOT, csOpenRuneSlot = new() { iRuneSlotId = slotId, iRunePageId = page } }));
    }

    private void Put(RuneItem item, int slot) => RuneSystem.SendUpgradeProperty(item.iRuneItemBagID, Page, slot);

    /// <summary>Whether a locked place can be bought: the one before it has to be open.</summary>
    private bool shouldLimit(int slotId) =>
        Tables.GetBeforeLimitLevelSlotItem(slotId) is not { } before || Own.Runes?.isSlotDataExist(before.mID, Page) == true;

    private Rows.RuneSlotItem? FindSlot(int colour, SlotState state) =>
        Tables.GetRuneSlotItemList().Find(slot => slot.mType == colour && mRunePosScript.IfExists()?.GetSlotState(slot.mID) == state);

    /// <summary>For places of one colour the list beside the board stays where the player has scrolled it.</summary>
    private bool ShouldResetRightSideBagPos() =>
        Tables.GetRuneSlotItemByID(autoMoveLastHighLightSlotId) is not { } before
        || Tables.GetRuneSlotItemByID(highLightSlotId) is not { } now || before.mType != now.mType;

    private void highLightNextEmptySlot()
    {
        autoMoveLastHighLightSlotId = highLightSlotId;
        var count = mRunePosScript.IfExists()?.mUnits.Length ?? 0;
        var next = Enumerable.Range(1, Math.Max(count - 1, 0)).Select(step => (highLightSlotId - 1 + step) % count + 1)
            .FirstOrDefault(slot => mRunePosScript!.GetSlotState(slot) == SlotState.Empty);
        highLightSlotId = next;
        RefreshUI();
    }
}
