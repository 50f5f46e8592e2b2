using Pimm.Core;
using Pimm.Game.Hud;
using Pimm.Game.Player;

namespace Pimm.Gallery.Entries;

internal class DraskBattleResultEntry : GalleryEntry
{
    protected virtual enGameResule Result => enGameResule.enGameResule_Win;

    protected virtual string Award => "";

    protected virtual RoomGameRule Rule => RoomGameRule.enRoomGameRule_Team;

    /// <summary>Nothing is won there.</summary>
    protected virtual bool IsAmongFriends => false;

    /// <summary>Of the player, where everybody fights for himself.</summary>
    protected virtual int Place => 1;

    public sealed override string Template => "DraskBattleResult";

    public override void Fill(SceneObject shown)
    {
        GameManager.GetInstance().CreateActorFromNet("gallery");
        GameManager.GetInstance().GetActor()!.GetPlayInfoData()!.mUUID = "gallery";
        CurrentGame.Now.mPVELevelID = 0;
        var tanks = SampleTanks.Add(shown, Rule);
        var finish = new CMD_GAME_FINISH_SC
        {
            result = new()
            {
                iGameResult = Result, iRank = Place, iAddExp = 40, iGetGold = 120, iMedalCount = 6,
                iIron = 30, strAward = Award, segment = new() { iPlayerLevel = 3, iPlayerExp = 60 },
            },
        };
        if (IsAmongFriends)
        {
            finish.result = new() { iGameResult = Result, iRank = Place, segment = new() { iPlayerLevel = 3 } };
        }

        (string Name, int Tank, string Country)[] fighters =
            [("Rosie", 1, "GB"), ("Hugo", 3, "FR"), ("Mara", 5, ""), ("Otto", 13, "DE"), ("Ada", 19, ""), ("Nils", 26, "ES")];
        foreach (var (i, (name, tank, country)) in fighters.Index())
        {
            var place = i == 0 ? Place : i < Place ? i : i + 1;
            tanks[i].mCountry = country;
            tanks[i].mLocalPlayerBase?.strUserUUID = "gallery";
            tanks[i].mOtherPlayer?.strUUID = name;
            finish.memberList.Add(new()
            {
                strPlayerName = name, strUUID = i == 0 ? "gallery" : name, iTankID = tank, iSide = i < 3 ? RoomSide.enRoomSide_Blue : RoomSide.enRoomSide_Red,
                iKillCount = 6 - place, iDeadCount = place - 1, bMVP = i == 0, iRank = place,
            });
        }

        if (Result == enGameResule.enGameResule_Win)
        {
            finish.memberList[0].vecNationalFlag.AddRange(IsAmongFriends ? ["de", "es"] : ["de"]);
        }

        Change(finish);
        shown.Get<DraskBattleResultScript>()!.Open(finish);
    }

    protected virtual void Change(CMD_GAME_FINISH_SC finish)
    {
    }
}

internal sealed class DraskBattleResultLostEntry : DraskBattleResultEntry
{
    protected override enGameResule Result => enGameResule.enGameResule_Fail;
}

/// <summary>One of a championship, which brings cups.</summary>
internal sealed class DraskBattleResultCupsEntry : DraskBattleResultEntry
{
    protected override void Change(CMD_GAME_FINISH_SC finish)
    {
        finish.result!.oldSegment = new();
        finish.result.segment!.iCup = 10;
    }
}

/// <summary>The battle has brought a hero.</summary>
internal sealed class DraskBattleResultHeroEntry : DraskBattleResultEntry
{
    protected override string Award => "13";
}

/// <summary>Friends have fought each for himself: all by their places.</summary>
internal sealed class DraskBattleResultByPlaceEntry : DraskBattleResultEntry
{
    protected override enGameResule Result => enGameResule.enGameResule_Fail;

    protected override RoomGameRule Rule => RoomGameRule.enRoomGameRule_Misc;

    protected override int Place => 3;
}

/// <summary>The tallest one: all places, a reason, and the flags of everybody else.</summary>
internal sealed class DraskBattleResultFirstEntry : DraskBattleResultEntry
{
    protected override RoomGameRule Rule => RoomGameRule.enRoomGameRule_Misc;

    protected override void Change(CMD_GAME_FINISH_SC finish)
    {
        finish.memberList.ForEach(static member => (member.iKillCount, member.iDeadCount) = (2, 1));
        finish.memberList[0].vecNationalFlag.AddRange(["es", "fr", "it", "gb"]);
    }
}

/// <summary>Both players of a duel have beaten each other once.</summary>
internal sealed class DraskBattleResultEvenEntry : DraskBattleResultEntry
{
    protected override enGameResule Result => enGameResule.enGameResule_Fail;

    protected override RoomGameRule Rule => RoomGameRule.enRoomGameRule_OnePKOne;

    protected override int Place => 2;

    protected override bool IsAmongFriends => true;

    protected override void Change(CMD_GAME_FINISH_SC finish)
    {
        finish.memberList.RemoveRange(2, finish.memberList.Count - 2);
        finish.memberList.ForEach(static member => (member.iKillCount, member.iDeadCount) = (1, 1));
    }
}
