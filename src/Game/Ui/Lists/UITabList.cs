using System.Globalization;
using Pimm.Game.Languages;

namespace Pimm.Game.Ui;

/// <summary>Choices beside or below each other, with titles from the language tables.</summary>
public sealed class UITabList : Component
{
    public UITabListItem[] mListItem = [];

    private int[] mTabList = new int[2];
    private int[]? mTabNumList;

    /// <summary>Told the index when the player, or <see cref="OnTapClick"/>, selects a tab.</summary>
    public Action<int>? onTabDelegate { get; set; }

    /// <summary>Says which texts the tabs show, and so how many there are.</summary>
    /// <param name="tabNumList">Numbers beside the titles.</param>
    public void SetTabList(IEnumerable<int> tabList, IEnumerable<int>? tabNumList = null) =>
        (mTabList, mTabNumList) = ([.. tabList], tabNumList?.ToArray());

    /// <summary>Shows the tabs with one of them selected, without telling anybody.</summary>
    /// <param name="stateDelegate">Shows each tab in place of the item itself.</param>
    public void SetDisplay(int iDefaultIndex, Action<int, UITabListItem, bool, int>? stateDelegate)
    {
        for (var i = 0; i < mListItem.Length; i++)
        {
            var item = mListItem[i];
            (item.mIndex, item.onSetStateDelegate) = (i, stateDelegate);
            if (i >= mTabList.Length)
            {
                item.Object.Active = false;
                continue;
            }

            Show(i, iDefaultIndex);
            item.onClickDelegate -= HandleTapClickEvent;
            item.onClickDelegate += HandleTapClickEvent;
        }
    }

    public void HandleTapClickEvent(int index)
    {
        for (var i = 0; i < mListItem.Length && i < mTabList.Length; i++)
        {
            Show(i, index);
        }

        onTabDelegate?.Invoke(index);
    }

    public void OnTapClick(int index) => HandleTapClickEvent(index);

    private void Show(int i, int selected)
    {
        var number = mTabNumList is { } numbers && i < numbers.Length ? numbers[i].ToString(CultureInfo.InvariantCulture) : null;
        mListItem[i].SetDisplay(LocManager.GetInstance().GetText(mTabList[i]), number, i == selected, selected);
    }
}
