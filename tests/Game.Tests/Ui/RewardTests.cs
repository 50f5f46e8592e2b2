using Pimm.Engine.Input;
using Pimm.Game.Player;
using Pimm.Game.Screens.Shared;
using Pimm.Game.Ui;
using static Pimm.Shared.Protocol.enShopItemType;

namespace Pimm.Game.Tests.Ui;

public sealed class RewardTests : ContentTest
{
    public RewardTests() => GameManager.GetInstance().CreateActorFromNet("me");

    [Fact]
    public void Each_award_becomes_the_right_kind_of_thing()
    {
        List<AwardUnit>? seen = null;
        var awards = new List<AwardUnit>
        {
            new() { iType = enAwardType.enAwardType_Tank, iId = 1, iVal = 1 },
            new() { iType = enAwardType.enAwardType_Item, iId = 2008, iVal = 2 },
            new() { iType = enAwardType.enAwardType_Item, iId = 3000, iVal = 2 },
            new() { iType = enAwardType.enAwardType_Skin, iId = 1, iVal = 1 },
            new() { iType = enAwardType.enAwardType_Item, iId = 2008, iVal = 3 },
            new() { iType = enAwardType.enAwardType_Item, iId = 3001, iVal = 1 },
            new() { iType = enAwardType.enAwardType_Prop, iId = (int)enPropId.enPropId_Gold, iVal = 500 },
            new() { iType = enAwardType.enAwardType_Prop, iId = 99, iVal = 1 },
            new() { iType = enAwardType.enAwardType_Element, iId = 2010, iVal = 1 },
        };
        UIRewardsShowSgl.GetInstance().Open(awards, e: rewards => seen = rewards);

        Assert.Equal(
            [
                (enShopItemType_Tank, 1), (enShopItemType_Item, 2008), (enShopItemType_Skin, 1),
                (enShopItemType_Equip, 3001), (enShopItemType_Item, 1007), (enShopItemType_Element, 2010),
            ],
            Cells().Select(cell => (cell.mDate!.mEnShopType, cell.mDate.mID)));
        Host.Frame();
        Devices.Press(Key.Enter);
        Host.Frame();
        Assert.Same(awards, seen);
        Assert.False(UIRewardsShowSgl.HasInstance());
    }

    [Fact]
    public void Many_rewards_fill_rows_that_are_seen_from_end_to_end()
    {
        UIRewardsShowSgl.GetInstance().Open([.. Enumerable.Range(3001, 13).Select(id => new ItemInfo { iItemID = id, iCount = 1, iLevel = 1 })]);
        Host.Frame();
        var script = World.First<UIRewardsShowScript>()!;
        var view = script.mView!;
        var lefts = Cells().Select(cell => view.Object.ToLocal(cell.Object.Position).X).ToList();
        Assert.Equal(7, script.mRewardRoot!.Columns);
        Assert.True(lefts.Min() - 44 >= view.Corner.X && lefts.Max() + 44 <= view.Corner.X + view.Width);
        Assert.Equal(0, lefts.Min() + lefts.Max(), 0.1f);
    }

    [Fact]
    public void Runes_are_shown_and_more_can_follow()
    {
        UIRewardsShowSgl.GetInstance().Open([new OpenChestResult { iRuneItemID = 7, iRuneItemCount = 2 }]);
        Assert.Equal((7, 2), (Cells()[0].mDate!.mID, Cells()[0].mDate!.mOwnCount));
        Close();

        UIRewardsShowSgl.GetInstance().Open([new ShopItemInfo { mID = 1008 }], "txt_purchase", next: [new ItemInfo { iItemID = 1007, iCount = 3, iLevel = 1 }]);
        Close();
        Assert.Equal(1007, Assert.Single(Cells()).mDate!.mID);

        Close();
        UIRewardsShowSgl.GetInstance().Open(new List<AwardUnit>());
        Assert.Contains("空奖励", Faults);
        Assert.Null(UIRootCacheManager.GetInstance().Peek());
    }

    [Fact]
    public void What_was_to_follow_the_first_reward_follows_the_second_too()
    {
        var seen = new List<int>();
        UIRewardsShowSgl.GetInstance().Open([new AwardUnit { iType = enAwardType.enAwardType_Item, iId = 2008, iVal = 1 }], e: _ => seen.Add(1));
        UIRewardsShowSgl.GetInstance().Open([new AwardUnit { iType = enAwardType.enAwardType_Item, iId = 2003, iVal = 1 }], e: _ => seen.Add(2));
        UIRewardsShowSgl.GetInstance().Open(new List<AwardUnit>());
        Assert.Equal(2, Cells().Count);
        Close();
        Assert.Equal([1, 2], seen);
        Assert.False(UIRewardsShowSgl.HasInstance());
    }

    [Theory]
    [InlineData(50, 30)]
    [InlineData(3, 3)]
    [InlineData(0, 0)]
    public void Coins_arrive_one_by_one_and_the_flight_ends_once(int asked, int flown)
    {
        var (arrived, finished) = (0, 0);
        UICommonGoldAnimationSgl.GetInstance().Open(
            enTypeCommonGoldAnimation.enTypeCommonGoldAnimation_Gold, asked, default, Vector3.One, () => finished++, onOneFinish: () => arrived++);
        Host.Frames(5 * Clock.FramesPerSecond);

        Assert.Equal((flown, 1), (arrived, finished));
        Assert.False(UICommonGoldAnimationSgl.HasInstance());
    }

    private void Close()
    {
        World.First<UIRewardsShowScript>()!.OnClose();
        Host.Frame();
    }

    private static List<DraskBagItemScript> Cells() => World.FindAll<DraskBagItemScript>();
}
