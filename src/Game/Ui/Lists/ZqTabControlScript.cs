using Pimm.Engine.Ui;

namespace Pimm.Game.Ui;

/// <summary>Hears of every tab in order, whenever one has been selected: its index, its title, and whether it is the one.</summary>
public delegate void TabControlSelectEvent(int index, Label? label, bool selected);

/// <summary>Tabs that show one page each.</summary>
public sealed class ZqTabControlScript : Component
{
    public Sprite[] mTabs = [];
    public Label[] mTabLabels = [];

    /// <summary>As many as tabs; a tab without a page has null.</summary>
    public SceneObject?[] mPages = [];

    [NamesSprite]
    public string mSelectedSpriteName { get; set; } = "tabbar_selected11";

    [NamesSprite]
    public string mUnselectedSpriteName { get; set; } = "tabbar_selected12";

    /// <summary>Has a click on a tab select it. Otherwise the template says what a click does.</summary>
    public bool bIsAutomationAddEvent;

    private TabControlSelectEvent? mTabControlSelectEvent;

    public void Init(TabControlSelectEvent? tabControlEvent) => mTabControlSelectEvent = tabControlEvent;

    public void SelectPage(int index)
    {
        if (mTabs.Length != mPages.Length)
        {
            return;
        }

        for (var i = 0; i < mTabs.Length; i++)
        {
            mTabs[i].Image = i == index ? mSelectedSpriteName : mUnselectedSpriteName;
            if (mPages[i] is { } page)
            {
                page.Active = i == index;
            }

            mTabControlSelectEvent?.Invoke(i, i < mTabLabels.Length ? mTabLabels[i] : null, i == index);
        }
    }

    /// <summary>Marks the title of a tab. The colours are those of all tabs of the game.</summary>
    public void SetSelectLabelColor(int index, Color Selectedcolor, Color Unselectedcolor)
    {
        for (var i = 0; i < mTabLabels.Length; i++)
        {
            if (i == index)
            {
                GameTool.GetInstance().SetClickLabel(mTabLabels[i]);
            }
            else
            {
                GameTool.GetInstance().SetNormalLabel(mTabLabels[i]);
            }
        }
    }

    public void OnClickTab(int index)
    {
        SelectPage(index);
        SetSelectLabelColor(index, Color.Black, Color.White);
    }

    protected override void FirstFrame()
    {
        for (var i = 0; bIsAutomationAddEvent && i < mTabs.Length; i++)
        {
            var index = i;
            mTabs[i].Object.Ensure<HitArea>().Click.Add(_ => OnClickTab(index));
        }
    }
}
