using Pimm.Game.Player;
using Pimm.Shared.Protocol;

namespace Pimm.Game.Screens.Shared;

/// <summary>What a player's card says.</summary>
public sealed class DraskActorInfo
{
    /// <summary>Battles of everybody against everybody.</summary>
    private const int FreeForAll = 4;

    public string strUUID { get; init; } = "";

    public int iHeadID { get; set; }

    public string strActorName { get; init; } = "";

    /// <summary>The player's clan; "" for none.</summary>
    public string strTeamUUID { get; init; } = "";

    public string strTeamName { get; init; } = "";

    public int iCubNum { get; init; }

    public int iMaxCubCount { get; init; }

    public int iActorLevel { get; init; }

    public int iExp { get; init; }

    public int iSeasonPoints { get; init; }

    public int iSuccessCount { get; init; }

    public int iBattleCount { get; init; }

    public int iMVPCount { get; init; }

    public int iChijiCount { get; init; }

    /// <summary>How many levels the player's heroes have risen, all together.</summary>
    public int iUPHeroCount { get; init; }

    public float iKDA { get; init; }

    public bool bFollow { get; init; }

    /// <summary>Fights, and can be watched.</summary>
    public bool bCanWatch { get; init; }

    public bool bLocal { get; init; }

    public bool bTokenChest { get; init; }

    /// <summary>The countries whose flags the player has won.</summary>
    public List<string> mFlagList { get; init; } = [];

    /// <summary>The strongest first, each once.</summary>
    public List<TankItemInfo> mHeroList { get; init; } = [];

    /// <summary>Null without a player in the reply.</summary>
    public static DraskActorInfo? Of(CMD_QUERY_PLAYERINFO_SC? reply)
    {
        if (reply?.actorBaseInfo is not { } person || GameManager.GetInstance().GetActor() is not { } player)
        {
            return null;
        }

        var progress = reply.accountSegmentInfo ?? new();
        var records = progress.szActorFightRecord;
        return new()
        {
            strUUID = person.strUUID,
            iHeadID = person.iHeadId,
            strActorName = person.strActorName,
            strTeamUUID = progress.strTeamUUID,
            strTeamName = progress.strTeamName,
            iCubNum = progress.iCup,
            iMaxCubCount = progress.accMaxRecord,
            iActorLevel = progress.iPlayerLevel,
            iExp = progress.iPlayerExp,
            iSeasonPoints = progress.iValiantPoint,
            iSuccessCount = records.Sum(record => record.iWinCount),
            iBattleCount = records.Sum(record => record.iBattleCount),
            iMVPCount = records.Sum(record => record.iMVPCount),
            iChijiCount = records.FindLast(record => record.iModeId == FreeForAll)?.iWinCount ?? 0,
            iUPHeroCount = reply.szTankList.Where(hero => hero is { bisLock: false, iTankID: > 0 })
                .Sum(hero => HeroRules.LevelOf(hero) - 1),
            iKDA = progress.iDeathCount > 0 ? (float)progress.iKillCount / progress.iDeathCount : 0,
            bFollow = reply.bIsFollow,
            bCanWatch = reply.bCanWatch,
            bLocal = person.strUUID == player.GetPlayInfoData()?.mUUID,
            bTokenChest = reply.bTokenChestValue,
            mFlagList = [.. person.vecNationalFlag],
            mHeroList = Own.Heroes?.GetBestHeroesOf(reply) ?? [],
        };
    }
}
