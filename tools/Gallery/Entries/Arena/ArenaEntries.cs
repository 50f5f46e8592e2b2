using System.Text;
using Pimm.Core;
using Pimm.Core.Events;
using Pimm.Game.Player;
using Pimm.Game.Screens.Arena;
using Pimm.Game.Ui;

namespace Pimm.Gallery.Entries;

/// <summary>Others in the arena, as the server tells of them.</summary>
internal static class SampleFighters
{
    public static readonly string[] Names = ["Captain Marrow", "Rosie", "Old Thunder", "Pip", "Night Ferry", "Anchor Ann", "Buttons", "Sir Rust"];

    private static readonly int[] Heroes = [1, 3, 13, 19, 26, 5, 14, 28, 10, 16];

    public static (List<TankInfo> Heroes, List<TankInfoCommander> LineUp) TeamOf(int player)
    {
        var heroes = Enumerable.Range(0, 5).Select(place => new TankInfo
        {
            iTankID = Heroes[(player * 3 + place) % Heroes.Length], iQuality = 1 + (player + place) % 5,
            iHealthLv = 8 + 2 * player, iCommonAttackLv = 1, iSuperSkillLv = 1,
        }).ToList();
        foreach (var hero in heroes)
        {
            hero.lstEquipment.AddRange([new(), new(), new(), new(), new(), new()]);
        }

        return (heroes, [.. heroes.Select((hero, place) => new TankInfoCommander { iTankID = hero.iTankID, iTankUUID = hero.iTankID | place << 16 })]);
    }
}

internal class PimmArenaEntry : GalleryEntry
{
    private const int Points = 905;

    public override string Template => "PimmArena";

    public override void Fill(SceneObject shown)
    {
        var profile = SamplePlayer.Make(20);
        (profile.mName, profile.mSeasonPoints, profile.mArenaCount) = ("Rosa", Points, 3);
        TimeManager.GetInstance().AddTimeDic(1, 18203);
        var heroes = GameManager.GetInstance().GetActor()!.GetSubSystem<TankSystem>()!;
        heroes.SetFightArmyInfoList(
            enSaveCommanderType.enSaveCommanderType_Arena,
            [.. heroes.GetOwnedHeroes().Take(5).Select(hero => new TankInfoCommander { iTankID = hero.mTankID, iTankUUID = hero.mTankUUID })]);
        var screen = shown.Get<Pimm_ArenaScript>()!;
        screen.Open();
        screen.SetDisplay([.. Enumerable.Range(0, 5).Select(Opponent)]);

        var goals = new CMD_PLAYERINFO_ACHIEVEMENT_SC();
        goals.szAchievementList.Add(new() { iAchievementID = 6305, iCurProgress = Points });
        Tell(GlobalEventDef.EVENT_PLAYERINFO_REFRESHACHIEVEMENT, new EventArgs_PlayerAchievemnetQueue(goals));
        UINetTipsSgl.Hidden();
        Show(screen);
        UINetTipsSgl.Hidden();
    }

    protected virtual void Show(Pimm_ArenaScript screen)
    {
    }

    protected static void Tell(GlobalEventDef what, object args) => GlobalEventManager.GetInstance().SetEvent(what, args);

    private static stArenaPlayerInfo Opponent(int player)
    {
        var opponent = new stArenaPlayerInfo
        {
            iHeadId = 2 + player, strActorName = SampleFighters.Names[player], strActorUUID = $"{player}",
            iValiantPoint = Points + 740 * player, iPlayerLevel = 9 + player, bIsFollow = player == 1,
        };
        var (heroes, lineUp) = SampleFighters.TeamOf(player);
        opponent.szTankList.AddRange(heroes);
        opponent.lstDefenseTankListCommander.AddRange(lineUp);
        return opponent;
    }
}

internal sealed class PimmArenaLadderEntry : PimmArenaEntry
{
    protected override void Show(Pimm_ArenaScript screen) => screen.OnFightClose();
}

internal sealed class PimmArenaRewardsEntry : PimmArenaEntry
{
    protected override void Show(Pimm_ArenaScript screen) => screen.OnReward();
}

internal sealed class PimmArenaRecordsEntry : PimmArenaEntry
{
    protected override void Show(Pimm_ArenaScript screen)
    {
        screen.OnRecord();
        var reply = new CMD_QUERY_BATTLE_HISTORY_SC();
        reply.lstHistory.AddRange(Enumerable.Range(0, 8).Select(Record));
        Tell(GlobalEventDef.EVENT_PIMM_QUERY_ARENA_RECORD_LIST, reply);
    }

    private static stBattleHistoryInfo Record(int player)
    {
        var record = new stBattleHistoryInfo
        {
            strUUID = $"{player}",
            iHeadId = 2 + player,
            strActorName = Encoding.UTF8.GetBytes(SampleFighters.Names[player]),
            iPlayerLV = 9 + player,
            iBattleLastTime = (uint)(900 + 7000 * player),
            iValiantPointChange = player % 3 == 1 ? -10 : 20,
            iBattleType = player % 2 == 1 ? enBattleType.enBattleType_Passive : enBattleType.enBattleType_Active,
        };
        var (heroes, lineUp) = SampleFighters.TeamOf(player);
        record.szTankList.AddRange(heroes);
        record.lstDefenseTankListCommander.AddRange(lineUp);
        return record;
    }
}

internal sealed class PimmArenaNoRecordsEntry : PimmArenaEntry
{
    protected override void Show(Pimm_ArenaScript screen)
    {
        screen.OnRecord();
        Tell(GlobalEventDef.EVENT_PIMM_QUERY_ARENA_RECORD_LIST, new CMD_QUERY_BATTLE_HISTORY_SC());
    }
}
