using Pimm.Engine.Ui;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Screens.Island;

/// <summary>All elements of a family beside each other: how they look, and which the player has still to find.</summary>
public sealed class ElementShowScript : Component
{
    /// <summary>From this level on, the row begins further on.</summary>
    private const int FirstToScroll = 3;

    public ZqGridScript? mGrid;
    public Label? mLabelTitle;

    private int mIndex;

    [NotAValue]
    public List<Rows.ElementItem> mElementShowList { get; private set; } = [];

    /// <summary>Shows what was found last.</summary>
    public void Push() => Open(PlayerNews.Now.mNewBlockList.FirstOrDefault());

    public void Open(int blockId)
    {
        var elements = ElementFactory.GetInstance();
        if (elements.ElementItem(blockId) is not { } row)
        {
            return;
        }

        mIndex = row.mBlockLv;
        mElementShowList = elements.GetElementItemListByType(row.mTypeId);
        mLabelTitle.IfExists()?.Text = LocManager.GetInstance().GetText(mElementShowList[0].mElementTypeName);
        mGrid.IfExists()?.SetCount(mElementShowList.Count, bResetMode: true);
    }

    public void OnCloseClick() => ElementShowSgl.PopHidden();

    protected override void Created()
    {
        if (mGrid.Exists())
        {
            mGrid.onSetCell += cell => (cell as ElementShowItemScript)?.SetDisPlay(mElementShowList[cell.mCol], cell.mCol + 1 == mElementShowList.Count);
            mGrid.onSetCellFinish += ScrollToAsked;
        }
    }

    private void ScrollToAsked()
    {
        if (mIndex >= FirstToScroll && mGrid.IfExists() is { } grid && grid.GetData(mIndex - 1) is { } cell)
        {
            // Its cells have their places from the next frame on.
            After(0, () => grid.Object.Get<ScrollView>()?.CenterOn(cell.Object));
        }
    }
}

[Screen("ElementShowPanel", enFuncName.enFuncName_Pimm_ElementShow)]
public sealed class ElementShowSgl : ScreenSgl<ElementShowSgl, ElementShowScript>
{
    /// <param name="isNew">Shows what was found last, whatever the element.</param>
    public void Open(int blockId, bool isNew)
    {
        var element = isNew ? PlayerNews.Now.mNewBlockList.FirstOrDefault() : blockId;
        if (ElementFactory.GetInstance().ElementItem(element) is not null)
        {
            Show()?.Open(element);
        }
    }
}
