using Pimm.Game.Player;
using Pimm.Game.Ui;

namespace Pimm.Game.Tests.Ui;

public sealed class ChoiceTests : UiTest
{
    private readonly List<string> _heard = [];

    [Fact]
    public void Tabs_show_their_pages()
    {
        var tabs = Show("""
            <Row script="ZqTabControlScript" bIsAutomationAddEvent="true">
              <Stack bind="mPages"/><Stack bind="mPages"/>
              <Sprite bind="mTabs" width="50" height="50"><Label bind="mTabLabels"/></Sprite>
              <Sprite bind="mTabs" width="50" height="50"/>
            </Row>
            """).Get<ZqTabControlScript>()!;
        tabs.Init((index, label, selected) => _heard.Add($"{index}{label is not null}{selected}"));
        tabs.SelectPage(0);
        Host.Frame();
        Touch(tabs.mTabs[1].Object);
        Assert.Equal(["0TrueTrue", "1FalseFalse", "0TrueFalse", "1FalseTrue"], _heard);
        Assert.Equal([false, true], tabs.mPages.Select(page => page!.Active));

        tabs.mPages = [null];
        tabs.SelectPage(0);
        Assert.Equal("tabbar_selected11", tabs.mTabs[1].Image);
    }

    [Fact]
    public void Choices_without_a_text_are_hidden_and_a_click_tells_once()
    {
        var list = Show("""
            <Row script="UITabList">
              <Stack script="UITabListItem" bind="mListItem"/>
              <Stack script="UITabListItem" bind="mListItem"/>
              <Stack script="UITabListItem" bind="mListItem"/>
            </Row>
            """).Get<UITabList>()!;
        list.onTabDelegate = index => _heard.Add($"tab {index}");
        list.SetTabList([514, 516]);
        list.SetDisplay(0, State);
        list.SetDisplay(0, State);
        _heard.Clear();

        list.mListItem[1].OnClickEvent();
        Assert.Equal(["0 False 1", "1 True 1", "tab 1"], _heard);
        Assert.Equal([true, true, false], list.mListItem.Select(item => item.Object.Active));

        void State(int index, UITabListItem item, bool selected, int selectedIndex) => _heard.Add($"{index} {selected} {selectedIndex}");
    }

    [Fact]
    public void A_choice_closes_its_list()
    {
        var list = Show("""<Stack script="PopListScript"><Label bind="mDes"/><Column bind="mGrid"/></Stack>""").Get<PopListScript>()!;
        list.mItemPfb = Read("""<Stack script="PopListItemScript"><Label bind="mDes"/></Stack>""");
        list.Toggle();
        Assert.False(list.isOpen);
        list.Init([new("One", "1"), new("Two", "2")], "None", chosen => _heard.Add(chosen.value));
        foreach (var choice in new[] { 0, 1 })
        {
            list.Toggle();
            Assert.Equal(2, list.mGrid!.Children.Count);
            list.mGrid.Children[choice].Get<PopListItemScript>()!.OnBtnClick();
        }

        Assert.Equal(["1", "2"], _heard);
        Assert.Equal(("Two", false, false), (list.mDes!.Text, list.isOpen, list.mGrid!.Active));
    }

    [Fact]
    public void A_switch_thinks_of_a_code_each_time_it_goes_on()
    {
        var button = Show("""<Stack script="UISwitchBtn"><Label bind="mPasswd" text="?"/></Stack>""").Get<UISwitchBtn>()!;
        Assert.Equal(0, button.GetPasswd());
        button.OnOpenEvent();
        Assert.InRange(button.GetPasswd(), 100, 998);
        var code = button.GetPasswd();
        button.SetDesplay(false, null);
        Assert.Equal((false, code), (button.IsOpen(), button.GetPasswd()));
    }

    [Fact]
    public void Records_stand_in_the_order_of_their_numbers_and_missing_ones_first()
    {
        var battles = new List<stBattleHistoryInfo?> { new() { iBattleLastTime = 3_000_000_000 }, new() { iBattleLastTime = 5 }, null };
        battles.Sort(new CompareArenaRecord());
        Assert.Equal([null, 5, 3_000_000_000], battles.Select(battle => battle?.iBattleLastTime));

        AchievementItem[] achievements = [new() { iAchievementID = 1, iAchievementType = 2 }, new() { iAchievementID = 2 }, new() { iAchievementID = 1 }];
        Assert.Equal([2, 0, 2], achievements.Order(new CompareRandomAchievement()).Select(item => item.iAchievementID == 2 ? 2 : item.iAchievementType));
    }
}
