using Pimm.Game.Player;

namespace Pimm.Game.Tests.Player;

public sealed class RepliesTests : PlayerTest
{
    /// <summary>A server may leave out whatever isn't required, and a refusal often has nothing but its result.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData(0)]
    [InlineData(1)]
    public void No_reply_is_too_empty(int? result)
    {
        Begin();
        CatchRequests();
        var bodies = typeof(SCMessage).GetProperties().Where(member => member.PropertyType is { IsClass: true, Namespace: "Pimm.Shared.Protocol" });
        foreach (var command in Enum.GetValues<GAMECMD>())
        {
            var message = new SCMessage { iCmd = command };
            foreach (var member in result is null ? [] : bodies)
            {
                var body = Activator.CreateInstance(member.PropertyType);
                member.PropertyType.GetProperty("iResult")?.SetValue(body, result);
                member.SetValue(message, body);
            }

            Receive(message);
        }
    }

    /// <summary>Without a limit these would take minutes, or all the memory.</summary>
    [Fact]
    public void Numbers_beyond_all_tables_end_where_the_tables_do()
    {
        Begin(("TalentLvup", "mHeroID,mID,mEquipProperty1\n1,1,力量#3\n1,2,力量#4"), ("TeamGroup", "mFightTeamLevel,mUpCost\n1,10\n2,20\n3,"));
        var hero = new TankItemInfo { mTankID = 1, iTalentID = int.MaxValue };
        hero.CalculateProperties();
        Assert.Equal("Power 7", Text(hero.GetRole_Property_List()));
        Assert.Equal(70, FightTeamFactory.GetInstance().curUpFightTeamGold(int.MaxValue, 100));

        var chest = new SCMessage { iCmd = GAMECMD.CMD_OPEN_CHEST, scOpenChest = new() };
        chest.scOpenChest.stResultList.Add(new() { iRuneItemID = 1, iRuneItemCount = int.MaxValue });
        Receive(chest);
    }

    [Fact]
    public void Tasks_that_are_done_make_the_red_dots_of_their_tabs()
    {
        Begin();
        Receive(new() { iCmd = GAMECMD.CMD_DAY_TASK_REQ, scDayTaskReq = new() { bCanFreeRefreshTask = true } });
        Assert.True(PlayerNews.Now.mfreeRefrshTask);
        Assert.Equal([(2, 0), (1, 0)], Events.Select(fired => fired.Args).OfType<EventArgs_DayTaskRedPoint>().Select(dot => ((int)dot.mTab, (int)dot.mType)));
    }
}
