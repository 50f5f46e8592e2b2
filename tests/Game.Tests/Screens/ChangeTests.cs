using Pimm.Engine.Ui;
using Pimm.Game.Base;
using Pimm.Game.Config;
using Pimm.Game.Languages;
using Pimm.Game.Maps;
using Pimm.Game.Player;
using Pimm.Game.Screens.ForeignLand;
using Pimm.Game.Screens.Heroes;
using Pimm.Game.Screens.Runes;
using Pimm.Game.Screens.Stages;
using Pimm.Game.Screens.Tasks;
using Pimm.Game.Startup;
using Pimm.Game.Tests.Base;

namespace Pimm.Game.Tests.Screens;

/// <summary>The player, the day and the language change while the game runs, and nothing of before stays.</summary>
public sealed class ChangeTests : IslandJourney
{
    private const int SoulGem = 581;

    [Fact]
    public void Another_player_inherits_nothing()
    {
        Launch.Account = "Rusty";
        StartGame();
        Until(() => TileMapEditorManager.GetInstanceWithoutCreate()?.IsOpen == true);
        var gems = CountOf(SoulGem);
        var news = PlayerNews.Now;
        news.NewHeroes.Add(5);
        news.mNewBlockList.Add(SoulGem);

        // The server refuses it, and would have the blocks given back.
        Island.SendGetAward(SoulGem, 3, 1);
        LoginManager.GetInstance().LogoutToStart();
        Play("""
            click SomebodyNew
            wait SetNameMessageBox
            type Name "Moss"
            click Ok
            expect NickName "Moss"
            """);
        Until(() => Island.IsOpen);
        Host.Frames(30);
        Assert.NotSame(news, PlayerNews.Now);
        Assert.DoesNotContain(5, PlayerNews.Now.NewHeroes);
        Assert.DoesNotContain(SoulGem, PlayerNews.Now.mNewBlockList);
        Assert.Equal(gems, CountOf(SoulGem));
    }

    [Fact]
    public void A_new_day_and_another_language_come_to_what_is_open()
    {
        StartServer(options => options with { Time = new Evening() });
        Arrive();

        // Today the player has fought and drawn as often as one may.
        var profile = GameManager.GetInstance().GetActor()!.GetPlayInfoData()!;
        var boss = PVEFactory.GetInstance().GetPvELevelItemByType(2)[0].mID;
        profile.mPveBossDataList.Add(new() { iGamePVENodeID = boss, iLeftCount = 0 });
        profile.mExoticList.Insert(0, new() { iBattleCount = 3 });
        WorldMapStageInfoSgl.GetInstance().Open(boss, 0, isBoss: true, isView: false);
        var bossFights = World.First<DraskMapStageInfoScript>()!.mLabelCDTime!;
        Assert.Contains(": 0/", bossFights.Text);
        Pimm_ForeignLandSgl.GetInstance().Open();
        var nextFights = World.First<Pimm_ForeignLandScript>()!.mLabelTimes[0];
        Host.Frames(5);
        RuneZoneSgl.GetInstance().Open(new CMD_OPEN_CHEST_DETAIL_SC());
        var ten = World.First<RuneLotteryScript>()!.mBtnTen!;
        Assert.Equal((true, true), (nextFights.Object.Active, ten.Grey));

        SevenRewardSgl.GetInstance().Open();
        var days = World.First<SevenRewardScript>()!.mSzSevenRewardList;
        Until(() => days[0].mIsSelect);
        Assert.False(days[1].mIsSelect);
        Until(() => days[1].mIsSelect);
        SevenRewardSgl.PopHidden();
        Until(() => !ten.Grey);
        RuneZoneSgl.PopHidden();
        Until(() => !nextFights.Object.Active);
        Pimm_ForeignLandSgl.PopHidden();
        Assert.Contains(": 1/", bossFights.Text);
        WorldMapStageInfoSgl.PopHidden();

        Island.CurBlock = Island.AllBlocks.Keys.First(block => TileMapEdit.GetBlockId(block) == 201);
        DraskActorSgl.GetInstance().Open(GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mUUID);
        Play("""
            wait 2
            wait no SampleTips
            """);
        LocManager.GetInstance().SetLanguage(enLocalization.KEY_SP);
        LocManager.GetInstance().LanguageConfigChange(0, 0);
        Play("wait 1");
        var (english, spanish) = (TextsOf("English"), TextsOf("Spanish"));

        // The zone's name is the server's.
        var labels = World.FindAll<Label>().Where(label => label.Object.GetAbove<ZqZoneStatus>() is null);
        Assert.Empty(labels.Where(label => english.Contains(label.Text ?? "") && !spanish.Contains(label.Text ?? ""))
            .Select(label => $"{label}: {label.Text}"));
    }

    private static HashSet<string> TextsOf(string language) =>
        [.. Directory.GetFiles(Path.Combine(Repository.Root, "content", "texts"), language + "*.csv").SelectMany(File.ReadLines)
            .Select(line => line[(line.IndexOf(',') + 1)..].Trim('"')).Where(text => text.Length > 2)];

    /// <summary>The game begins a minute before midnight, and the server counts the same seconds.</summary>
    private sealed class Evening : TimeProvider
    {
        private readonly DateTimeOffset _midnight = new(Clock.WallTime.ToLocalTime().Date.AddDays(1));

        public override DateTimeOffset GetUtcNow() => _midnight.AddSeconds(Clock.Now - 60).ToUniversalTime();
    }
}
