using Pimm.Core.Events;
using Pimm.Core.Net;
using Pimm.Engine;
using Pimm.Game.Player;
using Pimm.Game.Screens.Rankings;
using Pimm.Game.Ui;
using Pimm.Shared.Protocol;

namespace Pimm.Gallery.Entries;

/// <summary>A ranking, as the server sends it.</summary>
internal static class SampleRanking
{
    public static CMD_RANK_SC Make(RankType type, int rows = 100)
    {
        var reply = new CMD_RANK_SC { iRankType = type, iSelfRank = 7, iSelfRankLast = 12, iRankStatPeriodRemainHours = 77 };
        reply.szRankList.AddRange(Enumerable.Range(0, rows).Select(place => Entry(place, place + 1)));
        reply.szRankListLast.AddRange(Enumerable.Range(0, rows).Select(place => Entry(place ^ 1, place + 1)));
        return reply;
    }

    /// <summary>Has the game hear it as if it came from the server.</summary>
    public static void Tell(CMD_RANK_SC reply)
    {
        PBNetworkWrapper.OnRecvLocalPackage(new SCMessage { iCmd = GAMECMD.CMD_RANK, scRankCommand = reply });
        UINetTipsSgl.Hidden();
    }

    private static RankPlayerInfo Entry(int player, int place) => new()
    {
        strUUID = player == 6 ? "gallery" : $"{player}",
        strName = SampleFighters.Names[player % SampleFighters.Names.Length],
        iRankPos = place,
        iHeadID = 1 + player % 12,
        iSex = (enSex)(player % 2),
        iCupNum = 900 - 7 * player,
        iRankData = 1 + player % 7,
        iSecondRankData = 48200 - 310 * player,
        iValiant = 3120 - 22 * player,
        sTeamName = player % 3 == 0 ? "" : "The Late Company",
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
