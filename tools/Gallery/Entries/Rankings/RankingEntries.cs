using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

/// <summary>A ranking, as the server sends it.</summary>
internal static class SampleRanking
{
    public static CMD_RANK_SC Make(RankType type, int rows = 100)
    {
        var reply = new CMD_RANK_SC { iRankType = type, iSelfRank = 7, iSelfRankLast = 12, iRankStatPeriodRemainHours = 77 };
        reply.szRankList.AddRange(Enumerable.Range(0, rows).Select(place => Entry(type, place, place + 1)));
        reply.szRankListLast.AddRange(Enumerable.Range(0, rows).Select(place => Entry(type, place ^ 1, place + 1)));
        return reply;
    }

    /// <summary>Has the game hear it as if it came from the server.</summary>
    public static void Tell(CMD_RANK_SC reply)
    {
        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage { iCmd = GAMECMD.CMD_RANK, scRankCommand = reply });
        UINetTipsSgl.Hidden();
    }

    private static RankPlayerInfo Entry(RankType type, int player, int place) => new()
    {
        strUUID = player == 6 ? "gallery" : $"{player}",
        strName = SampleFighters.Names[player % SampleFighters.Names.Length],
        iRankPos = place,
        iHeadID = 1 + player % 12,
        iSex = (enSex)(player % 2),
        iCupNum = 900 - 7 * player,
        iRankData = type is RankType.enRankType_Segment or RankType.enRankType_TeamSegment ? 7 - player / 15 : 3120 - 22 * player,
        iSecondRankData = 48200 - 310 * player,
        iValiant = 3120 - 22 * player,
        sTeamName = player % 3 == 0 && type != RankType.enRankType_FightTeam ? "" : "The Late Company",
        iTeamFlagID = 1 + player % 12,
        iNowMemberNum = 12 + player % 9,
        iMaxMemberNum = 30,
        sFightTeamUUID = $"{player}",
        bTokenChestValue = player == 1,
    };
}

internal sealed class PimmRankEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<PimmRankScript>()!.Open();
        SampleRanking.Tell(SampleRanking.Make(RankType.enRankType_Valiant));
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
        [("Nobody", () => SampleRanking.Tell(new() { iRankType = RankType.enRankType_Valiant }))];
}

internal sealed class DraskRankingListEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<DraskRankingListScript>()!.Open();
        SampleRanking.Tell(SampleRanking.Make(RankType.enRankType_Valiant));
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Cups", () =>
        {
            shown.Get<DraskRankingListScript>()!.OnPlayerRankClick();
            SampleRanking.Tell(SampleRanking.Make(RankType.enRankType_CpuCnt));
        }),
        ("Heroes", () => Heroes(shown)),
        ("Nobody", () =>
        {
            shown.Get<DraskRankingListScript>()!.OnPlayerRankClick();
            SampleRanking.Tell(new() { iRankType = RankType.enRankType_CpuCnt });
        }),
    ];

    public static void Heroes(SceneObject shown)
    {
        var screen = shown.Get<DraskRankingListScript>()!;
        screen.OnHeroRankClick();
        var reply = SampleRanking.Make(RankType.enRankType_HeroCupCnt);
        reply.iHeroId = screen.mHeroes[0].TankID;
        SampleRanking.Tell(reply);
    }
}

internal sealed class DraskRankingListHeroesEntry : GalleryEntry
{
    public override string Template => "DraskRankingList";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        DraskRankingListEntry.Heroes(shown);
    }
}

internal sealed class DraskRankingListClansEntry : GalleryEntry
{
    public override string Template => "DraskRankingList";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<DraskRankingListScript>()!.OnSearchClanClick();
        SampleClan.HearClans();
    }
}

internal sealed class DraskRankNumBerIcalListEntry : GalleryEntry
{
    private const int Hero = 3;

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!.mTankItemInfoList.Find(hero => hero.mTankID == Hero)!.iKillPlayerCount = 310;
        shown.Get<DraskRankNumBerIcalScript>()!.Open(Hero, RankType.enHeroKillCount);
        var reply = SampleRanking.Make(RankType.enHeroKillCount);
        reply.iHeroId = Hero;
        SampleRanking.Tell(reply);
    }

    public override IEnumerable<(string Text, Action Press)> Buttons(SceneObject shown) =>
    [
        ("Present", () => GlobalEventManager.GetInstance().SetEvent(
            GlobalEventDef.EVENT_RANKNUMBERICAL_REWARD, new EventArgs_RankNumberIcal_Reward(new() { iRankType = (RankType)Hero }))),
        ("For everybody", () =>
        {
            const RankType Ranking = RankType.enKillPlayerCountInStarFight;
            shown.Get<DraskRankNumBerIcalScript>()!.Open((int)Ranking, Ranking);
            SampleRanking.Tell(SampleRanking.Make(Ranking));
        }),
    ];
}

internal class RankingListEntry : GalleryEntry
{
    private static readonly RankType[] Kinds =
        [RankType.enRankType_Fans, RankType.enRankType_Segment, RankType.enRankType_TeamSegment, RankType.enRankType_FightTeam];

    protected virtual int Tab => 1;

    public override string Template => "RankingList";

    public override void Fill(SceneObject shown)
    {
        SamplePlayer.Make(20);
        shown.Get<RankingListScript>()!.Open();
        shown.GetBelow<UITabList>()!.OnTapClick(Tab);
        SampleRanking.Tell(SampleRanking.Make(Kinds[Tab]));
    }
}

internal sealed class RankingListClansEntry : RankingListEntry
{
    protected override int Tab => 3;
}

internal sealed class TeamGuideEntry : GalleryEntry
{
    public override void Fill(SceneObject shown) => shown.Get<UITeamGuideScript>()!.SetDisplay();
}

internal sealed class SeasonRewardEntry : GalleryEntry
{
    public override void Fill(SceneObject shown)
    {
        var season = new CMD_SEASON_FINISH_SC { iCupBeforeSeason = 1560, iCup = 1050 };
        season.awardList.AddRange(
            [new() { iType = enAwardType.enAwardType_Prop, iId = 2, iVal = 115 }, new() { iType = enAwardType.enAwardType_Prop, iId = 12, iVal = 260 }]);
        shown.Get<UISeasonSettlement>()!.Open(season);
    }
}
