using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Runes;

/// <summary>The runes that can still be placed on a page, the best first.</summary>
public sealed class RightSideRuneBagScript : Component
{
    public ScrollView? mSPanel;
    public SceneObject? mGrid;
    public RuneInstallScript? mRuneInstallScript;

    /// <summary>Leads to where there are more.</summary>
    public SceneObject? mNoItemDes;

    public Template? mRightSideRuneBagItemPfb;

    public void RefreshUI(int type, Action<RuneItem> c, bool isResetPos)
    {
        var runes = Own.Runes?.GetRightSideRuneItemList(type, mRuneInstallScript.IfExists()?.pageId ?? 0) ?? [];
        mNoItemDes.IfExists()?.Active = runes.Count == 0;
        runes.Sort(compare);

        // Whoever fills a page clicks quickly on the same row, and a new one wouldn't take the second click.
        var rows = mGrid.IfExists()?.GetAllBelow<RightSideRuneItemScript>(hidden: true) ?? [];
        rows.Skip(runes.Count).ToList().ForEach(static row => row.Object.Destroy());
        foreach (var (place, rune) in runes.Index())
        {
            (rows.ElementAtOrDefault(place) ?? mRightSideRuneBagItemPfb?.Create(mGrid).Get<RightSideRuneItemScript>())?.SetDisplay(rune, c);
        }

        if (isResetPos)
        {
            mSPanel.IfExists()?.BackToStart();
        }
    }

    public static int compare(RuneItem x, RuneItem y)
    {
        var runes = RuneFactory.GetInstance();
        var (first, second) = (runes.GetRuneItemByID(x.iRuneItemID)?.mQuilty ?? 0, runes.GetRuneItemByID(y.iRuneItemID)?.mQuilty ?? 0);
        return first == second ? x.iRuneItemID.CompareTo(y.iRuneItemID) : second.CompareTo(first);
    }

    public void OnGet() => Own.Runes?.Show(GAMECMD.CMD_OPEN_CHEST_DETAIL);
}

/// <summary>A rune to be placed.</summary>
public sealed class RightSideRuneItemScript : Component
{
    public UITextureInfo? mT;
    public Label? mCount;
    public List<RuneZonePropTextScript> mPropTexts = [];

    private Action<RuneItem>? onItemClick;
    private RuneItem? mData;

    public void SetDisplay(RuneItem data, Action<RuneItem> c)
    {
        (mData, onItemClick) = (data, c);
        if (RuneFactory.GetInstance().GetRuneItemByID(data.iRuneItemID) is not { } rune)
        {
            Log.Error("Null loData");
            return;
        }

        mT.IfExists()?.SetDisplay(rune.mArtID);
        mCount.IfExists()?.Text = $"x{data.iRuneItemCount}";
        RuneZonePropTextScript.Fill(mPropTexts, rune.mID);
    }

    public void BtnClick()
    {
        if (mData is not null)
        {
            onItemClick?.Invoke(mData);
        }
    }
}

/// <summary>Puts another rune of the same colour in a place.</summary>
public sealed class ExchangeRuneScript : Component
{
    public RuneInstallScript? mRuneInstallScript;
    public RunePagesScript? mRunePagesScript;
    public RuneShowScript? mOldRuneShow;
    public RuneShowScript? mNowRuneShow;

    /// <summary>Stands in the place of the new rune until one is chosen.</summary>
    public SceneObject? mChoose;

    public RightSideRuneBagScript? mRightSideRuneBagScript;
    public Button? mExchange;

    private RuneItem? mSelectItem;
    private int mOldRuneId;

    /// <param name="oldRuneId">0 keeps the one that is there.</param>
    /// <param name="nowRuneId">0 while none is chosen.</param>
    public void RefreshUI(int oldRuneId, int nowRuneId, bool isRsetPos)
    {
        mOldRuneId = oldRuneId > 0 ? oldRuneId : mOldRuneId;
        mOldRuneShow.IfExists()?.RefreshUI(mOldRuneId);
        mNowRuneShow.IfExists()?.Object.Active = nowRuneId > 0;
        mChoose.IfExists()?.Active = nowRuneId < 1;
        mExchange.IfExists()?.Usable = nowRuneId > 0;
        if (nowRuneId > 0)
        {
            mNowRuneShow.IfExists()?.RefreshUI(nowRuneId);
        }
        else
        {
            mSelectItem = null;
        }

        mRightSideRuneBagScript.IfExists()?.RefreshUI(RuneFactory.GetInstance().GetRuneItemByID(mOldRuneId)?.mType ?? 0, RightSightItemClick, isRsetPos);
    }

    public void OnRuneExchange()
    {
        if (mSelectItem is not { iRuneItemID: > 0 } chosen || !mRuneInstallScript.Exists() || !mRunePagesScript.Exists())
        {
            Log.Error("未选择");
            return;
        }

        RuneSystem.SendUpgradeProperty(chosen.iRuneItemBagID, mRuneInstallScript.pageId, mRunePagesScript.highLightSlotId);
        mRuneInstallScript.GoToPage();
    }

    public void OnBack() => mRuneInstallScript.IfExists()?.GoToPage();

    private void RightSightItemClick(RuneItem item)
    {
        mSelectItem = item;
        RefreshUI(0, item.iRuneItemID, false);
    }
}
